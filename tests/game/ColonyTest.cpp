#include "fleet/planets/Colony.h"

#include "data/Buildings.h"
#include "fleet/FleetFixture.h"
#include "galaxy/PlanetQueries.h"
#include "race/colonies/PlanetThreats.h"
#include "race/colonies/Population.h"

namespace {

class Colony : public FleetFixture {
 protected:
  PLANET_DEF& Capital(int race) { return *FindPlanet(game->races[race]->GetCapitalPlanet()); }
};

TEST_F(Colony, ACapitalThatIsGivenAwayGoesOnAsAColony) {
  const int giver = computerRaces[0], receiver = computerRaces[1];
  const u32 planetId = game->races[giver]->GetCapitalPlanet();
  PLANET_DEF& planet = Capital(giver);
  planet.shipQueueActive[ShipType::Transport] = 3;
  planet.troops[giver] = 9000;
  planet.troops[receiver] = 700;
  planet.environmentPolicy = EcologyPolicy::Terraform;
  ASSERT_FALSE(game->races[receiver]->CanSeePlanetDetails(planetId));
  const u32 colonies = game->races[receiver]->colonyCount;
  game->TransferColony(giver, planetId, receiver);
  EXPECT_EQ(planet.owner, receiver);
  EXPECT_EQ(planet.facilityLevel[Facility::Settlement], colonyLevel);
  EXPECT_EQ(planet.facilityIntegrity[Facility::Settlement], f32(governmentBuildings[2].structure));
  EXPECT_EQ(planet.integration, 100u);
  EXPECT_EQ(planet.troops[giver] + planet.shipQueueActive[ShipType::Transport], 0u);
  EXPECT_EQ(planet.troops[receiver], 700u) << "the new garrison";
  EXPECT_EQ(planet.environmentPolicy, EcologyPolicy::Maintain) << "the receiver hasn't chosen what it costs";
  EXPECT_EQ(game->races[receiver]->colonyCount, colonies + 1);
  EXPECT_TRUE(game->races[receiver]->CanSeePlanetDetails(planetId)) << "though its system is unexplored";
  EXPECT_EQ(game->races[giver]->colonyCount, 0u);
  for (const u32 object : {planet.planetObjectId, planet.stationObjectId}) {
    if (!FindLiveObject(object)) continue;
    EXPECT_EQ(Ship(object).owner, u32(receiver));
    EXPECT_EQ(ForceOf(object).owner, u32(receiver));
  }
}

TEST_F(Colony, BarracksDefendNoPlanetButWeaponsAndShipsDo) {
  PLANET_DEF& planet = Capital(computerRaces[0]);
  const u32 planetId = game->races[computerRaces[0]]->GetCapitalPlanet();
  const OBJ_DEF& centre = Ship(planet.planetObjectId);
  DestroyShips();
  planet.orbitalLevel[Orbital::Starbase] = planet.defenceLevel[Defence::Missiles] =
      planet.defenceLevel[Defence::Beams] = 0;
  planet.defenceLevel[Defence::Barracks] = 1;
  EXPECT_FALSE(quorvex_helpers::IsPlanetDefended(planetId, true));

  const u32 enemy = MakeShip(computerRaces[1], ShipType::Cruiser, {centre.positionX + 50, centre.positionY});
  EXPECT_EQ(quorvex_helpers::FindThreatsToPlanet(planetId), 0) << "nobody is hostile yet";
  SetRelation(computerRaces[0], computerRaces[1], Relation::AtWar);
  std::vector<u32> threats;
  EXPECT_EQ(quorvex_helpers::FindThreatsToPlanet(planetId, &threats), 1);
  EXPECT_THAT(threats, testing::ElementsAre(enemy));
  for (const i32 armistice : {1, 0}) {
    game->races[computerRaces[0]]->agreements[computerRaces[1]].value[Agreement::Armistice] = armistice;
    EXPECT_EQ(quorvex_helpers::FindThreatsToPlanet(planetId), 1 - armistice);
  }
  planet.defenceLevel[Defence::Beams] = 1;
  EXPECT_TRUE(quorvex_helpers::IsPlanetDefended(planetId, false));
  EXPECT_EQ(quorvex_helpers::FindThreatsToPlanet(planetId), 0);
}

TEST_F(Colony, ExterminationTakesHalfWithoutTechnology) {
  PLANET_DEF& planet = Capital(computerRaces[0]);
  const u32 planetId = game->races[computerRaces[0]]->GetCapitalPlanet();
  planet.population = 4000000;
  EXPECT_EQ(quorvex_helpers::GetExterminationLoss(planetId), 0u);
  planet.exterminating = 1;
  EXPECT_GE(quorvex_helpers::GetExterminationLoss(planetId), 2000000u);
  planet.population = 300;
  EXPECT_EQ(quorvex_helpers::GetExterminationLoss(planetId), 300u);
}

}  // namespace
