// Battles as the player fights them, with mouse and keys in the running program.
#include <numeric>

#include "ai/talks/Talk.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/Races.h"
#include "galaxy/SectorState.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/Label.h"
#include "race/diplomacy/Relations.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/dialogs/combat/CombatSelection.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ObjectListsPanel.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "support/BattlePlayer.h"

namespace {

using Page = ManagedInterface;
using sector_layout::CommandButton;

std::pair<int, int> GetSize() {
  return GetChosenSize().value_or(std::pair{1024, 768});
}

void Play(const std::string& test, bool instanced, const std::function<void(GamePlayer&)>& script) {
  const auto [width, height] = GetSize();
  const std::string name = MakePlayer(test, width, height);
  const int code = RunGame(name, [&](GamePlayer& player) {
    StartMap(player);
    player.Run([=] { pAsh->preferences->SetBool("Preference_InstancedCombat", instanced); });
    script(player);
  });
  EXPECT_EQ(code, 0);
  EXPECT_EQ(ReadFile(GetDataFolder(name) + "Logs/critical.txt"), "");
}

void Press(GamePlayer& player, const std::string& button) {
  ASSERT_TRUE(player.WaitFor([&] { return FindShown(button) && FindShown(button)->GetFadeFactor() >= 1; })) << button;
  player.Frames(8);
  ClickControl(player, button);
}

void ClickCommand(GamePlayer& player, CommandButton button) {
  ClickBar(player, sector_layout::commandButtons[std::size_t(button)].rect);
}

void ClickTop(GamePlayer& player, const IntRect& rect) {
  player.Click((rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2);
}

// The row of a ship's task force in the list that is open.
GuiControl* FindRow(u32 ship) {
  GuiControl* row = nullptr;
  objectListsView::GetSectorListsPanel().listView.window->ForEachInTree([&](GuiControl* cell) {
    if (objectListsView::GetRowId(*cell) == FindObject(ship)->taskForceId) row = cell;
  });
  return row;
}

// The others pass.
bool WaitForTurnOf(GamePlayer& player, u32 ship) {
  for (int turns = 0; turns < 40 && player.WaitFor(AreOrdersAwaited); ++turns) {
    if (tactical.selectedObject == ship) return true;
    player.Tap(SDLK_RETURN);
  }
  return false;
}

// The year's news are clicked away.
bool WaitForMap(GamePlayer& player) {
  for (int i = 0; i < 40 && currentScreenId != Screen::GalaxyMap; ++i) {
    player.Frames(30);
    if (currentScreenId == Screen::Diplomacy) {
      const IntRect answer = talkView::GetOptionRow(std::max(int(talks::GetRows().size()) - 1, 0));
      ClickBar(player, {answer.left, answer.top, answer.left + 40, answer.top + 18});
    }
    if (currentScreenId != Screen::Sector && currentScreenId != Screen::GalaxyMap) player.Tap(SDLK_ESCAPE);
  }
  return currentScreenId == Screen::GalaxyMap;
}

u32 GetStructure(const OBJ_DEF& ship) {
  return std::accumulate(ship.sectionStructure, std::end(ship.sectionStructure), 0u);
}

struct Fleets {
  u32 flagship = 0, escort = 0, enemy = 0;
};

// Sturdy enough for every command to be tried before anybody dies.
Fleets ArrangeFleets() {
  const int player = int(pAsh->playerRaceId);
  const SubSector cell = FindDeepSpace();
  DeclareWarOnEnemy();
  const Fleets fleets{
      PlaceShip(MakeWarship(player, ShipType::Mothership, {Special::FighterBays, Special::AssaultShuttles}), cell,
                {-22, 0}, 8),
      PlaceShip(MakeWarship(player, ShipType::Cruiser), cell, {-24, -20}, 8),
      PlaceShip(MakeWarship(GetEnemyRace(), ShipType::Cruiser), cell, {4, 2}, 0)};
  for (const u32 id : {fleets.flagship, fleets.escort, fleets.enemy}) {
    OBJ_DEF& ship = *FindObject(id);
    std::ranges::fill(ship.sectionStructure, ship.sectionStructureMax = 400);
  }
  FindObject(fleets.flagship)->fighters = 5;
  return fleets;
}

// All that is shown by steps of its own: beams, torpedoes, missiles, fighters, shuttles and a cloak that drops.
void MeetMixedFleets() {
  DeclareWarOnEnemy();
  for (const int race : {int(pAsh->playerRaceId), GetEnemyRace()}) {
    const bool isOwn = race == int(pAsh->playerRaceId);
    i32 y = 0;
    for (const SHIP_DESIGN& design :
         {MakeWarship(race, ShipType::Mothership, {Special::FighterBays, Special::AssaultShuttles}),
          MakeWarship(race, ShipType::Cruiser, {Special::Shields}, WeaponTech::NuclearMissiles),
          MakeWarship(race, ShipType::Cruiser, {Special::Shields}, WeaponTech::ProtonTorpedoes),
          MakeWarship(race, ShipType::Cruiser, {Special::Cloak})}) {
      PlaceShip(design, FindDeepSpace(), {isOwn ? -25 : 25, y += 18}, isOwn ? 8 : 0);
    }
  }
}

// Troop ships with bombs before a colony that has lost its fleet.
void Besiege(u32 planetId) {
  DeclareWarOnEnemy();
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const STAR_DEF& star = *FindStar(planet.starId);
  const SubSector cell(star.sector, star.subSector);
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && !object->planetId && GetObjectSubSector(id) == cell) pAsh->DestroyShip(id, 0, true);
  }
  CRace& race = *pAsh->races[pAsh->playerRaceId];
  race.systems[planet.starId - 1].known = 1;  // he has come here, but surveyed nothing
  race.engageSectors.insert(cell);
  const GalaxyPoint place = PlanetCentre(planetId), centre = CellCentre({star.sector, star.subSector});
  for (int i = 0; i < 2; ++i) {
    const u32 id = PlaceShip(
        MakeWarship(int(pAsh->playerRaceId), ShipType::Mothership, {Special::TroopPods}, WeaponTech::FusionBomb), cell,
        {place.x - centre.x - 45, place.y - centre.y - 18 * i}, 8);
    FindObject(id)->soldiers = 5000;
    TASKFORCE_DEF& taskForce = *FindTaskForce(FindObject(id)->taskForceId);
    taskForce.order = Order::AttackColony;
    taskForce.targetId = planet.planetObjectId;
    taskForce.targetKind = TargetKind::Object;
  }
}

