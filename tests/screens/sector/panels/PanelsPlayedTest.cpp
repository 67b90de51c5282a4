// What the panels of the sector screen tell the player during a battle in the running program.
#include "engine/RenderBatch.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/ViewPoint.h"
#include "foundation/Events.h"
#include "galaxy/CommandLines.h"
#include "galaxy/SectorState.h"
#include "gui/Tooltip.h"
#include "gui/controls/TextBox.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/dialogs/combat/CombatSummaryItems.h"
#include "screens/dialogs/combat/CommandMessages.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ObjectListsPanel.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/SectorInfo.h"
#include "screens/sector/panels/TargetingList.h"
#include "support/BattlePlayer.h"

namespace {

using Page = ManagedInterface;

void Play(const std::string& test, const std::function<void(GamePlayer&)>& script) {
  const auto [width, height] = GetChosenSize().value_or(std::pair{1024, 768});
  EXPECT_EQ(RunGame(MakePlayer(test, width, height),
                    [&](GamePlayer& player) {
                      StartMap(player);
                      script(player);
                    }),
            0);
}

void OpenPrompt(GamePlayer& player) {
  ClickEndTurn(player);
  ASSERT_TRUE(player.WaitFor([] { return FindShown("btnEngage") && FindShown("btnEngage")->GetFadeFactor() >= 1; }));
  player.Frames(8);
}

void Engage(GamePlayer& player) {
  OpenPrompt(player);
  ClickControl(player, "btnEngage");
  ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
  player.Frames(20);
}

// The texts of a frame's panels, each between two bars.
std::string ReadPanels(GamePlayer& player, bool phaseChanged = false) {
  std::string texts = "|";
  player.Run([&] {
    SectorInfo(MakeSectorPointer(cursorX, cursorY), false, phaseChanged);
    for (RenderBatch* batch : {pAsh->renderBatch.get(), pAsh->sectorBatch.get()}) {
      for (const auto& [number, layer] : batch->layers) {
        for (const auto& line : layer.textLines) texts += line.text + "|";
      }
      batch->Clear();
    }
  });
  return texts;
}

testing::AssertionResult Show(const std::string& texts, std::initializer_list<std::string> wanted) {
  for (const std::string& text : wanted) {
    if (texts.find(text) == std::string::npos) return testing::AssertionFailure() << text << " is not in " << texts;
  }
  return testing::AssertionSuccess();
}

void PointAt(GamePlayer& player, GalaxyPoint cell) {
  player.MoveTo(FindFieldPixel(cell));
  player.Frames(2);
}

std::string ReadTooltipAt(GamePlayer& player, float x, float y) {
  player.MoveTo(ToPixels(x, y));
  player.Frames(22);
  return pAsh->tooltip->IsShown() ? pAsh->tooltip->GetText() : "";
}

struct EventLog : ParameterizedEventListener {
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    heard.push_back(*parameters);
    return true;
  }
  std::vector<ParameterList> heard;
};

std::shared_ptr<EventLog> Listen(const char* event) {
  const auto log = std::make_shared<EventLog>();
  log->eventName = event;
  pAsh->eventManager->Register(log);
  return log;
}

struct Duel {
  u32 own = 0, enemy = 0;
};

Duel ArrangeDuel() {
  DeclareWarOnEnemy();
  const auto make = [](int race) {
    return MakeWarship(race, ShipType::Cruiser, {Special::Shields, Special::FighterBays, Special::Stealth});
  };
  const Duel duel{PlaceShip(make(int(pAsh->playerRaceId)), FindDeepSpace(), {-12, 0}, 8),
                  PlaceShip(make(GetEnemyRace()), FindDeepSpace(), {8, 0}, 0)};
  for (const u32 id : {duel.own, duel.enemy}) {
    OBJ_DEF& ship = *FindObject(id);
    std::ranges::fill(ship.sectionStructure, ship.sectionStructureMax = 400);
    ship.specialSwitchedOff[2] = 1;
  }
  return duel;
}

