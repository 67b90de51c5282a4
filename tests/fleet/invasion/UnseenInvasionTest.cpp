#include "fleet/invasion/Invasion.h"

#include "fleet/FleetFixture.h"
#include "fleet/invasion/ColonyTreatment.h"
#include "fleet/invasion/InvasionOutcome.h"
#include "galaxy/DoorSignals.h"

namespace {

// Battles that nobody watches.
class UnseenInvasion : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    player = int(game->playerRaceId);
    owner = computerRaces[0];
    other = computerRaces[1];
    planetId = game->races[owner]->capitalPlanet;
    planet = FindPlanet(planetId);
  }

  void Conquer(int race) {
    SetRelation(race, owner, Relation::AtWar);
    planet->troops[owner] = 10;
    planet->troops[race] = 50000;
    StartNextInvasion();
  }

  u32 BuildOrbital() {
    planet->orbitalLevel[Orbital::Starbase] = 1;
    return planet->stationObjectId = MakeShip(owner, ShipType::Station, PlanetCentre(planetId));
  }

  int player, owner, other;
  u32 planetId;
  PLANET_DEF* planet;
};

TEST_F(UnseenInvasion, ThePlayerAssimilatesEvenAColonyThatWasLiberated) {
  MarkLiberated(*planet);
  const u32 orbital = BuildOrbital();
  Conquer(player);
  EXPECT_EQ(planet->owner, player);
  EXPECT_GT(planet->troops[player], 0u);
  EXPECT_LT(planet->integration, 50u);
  EXPECT_EQ(int(Ship(orbital).owner), player);
}

TEST_F(UnseenInvasion, AnEmptyPlanetThatWasLiberatedGetsAGarrisonAndNewPeople) {
  MarkLiberated(*planet);
  planet->population = 0;
  planet->climate = FindPlanet(game->races[other]->capitalPlanet)->climate;
  SetRelation(other, owner, Relation::AtWar);
  planet->troops[owner] = 0;
  planet->troops[other] = 5000;
  planet->blockadedThisTurn = 1;
  SetupInvasion(planetId, other, false);
  u32 garrison = 0;
  GetDoorSignals().invasionsOver.Connect(this, [&] { garrison = planet->troops[other]; });
  ResolveInvasion();
  GetDoorSignals().invasionsOver.Disconnect(this);
  EXPECT_EQ(garrison, 5000u);
  EXPECT_EQ(planet->populationRace, other);
}

TEST_F(UnseenInvasion, TheLiberatedGetTheOrbitalsToo) {
  planet->populationRace = other;
  const u32 orbital = BuildOrbital();
  LiberateColony(planetId, player);
  EXPECT_EQ(int(Ship(orbital).owner), other);
}

}  // namespace