// Wherever the start of the combat has put them: the enemy lies crippled before the flagship's guns.
void LineUp(const Fleets& fleets) {
  OBJ_DEF& flagship = *FindObject(fleets.flagship);
  flagship.facing = 8;
  PutShip(fleets.enemy, {flagship.positionX + 21, flagship.positionY + 3});
  PutShip(fleets.escort, {flagship.positionX - 4, flagship.positionY - 22});
  FindObject(fleets.enemy)->coreState[CoreSlot::Engine] = ComponentState::Destroyed;
}

void MoveAndTurn(GamePlayer& player, u32 id, const std::string& picture) {
  const OBJ_DEF& ship = *FindObject(id);
  const GalaxyPoint start = PositionOf(ship), half = GetHalfSize(ship);
  const GalaxyPoint goal{start.x + 3, start.y}, middle{goal.x + half.x, goal.y + half.y};
  player.MoveTo(FindFieldPixel({middle.x, middle.y - 12}));
  player.Frames(10);
  player.Screenshot(picture + "_orders");
  ClickField(player, middle);
  ASSERT_TRUE(WaitForTurnOf(player, id));
  EXPECT_EQ(PositionOf(ship), goal);

  const u32 facing = ship.facing;
  ClickField(player, {goal.x + 20, goal.y - 8}, SDL_BUTTON_RIGHT);
  ASSERT_TRUE(WaitForTurnOf(player, id));
  EXPECT_NE(ship.facing, facing);
  EXPECT_EQ(PositionOf(ship), goal);
}

