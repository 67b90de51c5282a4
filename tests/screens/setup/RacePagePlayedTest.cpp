// The race configuration window, played in the whole program from the main menu on.
#include <filesystem>
#include <utility>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TabControl.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RaceTechItem.h"
#include "support/GamePlayer.h"

namespace {

ManagedInterface& Page() {
  return *ManagedInterface::Instance();
}

template <class Control = GuiControl>
Control* FindControl(const std::string& name, GuiControl* within = &Page()) {
  auto* control = within ? dynamic_cast<Control*>(within->FindChild(name)) : nullptr;
  EXPECT_TRUE(control) << name;
  return control;
}

void ClickOn(GamePlayer& player, const GuiControl* control) {
  ASSERT_TRUE(player.Click(control));
}

void DoubleClickOn(GamePlayer& player, const GuiControl* control) {
  ClickOn(player, control);
  player.ClickAgain();
}

// Until nothing fades and nothing waits for a later frame.
void Settle(GamePlayer& player) {
  player.Frames();
  EXPECT_TRUE(player.WaitFor([] {
    bool quiet = Page().frameTasks.empty() && Page().deferredActions.empty() && Page().IsFadeDone();
    Page().ForEachInTree(
        [&](GuiControl* control) { quiet = quiet && (!control->IsVisibleInTree() || control->IsFadeDone()); });
    return quiet;
  }));
}

void ClickVirtual(GamePlayer& player, float x, float y) {
  player.Click(ToPixels(x, y));
}

// Unrolls the list and takes the item so many places before the last.
void ChooseLast(GamePlayer& player, DropDownList* list, std::size_t before = 0) {
  ClickOn(player, list);
  const GuiControl* item = list->GetItem(list->GetItemCount() - 1 - before).get();
  const GuiControl* rows = item->GetParent();
  float height = 0;
  EXPECT_TRUE(
      player.WaitFor([&] { return std::exchange(height, rows->GetHeight()) == rows->GetHeight() && height > 0; }));
  ClickOn(player, item);
  Settle(player);
  EXPECT_FALSE(list->IsOpen());
}

void OpenRacePage(GamePlayer& player) {
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
  player.Frames(5);
  player.Click(10, 10);  // ends the slide
  player.Frames(3);
  player.Click(backBufferWidth - backBufferWidth * 424 / 1024 + 100, 80 + backBufferHeight * 130 / 768);
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::NewGame; }));
  player.Frames(3);
  ClickVirtual(player, 135, 350);
  ASSERT_TRUE(Page().IsShowing(ManagedInterface::RaceSelection, false));
  Settle(player);
}

const std::vector<RaceTemplate>& GetTemplates() {
  return GetRaceTemplates().lists[raceConfiguration.selectedRace];
}

// A new template opens for editing at once.
void MakeTemplate(GamePlayer& player) {
  const std::size_t before = GetTemplates().size();
  ChooseLast(player, FindControl<DropDownList>("ddlTemplates"));
  EXPECT_FALSE(FindControl("btnAcceptTemplate")->IsEnabled());
  for (int i = 0; i < 3; ++i) player.Tap(SDLK_RETURN);  // without a name it accepts nothing
  Settle(player);
  player.Click(GetMiddle(*FindControl("btnAccept")));  // the page behind takes no clicks meanwhile
  Settle(player);
  ASSERT_TRUE(FindControl("wndAddTemplatePopup")->IsVisibleInTree());
  ClickOn(player, FindControl("txtTemplateName"));
  player.Type("../Wanderers");
  player.Screenshot("popup");
  player.Tap(SDLK_RETURN);
  Settle(player);
  ASSERT_EQ(GetTemplates().size(), before + 1);
  ASSERT_TRUE(FindControl("wndRaceCustomizeContent")->IsVisible());
  player.Screenshot("general");
  const std::string size = FindControl<DropDownList>("ddlPlanetSize")->GetSelectedItem()->GetText();
  EXPECT_TRUE(size.starts_with(planetSizes[GetChosenTemplate()->race->planetSize])) << size;
  EXPECT_EQ(GetChosenTemplate()->race->description, "") << "that of the model won't fit it";
}

