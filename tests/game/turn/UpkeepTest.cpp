// What the end of a turn does about relations and supply.
#include "data/Technologies.h"
#include "fleet/FleetFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "galaxy/PlanetQueries.h"
#include "game/turn/EndOfTurn.h"
#include "race/news/TurnMessages.h"

namespace {

using Upkeep = FleetFixture;

TEST_F(Upkeep, ShipsWithoutSupplyAreSlowUntilTheyAreBack) {
  const int race = computerRaces[0];
  GetTechRecord(Tech::Logistics).level[race] = techNotAvailable;  // no supplies beyond the own planets
  const OBJ_DEF& capital = *FindPlanetObject(game->races[race]->GetCapitalPlanet());
  const GalaxyPoint home = {capital.positionX, capital.positionY}, away = InEmptyCell(300, 300);
  const u32 ship = MakeShip(race, ShipType::Cruiser, away);
  ++gameState.turn;
  const auto gainAYearAt = [&](GalaxyPoint place) {
    game->SetShipPosition(ship, place.x, place.y);
    game->FireArriveAtSector(ship);
    Ship(ship).crew = 1;
    SettleSupply();
    Ship(ship).movementPoints = 0;
    game->ProcessMovement();
    return Ship(ship).movementPoints;
  };
  const u32 full = gainAYearAt(home);
  EXPECT_GT(Ship(ship).crew, 1u);
  ASSERT_GT(full, 1u);
  for (u32 year = 1; year <= 2; ++year) {
    EXPECT_EQ(gainAYearAt(away), full / 2);
    EXPECT_EQ(ForceOf(ship).turnsOutOfSupply, year);
    EXPECT_EQ(Ship(ship).crew, 1u);
  }
  EXPECT_EQ(gainAYearAt(home), full);
}

TEST_F(Upkeep, AStarbaseGetsANewCrewAsShipsDo) {
  const int race = computerRaces[0];
  const u32 base = game->CreateShip(stationDesigns[std::size_t(race)], game->races[race]->GetCapitalPlanet(), 0, 0, 0,
                                    0, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  const u32 whole = Ship(base).crew;
  Ship(base).crew = 1;
  SettleSupply();
  EXPECT_EQ(Ship(base).crew, whole);
}

TEST_F(Upkeep, FightersComeAboardACarrierThatFliesOn) {
  game->preferences->SetBool("Preference_InstancedCombat", false);
  const u32 carrier = MakeShip(int(game->playerRaceId), ShipType::Cruiser, InEmptyCell(300, 300));
  Disarm(carrier);
  Ship(carrier).specialKind[0] = Special::FighterBays;
  Ship(carrier).fighters = fightersPerBay;
  ASSERT_EQ(game->SectorBeginLaunchFighters(carrier, false), 1);
  for (int calls = 0; calls < 20 && combatAction.launchFightersActive; ++calls) game->SectorLaunchSelections();
  const u32 squadron = Ship(carrier).squadronIds[0];
  ASSERT_TRUE(FindLiveObject(squadron));
  game->SetShipPosition(squadron, Ship(carrier).positionX - 60, Ship(carrier).positionY);
  const i32 start = Ship(carrier).positionX;
  SetTaskForceMoveOrder(Ship(carrier).taskForceId, empty.sector, empty.subSector + 5);
  PlayTurns(1);
  EXPECT_GT(std::abs(Ship(carrier).positionX - start), 60);
  EXPECT_EQ(Ship(carrier).fighters, fightersPerBay);
}

struct Drift {
  Relation relation;
  i32 tolerance;
  Relation newRelation;
};
class RelationDrift : public FleetFixture, public testing::WithParamInterface<Drift> {};

TEST_P(RelationDrift, FollowsToleranceOnBothSides) {
  const int a = computerRaces[0], b = int(game->playerRaceId);
  SetRelation(a, b, GetParam().relation);
  game->races[a]->tolerance[b] = GetParam().tolerance;
  game->races[a]->toleranceChanged[b] = 1;
  for (const auto& [race, other] : {std::pair{a, b}, {b, a}})
    game->races[race]->agreements[other].value[Agreement::NonAggression] = 1;
  std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Diplomacy];
  told.clear();
  game->UpdateRelationFromTolerance(a, b);
  EXPECT_EQ(game->races[a]->relation[b], GetParam().newRelation);
  EXPECT_EQ(game->races[b]->relation[a], GetParam().newRelation);
  EXPECT_EQ(game->races[a]->toleranceChanged[b], 0u);
  const bool turnsHostile = GetParam().newRelation == Relation::Hostile;
  EXPECT_EQ(game->races[a]->HasAgreement(b, Agreement::NonAggression), !turnsHostile);
  EXPECT_EQ(game->races[b]->HasAgreement(a, Agreement::NonAggression), !turnsHostile);
  EXPECT_EQ(std::ranges::count(told, TurnMessageId::PeaceTreatyEnded, &TurnMessage::id), turnsHostile);
}
INSTANTIATE_TEST_SUITE_P(
    Table, RelationDrift,
    testing::Values(Drift{Relation::Friendly, -19, Relation::Hostile},
                    Drift{Relation::Friendly, -18, Relation::Neutral},
                    Drift{Relation::Friendly, -10, Relation::Neutral},
                    Drift{Relation::Friendly, -9, Relation::Friendly}, Drift{Relation::Neutral, -10, Relation::Hostile},
                    Drift{Relation::Neutral, 10, Relation::Friendly}, Drift{Relation::Hostile, 10, Relation::Neutral},
                    Drift{Relation::Hostile, 20, Relation::Friendly}, Drift{Relation::AtWar, 100, Relation::AtWar},
                    Drift{Relation::NoContact, 100, Relation::NoContact}));

TEST_F(Upkeep, AnElectedLeaderFreezesRelations) {
  const int a = computerRaces[0], b = computerRaces[1];
  SetRelation(a, b, Relation::Friendly);
  game->races[a]->tolerance[b] = -50;
  game->races[a]->toleranceChanged[b] = 1;
  gameState.councilWinnerRace = a;
  game->UpdateRelationFromTolerance(a, b);
  EXPECT_EQ(game->races[a]->relation[b], Relation::Friendly);
  EXPECT_EQ(game->races[a]->toleranceChanged[b], 1u);
}

TEST_F(Upkeep, OnlyImportantMessagesHoldTheNextTurn) {
  game->preferences->SetBool("Preference_AutoEndUntilClick", false);
  game->preferences->SetBool("Preference_DisplayLowPriorityTurnMsg", false);
  bool urgent = false;
  gameState.autoEndBlocked = false;
  AddTurnMessage(MessageCategory::Military, {}, TurnMessageId::MinorNotice, std::string("hush"));
  EXPECT_EQ(game->FillOfficeCategory(MessageCategory::Military, urgent), 0);
  EXPECT_FALSE(gameState.autoEndBlocked);
  AddTurnMessage(MessageCategory::Military, {}, TurnMessageId::TreasuryNegative, std::string("-99999"));
  EXPECT_EQ(TurnMessages[MessageCategory::Military].back().text.substr(0, 16), ">> Our treasury ");
  EXPECT_EQ(game->FillOfficeCategory(MessageCategory::Military, urgent), 1);
  EXPECT_TRUE(gameState.autoEndBlocked);
  EXPECT_TRUE(urgent);
  EXPECT_TRUE(TurnMessages[MessageCategory::Military].empty());
  for (int time = 0; time < 2; ++time)
    AddDiplomaticTurnMessage(computerRaces[0], DiplomaticMessage::AllyUnhappy, Relation::Friendly, Relation::Neutral);
  EXPECT_EQ(TurnMessages[MessageCategory::Diplomacy].size(), 1u);
}

}  // namespace