void Batter(OBJ_DEF& ship) {
  const u32 left[] = {400, 350, 290, 190, 90, 399, 20, 123};
  std::ranges::copy(left, ship.sectionStructure);
  const u32 shields[] = {40, 30, 20, 10};
  std::ranges::copy(shields, ship.shieldFacing);
  ship.shieldFacingMax = 40;
  ship.experience = Experience(3);
  ship.sectionWeakness[3] = ship.sectionWeakness[5] = 2;
  ship.sectionWeaknessValue[3] = 7;
  ship.sectionWeaknessValue[5] = 9;
  ship.powerDrainRounds = 1;
  ship.powerDrain = 25;
  ship.specialSwitchedOff[2] = 0;
}

void ExpectWeaponVerdicts(GamePlayer& player, const Duel& duel) {
  OBJ_DEF& ship = *FindObject(duel.own);
  ship.power = ship.powerCapacity = 1000;
  std::ranges::fill(ship.weaponRange, 200);
  std::ranges::fill(ship.weaponShots, 1);
  std::ranges::fill(ship.weaponState, ComponentState::Working);
  ship.weaponState[1] = ComponentState::Damaged;
  ship.weaponState[2] = ComponentState::Destroyed;
  ship.weaponSelected[3] = 1;
  ship.weaponShots[4] = ship.weaponShots[5] = 0;
  ship.weaponComponent[5] = ship.weaponComponent[6] = WeaponTech::NuclearMissiles;
  ship.weaponReloads[5] = ship.weaponReloads[6] = 2;
  ship.weaponRange[7] = 1;
  ship.fighters = 5;
  player.Run([&] {
    std::vector<std::string> tags;
    const auto rows = DescribeWeapons(duel.own, {duel.enemy, TargetKind::Object});
    for (const TargetingRow& row : rows) tags.push_back(row.tag);
    ASSERT_EQ(tags, (std::vector<std::string>{"[Target Lock]", "[Damaged]", "[Destroyed]", "[Offline]", "[Re-Arming]",
                                              "[Re-Loading]", "[Target Lock]", "[Out of Range]", ""}));
    EXPECT_TRUE(rows[5].name.ends_with(" x2"));
    EXPECT_TRUE(rows[6].name.ends_with(" x3"));
    EXPECT_EQ(rows[8].name, "Fighters");
    EXPECT_EQ(DescribeWeapons(duel.own, {})[7].tag, "");
  });
}

}  // namespace