void OpenTab(GamePlayer& player, int tab) {
  ClickOn(player, FindControl<TabControl>("tbcCustomizationTabs")->GetPage(tab)->GetTabButton().get());
  player.Frames(5);
}

const GuiControl* FindTickedAbility() {
  const GuiControl* ticked = nullptr;
  Page().ForEachInTree([&](GuiControl* control) {
    const auto* box = control->GetName() == "chkSpecial" ? dynamic_cast<CheckBox*>(control) : nullptr;
    if (box && box->IsChecked()) ticked = box;
  });
  return ticked;
}

void EditNameAndTraits(GamePlayer& player) {
  ClickOn(player, FindControl("txtRaceName"));
  for (std::size_t i = GetChosenTemplate()->race->name.size(); i > 0; --i) player.Tap(SDLK_BACKSPACE);
  player.Type("Nomad");
  OpenTab(player, 1);
  const int points = raceConfiguration.pointsRemaining;
  ClickOn(player, FindControl("chkPoor", FindControl("wndAptitude0")));
  player.Frames(3);
  EXPECT_EQ(raceConfiguration.workingRace.race->farmingAptitude, 25u);
  EXPECT_GE(raceConfiguration.pointsRemaining, points);
  player.Screenshot("traits");
  ClickOn(player, FindTickedAbility());
}

GuiControl* ScrollToPropulsion(GamePlayer& player, const char* listName, std::size_t tech) {
  auto* list = FindControl<ListBox>(listName);
  for (std::size_t i = 0; i < list->GetItemCount(); ++i) {
    const auto item = list->GetItem(i);
    const RaceTechItem* shown = GetRaceTechItem(*item);
    if (!shown || shown->field != ResearchField::Propulsion || shown->tech != tech) continue;
    item->ScrollIntoView();
    player.Frames(2);
    return item.get();
  }
  return nullptr;
}

// Taken back in a later edit, a technology is as open for research as it was.
void EditTechsTwice(GamePlayer& player) {
  const std::vector<i32>& levels = raceConfiguration.workingRace.startingTechs[ResearchField::Propulsion];
  const auto open = std::size_t(std::ranges::find(levels, 0) - levels.begin());
  ASSERT_LT(open, levels.size());
  OpenTab(player, 2);
  EXPECT_FALSE(ScrollToPropulsion(player, "lbSelectedTechsData", open)->IsEnabled()) << "there is nothing to take back";
  DoubleClickOn(player, ScrollToPropulsion(player, "lbAvailableTechsData", open));
  EXPECT_EQ(levels[open], 1);
  player.Screenshot("techs");
  ClickOn(player, FindControl("btnAccept"));
  Settle(player);
  EXPECT_FALSE(FindControl("wndRaceCustomizeContent")->IsVisible());
  const std::string file = CombinePath(
      GetUserDataFolder(), GetRaceTemplatesFolder(raceConfiguration.selectedRace, "") + "/___Wanderers.har");
  EXPECT_TRUE(FileExists(file)) << file;
  EXPECT_EQ(GetChosenTemplate()->race->name, "Nomad");

  ClickOn(player, FindControl("btnEditTemplate"));
  Settle(player);
  OpenTab(player, 2);
  DoubleClickOn(player, ScrollToPropulsion(player, "lbSelectedTechsData", open));
  EXPECT_EQ(levels[open], 0);
  ClickOn(player, FindControl("btnCancel"));
  Settle(player);
}

