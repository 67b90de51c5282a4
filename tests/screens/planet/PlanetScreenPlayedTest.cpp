// The planet screen, played with mouse and keys through the program's own window.
#include "app/Input.h"
#include "data/ObjectFields.h"
#include "foundation/Text.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Window.h"
#include "gui/controls/DropDownList.h"
#include "gui/tables/GridView.h"
#include "race/CRace.h"
#include "race/building/ColonyBuilding.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScreen.h"
#include "screens/research_design/DesignScreen.h"
#include "support/MapPlayer.h"
#include "support/TurnPlayer.h"

using galaxyMapView::view;

namespace {

void Click(GamePlayer& player, const IntRect& rect, int button = SDL_BUTTON_LEFT) {
  player.Click(ToPixels(rect), button);
}

void Hover(GamePlayer& player, const IntRect& rect) {
  player.MoveTo(ToPixels(rect));
  player.Frames(30);
}

// From the map, by a click on the planet's row.
void OpenFromMap(GamePlayer& player, u32 planetId) {
  const STAR_DEF& star = *FindStar(FindPlanet(planetId)->starId);
  ClickCell(player, star.sector, star.subSector);
  player.Frames(5);
  const GuiControl* info = view.SystemPanel->FindChild("InfoPanel");
  ASSERT_TRUE(info);
  for (const auto& row : info->GetChildren()) {
    if (row->GetName().starts_with("linkArea") && row->GetUserValue(0) == planetId) {
      player.Click(row.get());
      break;
    }
  }
  player.Frames(5);
}

void PlayBuildings(GamePlayer& player, u32 capital) {
  const PLANET_DEF& planet = *FindPlanet(capital);
  CRace& race = *pAsh->races[pAsh->playerRaceId];
  race.treasury = 100000;
  const BuildingColumnLayout trade = GetBuildingLayout(Building::Trade);
  const IntPoint order = ToPixels(trade.lower);  // the second click of a quick row comes as a double click
  player.MoveTo(order);
  player.Frames(2);
  player.Run([&] {
    OnLButtonDBLCLK(order.x, order.y);
    OnLButtonUp(order.x, order.y);
  });
  player.Frames(2);
  EXPECT_EQ(planet.facilityBuildState[Facility::Trade], BuildState::Building);
  player.Screenshot("building");
  Click(player, trade.rush);
  EXPECT_EQ(planet.facilityBuildState[Facility::Trade], BuildState::Rushed);
  Click(player, trade.cross);
  Click(player, trade.cross);
  EXPECT_EQ(planet.facilityBuildState[Facility::Trade], BuildState::Idle);

  const u32 level = planet.facilityLevel[Facility::Trade];
  Click(player, trade.cross);
  player.Screenshot("question");
  AnswerQuestion(player, 0);
  EXPECT_EQ(planet.facilityLevel[Facility::Trade], level - 1);
  EXPECT_GT(race.treasury, 100000);
}

void PlayOrders(GamePlayer& player, u32 capital) {
  const PLANET_DEF& planet = *FindPlanet(capital);
  Click(player, shipQueueRows[ShipType::Transport].plus);
  Click(player, shipQueueRows[ShipType::Transport].plus);
  Click(player, shipQueueRows[ShipType::Transport].minus);
  EXPECT_EQ(planet.shipQueueActive[ShipType::Transport], 1u);
  Click(player, GetBuildingLayout(Building::Barracks).lower);
  EXPECT_EQ(planet.defenceBuildState[Defence::Barracks], BuildState::Building);

  const EcologyPolicy policy = planet.environmentPolicy;
  Click(player, GetEcologyControlRect(PlanetPainter(*pAsh, 0, 0)));
  EXPECT_NE(planet.environmentPolicy, policy);

  const IntRect name{planetTitlePoint.x, planetTitlePoint.y, planetTitlePoint.x + 20, planetTitlePoint.y + 10};
  Click(player, name);
  player.Type("Terra");
  player.Screenshot("naming");
  player.Tap(SDLK_RETURN);
  EXPECT_EQ(ReadText(planet.name), "Terra");
  Click(player, name);
  player.Type("Dirt");
  player.Tap(SDLK_ESCAPE);
  EXPECT_FALSE(pAsh->textEntry.textEntryActive);
  EXPECT_EQ(ReadText(planet.name), "Terra");
  EXPECT_EQ(currentScreenId, Screen::Planet);
}

// The governor's work at this colony, and what he may do anywhere.
void PlayGovernor(GamePlayer& player, u32 capital) {
  const auto page = ManagedInterface::Instance();
  ASSERT_TRUE(player.Click(page->FindChild("ddlAutoBuildTemplate")));
  player.Frames(4);
  player.ClickAgain();
  EXPECT_EQ(FindPlanet(capital)->automation, ColonyPlan::None) << "a double click has chosen what opened under it";
  player.Frames(30);
  player.Screenshot("governor_list");
  auto* list = dynamic_cast<DropDownList*>(page->FindChild("ddlAutoBuildTemplate"));
  ASSERT_TRUE(list);
  EXPECT_TRUE(player.Click(list->GetItem(5).get()));
  player.ClickAgain();
  EXPECT_EQ(FindPlanet(capital)->automation, ColonyPlan::Research) << "another item has come under the pointer";
  player.Frames(30);
  FindPlanet(capital)->environmentPolicy = EcologyPolicy::Terraform;
  for (const int plan : {0, 5}) {
    ASSERT_TRUE(player.Click(page->FindChild("ddlAutoBuildTemplate")));
    player.Frames(30);
    EXPECT_TRUE(player.Click(list->GetItem(plan).get()));
    player.Frames(30);
    EXPECT_EQ(FindPlanet(capital)->environmentPolicy, EcologyPolicy::Maintain) << "what he has begun ends with him";
  }
  ASSERT_TRUE(player.Click(page->FindChild("btnAutoBuildSettings")));
  player.ClickAgain();
  player.Frames(20);
  player.Screenshot("governor");
  const auto settings = page->GetLayer(0);
  ASSERT_TRUE(settings);
  const u8 yards = gameState.governor.buildShipyards;
  EXPECT_TRUE(player.Click(settings->FindChild("wndShipyards")->FindChild("chkOption")));
  EXPECT_NE(gameState.governor.buildShipyards, yards);
  const GuiControl* terraforming = settings->FindChild("wndTerraforming")->FindChild("chkOption");
  EcologyPolicy& policy = FindPlanet(capital)->environmentPolicy;
  policy = EcologyPolicy::Terraform;
  EXPECT_TRUE(player.Click(terraforming));
  EXPECT_EQ(policy, EcologyPolicy::Maintain) << "he no longer terraforms";
  EXPECT_TRUE(player.Click(terraforming));
  policy = EcologyPolicy::Terraform;
  IntRect slider;
  settings->FindChild("sldTreasuryAlloc")->GetScreenRect(slider);
  player.MoveTo((slider.left + slider.right) / 2, (slider.top + slider.bottom) / 2);
  player.Press();
  player.Frames(2);
  player.MoveTo(slider.left, slider.top);
  player.Frames(2);
  player.Release();
  EXPECT_EQ(gameState.treasuryAllocation, 0);
  EXPECT_EQ(policy, EcologyPolicy::Maintain) << "he has no money for it";
  policy = EcologyPolicy::Terraform;
  EXPECT_TRUE(player.Click(terraforming));
  EXPECT_EQ(policy, EcologyPolicy::Terraform) << "the player has chosen it";
  EXPECT_TRUE(player.Click(settings->FindChild("btnClose")));
  EXPECT_TRUE(player.WaitFor([&] { return !page->IsShowing(ManagedInterface::ColonyGovernorSettings, true); }, 60))
      << "a double click has opened them twice";

  // Escape closes them too, and not the colony.
  ASSERT_TRUE(player.Click(page->FindChild("btnAutoBuildSettings")));
  player.Frames(20);
  player.Tap(SDLK_ESCAPE);
  EXPECT_TRUE(player.WaitFor([&] { return !settings->IsVisible(); }, 60));
  EXPECT_EQ(currentScreenId, Screen::Planet);
}

// The lists over a colony are sorted by a double click, as they are elsewhere.
void SortLists(GamePlayer& player) {
  player.Tap(SDLK_F9);
  player.Frames(20);
  const GuiControl* lists = pAsh->GetInterfaceWindow().get();
  const auto* grid = dynamic_cast<GridView*>(lists->FindChild("gvColonyList"));
  ASSERT_TRUE(grid && grid->IsVisibleInTree());
  int sorted = 0;
  const_cast<GridView*>(grid)->sortChanged = [&](unsigned, bool) { ++sorted; };
  player.Click(grid->FindChild("HeaderRow")->GetChildren().front().get());
  player.ClickAgain();
  EXPECT_EQ(sorted, 1);
  player.Tap(SDLK_F9);
  player.Frames(20);
}

// A right click on a design leads to it, and its screen back to the colony.
void PlayDesigns(GamePlayer& player, u32 capital) {
  Click(player, shipQueueRows[ShipType::Cruiser].row, SDL_BUTTON_RIGHT);
  EXPECT_EQ(currentScreenId, Screen::ShipDesign);
  EXPECT_EQ(designScreen.shipDesignClass, ShipType::Cruiser);
  EXPECT_FALSE(ManagedInterface::Instance()->IsShowing(ManagedInterface::ColonyViewExt, true)) << "the governor stays";
  player.Tap(SDLK_ESCAPE);
  EXPECT_EQ(currentScreenId, Screen::Planet);
  EXPECT_EQ(planetScreen.planetViewPlanetId, capital);
  EXPECT_TRUE(IsColonyManaged(*pAsh));
}

// The strip of the system's planets.
void ClickStrip(GamePlayer& player, u32 orbit) {
  const StripCell cell = GetStripCell(int(orbit) - 1);
  Click(player, {cell.left, cell.top, cell.GetRight(), cell.top + 64});
}

// What opens another page may be a double click: its second half presses nothing there. Quick presses of one button all
// count.
void PlayDoubleClicks(GamePlayer& player, u32 capital) {
  const IntRect plus = shipQueueRows[ShipType::Transport].plus;
  const u32& ordered = FindPlanet(capital)->shipQueueActive[ShipType::Transport];
  const u32 before = ordered;
  Click(player, GetSurveyViewButtonRect(PlanetPainter(*pAsh, 0, 0)));
  player.ClickAgain();
  EXPECT_FALSE(IsColonyManaged(*pAsh));
  Click(player, plus);
  player.ClickAgain();
  EXPECT_TRUE(IsColonyManaged(*pAsh));
  EXPECT_EQ(ordered, before);

  const u32 orbit = FindPlanet(capital)->orbit;
  ClickStrip(player, orbit == 1 ? 2 : 1);
  SetNewColonyNoticeDue(*FindPlanet(capital), true);
  ClickStrip(player, orbit);
  player.ClickAgain();
  EXPECT_TRUE(IsColonyNoticePending() && !pAsh->textEntry.textEntryActive) << "nobody has read it";
  Click(player, plus);  // asks for the system's name
  player.ClickAgain();
  EXPECT_TRUE(pAsh->textEntry.textEntryActive);
  Click(player, plus);  // accepts it
  player.ClickAgain();
  EXPECT_TRUE(IsColonyManaged(*pAsh));
  EXPECT_EQ(ordered, before);
  Click(player, plus);
  player.ClickAgain();
  EXPECT_EQ(ordered, before + 2);
}

void PlayLooking(GamePlayer& player, u32 capital) {
  Click(player, GetSurveyViewButtonRect(PlanetPainter(*pAsh, 0, 0)));
  EXPECT_FALSE(IsColonyManaged(*pAsh));
  player.Tap(SDLK_ESCAPE);
  EXPECT_TRUE(IsColonyManaged(*pAsh)) << "back to the colony, as by a click";
  Click(player, GetSurveyViewButtonRect(PlanetPainter(*pAsh, 0, 0)));
  player.Screenshot("survey");
  ClickStrip(player, FindPlanet(capital)->orbit == 1 ? 2 : 1);
  EXPECT_NE(planetScreen.planetViewPlanetId, capital);
  EXPECT_FALSE(IsColonyManaged(*pAsh));
  player.Screenshot("neighbour");
  player.Tap(SDLK_RIGHT);
  EXPECT_EQ(planetScreen.planetViewPlanetId, capital);
  EXPECT_TRUE(IsColonyManaged(*pAsh));
}

TEST(PlayedPlanetScreen, ColonyIsManagedAndLeft) {
  const int code = RunGame("planet", [](GamePlayer& player) {
    StartMap(player);
    const u32 capital = pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet();
    OpenFromMap(player, capital);
    ASSERT_EQ(currentScreenId, Screen::Planet);
    ASSERT_TRUE(IsColonyManaged(*pAsh));
    Hover(player, GetBuildingLayout(Building::Industry).description);
    player.Screenshot("colony");
    PlayBuildings(player, capital);
    PlayOrders(player, capital);
    PlayGovernor(player, capital);
    SortLists(player);
    PlayDesigns(player, capital);
    PlayDoubleClicks(player, capital);
    PlayLooking(player, capital);
    player.Tap(SDLK_ESCAPE);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    player.Frames(5);
  });
  EXPECT_EQ(code, 0);
}

// Moons and soldiers are there to be seen, and a name that is half typed doesn't follow the player.
TEST(PlayedPlanetScreen, GovernorLeavesRoomForTheGarrison) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string size = std::to_string(width);
    PreparePlayer("garrison" + size, width, height);
    const int code = RunGame("garrison" + size, [&](GamePlayer& player) {
      StartMap(player);
      const u32 capital = pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet();
      PLANET_DEF& planet = *FindPlanet(capital);
      constexpr int armies = 7;
      for (int race = 0; race < armies; ++race) planet.troops[race] = 12000;
      planet.moonCount = 3;
      planet.automation = ColonyPlan::Entertainment;
      OpenFromMap(player, capital);
      Look(player, "garrison" + size);
      const int from = ToPixels({40 + 50 * armies, 0, 40 + 50 * armies, 0}).x;
      const int to = ToPixels({designButtonRect.left, 0, designButtonRect.left, 0}).x;
      for (const char* name : {"lblGovernorTitle", "ddlAutoBuildTemplate", "btnAutoBuildSettings"}) {
        IntRect place{};
        ManagedInterface::Instance()->FindChild(name)->GetScreenRect(place);
        EXPECT_GE(place.left, from) << name;
        EXPECT_LE(place.right, to) << name;
      }
      Click(player, GetSurveyViewButtonRect(PlanetPainter(*pAsh, 0, 0)));
      Look(player, "moons" + size);
      player.Click(600, 600);

      Click(player, {planetTitlePoint.x, planetTitlePoint.y, planetTitlePoint.x + 20, planetTitlePoint.y + 10});
      player.Type("Te");
      ASSERT_TRUE(pAsh->textEntry.textEntryActive);
      player.Run([] { LeavePlanetView(*pAsh); });
      player.Tap(SDLK_F7);
      EXPECT_EQ(currentScreenId, Screen::Research);
    });
    EXPECT_EQ(code, 0);
  }
}

