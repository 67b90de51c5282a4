// A combat of the player's, from the question before it to the account after it.
#include "fleet/combat/CombatDirector.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "galaxy/Races.h"
#include "gui/controls/Label.h"
#include "gui/tables/GridView.h"
#include "race/RaceNames.h"
#include "screens/dialogs/PagesPlayer.h"
#include "support/BattlePlayer.h"

namespace {

using Page = ManagedInterface;

const std::map<int, std::string> pageNames{{Page::CombatSelectionPrompt, "CombatSelectionPrompt"},
                                           {Page::CombatResultSummary, "CombatResultSummary"}};

void SearchForCombats() {
  InitAppSignals().turnStarted.Emit(gameState.turn);
  tactical.tacticalRound = 21;
  do {
    InitAppSignals().roundStarted.Emit(21);
  } while (InitViewSignals().scanPendingQuery.CallFirstSlot().value);
}

// The player's fleet meets an enemy's, and the galaxy is searched for combats.
void MeetEnemies(int ownShips, int enemyShips) {
  MeetFleets(ownShips, enemyShips);
  SearchForCombats();
}

// Until it has faded in.
bool WaitForPage(GamePlayer& player, int id) {
  return player.WaitFor([id] {
    const GuiControl* page = Pages().IsShowing(id, false) ? FindShown(pageNames.at(id)) : nullptr;
    return page && page->GetFadeFactor() >= 1;
  });
}

void FightOn(GamePlayer& player) {
  for (int i = 0; i < 200 && !Pages().IsShowing(Page::CombatResultSummary, false); ++i)
    player.Run([] {
      for (int step = 0; step < 500 && StepTacticalRounds(); ++step) {
      }
    });
}

}  // namespace

TEST(CombatPages, LeadThroughACombat) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = MakePlayer("combat", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      player.Run([] {
        MeetEnemies(3, 2);
        for (CRace* race : pAsh->races)
          if (race) race->governmentName = std::string(30, 'W');
      });
      ASSERT_TRUE(WaitForPage(player, Page::CombatSelectionPrompt));
      player.Screenshot(name + "_prompt");
      ClickControl(player, "btnDetails");
      ASSERT_TRUE(player.WaitFor([] { return FindShown("gvShips") && FindShown("gvShips")->GetFadeFactor() >= 1; }));
      player.Screenshot(name + "_details");
      ClickControl(player, "btnClose");
      EXPECT_TRUE(player.WaitFor([] { return !FindShown("gvShips"); }));

      ClickControl(player, "btnAutoResolve");
      EXPECT_TRUE(IsCombatRunning());
      EXPECT_TRUE(player.WaitFor([] { return !Pages().IsShowing(Page::CombatSelectionPrompt, true); }));
      FightOn(player);
      ASSERT_TRUE(WaitForPage(player, Page::CombatResultSummary));
      EXPECT_TRUE(IsCombatRunning());
      player.Screenshot(name + "_summary");
      const GuiControl* government = FindShown("lblGovName");
      ASSERT_TRUE(government);
      EXPECT_LE(government->GetPosition().x + government->GetWidth(), government->GetParent()->GetWidth());
      player.Tap(SDLK_ESCAPE);
      EXPECT_TRUE(player.WaitFor([] { return !Pages().IsShowing(Page::CombatResultSummary, true); }));
      EXPECT_FALSE(IsCombatRunning());
    });
    EXPECT_EQ(code, 0);
    EXPECT_EQ(ReadFile(GetDataFolder(name) + "Logs/layout.txt"), "");
  }
}

TEST(CombatPages, LetThePlayerChoose) {
  struct {
    const char* button;
    int own, enemies;  // who is stronger attacks
    bool fight, commands;
  } cases[] = {{"btnIgnore", 3, 2, false, false}, {"btnFlee", 2, 3, true, false}, {"btnEngage", 3, 2, true, true}};
  for (const auto& c : cases) {
    const int code = RunGame(MakePlayer(c.button), [&](GamePlayer& player) {
      StartMap(player);
      player.Run([&] { MeetEnemies(c.own, c.enemies); });
      ASSERT_TRUE(WaitForPage(player, Page::CombatSelectionPrompt));
      player.Screenshot(std::string("choice_") + c.button);
      using Flights = std::vector<std::pair<int, int>>;  // who, and from whom
      Flights fled;
      InitViewSignals().combatDeclined.Connect(&fled, [&](int race, int from) { fled.emplace_back(race, from); });
      ClickControl(player, c.button);
      InitViewSignals().combatDeclined.Disconnect(&fled);
      const bool flees = c.button == std::string("btnFlee");
      EXPECT_EQ(fled, (flees ? Flights{{GetPlayerId(), GetEnemyRace()}} : Flights{}));
      EXPECT_EQ(IsCombatRunning(), c.fight);
      EXPECT_EQ(tactical.tacticalManualMode != 0, c.commands);
      EXPECT_TRUE(player.WaitFor([] { return !Pages().IsShowing(Page::CombatSelectionPrompt, true); }));
    });
    EXPECT_EQ(code, 0) << c.button;
  }
}