void Fire(GamePlayer& player, const Fleets& fleets, const std::string& picture) {
  const OBJ_DEF& enemy = *FindObject(fleets.enemy);
  const u32 power = FindObject(fleets.flagship)->power;
  ClickBar(player, sector_layout::ListRow(1));
  EXPECT_TRUE(FindObject(fleets.flagship)->weaponSelected[1]);
  ClickBar(player, sector_layout::ListRow(weaponSlots));  // the fighters stay aboard
  EXPECT_TRUE(FindObject(fleets.flagship)->hangarSelected);
  ClickCommand(player, CommandButton::Attack);
  EXPECT_EQ(combatAction.actionMode, ActionMode::Attack);
  player.MoveTo(FindFieldPixel(CentreOf(enemy)));
  player.Frames();
  player.Screenshot(picture + "_aim");
  ClickField(player, CentreOf(enemy));
  EXPECT_TRUE(IsActionBeingShown());
  player.Screenshot(picture + "_fire");
  ASSERT_TRUE(WaitForTurnOf(player, fleets.flagship));
  EXPECT_LT(FindObject(fleets.flagship)->power, power);
  EXPECT_EQ(combatAction.actionMode, ActionMode::None);
}

void PressFightersKey(GamePlayer& player) {
  player.Tap(SDLK_f);
}
void ClickFightersButton(GamePlayer& player) {
  ClickBar(player, sector_layout::pageTabs[1]);
  player.Screenshot("fighters_button");
  ClickBar(player, sector_layout::fightersButton);
}

void LaunchFighters(GamePlayer& player, u32 carrier, void (*launch)(GamePlayer&), const std::string& picture) {
  launch(player);
  ASSERT_TRUE(WaitForTurnOf(player, carrier));
  ClickBar(player, sector_layout::pageTabs[0]);
  EXPECT_EQ(FindObject(carrier)->fighters, 0u);
  EXPECT_TRUE(FindLiveObject(FindObject(carrier)->squadronIds[0]));
  player.Screenshot(picture + "_fighters");
}

void Board(GamePlayer& player, const Fleets& fleets) {
  const GalaxyPoint flagship = PositionOf(*FindObject(fleets.flagship));
  player.Run([&] {
    PutShip(fleets.enemy, {flagship.x - 9, flagship.y});
    FindObject(fleets.enemy)->coreState[CoreSlot::Engine] = ComponentState::Destroyed;
  });
  player.Tap(SDLK_b);
  EXPECT_EQ(combatAction.actionMode, ActionMode::Board);
  ClickField(player, CentreOf(*FindObject(fleets.enemy)));
  EXPECT_FALSE(GetObjectExtension(fleets.enemy).boardingParties.empty());
  ASSERT_TRUE(WaitForTurnOf(player, fleets.flagship));
}

void CommandTheFlagship(GamePlayer& player, const Fleets& fleets, void (*launch)(GamePlayer&),
                        const std::string& picture) {
  ASSERT_TRUE(WaitForTurnOf(player, fleets.flagship));
  player.Run([&] { LineUp(fleets); });
  player.Frames(20);
  ASSERT_NO_FATAL_FAILURE(MoveAndTurn(player, fleets.flagship, picture));
  ASSERT_NO_FATAL_FAILURE(Fire(player, fleets, picture));
  ASSERT_NO_FATAL_FAILURE(LaunchFighters(player, fleets.flagship, launch, picture));
  const u32 round = tactical.tacticalRound;
  ClickCommand(player, CommandButton::Wait);
  ASSERT_TRUE(WaitForTurnOf(player, fleets.flagship));
  EXPECT_EQ(tactical.tacticalRound, round);
  EXPECT_EQ(tactical.tacticalPhase, lastPhase);
  ASSERT_NO_FATAL_FAILURE(Board(player, fleets));
  ClickBar(player, sector_layout::turnButton);
  ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
  EXPECT_NE(std::pair(tactical.tacticalRound, tactical.selectedObject), std::pair(round, fleets.flagship));
}

}  // namespace