TEST(PlayedPanels, TellOfBothShipsOfADuel) {
  Play("duel", [](GamePlayer& player) {
    Duel duel;
    player.Run([&] { duel = ArrangeDuel(); });
    ASSERT_NO_FATAL_FAILURE(Engage(player));
    OBJ_DEF &own = *FindObject(duel.own), &enemy = *FindObject(duel.enemy);
    Batter(own);
    Batter(enemy);
    enemy.sectionStructure[7] = 77;
    CopyText(enemy.name, "Üüüüüüüüüüüüüüüüüüüüüüüüüüü");
    ExpectWeaponVerdicts(player, duel);

    // Where the combat puts the two is a matter of chance.
    player.Run([&] {
      pAsh->FocusSectorCamera(duel.enemy, TargetKind::Object, 0);
      sectorState.instantCameraMove = true;
    });
    player.Frames(20);
    PointAt(player, CentreOf(enemy));
    EXPECT_EQ(wantedCursorKind, CursorKind::Attack);
    EXPECT_EQ(sectorScreen.sectorHoverShip, duel.enemy);
    combatAction.weaponDamagePopups = {{5, 12, 9, WeaponEffect::None, duel.enemy, TargetKind::Object},
                                       {0, 4, 4, WeaponEffect::Burn, duel.own, TargetKind::Object}};
    EXPECT_TRUE(Show(ReadPanels(player), {"Deep", "|123|", "|77|", "üü|", "|9 (-3)|", "|Burn|"}));
    player.Screenshot("panels_aim");
    player.Frames(30);
    EXPECT_TRUE(combatAction.weaponDamagePopups.empty());

    // A task force that is engaged from the start aims at the enemy, and then no arrow shows its way.
    own.actionTarget = 0;
    own.actionTargetKind = TargetKind::None;
    own.moveTargetX += 30;
    const auto readArrows = [] {
      return std::pair(sectorScreen.rallyArrowA.currentFrame, sectorScreen.rallyArrowB.currentFrame);
    };
    const auto [onField, onMap] = readArrows();
    player.Frames(5);
    EXPECT_NE(readArrows().first, onField);
    EXPECT_NE(readArrows().second, onMap);
    own.moveTargetX = own.positionX;

    const auto enabled = Listen("OnScanEnabled"), scanned = Listen("OnObjectScanned");
    CopyText(enemy.name, "Nightfall");
    GetObjectExtension(duel.enemy).boardingParties[int(pAsh->playerRaceId)] = {1, {{duel.own, 41, 0, own.guid}}};
    GetObjectExtension(duel.enemy).boardingParties[raceSlots] = {1, {{0, 13, 0, {}}}};
    player.Tap(SDLK_s);
    EXPECT_TRUE(Show(ReadPanels(player), {"|Nightfall - ", "|Core Systems|", "Engines|", "|41|", "|13|"}));
    player.Screenshot("panels_scan");
    ASSERT_FALSE(scanned->heard.empty());
    EXPECT_EQ(scanned->heard[0]["name"], "Nightfall");
    own.coreState[CoreSlot::Sensors] = ComponentState::Damaged;
    const std::string blind = ReadPanels(player);
    EXPECT_TRUE(Show(blind, {"|SCANNERS DAMAGED|", "|Scanners|Damaged|", "|123|"}));
    EXPECT_FALSE(Show(blind, {"|77|"}));
    player.Screenshot("panels_blind");
    player.Tap(SDLK_ESCAPE);
    ASSERT_EQ(enabled->heard.size(), 2u);
    EXPECT_EQ(enabled->heard[1]["enabled"], "false");

    EXPECT_TRUE(Show(ReadTooltipAt(player, 280, 700), {"Moves`"}));
    EXPECT_TRUE(Show(ReadTooltipAt(player, 397, 738), {"Effects:``Burn - 7 damage`Power Leak - 25%"}));
    player.Screenshot("panels_effects");
    EXPECT_EQ(ReadTooltipAt(player, 418, 738), "Stealth Mode");
    EXPECT_EQ(ReadTooltipAt(player, 370, 650), "");
  });
}

