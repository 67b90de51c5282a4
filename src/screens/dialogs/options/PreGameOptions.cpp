// The last question before a new game: how hard it is, and whether random events happen in it.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/setup/NewGameScreen.h"

namespace managed_interface {

namespace {

constexpr const char* frequencyKey = "Preference_RandomEventFrequency";
constexpr const char* enabledKey = "Preference_RandomEventsEnabled";

struct Choices {
  DropDownList *difficulty, *frequency;
  CheckBox* events;
};

const std::string& GetLevelName(std::size_t item) {
  for (const RandomEventLevel& level : RandomEventLevels())
    if (level.index == int(item) + 1) return level.name;
  return RandomEventLevels().front().name;
}

void BuildDifficulty(const Choices& choices) {
  constexpr std::size_t easy = 1, normal = 2;
  for (int i = 0; i < 5; ++i) choices.difficulty->AddItem(difficultyLevels[i]);
  choices.difficulty->SelectItem(pAsh->preferences->GetBool(tutorialsKey) ? easy : normal);
}

void BuildRandomEvents(const Choices& choices) {
  for (int i = 1; i <= 3; ++i) choices.frequency->AddItem(randomEventFrequencies[i]);
  const std::string stored = pAsh->preferences->GetString(frequencyKey);
  const int level = quorvex_helpers::FindPriorityLevel(stored.empty() ? "LOW" : stored).index;
  choices.frequency->SelectItem(level > 0 ? std::size_t(level - 1) : 0);
  choices.events->SetChecked(pAsh->preferences->GetBool(enabledKey), false);
  choices.frequency->SetVisible(choices.events->IsChecked());
  SetChange(choices.events, [list = choices.frequency](GuiControl* box) {
    list->SetVisible(static_cast<CheckBox*>(box)->IsChecked());
  });
}

void StoreChoices(const Choices& choices) {
  GameSettings& settings = *pAsh->preferences;
  settings.SetBool(enabledKey, choices.events->IsChecked());
  settings.SetString(frequencyKey, GetLevelName(choices.frequency->GetSelectedIndex()));
  settings.SetString("Preference_Difficulty", ToString(choices.difficulty->GetSelectedIndex()));
  gameState.setupLevel = i32(choices.difficulty->GetSelectedIndex());
}

// The game begins when the page has faded out.
bool AcceptPreGameOptions(ManagedInterface& interface, const Choices& choices) {
  const auto page = interface.GetPage();
  if (!page || interface.IsFadingOut()) return false;
  page->SetFadeOutHook([](GuiControl*) { BeginNewGame(); });
  StoreChoices(choices);
  interface.Hide(standardFade);
  return true;
}

}  // namespace

bool ConfigurePreGameOptions(ManagedInterface& interface) {
  const GuiControl* levels = interface.FindPageControl<GuiControl>("wndDifficultyLevels");
  SetText(levels, "lblName", preGameSetupText[PreGameText::GameDifficulty]);
  const OptionRow events =
      FindOptionRow(interface.GetPage().get(), "wndRandomEvents", preGameSetupText[PreGameText::RandomEvents]);
  const Choices choices{FindIn<DropDownList>(levels, "ddlData"),
                        interface.FindPageControl<DropDownList>("ddlRandomEventFreq"), events.box};
  SetClick(interface.FindPageControl<GuiControl>("btnCancel"), [&interface](GuiControl*) {
    interface.Hide(standardFade);
    return true;
  });
  if (!choices.difficulty || !choices.frequency || !choices.events) return true;
  BuildDifficulty(choices);
  BuildRandomEvents(choices);
  SetClick(interface.FindPageControl<GuiControl>("btnAccept"),
           [&interface, choices](GuiControl*) { return AcceptPreGameOptions(interface, choices); });
  return true;
}

}  // namespace managed_interface