TEST(PlayedCombat, RunsFromThePromptBackToTheMap) {
  Play("combat", true, [](GamePlayer& player) {
    Fleets fleets;
    player.Run([&] {
      fleets = ArrangeFleets();
      SetDeveloperSwitch(DeveloperSwitch::FastAnim, true);  // an earlier battle was hurried
    });
    const u32 year = gameState.turn;
    ClickEndTurn(player);
    ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatSelectionPrompt); }));
    player.Frames(10);
    player.Screenshot("combat_prompt");
    Press(player, "btnEngage");
    ASSERT_TRUE(WaitForTurnOf(player, fleets.escort));
    player.Tap(SDLK_r);
    for (int turns = 0; turns < 4 && player.WaitFor(AreOrdersAwaited) && GetObjectExtension(fleets.escort).inCombat;
         ++turns) {
      player.Tap(SDLK_RETURN);
    }
    EXPECT_FALSE(GetObjectExtension(fleets.escort).inCombat);
    ASSERT_NO_FATAL_FAILURE(CommandTheFlagship(player, fleets, PressFightersKey, "combat"));

    ClickTop(player, sector_layout::AutoModeRect());
    EXPECT_FALSE(tactical.tacticalManualMode);
    player.Tap(SDLK_z);
    EXPECT_EQ(tacticalMode, TacticalMode::Fast);
    ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatResultSummary); }, 20000));
    player.Frames(10);
    player.Screenshot("combat_summary");
    Press(player, "btnClose");
    EXPECT_TRUE(WaitForMap(player));
    EXPECT_EQ(gameState.turn, year + 1);
    EXPECT_FALSE(IsCombatRunning());
  });
}

TEST(PlayedCombat, IsFoughtWithinTheRoundsWithoutInstances) {
  Play("rounds", false, [](GamePlayer& player) {
    Fleets fleets;
    player.Run([&] { fleets = ArrangeFleets(); });
    ClickEndTurn(player);
    ASSERT_NO_FATAL_FAILURE(CommandTheFlagship(player, fleets, ClickFightersButton, "rounds"));
    const u32 acting = tactical.selectedObject;
    player.Tap(SDLK_r);  // there is no combat to leave
    EXPECT_EQ(tactical.selectedObject, acting);
    player.MoveTo(ToPixels(sector_layout::commandButtons[std::size_t(CommandButton::Retreat)].rect));
    player.Frames(40);
    EXPECT_TRUE(pAsh->tooltip->IsShown());
    EXPECT_EQ(pAsh->tooltip->GetText(), "Only with Instanced Combat. Move away instead");
    player.Screenshot("rounds_retreat");
    player.Tap(SDLK_SPACE);
    player.Frames(50);
    if (currentScreenId == Screen::Sector) ClickTop(player, sector_layout::SpeedControlRect(2));
    EXPECT_TRUE(WaitForMap(player));
  });
}

TEST(PlayedCombat, FiresAtAFriendOnlyAfterTheAttackCommand) {
  Play("aim", true, [](GamePlayer& player) {
    const int own = int(pAsh->playerRaceId);
    constexpr int other = 2;
    u32 helper = 0;
    player.Run([&] {
      ArrangeFleets();
      SetRelation(own, other, Relation::Alliance);
      SetRelation(GetEnemyRace(), other, Relation::AtWar);
      helper = PlaceShip(MakeWarship(other, ShipType::Cruiser), FindDeepSpace(), {-24, 20}, 8);
      std::ranges::fill(FindObject(helper)->sectionStructure, FindObject(helper)->sectionStructureMax = 400);
    });
    ClickEndTurn(player);
    ASSERT_NO_FATAL_FAILURE(Press(player, "btnEngage"));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    player.Run([=] {
      OBJ_DEF& acting = *FindObject(tactical.selectedObject);
      acting.facing = 8;
      PutShip(helper, {acting.positionX + 10, acting.positionY + 1});
    });
    const GalaxyPoint place = CentreOf(*FindObject(helper));
    for (const Relation relation : {Relation::Friendly, Relation::Alliance}) {
      SetRelation(own, other, relation);
      ClickField(player, place);
      EXPECT_FALSE(IsActionBeingShown()) << int(relation);
      EXPECT_EQ(wantedCursorKind, CursorKind::NoAction);
    }
    ClickCommand(player, CommandButton::Attack);
    ClickField(player, place);
    EXPECT_TRUE(IsActionBeingShown());
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    player.MoveTo(FindFieldPixel(CentreOf(*FindObject(helper))));
    player.Frames();
    EXPECT_EQ(wantedCursorKind, CursorKind::Attack) << "he fights back from now on";
  });
}