TEST(PlayedPanels, HandTheMoveToAnotherTaskForce) {
  Play("coms", [](GamePlayer& player) {
    player.Run([] { MeetFleets(3, 1); });
    ASSERT_NO_FATAL_FAILURE(Engage(player));
    const ObjectListsPanel& panel = objectListsView::GetSectorListsPanel();
    const auto open = [&] {
      ClickBar(player, sector_layout::commandButtons[std::size_t(sector_layout::CommandButton::Com)].rect);
      return panel.mainWindow.IsVisible();
    };
    ASSERT_TRUE(open());
    ASSERT_TRUE(player.Click(panel.mainWindow.FindChild("TopClose")));
    EXPECT_EQ(combatAction.actionMode, ActionMode::None);

    ASSERT_TRUE(open());
    ASSERT_EQ(panel.listView.table->rows.size(), 3u);  // those at home take no part
    GuiControl* other = nullptr;
    panel.listView.window->ForEachInTree([&](GuiControl* cell) {
      const u32 id = objectListsView::GetRowId(*cell);
      if (id && id != FindObject(tactical.selectedObject)->taskForceId) other = cell;
    });
    ASSERT_TRUE(other);
    const u32 wanted = objectListsView::GetRowId(*other), wantedShip = FindTaskForce(wanted)->ships[0];
    IntRect rect;
    other->GetScreenRect(rect);
    player.MoveTo(rect.left + 4, rect.top + 4);
    player.Frames(20);
    EXPECT_EQ(sectorScreen.listsHoverTaskForce, wanted);
    EXPECT_TRUE(panel.detailWindow.IsVisible());
    player.Screenshot("panels_coms");
    ASSERT_TRUE(player.Click(other));
    EXPECT_FALSE(panel.mainWindow.IsVisible());
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    EXPECT_EQ(tactical.selectedObject, wantedShip);
    EXPECT_EQ(sectorScreen.listsHoverTaskForce, 0u);

    player.Run([] {
      for (int round = 1; round <= 600; ++round) {
        StoreCommandMessage({nullptr, {}, CommandMessage(1), round, CommandStyle::Normal, "A shot is fired"});
      }
    });
    const auto& lines = processWindows.combatMessageBox->GetLines();
    ASSERT_EQ(lines.size(), 500u);
    EXPECT_EQ(lines.front()->GetText(), "101: A shot is fired");
    player.Screenshot("panels_messages");
    // It shields nobody who stands below it.
    const u32 enemy = gameState.objectCount;
    const GalaxyPoint place = PositionOf(*FindObject(enemy));
    const IntPoint middle = GetMiddle(*GetCombatMessageBox()), outside{middle.x, 200};
    const auto pointAtEnemy = [&](IntPoint pixel) {
      player.Run([&] {
        const SectorPointer pointer = MakeSectorPointer(pixel.x, pixel.y);
        const GalaxyPoint cell = GetUnitUnder(pointer.view.x, pointer.view.y), half = GetHalfSize(*FindObject(enemy));
        PutShip(enemy, {cell.x - half.x, cell.y - half.y});
        std::ranges::fill(FindObject(tactical.selectedObject)->weaponRange, 200);
      });
      player.MoveTo(pixel);
    };
    pointAtEnemy(middle);
    player.Frames(3);
    EXPECT_EQ(wantedCursorKind, CursorKind::Attack);
    player.Screenshot("panels_behind");
    player.Click(middle);
    EXPECT_TRUE(IsActionBeingShown());
    EXPECT_FALSE(GetCombatMessageBox()->GetAllowTruncation());
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));

    // Above an ally it is there to be read.
    player.Run([] { SetRelation(int(pAsh->playerRaceId), GetEnemyRace(), Relation::Alliance); });
    pointAtEnemy(GetMiddle(*GetCombatMessageBox()));
    ASSERT_TRUE(player.Click(GetCombatMessageBox()));
    EXPECT_TRUE(GetCombatMessageBox()->GetAllowTruncation());
    EXPECT_FALSE(IsActionBeingShown());
    player.Run([&] {
      DeclareWarOnEnemy();
      PutShip(enemy, place);
    });
    EXPECT_FALSE(sectorState.moveTargetShown);  // a click into the list moves no ship
    player.Wheel(2);
    player.Screenshot("panels_reading");
    // A click elsewhere only closes it, also on an enemy.
    pointAtEnemy(outside);
    player.Frames(3);
    EXPECT_EQ(wantedCursorKind, CursorKind::Arrow);
    player.Click(outside);
    EXPECT_FALSE(GetCombatMessageBox()->GetAllowTruncation());
    EXPECT_FALSE(IsActionBeingShown());
    player.Run([&] { PutShip(enemy, place); });

    EXPECT_TRUE(Show(ReadPanels(player, true), {"|PLEASE WAIT"}));
    player.Tap(SDLK_SPACE);
    EXPECT_TRUE(Show(ReadPanels(player), {"|AUTO MODE ENGAGED", "|Press the SPACE key"}));
    player.Screenshot("panels_auto");
  });
}