// Wherever he clicks in the row, also on the strengths.
TEST(CombatPages, LetThePlayerChooseAmongEnemies) {
  const int code = RunGame(MakePlayer("rows"), [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      constexpr int anotherEnemy = 2;
      const SubSector cell = FindDeepSpace();
      SetRelation(GetPlayerId(), anotherEnemy, Relation::AtWar);
      PlaceShip(MakeWarship(anotherEnemy, ShipType::Cruiser), cell, {20, 60}, 0);
      MeetFleets(5, 1, cell);
      SearchForCombats();
    });
    ASSERT_TRUE(WaitForPage(player, Page::CombatSelectionPrompt));
    const auto& enemies = dynamic_cast<const GridView&>(*FindShown("gvCombat"));
    ASSERT_EQ(enemies.table->rows.size(), 2u);
    ClickControl(player, "wndOutcome");  // the last row's
    EXPECT_EQ(enemies.selectedRow, 1u);
  });
  EXPECT_EQ(code, 0);
}

TEST(CombatPages, LetTheAllyFightWithoutThePlayer) {
  constexpr int enemy = 0, ally = 1;
  for (const bool allyAttacks : {true, false}) {
    const int code = RunGame(MakePlayer(allyAttacks ? "assist" : "defend"), [=](GamePlayer& player) {
      StartMap(player);
      const int own = int(pAsh->playerRaceId);
      std::set<int> attackers, defenders;
      InitViewSignals().combatStarted.Connect(
          &attackers, [&](const auto& some, const auto& others, const SubSector&, unsigned, unsigned) {
            for (const u32 id : some) attackers.insert(int(FindObject(id)->owner));
            for (const u32 id : others) defenders.insert(int(FindObject(id)->owner));
          });
      player.Run([=] {
        SetRelation(own, ally, Relation::Alliance);
        SetRelation(own, enemy, Relation::AtWar);
        SetRelation(ally, enemy, Relation::AtWar);
        const struct {
          int race, count;
        } fleets[] = {{own, 1}, {ally, allyAttacks ? 4 : 1}, {enemy, allyAttacks ? 2 : 5}};
        for (const auto& [race, count] : fleets) {
          for (int i = 0; i < count; ++i)
            PlaceShip(MakeWarship(race, ShipType::Cruiser), FindDeepSpace(), {20 * race, 12 * i}, 0);
        }
        SearchForCombats();
      });
      ASSERT_TRUE(WaitForPage(player, Page::CombatSelectionPrompt));
      player.Screenshot(allyAttacks ? "assist" : "defend");
      EXPECT_EQ(dynamic_cast<Label*>(FindShown("lblInstructions"))->GetText(),
                FormatString("Will you assist the %1%?", quorvex_helpers::GetRacePluralName(ally)));
      ClickControl(player, "btnIgnore");
      player.WaitFor([&] { return !attackers.empty(); }, 50);
      InitViewSignals().combatStarted.Disconnect(&attackers);
      EXPECT_EQ(attackers, std::set{allyAttacks ? ally : enemy});
      EXPECT_EQ(defenders, std::set{allyAttacks ? enemy : ally});
      EXPECT_EQ(tacticalMode, TacticalMode::SkipToEnd) << "there is nothing for him to watch";
    });
    EXPECT_EQ(code, 0) << allyAttacks;
  }
}

// And the search for combats goes on elsewhere.
TEST(CombatPages, CallThePlayersAttackOff) {
  const int code = RunGame(MakePlayer("off"), [](GamePlayer& player) {
    StartMap(player);
    const SubSector first = FindDeepSpace(), second = FindDeepSpace(first.subSector + 20);
    player.Run([=] {
      MeetFleets(3, 2, second);
      MeetEnemies(3, 2);
    });
    for (const SubSector& cell : {first, second}) {
      ASSERT_TRUE(player.WaitFor([=] {
        return Pages().IsShowing(Page::CombatSelectionPrompt, false) &&
               InitViewSignals().combatSubSectorQuery.CallFirstSlot().value == cell;
      })) << cell.subSector;
      ASSERT_TRUE(WaitForPage(player, Page::CombatSelectionPrompt));
      player.Frames(10);
      ClickControl(player, "btnIgnore");
      player.Frames(5);
      EXPECT_FALSE(IsCombatRunning());
    }
    EXPECT_TRUE(player.WaitFor([] { return !Pages().IsShowing(Page::CombatSelectionPrompt, true); }));
  });
  EXPECT_EQ(code, 0);
}