// Two fights that nobody wins in a year, and a cruiser that has none.
TEST(PlayedCombat, GoesOnAmongSeveralFightsWhereThePlayerWantsTo) {
  Play("several", false, [](GamePlayer& player) {
    const auto place = [](int race, SubSector cell) {
      const bool isOwn = race == int(pAsh->playerRaceId);
      const u32 id = PlaceShip(MakeWarship(race, ShipType::Cruiser), cell, {isOwn ? -20 : 20, 0}, isOwn ? 8 : 0);
      std::ranges::fill(FindObject(id)->sectionStructure, FindObject(id)->sectionStructureMax = 30000);
      return id;
    };
    u32 first = 0, second = 0, idle = 0;
    player.Run([&] {
      DeclareWarOnEnemy();
      const int own = int(pAsh->playerRaceId);
      const SubSector here = FindDeepSpace(34), there = FindDeepSpace(here.subSector + 1);
      for (const SubSector& cell : {here, there}) place(GetEnemyRace(), cell);
      first = place(own, here), second = place(own, there), idle = place(own, FindDeepSpace(69));
    });
    const auto choose = [&](u32 ship) {
      ClickCommand(player, CommandButton::Com);
      EXPECT_TRUE(player.Click(FindRow(ship)));
    };
    const auto isAsked = [&](u32 ship) { return player.WaitFor(AreOrdersAwaited) && tactical.selectedObject == ship; };
    const auto isAskedAgain = [&](u32 ship) {
      ClickBar(player, sector_layout::turnButton);
      return isAsked(ship);
    };
    ClickEndTurn(player);
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    if (tactical.selectedObject != first) std::swap(first, second);
    EXPECT_TRUE(isAskedAgain(first));

    choose(idle);
    ASSERT_TRUE(isAsked(idle));
    player.Frames(20);
    const OBJ_DEF& ship = *FindObject(idle);
    const GalaxyPoint start = PositionOf(ship);
    ClickField(player, {start.x + 8, start.y + 4});
    EXPECT_TRUE(isAsked(idle)) << "its turn isn't over";
    EXPECT_NE(PositionOf(ship), start);
    player.Screenshot("several_idle");
    for (int round = 0; round < 2; ++round) EXPECT_TRUE(isAskedAgain(first)) << "the rounds stop for that one once";

    choose(second);
    EXPECT_TRUE(isAsked(second));
    EXPECT_TRUE(isAskedAgain(second));
    ClickTop(player, sector_layout::AutoModeRect());
    ASSERT_TRUE(player.WaitFor([] { return AreOrdersAwaited() || currentScreenId != Screen::Sector; }));
    EXPECT_NE(currentScreenId, Screen::Sector) << "nobody is asked for the rest of the year";

    ASSERT_TRUE(WaitForMap(player));
    player.Frames(30);
    player.Tap(SDLK_ESCAPE);  // closes the report
    ClickCell(player, ship.sector, ship.subSector);
    player.Frames(20);
    EXPECT_TRUE(player.Click(galaxyMapView::view.engageSectorButton.get()));
    player.Screenshot("several_engaged");
    ClickEndTurn(player);
    EXPECT_TRUE(isAsked(idle));
    EXPECT_TRUE(isAskedAgain(idle));
  });
}