TEST(PlayedPanels, ShowAColonyUnderAttack) {
  Play("colony", [](GamePlayer& player) {
    const u32 planetId = pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet();
    const STAR_DEF& star = *FindStar(FindPlanet(planetId)->starId);
    player.Run([&] {
      DeclareWarOnEnemy();
      const GalaxyPoint planet = PlanetCentre(planetId), centre = CellCentre({star.sector, star.subSector});
      for (const int race : {int(pAsh->playerRaceId), GetEnemyRace()}) {
        PlaceShip(MakeWarship(race, ShipType::Mothership), {star.sector, star.subSector},
                  {planet.x - centre.x - 40, planet.y - centre.y + (race == GetEnemyRace() ? -25 : 0)}, 8);
      }
    });
    ASSERT_NO_FATAL_FAILURE(Engage(player));
    const u32 barren = *std::ranges::find_if(PlanetsOf(star), [](u32 id) { return FindPlanet(id)->owner < 0; });
    player.Run([&] {
      pAsh->FocusSectorCamera(barren, TargetKind::Planet, 0);
      sectorState.instantCameraMove = true;
    });
    player.Frames(20);
    PointAt(player, PlanetCentre(barren));
    EXPECT_EQ(wantedCursorKind, CursorKind::Move) << "nobody lives there to be shot at";
    player.Screenshot("panels_barren");

    tactical.cameraFocusTarget = planetId;
    tactical.cameraFocusKind = TargetKind::Planet;
    FindPlanet(planetId)->troops[pAsh->playerRaceId] = 2500;
    FindObject(FindPlanet(planetId)->planetObjectId)->sectionStructureMax = 0;
    EXPECT_TRUE(Show(ReadPanels(player), {"|Farming|", "|Soldiers|", "|Population|"}));
    EXPECT_EQ(ReadTooltipAt(player, 112, 655), ReadText(star.name));
    combatAction.weaponDamagePopups = {{0, 30, 30, WeaponEffect::None, planetId, TargetKind::Planet}};
    player.Screenshot("panels_colony");

    // The account of the combat names it, though it has no name of its own.
    CopyText(FindPlanet(planetId)->name, "");
    CombatResults results;
    results.planets[planetId] = *FindPlanet(planetId);
    ++results.planets[planetId].population;
    using namespace managed_interface::combat_summary;
    EXPECT_EQ(ReadText(CollectLosses(results).population.at(0).planet.name), "Sol III");
    EXPECT_EQ(ReadText(CollectSurvivors(results).planets.at(0).name), "Sol III");
  });
}

TEST(PlayedPanels, LeaveThePromptOneAnswerAndTheKeysNone) {
  Play("answer", [](GamePlayer& player) {
    player.Run([] { MeetFleets(2, 1); });
    ASSERT_NO_FATAL_FAILURE(OpenPrompt(player));
    for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_F3, SDLK_F5, SDLK_SPACE}) player.Tap(key);
    EXPECT_TRUE(IsPageShown(Page::CombatSelectionPrompt));
    EXPECT_FALSE(IsPageShown(Page::InGameMenu));
    EXPECT_EQ(currentScreenId, Screen::Sector);

    GuiControl *automatic = FindShown("btnAutoResolve"), *engage = FindShown("btnEngage");
    player.Run([&] {
      automatic->Click();
      engage->Click();
    });
    ASSERT_TRUE(player.WaitFor([] { return FindShown("btnClose") && FindShown("btnClose")->GetFadeFactor() >= 1; }));
    EXPECT_FALSE(tactical.tacticalManualMode);
    player.Screenshot("panels_summary");

    // Another page takes the place of the summary while it fades.
    player.Run([] {
      GuiControl* host = FindShown("btnClose");
      host->Click();
      while (!dynamic_cast<Page*>(host)) host = host->GetParent();
      dynamic_cast<Page*>(host)->Show(Page::InGameMenu, 0);
    });
    EXPECT_FALSE(IsCombatRunning());
  });
}
