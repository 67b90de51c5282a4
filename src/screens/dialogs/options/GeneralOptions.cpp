// How the game plays: reports, comfort, saving, and two rules of the game in play.
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/TabControl.h"
#include "quest/QuestManager.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/options/OptionsMenu.h"
#include "screens/galaxy_map/windows/TopBar.h"

namespace managed_interface {

namespace {

constexpr const char* eventsEnabled = "$RANDOMEVENTSENABLED$";
constexpr const char* eventsFrequency = "$RANDOMEVENTSFREQ$";
constexpr const char *commandPointsRow = "wndCommandPoints", *autoEndRow = "wndAutoEndTurn";

struct ReportRow {
  const char* row;
  OptionsText label;
  const char* setting;
  TextFields& items;
};
const ReportRow reportRows[] = {
    {"wndDUDNewsReports", OptionsText::NewsReports, "Preference_DUDNewsFrequency", newsReportSetting},
    {"wndTechReports", OptionsText::TechReports, "Preference_TechReportFrequency", techReportSetting}};

struct SwitchRow {
  const char* row;
  std::optional<OptionsText> label;  // none: named after what it switches
  const char* setting;
  std::optional<OptionsText> tooltip = {};
};
constexpr SwitchRow switchRows[] = {
    {commandPointsRow, {}, "Preference_CommandPoints"},
    {"wndRaceEncounters", OptionsText::EncounterScenes, "Preference_EncounterCutscenes"},
    {"wndTFAutoSelect", OptionsText::AutoSelectIdle, "Preference_AutoSelectIdleTfs"},
    {"wndDestroyColonizer", OptionsText::DestroyColonizer, "Preference_DestroyColonizer"},
    {"wndAutoSaves", OptionsText::AutoSaves, "Preference_AutoSaves"},
    {"wndSwitchShipSelection", OptionsText::SwitchShipOnClick, "Preference_SwitchShipSelection",
     OptionsText::SwitchShipOnClickTooltip},
    {autoEndRow, OptionsText::AutoEndTurn, "Preference_AutoEndTurn", OptionsText::AutoEndTurnTooltip},
    {"wndInstancedCombat", OptionsText::InstancedCombat, "Preference_InstancedCombat",
     OptionsText::InstancedCombatTooltip}};

bool IsGameInPlay() {
  return currentScreenId != Screen::MainMenu;
}

// Games that began before the rule existed play on without it.
bool LacksCommandPoints() {
  return IsGameInPlay() && gameState.startVersion < GameVersion{1, 0, 1, 113};
}

std::string GetSwitchLabel(const SwitchRow& row) {
  if (row.label) return optionsText[*row.label];
  return FormatString("%1% - %2%", specialAbilityEffectsText[AbilityEffectText::CommandPoints],
                      std::string(GetTechRecord(Tech::Logistics).name));
}

void MakeDropDownOptionRow(const GuiControl& page, const ReportRow& row) {
  GuiControl* window = FindIn(&page, row.row);
  if (!window) return;
  SetText(window, "lblName", optionsText[row.label]);
  auto* list = FindIn<DropDownList>(window, "ddlData");
  if (!list) return;
  for (int i = 0; i < 3; ++i) list->AddItem(row.items[i]);
  int chosen = 0;
  pAsh->preferences->GetInt(row.setting, chosen);
  list->SelectItem(chosen < 0 ? 0 : std::size_t(chosen));
}

// A game in play keeps the rule that it began with. The setting is for the next one.
bool IsSwitchOn(const SwitchRow& row) {
  const bool isRule = row.row == std::string_view(commandPointsRow) && IsGameInPlay();
  return isRule ? gameState.commandPointsEnabled : pAsh->preferences->GetBool(row.setting);
}

OptionRow MakeCheckBoxOptionRow(const GuiControl& page, const char* name, const std::string& label, bool ticked) {
  const OptionRow row = FindOptionRow(&page, name, label);
  if (row.box) row.box->SetChecked(ticked, false);
  return row;
}

std::size_t FindFrequencyItem(const std::string& value) {
  const double wanted = StringToFloat(value);
  for (const RandomEventLevel& level : RandomEventLevels())
    if (std::abs(level.value - wanted) <= FloatEpsilon) return level.index > 0 ? level.index - 1 : 0;
  return 0;
}

const RandomEventLevel& FindFrequencyLevel(std::size_t item) {
  for (const RandomEventLevel& level : RandomEventLevels())
    if (level.index == int(item) + 1) return level;
  return RandomEventLevels().front();
}

void BuildRandomEvents(const GuiControl& page) {
  GuiControl* group = FindIn(&page, "wndRandomEventsGroup");
  if (!group) return;
  group->SetVisible(IsGameInPlay());
  const QuestManager& quests = *pAsh->questManager;
  const OptionRow row = MakeCheckBoxOptionRow(page, "wndRandomEvents", preGameSetupText[PreGameText::RandomEvents],
                                              StringToBool(quests.GetGlobal(eventsEnabled)));
  auto* list = FindIn<DropDownList>(group, "ddlRandomEventFreq");
  if (!list || !row.box) return;
  for (int i = 1; i <= 3; ++i) list->AddItem(randomEventFrequencies[i]);
  list->SelectItem(FindFrequencyItem(quests.GetGlobal(eventsFrequency)));
  list->SetVisible(row.box->IsChecked());
  SetChange(row.box, [list](GuiControl* box) { list->SetVisible(static_cast<CheckBox*>(box)->IsChecked()); });
}

void ApplyRandomEvents(const GuiControl& page) {
  const GuiControl* group = FindIn(&page, "wndRandomEventsGroup");
  const auto* box = FindIn<CheckBox>(group, "chkOption");
  const auto* list = FindIn<DropDownList>(group, "ddlRandomEventFreq");
  if (!box || !list) return;
  QuestManager& quests = *pAsh->questManager;
  quests.SetGlobal(eventsEnabled, box->IsChecked() ? "true" : "false");
  quests.SetGlobal(eventsFrequency, FloatToStringTrimmed(float(FindFrequencyLevel(list->GetSelectedIndex()).value)));
}

void ApplyCommandPoints(bool wanted) {
  if (LacksCommandPoints()) {
    gameState.commandPointsEnabled = false;
  } else if (gameState.commandPointsEnabled != wanted) {
    gameState.commandPointsEnabled = wanted;
    if (currentScreenId == Screen::GalaxyMap) galaxyMapView::BuildTopBar();
  }
}

}  // namespace

bool ConfigureGeneralOptions(TabControl& tabs) {
  const GuiControl* page = FindTabPage(&tabs, 0, optionsText[OptionsText::General]);
  if (!page) return true;
  for (const ReportRow& row : reportRows) MakeDropDownOptionRow(*page, row);
  for (const SwitchRow& row : switchRows) {
    const OptionRow built = MakeCheckBoxOptionRow(*page, row.row, GetSwitchLabel(row), IsSwitchOn(row));
    const std::string name = row.row;
    if (row.tooltip) SetRowTooltip(built, optionsText[*row.tooltip], name + "lblName", name + "chkOption");
    if (built.row && name == commandPointsRow && LacksCommandPoints()) built.row->SetVisible(false);
  }
  BuildRandomEvents(*page);
  return true;
}

void ApplyGeneralOptions(const GuiControl& page) {
  GameSettings& settings = *pAsh->preferences;
  for (const ReportRow& row : reportRows) {
    const auto* list = FindIn<DropDownList>(FindIn(&page, row.row), "ddlData");
    if (list) settings.SetString(row.setting, ToString(list->GetSelectedIndex()));
  }
  for (const SwitchRow& row : switchRows) {
    const auto* box = FindIn<CheckBox>(FindIn(&page, row.row), "chkOption");
    if (!box) continue;
    // The row of turns begins with the next one that he ends himself.
    if (row.row == std::string_view(autoEndRow) && box->IsChecked() && !settings.GetBool(row.setting))
      gameState.autoEndBlocked = true;
    if (box->IsChecked() != IsSwitchOn(row)) settings.SetBool(row.setting, box->IsChecked());
    if (row.row == std::string_view(commandPointsRow)) ApplyCommandPoints(box->IsChecked());
  }
  if (IsGameInPlay()) ApplyRandomEvents(page);
}

}  // namespace managed_interface