TEST(PlayedCombat, EndsBeforeAColonyWithALandingOrWithout) {
  for (const bool lands : {true, false}) {
    Play(lands ? "landing" : "siege", true, [=](GamePlayer& player) {
      const u32 planetId = pAsh->races[GetEnemyRace()]->GetCapitalPlanet();
      const PLANET_DEF& planet = *FindPlanet(planetId);
      std::vector<u32> ships;
      player.Run([&] {
        Besiege(planetId);
        for (const u32 id : TaskForcesOf(GetPlayerId())) {
          if (!TaskForceHandle(id).HasTroopsAboard()) continue;
          ships.push_back(FindTaskForce(id)->ships[0]);
          SetTaskForceOrder(id, planetId, &GetPlayer(), Order::InvadePlanet, TargetKind::Planet);
        }
      });
      ClickEndTurn(player);
      ASSERT_TRUE(player.WaitFor([] { return FindShown("wndDestroyColony"); }));
      player.Run([&] {
        for (const u32 ship : ships) std::ranges::fill(FindObject(ship)->weaponState, ComponentState::Damaged);
        managed_interface::ConfigureCombatPromptButtons(*Page::Instance(), 0);
        EXPECT_FALSE(FindShown("wndDestroyColony")) << "nobody could do it";
        for (const u32 ship : ships) std::ranges::fill(FindObject(ship)->weaponState, ComponentState::Working);
      });
      ASSERT_NO_FATAL_FAILURE(Press(player, "btnEngage"));
      ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
      player.Frames(20);
      player.Screenshot("siege_orders");
      const IntRect button = lands ? sector_layout::SpeedControlRect(2) : sector_layout::AutoModeRect();
      player.MoveTo(button.left + 9, button.top + 9);
      player.Frames(40);
      EXPECT_TRUE(pAsh->tooltip->IsShown());
      if (lands) {
        player.KeyDown(SDLK_LCTRL, KMOD_LCTRL);
        player.Frames();
        player.Tap(SDLK_z, KMOD_LCTRL);
        player.KeyUp(SDLK_LCTRL);
      } else {
        player.Run([&] { DisarmPlanet(planetId); });  // the fight is over at once
        ClickTop(player, button);
      }
      ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::InvadeBombardPrompt); }));
      player.Frames(40);
      EXPECT_FALSE(pAsh->tooltip->IsShown()) << pAsh->tooltip->GetText();
      ASSERT_NO_FATAL_FAILURE(Press(player, lands ? "btnInvade" : "btnEnd"));
      EXPECT_EQ(planet.troops[pAsh->playerRaceId] > 0, lands);
      ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatResultSummary); }));
      Press(player, "btnClose");
      // The search at the end of the rounds finds the same enemies again.
      player.WaitFor([] { return currentScreenId != Screen::Sector || IsPageShown(Page::CombatSelectionPrompt); });
      if (currentScreenId == Screen::Sector) Press(player, "btnIgnore");
      EXPECT_TRUE(player.WaitFor([] { return currentScreenId != Screen::Sector; }));
      if (lands) return;
      EXPECT_TRUE(WaitForMap(player));
      EXPECT_EQ(planet.troops[pAsh->playerRaceId], 0u) << "the order to invade has ended with his word";
      for (const u32 ship : ships) EXPECT_EQ(FindTaskForce(TaskForceOf(ship))->order, Order::None);
    });
  }
}

// Ends the turn and lets the captains fight: watched for a while, or unseen.
void FightFromPrompt(GamePlayer& player, bool watched) {
  ClickEndTurn(player);
  ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatSelectionPrompt); }));
  ASSERT_NO_FATAL_FAILURE(Press(player, watched ? "btnEngage" : "btnAutoResolve"));
  if (!watched) return;
  ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
  player.Tap(SDLK_SPACE);
  player.Frames(150);
  player.Screenshot("watched");
  player.Tap(SDLK_z);
}

TEST(PlayedCombat, EndsWatchedAsItDoesUnseen) {
  for (const bool watched : {false, true}) {
    Play(watched ? "watched" : "unseen", true, [=](GamePlayer& player) {
      const u32 first = gameState.objectCount + 1;
      player.Run(MeetMixedFleets);
      ASSERT_NO_FATAL_FAILURE(FightFromPrompt(player, watched));
      ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatResultSummary); }, 20000));
      std::ofstream account(GetPlayerFolder("account.txt"));
      account << "round " << tactical.tacticalRound << ", " << gameState.objectCount << " objects\n";
      for (u32 id = first; id < first + 8; ++id) {
        const OBJ_DEF* ship = FindLiveObject(id);
        if (ship)
          account << id << ": " << GetStructure(*ship) << " at " << ship->positionX << ", " << ship->positionY << "\n";
      }
    });
  }
  const auto read = [](const char* test) {
    const auto [width, height] = GetSize();
    return ReadFile(GetPlayerFolder(test + ToString(width) + "x" + ToString(height)) + "/account.txt");
  };
  EXPECT_NE(read("unseen"), "");
  EXPECT_EQ(read("watched"), read("unseen"));
}

