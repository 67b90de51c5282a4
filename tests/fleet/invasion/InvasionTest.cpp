#include <set>

#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/invasion/ColonyTreatment.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/invasion/InvasionOutcome.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/planets/ColonyTransfer.h"
#include "fleet/planets/Demolition.h"
#include "fleet/planets/Extermination.h"
#include "galaxy/PlanetQueries.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

namespace {

class Invasions : public BattleFixture {
 protected:
  static constexpr int green = 2;

  Invasions() {
    planetId = game->races[blue]->GetCapitalPlanet();
    Planet().previousTroops[blue] = 0;
    std::ranges::fill(Planet().troops, 0u);
  }
  PLANET_DEF& Planet() { return *FindPlanet(planetId); }

  // The fight for the planet alone, without the end of the turn.
  void Fight(u32 attackers, u32 defenders) {
    Planet().troops[red] = attackers;
    Planet().troops[blue] = defenders;
    SetupInvasion(planetId, red, false);
    while (invasionState.attackers.troops > 0 && invasionState.defenders.troops > 0) FightInvasionRound(true);
  }

  void HandOver(int race) {
    game->races[race]->AddColony(planetId);
    game->races[blue]->RemoveColony(planetId, LossReason::Invaded, race);
    GivePlanetTo(planetId, race);
  }

  bool Owns(int race) {
    const CRace& owner = *game->races[race];
    return std::count(owner.colonies, owner.colonies + owner.colonyCount, planetId) == 1;
  }