void MakeAndDeleteAnother(GamePlayer& player) {
  const std::size_t before = GetTemplates().size();
  ChooseLast(player, FindControl<DropDownList>("ddlTemplates"));
  const std::string longest(30, 'W');
  player.Type(longest);
  ClickOn(player, FindControl("btnAcceptTemplate"));
  Settle(player);
  player.Tap(SDLK_ESCAPE);
  Settle(player);
  ASSERT_EQ(GetChosenTemplate()->name, longest);
  ClickOn(player, FindControl("btnDeleteTemplate"));
  EXPECT_TRUE(player.WaitFor([] { return pAsh->modalDialogue->GetWindow().IsFadeDone(); }));
  player.Screenshot("question");
  const GuiControl* title = FindControl("lblTitle", &pAsh->modalDialogue->GetWindow());
  EXPECT_LE(title->GetPosition().x * 2 + title->GetWidth(), title->GetParent()->GetWidth());
  ClickOn(player, pAsh->modalDialogue->GetWindow().FindChild("btnButton0"));
  EXPECT_TRUE(player.WaitFor([] { return !pAsh->modalDialogue->IsOpen(); }));
  Settle(player);
  EXPECT_EQ(GetTemplates().size(), before);
  EXPECT_EQ(GetChosenTemplate()->fileName, "Default.har");
}

}  // namespace

TEST(RacePage, PicksMakesEditsAndDeletes) {
  // Templates outlive the program.
  std::filesystem::remove_all(std::string(std::getenv("XDG_DOCUMENTS_DIR")) + "/race/Quorvex Game/races");
  const int code = RunGame("race", [](GamePlayer& player) {
    OpenRacePage(player);
    player.Screenshot("selection");
    auto* races = FindControl<ListBox>("lbRaces");
    ASSERT_EQ(races->GetItemCount(), 8u);  // the others need a mod
    ClickOn(player, races->GetItem(races->GetSelectedIndex() - 1).get());
    const int race = raceConfiguration.selectedRace;
    ASSERT_NE(race, int(pAsh->playerRaceId));
    EXPECT_EQ(FindControl<Label>("lblRaceName", FindControl("wndSubContent"))->GetText(), raceDefinitions[race].name);

    ASSERT_NO_FATAL_FAILURE(MakeTemplate(player));
    EditNameAndTraits(player);
    ASSERT_NO_FATAL_FAILURE(EditTechsTwice(player));
    ASSERT_NO_FATAL_FAILURE(MakeAndDeleteAnother(player));

    ChooseLast(player, FindControl<DropDownList>("ddlTemplates"), 1);
    ASSERT_EQ(GetChosenTemplate()->name, "../Wanderers");
    player.Screenshot("chosen");
    Relation& feeling = raceDefinitions[ruzoruvRace].startingRelations[pAsh->playerRaceId];
    const Relation before = std::exchange(feeling, Relation::AtWar);  // about the player, whoever he is
    EXPECT_EQ(FindControl<ListBox>("lbSpecialAbilitiesData")->GetItem(0)->GetText(), "None");
    ClickOn(player, FindControl("btnAccept"));
    EXPECT_TRUE(player.WaitFor([] { return !Page().IsVisible(); }));
    EXPECT_EQ(int(pAsh->playerRaceId), race);
    EXPECT_EQ(feeling, before);
    EXPECT_EQ(raceDefinitions[race].name, "Nomad");
    EXPECT_EQ(raceDefinitions[race].farmingAptitude, 25u);
    player.Screenshot("newgame");

    // Left again, it is an opponent like any other, whatever comes first in the list.
    std::ranges::reverse(GetRaceTemplates().lists[std::size_t(race)]);
    ASSERT_EQ(GetRaceTemplates().lists[std::size_t(race)].front().race->name, "Nomad");
    ClickVirtual(player, 135, 350);
    Settle(player);
    races = FindControl<ListBox>("lbRaces");
    ClickOn(player, races->GetItem(races->GetSelectedIndex() + 1).get());
    ClickOn(player, FindControl("btnAccept"));
    EXPECT_TRUE(player.WaitFor([] { return !Page().IsVisible(); }));
    ASSERT_NE(int(pAsh->playerRaceId), race);
    EXPECT_NE(raceDefinitions[race].name, "Nomad");
  });
  EXPECT_EQ(code, 0);
}