TEST(PlayedCombat, IsFoughtToItsEndWithWhomThePlayerAttacksInPeace) {
  constexpr int tyrants = 15;
  for (const bool watched : {false, true}) {
    Play(watched ? "tyrants" : "neutral", true, [=](GamePlayer& player) {
      const int own = int(pAsh->playerRaceId), victim = watched ? tyrants : GetEnemyRace();
      std::vector<u32> ships;
      player.Run([&] {
        const SubSector cell = FindDeepSpace();
        SetRelation(own, GetEnemyRace(), Relation::Neutral);
        for (const i32 y : {-12, 0, 12}) {
          ships.push_back(PlaceShip(MakeWarship(own, ShipType::Cruiser), cell, {-20, y}, 8));
        }
        ships.push_back(PlaceShip(MakeWarship(GetEnemyRace(), ShipType::Cruiser), cell, {20, 0}, 0));
        if (victim == tyrants) quorvex_helpers::ChangeShipOwner(ships.back(), victim);
        pAsh->races[own]->engageSectors.insert(cell);
      });
      ASSERT_LT(quorvex_helpers::GetPlayersRelationTo(victim, ships.back()), Relation::Hostile);
      const auto sumStructure = [&] {
        u32 sum = 0;
        for (const u32 id : ships) sum += FindLiveObject(id) ? GetStructure(*FindObject(id)) : 0;
        return sum;
      };
      const u32 whole = sumStructure();
      ASSERT_NO_FATAL_FAILURE(FightFromPrompt(player, watched));
      ASSERT_TRUE(player.WaitFor([] { return IsPageShown(Page::CombatResultSummary); }, 20000));
      EXPECT_LT(sumStructure(), whole) << "a draw without a shot";
      player.Frames(10);
      player.Screenshot("summary");
      Press(player, "btnClose");
      EXPECT_TRUE(player.WaitFor([] { return !IsCombatRunning(); }));
    });
  }
}

TEST(PlayedCombat, LetsThePlayerLookIntoASector) {
  Play("look", true, [](GamePlayer& player) {
    const PLANET_DEF& capital = *FindPlanet(pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet());
    const STAR_DEF& star = *FindStar(capital.starId);
    player.Frames(30);
    ClickCell(player, star.sector, star.subSector);
    player.Tap(SDLK_F4);
    ASSERT_EQ(currentScreenId, Screen::Sector);
    EXPECT_TRUE(IsSectorPreview());
    player.Frames(20);
    EXPECT_EQ(sectorScreen.sectorStarSystem, capital.starId);
    EXPECT_FLOAT_EQ(pAsh->sectorCamera->zoom, 3);
    player.Screenshot("look_planet");
    player.Tap(SDLK_F1);
    player.Frames(20);
    player.Screenshot("look_help");
    const GuiControl* marks = pAsh->modalDialogue->GetOwner()->FindChild("wndSectorView");
    ASSERT_TRUE(marks && marks->IsVisible());
    for (const auto& mark : marks->GetChildren())  // only the small map is there
      EXPECT_EQ(mark->IsVisible(), mark->GetName() == "wndAnnotation5") << mark->GetName();
    player.Tap(SDLK_F1);
    player.Frames(20);

    const i32 before = sectorState.scrollX;
    player.MoveTo(500, 300);
    player.Frames();
    player.Press();
    for (int x = 500; x > 400; x -= 20) {
      player.MoveTo(x, 300);
      player.Frames();
    }
    player.Release();
    player.Frames(10);
    ASSERT_EQ(currentScreenId, Screen::Sector);  // a drag is no click
    EXPECT_GT(sectorState.scrollX, before);

    ClickBar(player, sector_layout::miniMap);
    player.Wheel(-2);
    player.Frames(20);
    EXPECT_EQ(IntPoint(sectorScreen.cameraLocalX, sectorScreen.cameraLocalY), IntPoint(9 * 64, 9 * 34));
    EXPECT_FLOAT_EQ(pAsh->sectorCamera->zoom, 2);
    player.Screenshot("look_star");
    player.Tap(SDLK_RETURN);
    EXPECT_EQ(currentScreenId, Screen::Sector);
    player.Tap(SDLK_SPACE);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);

    player.Tap(SDLK_F5);
    player.Tap(SDLK_F4);
    player.Frames(20);
    EXPECT_EQ(currentScreenId, Screen::Sector);
    EXPECT_FLOAT_EQ(pAsh->sectorCamera->zoom, 3) << "from wherever he comes";

    const u32 cell = FindDeepSpace().subSector;
    for (int i = 0; i < 2; ++i) ClickCell(player, 1, cell);
    EXPECT_EQ(pAsh->currentSubSector, cell) << "the first click leads back, the second counts at once";
  });
}