  u32 planetId;
};

TEST_F(Invasions, AClickHurriesABattleAndDecidesNothing) {
  i32 left[2];
  for (const bool hurried : {false, true}) {
    Planet().troops[red] = 12000;
    Planet().troops[blue] = 10000;
    SetupInvasion(planetId, red, false);
    SeedDraws(1);
    BeginInvasionBattle();
    quickGroundCombat = hurried;
    while (AreRoundsRunning()) StepInvasionBattle();
    left[hurried] = invasionState.attackers.troops - invasionState.defenders.troops;
  }
  EXPECT_EQ(left[false], left[true]);
}

TEST_F(Invasions, EveryBattleEndsAndTheStrongerSideWins) {
  struct {
    u32 attackers, defenders;
  } cases[] = {{1, 0}, {0, 1}, {1, 1}, {500000, 5}, {5, 500000}, {4000000000u, 1}};
  for (const auto& c : cases) {
    Fight(c.attackers, c.defenders);
    EXPECT_TRUE(invasionState.attackers.troops == 0 || invasionState.defenders.troops == 0);
    if (c.attackers > 10 * c.defenders) {
      EXPECT_GT(invasionState.attackers.troops, 0);
    }
    if (c.defenders > 10 * c.attackers) {
      EXPECT_GT(invasionState.defenders.troops, 0);
    }
  }
}

TEST_F(Invasions, SoldiersCountTheWeaponsThatWorkAgainstTheOtherSide) {
  StartNewGalaxy({.races = 11, .seed = 7});
  planetId = game->races[blue]->GetCapitalPlanet();
  SetRelation(blue, harkanRace, Relation::Alliance);
  for (TECHFIELD& weapon : technologyTables[ResearchField::Weapons]) {
    if (weapon.componentKind == ComponentKind::HandWeapon) weapon.level[red] = 0;
  }
  technologyTables[ResearchField::Weapons][Tech::CoilRifle.tech].level[red] = 1;  // old races hardly feel it
  const std::vector<int> opponents[] = {{blue}, {blue, harkanRace}, {harkanRace}};
  for (const bool defends : {false, true}) {
    std::vector<i32> strengths;
    for (const std::vector<int>& races : opponents) {
      std::ranges::fill(Planet().troops, 0u);
      for (const int race : races) Planet().troops[race] = 100;
      Planet().troops[red] = 100;
      Planet().owner = defends ? red : races.front();
      SetupInvasion(planetId, defends ? races.front() : red, false);
      strengths.push_back((defends ? invasionState.defenders : invasionState.attackers).raceStrength[red]);
    }
    EXPECT_GT(strengths[0], strengths[1]) << defends;
    EXPECT_GT(strengths[1], strengths[2]) << defends;
  }
}

TEST_F(Invasions, SoldiersWhoCannotStayGoBackAboard) {
  const auto makePeace = [&](DiplomaticOption option) {
    game->races[red]->ApplyProposal(option, blue, 1, 0);
    game->races[blue]->ApplyProposal(option, red, 1, 0);
    EXPECT_EQ(Planet().pendingTroops[red], 0u) << "others still aboard were to land";
  };
  const auto endAlliance = [&](int race, int other, Relation relation) {
    SetRelation(red, blue, Relation::Alliance);
    game->races[race]->RelationsChange(other, relation);
  };
  const auto conquerAsGreen = [&] {
    SetRelation(red, green, Relation::Neutral);
    SetRelation(green, blue, Relation::AtWar);
    Planet().troops[green] = 5000;
    Planet().blockadedThisTurn = 1;
    SetupInvasion(planetId, green, false);
    invasionState.defenders.troops = 0;
    ResolveInvasion();
  };
  const struct {
    const char* what;
    std::function<void()> happens;
  } cases[] = {{"armistice", [&] { makePeace(DiplomaticOption::Armistice); }},
               {"peace", [&] { makePeace(DiplomaticOption::Peace); }},
               {"non-aggression", [&] { makePeace(DiplomaticOption::NonAggression); }},
               {"the end of an alliance", [&] { endAlliance(red, blue, Relation::Neutral); }},
               {"an ally's war on them", [&] { endAlliance(blue, red, Relation::AtWar); }},
               {"a colony that is given away", [&] { game->TransferColony(blue, planetId, green); }},
               {"a neutral race's conquest", [&] { conquerAsGreen(); }},
               {"a neutral race's conquest of an outpost that it can't settle",
                [&] {
                  Planet().population = 0;
                  Planet().climate = Climate::GasGiant;
                  conquerAsGreen();
                  EXPECT_EQ(Planet().owner, -1);
                }},
               {"a conquered planet that nobody can live on",
                [&] {
                  HandOver(red);
                  Planet().exterminating = 1;
                  Planet().population = 0;
                  Planet().climate = Climate::GasGiant;
                  EXPECT_TRUE(SettleExtermination(*game->races[red], planetId));
                }},
               {"a colony that others destroy",
                [&] {
                  Planet().pendingTroops[red] = 0;
                  game->DestroyShip(Planet().planetObjectId, 0, false);
                }},
               {"a colony that is given up", [&] {
                  HandOver(red);
                  Planet().facilityLevel[Facility::Settlement] = colonyLevel;
                  EXPECT_TRUE(DestroyBuildingLevel(planetId, Building::Settlement));
                }}};
  for (const auto& c : cases) {
    StartNewGalaxy({.races = 4, .seed = 7});
    SHIP_DESIGN transport = MakeDesign(red, ShipType::Transport);
    transport.specials[0] = Special::TroopPods;
    const u32 ship =
        game->CreateShip(transport, planetId, 0, 0, 0, 1, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
    Ship(ship).soldiers = 1000;
    Planet().troops[red] = 3000;
    Planet().pendingTroops[red] = 1000;
    c.happens();
    EXPECT_EQ(Ship(ship).soldiers, 4000u) << c.what;
    EXPECT_EQ(Planet().troops[red], 0u) << c.what;
  }
}

TEST_F(Invasions, ThePlayerHearsOfHisSoldiersWhoHaveNoShipToLeaveOn) {
  const int player = int(game->playerRaceId);
  SetRelation(player, blue, Relation::Alliance);
  Planet().troops[player] = 40;
  TurnMessages.clear();
  game->races[player]->RelationsChange(blue, Relation::Neutral);
  EXPECT_EQ(Planet().troops[player], 0u);
  const std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Military];
  ASSERT_EQ(told.size(), 1u);
  const std::string name = quorvex_helpers::GetPlanetName(planetId);
  EXPECT_EQ(told[0].text, ">> 40 of our soldiers had no ship to leave " + name + ", and are lost.");
}

TEST_F(Invasions, ThePlayerHearsWhoHasTheColonyThatHeHasLost) {
  const int player = int(game->playerRaceId);
  std::set<int> owners;
  for (u32 seed = 1; seed <= 10; ++seed) {
    StartNewGalaxy({.races = 4, .seed = 7});
    u32 free = 1;
    while (FindPlanet(free)->owner >= 0) ++free;
    game->races[blue]->AddColony(free);  // somebody is left to take the other one back
    GivePlanetTo(free, blue);
    HandOver(player);
    Planet().troops[green] = 100;
    SeedDraws(seed);
    TurnMessages.clear();
    SetupInvasion(planetId, green, false);
    ResolveInvasion();
    owners.insert(Planet().owner);
    const std::string line = ">> The " + quorvex_helpers::GetRacePluralName(Planet().owner) +
                             " have taken control of our planet " + quorvex_helpers::GetPlanetName(planetId) + ".";
    EXPECT_EQ(std::ranges::count(TurnMessages[MessageCategory::Military], line, &TurnMessage::text), 1) << line;
  }
  EXPECT_EQ(owners, (std::set{blue, green})) << "the conqueror keeps it, or gives it back to its people";
}

TEST_F(Invasions, WhatWasPromisedAboutAColonyEndsWithItsOwnersRule) {
  using A = Agreement;
  const std::pair<DiplomaticOption, A> promises[] = {{DiplomaticOption::AttackColony, A::AttackAid},
                                                     {DiplomaticOption::BlockadeColony, A::Blockade},
                                                     {DiplomaticOption::DefendColony, A::DefenseAid}};
  const std::function<void()> ends[] = {[&] {
                                          Fight(400000, 0);
                                          ResolveInvasion();
                                        },
                                        [&] { game->DestroyShip(Planet().planetObjectId, 0, true); },
                                        [&] { game->TransferColony(blue, planetId, red); }};
  for (const auto& [option, agreement] : promises) {
    for (const auto& end : ends) {
      StartNewGalaxy({.races = 4, .seed = 7});
      SetRelation(red, blue, Relation::AtWar);
      CRace& ally = *game->races[green];
      ally.ApplyProposal(option, int(game->playerRaceId), 1, int(planetId));
      ASSERT_TRUE(ally.HasAgreement(int(game->playerRaceId), agreement));
      end();
      EXPECT_FALSE(ally.HasAgreement(int(game->playerRaceId), agreement)) << ToNumber(option) << " " << &end - ends;
    }
  }
}

TEST_F(Invasions, ATurnSettlesThemAllAndTheWinnerHoldsThePlanet) {
  Planet().troops[red] = 400000;
  Planet().troops[blue] = 10;
  const u32 year = gameState.turn;
  StartNextInvasion();
  EXPECT_EQ(gameState.turn, year);
  EXPECT_NE(Planet().owner, blue);
  EXPECT_FALSE(Owns(blue));
  EXPECT_TRUE(Owns(Planet().owner));
  EXPECT_EQ(Planet().troops[blue], 0u);
  EXPECT_EQ(int(FindObject(Planet().planetObjectId)->owner), Planet().owner);
  EXPECT_TRUE(game->races[Planet().owner]->CanSeePlanetDetails(planetId));
  EXPECT_NE(Planet().facilityLevel[Facility::Settlement], capitalLevel) << "no capital any more";
}

TEST_F(Invasions, SurvivorsAreSharedByWhatEachRaceBrought) {
  SetRelation(red, green, Relation::Alliance);
  Planet().troops[green] = 100;
  SHIP_DESIGN design = MakeDesign(green, ShipType::Transport);
  design.specials[0] = Special::TroopPods;
  const u32 ship =
      game->CreateShip(design, planetId, 0, 0, 0, 1, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  Planet().troops[red] = 100;
  SetupInvasion(planetId, red, false);
  ASSERT_EQ(invasionState.attackers.raceCount, 2u);
  invasionState.attackers.troops = 101;
  invasionState.defenders.troops = 0;
  Ship(ship).soldiers = 4990;
  ResolveInvasion();
  EXPECT_EQ(invasionState.attackers.troopsByRace[red] + invasionState.attackers.troopsByRace[green], 101u);
  EXPECT_EQ(Planet().troops[green], 0u);
  EXPECT_EQ(Ship(ship).soldiers, 5000u) << "those aboard stay, up to the room there is";
}

TEST_F(Invasions, ARepelledAttackLeavesTheOwnerAndHisAllies) {
  SetRelation(blue, green, Relation::Alliance);
  SetRelation(red, green, Relation::Alliance);  // it stands on both sides
  Planet().troops[green] = 50;
  Planet().troops[red] = 10;
  Planet().troops[blue] = 50;
  SetupInvasion(planetId, red, false);
  invasionState.attackers.troops = 0;
  invasionState.defenders.troops = 100;
  ResolveInvasion();
  EXPECT_EQ(Planet().owner, blue);
  EXPECT_EQ(Planet().troops[red], 0u);
  EXPECT_EQ(Planet().troops[blue], 50u);
  EXPECT_EQ(Planet().troops[green], 50u);
}

TEST_F(Invasions, ALiberatedPlanetBelongsToItsPeopleInEveryList) {
  const int player = int(game->playerRaceId);  // he has answered
  HandOver(green);
  const Relation before = game->races[blue]->relation[green];
  Planet().troops[player] = 100;
  Planet().troops[green] = 0;
  SetupInvasion(planetId, player, false);
  invasionState.attackers.troops = 100;
  LiberateColony(planetId, player);
  EXPECT_EQ(game->races[blue]->relation[green], before);
  ResolveInvasion();
  EXPECT_EQ(Planet().owner, blue);
  EXPECT_EQ(int(FindObject(Planet().planetObjectId)->owner), blue);
  EXPECT_TRUE(Owns(blue));
  EXPECT_FALSE(Owns(green));
  EXPECT_FALSE(Owns(player));
}

TEST_F(Invasions, LiberatorsGoBackAboardWhereverThereIsRoom) {
  const int player = int(game->playerRaceId);
  HandOver(green);
  const auto make = [&](ShipType shipType, int pods) {
    SHIP_DESIGN design = MakeDesign(player, shipType);
    std::fill_n(design.specials, pods, Special::TroopPods);
    return game->CreateShip(design, planetId, 0, 0, 0, 1, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  };
  const u32 flagship = make(ShipType::Mothership, 0), first = make(ShipType::Transport, 1),
            second = make(ShipType::Transport, 2);
  for (const u32 ship : {flagship, first, second}) Ship(ship).soldiers = 0;
  Planet().troops[player] = 12000;
  SetupInvasion(planetId, player, false);
  invasionState.defenders.troops = 0;
  LiberateColony(planetId, player);
  ResolveInvasion();
  EXPECT_EQ(Planet().owner, blue);
  EXPECT_EQ(Planet().troops[player], 0u);
  EXPECT_EQ(Ship(flagship).soldiers, 0u);
  EXPECT_EQ(Ship(first).soldiers + Ship(second).soldiers, 12000u);
}

}  // namespace