// A new colony is announced; the first of its system gives that a name.
TEST(PlayedPlanetScreen, NewSystemIsNamedAndColonyGivenUp) {
  const int code = RunGame("newColony", [](GamePlayer& player) {
    StartMap(player);
    u32 colony = 0;
    for (u32 id = 1; id <= pAsh->planetCount && !colony; ++id) {
      const STAR_DEF& star = *FindStar(FindPlanet(id)->starId);
      const bool empty = std::all_of(star.planetIds, star.planetIds + star.planetCount,
                                     [](u32 other) { return FindPlanet(other)->owner == -1; });
      if (empty && FindPlanet(id)->climate == Climate::Terran) colony = id;
    }
    ASSERT_NE(colony, 0u);
    player.Run([=] {
      ASSERT_TRUE(pAsh->ColonizePlanet(colony, int(pAsh->playerRaceId)));
      SetNewColonyNoticeDue(*FindPlanet(colony), true);
      CopyText(FindStar(FindPlanet(colony)->starId)->name, "Wide Wide Mammoth Home");  // more than can be typed
      SetScreen(Screen::Planet);
      pAsh->PlanetView(colony, true, true);
    });
    player.Frames(20);
    EXPECT_FALSE(IsColonyManaged(*pAsh));
    player.Screenshot("notice");
    player.Click(600, 300);
    player.ClickAgain();
    EXPECT_EQ(pAsh->textEntry.textEntryLength, 22u);
    player.Screenshot("new_name");
    player.Run([] {
      for (int i = 0; i < 18; ++i) OnChar(backspaceCharacter, 0);
    });
    player.Type(" B");
    player.Tap(SDLK_RETURN);
    EXPECT_EQ(ReadText(FindStar(FindPlanet(colony)->starId)->name), "Wide B");
    EXPECT_TRUE(IsColonyManaged(*pAsh));
    player.Screenshot("outpost");

    Click(player, GetBuildingLayout(Building::Settlement).cross);
    AnswerQuestion(player, 0);
    EXPECT_EQ(FindPlanet(colony)->owner, -1);
    EXPECT_FALSE(IsColonyManaged(*pAsh));

    // With the last colony the game is over.
    const u32 last = pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet();
    player.Run([=] {
      FindPlanet(last)->facilityLevel[Facility::Settlement] = outpostLevel;
      pAsh->PlanetView(last, true, false);
    });
    Click(player, GetBuildingLayout(Building::Settlement).cross);
    AnswerQuestion(player, 0);
    EXPECT_TRUE(gameState.gameOver);
    SkipBroadcast(player);
    EXPECT_TRUE(currentScreenId != Screen::Planet && currentScreenId != Screen::News) << ToNumber(currentScreenId);
  });
  EXPECT_EQ(code, 0);
}

}  // namespace