TEST(PlayedCombat, HandsTheOrdersToTheShipThatIsClicked) {
  Play("switch", true, [](GamePlayer& player) {
    std::vector<u32> own;
    player.Run([&] {
      const SubSector cell = FindDeepSpace();
      MeetFleets(0, 1, cell);
      for (const i32 y : {-8, 0, 8}) {
        own.push_back(PlaceShip(MakeWarship(int(pAsh->playerRaceId), ShipType::Cruiser), cell, {-20, y}, 8));
      }
    });
    ClickEndTurn(player);
    ASSERT_NO_FATAL_FAILURE(Press(player, "btnEngage"));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    const auto findInOrder = [](u32 id) { return std::ranges::find(tactical.tacticalShipOrder, id); };
    std::ranges::sort(own, {}, findInOrder);
    ASSERT_EQ(tactical.selectedObject, own[0]);
    player.Frames(20);
    ClickField(player, CentreOf(*FindObject(own[2])));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    EXPECT_EQ(tactical.selectedObject, own[2]);
    player.Tap(SDLK_RETURN);
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    EXPECT_EQ(tactical.selectedObject, own[1]) << "who was passed over acts at the end of the round";
    player.Tap(SDLK_RETURN);
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    EXPECT_EQ(tactical.selectedObject, own[0]) << "and so does the one that was left";
    EXPECT_EQ(tactical.tacticalPhase, lastPhase);
  });
}

TEST(PlayedCombat, LetsAShipFinishItsTurnWhateverIsClickedMeanwhile) {
  Play("meanwhile", true, [](GamePlayer& player) {
    player.Run([] { MeetFleets(2, 1); });
    ClickEndTurn(player);
    ASSERT_NO_FATAL_FAILURE(Press(player, "btnEngage"));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    const u32 acting = tactical.selectedObject;
    const auto& order = tactical.tacticalShipOrder;
    const u32 other = *std::ranges::find_if(
        order, [&](u32 id) { return id != acting && FindObject(id)->owner == FindObject(acting)->owner; });
    ClickCommand(player, CommandButton::Com);
    ClickBar(player, sector_layout::miniMap, SDL_BUTTON_RIGHT);
    ASSERT_TRUE(IsActionBeingShown());
    EXPECT_TRUE(player.Click(FindRow(other)));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    EXPECT_EQ(tactical.selectedObject, acting);
    player.Tap(SDLK_l);
    EXPECT_TRUE(tactical.tacticalFocusLock);
  });
}

// When nothing is left to fire a ship's turn ends by itself. Who presses Enter just then means that ship, not the next
// one; but who skips one ship after the other is never held up.
TEST(PlayedCombat, SkipsNoShipByAnEnterThatWasMeantForTheOneBefore) {
  Play("enter", true, [](GamePlayer& player) {
    player.Run([] { MeetFleets(4, 1); });
    ClickEndTurn(player);
    ASSERT_NO_FATAL_FAILURE(Press(player, "btnEngage"));
    ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
    u32 acting = tactical.selectedObject;
    const auto waitForNext = [&] {
      const bool isNext =
          player.WaitFor([&] { return tactical.tacticalPaused == 1 && tactical.selectedObject != acting; });
      acting = tactical.selectedObject;
      return isNext;
    };
    player.Run([&] {
      OBJ_DEF& ship = *FindObject(acting);
      std::ranges::fill(ship.weaponState, ComponentState::Destroyed);
      CommandTurnToward({ship.positionX, ship.positionY + 50});
    });
    ASSERT_TRUE(waitForNext());
    player.Tap(SDLK_RETURN);
    EXPECT_EQ(tactical.selectedObject, acting);
    player.Frames(10);
    const u32 round = tactical.tacticalRound;
    for (const int heldFrames : {0, 50}) {
      player.Hold(SDLK_RETURN, heldFrames);
      ASSERT_TRUE(waitForNext()) << heldFrames;
    }
    EXPECT_EQ(tactical.tacticalRound, round) << "a held key skips one ship, too";
  });
}