constexpr int alliedRace = 1, friendlyRace = 2;

// The player's troops stand before an open colony when the combat for it is over. They were on their way home. Beside
// them are others that he has sent to its neighbour, those of an ally and of the ally's own ally, who is only a friend
// of the player's and has landed some already.
static u32 WinAgainstColony() {
  DeclareWarOnEnemy();
  SetRelation(GetPlayerId(), alliedRace, Relation::Alliance);
  SetRelation(alliedRace, friendlyRace, Relation::Alliance);
  SetRelation(GetPlayerId(), friendlyRace, Relation::Friendly);
  const u32 planetId = pAsh->races[GetEnemyRace()]->GetCapitalPlanet();
  DisarmPlanet(planetId);
  PLANET_DEF& planet = *FindPlanet(planetId);
  planet.troops[friendlyRace] = 1000;
  const STAR_DEF& star = *FindStar(planet.starId);
  const auto placeTransport = [&star](int race) {
    const u32 id = pAsh->CreateShip(shipDesigns[ShipDesignIndex(race, ShipType::Transport, DesignBranch::Invasion)], 0,
                                    int(star.sector), int(star.subSector), 1, 1, DesignBranch::Invasion, 0, 0,
                                    TargetKind::None, nullptr);
    FindObject(id)->soldiers = 5000;
    return id;
  };
  const u32 ally = placeTransport(alliedRace), ship = placeTransport(GetPlayerId()),
            other = placeTransport(friendlyRace), passing = placeTransport(GetPlayerId());
  const u32 neighbour = star.planetIds[star.planetIds[0] == planetId];
  SetTaskForceOrder(FindObject(passing)->taskForceId, neighbour, &GetPlayer(), Order::InvadePlanet, TargetKind::Planet);
  const PLANET_DEF& home = *FindPlanet(GetPlayer().GetCapitalPlanet());
  const auto [sector, subSector] = CellOfStar(home.starId);
  SetTaskForceOrder(FindObject(ship)->taskForceId, sector, &GetPlayer(), Order::MoveToSector, subSector);
  tactical.tacticalShipOrder = {ally, ship, other, passing, planet.planetObjectId};
  const CombatantGroup group{ship, planet.planetObjectId, SubSector(star.sector, star.subSector),
                             quorvex_helpers::GroupShipsByOwner({ally, ship, other, passing}),
                             quorvex_helpers::GroupShipsByOwner({planet.planetObjectId})};
  InitViewSignals().combatChosen.Emit(group, true);  // with "Destroy Colony", which it has survived
  pAsh->SetShipPosition(ship, FindObject(home.planetObjectId)->positionX, FindObject(home.planetObjectId)->positionY);
  pAsh->FireArriveAtSector(ship);  // it has fled from the guns
  InitViewSignals().combatOver.Emit();
  return planetId;
}

TEST(CombatPages, LandTheTroopsBeforeTheAccount) {
  const int code = RunGame(MakePlayer("invade"), [](GamePlayer& player) {
    StartMap(player);
    u32 planet = 0;
    player.Run([&] { planet = WinAgainstColony(); });
    ASSERT_TRUE(player.WaitFor([] { return FindShown("btnInvade") && FindShown("btnInvade")->GetFadeFactor() >= 1; }));
    player.Screenshot("invade");
    EXPECT_EQ(dynamic_cast<Label*>(FindShown("lblAttackers"))->GetText(), "Attackers: 10k");
    ClickControl(player, "btnInvade");
    EXPECT_EQ(FindPlanet(planet)->troops[pAsh->playerRaceId], 5000u);
    EXPECT_EQ(FindPlanet(planet)->troops[alliedRace], 5000u);
    EXPECT_EQ(FindPlanet(planet)->troops[friendlyRace], 1000u) << "they would fight for themselves, a year later";
    EXPECT_TRUE(WaitForPage(player, Page::CombatResultSummary));
    player.Screenshot("invade_account");
    EXPECT_TRUE(IsCombatRunning());
    ClickControl(player, "btnClose");
    EXPECT_TRUE(player.WaitFor([] { return !IsCombatRunning(); }));
  });
  EXPECT_EQ(code, 0);
}
