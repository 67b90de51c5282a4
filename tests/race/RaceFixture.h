// Two races side by side with figures that can be reckoned by hand: every aptitude is average, nobody knows any
// technology, and there is one star system with a colony for each race and free planets.
#pragma once

#include <algorithm>

#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "support/GameFixture.h"

class RaceTest : public GameFixture {
 protected:
  static constexpr int player = 4, computer = 0;
  static constexpr u32 colony = 1, otherColony = 2, freePlanet = 3;

  RaceTest() {
    for (int slot = 0; slot < raceSlots; ++slot) {
      game->raceEnabled[slot] = slot == player || slot == computer;
      SetAverage(raceDefinitions[slot]);
    }
    for (const ResearchField field : allTechnologyFields) {
      for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
        std::fill_n(technologyTables[field][tech].level, raceSlots, techNotAvailable);
        std::fill_n(technologyTables[field][tech].researchProgress, raceSlots, 0);
      }
    }
    game->playerRaceId = player;
    game->raceCount = 0;
    game->galaxyScenarioIdx = 0;
    game->CreateRaces();
    game->starCount = 1;
    game->planetCount = 3;
    STAR_DEF& star = gameState.stars[0];
    star = {};
    star.sector = star.subSector = 1;
    star.planetCount = 3;
    star.homeRace = -1;
    for (u32 id = 1; id <= 3; ++id) {
      star.planetIds[id - 1] = id;
      planetTable[id - 1] = MakePlanet(id);
    }
    Settle(Player(), colony);
    Settle(Computer(), otherColony);
    Player().relation[player] = Computer().relation[computer] = Relation::Alliance;
  }

  CRace& Computer() { return *game->races[computer]; }
  PLANET_DEF& Planet(u32 id) { return planetTable[id - 1]; }

  static void SetLevel(ResearchField field, int tech, int race, i32 level) {
    technologyTables[field][tech].level[race] = level;
  }

  // An undamaged facility of that level.
  void Build(u32 planetId, Facility kind, u32 level) {
    constexpr f32 whole[5] = {0, 100, 1000, 10000, 20000};
    Planet(planetId).facilityLevel[kind] = level;
    Planet(planetId).facilityIntegrity[kind] = whole[level];
  }

 private:
  static void SetAverage(RACE& race) {
    race.planetType = Climate::Terran;
    race.morale = race.farmingAptitude = race.industryAptitude = race.researchAptitude = 50;
    race.groundCombat = race.tradeAptitude = 50;
    race.finance = 45;
    race.governmentType = Government::Totalitarian;
    race.treasury = 10000;
    race.auxStartValue = 0;
    race.startingTechLevel = 0;
    race.populationGrowthRate = 1;
    race.workforce = 50;
    race.philosophy = Philosophy::Expansionist;
    race.temperament = Temperament::Passive;
    race.behaviour = Behaviour::Isolationist;
    race.specialAbilities.fill(Ability::None);
  }

  static PLANET_DEF MakePlanet(u32 orbit) {
    PLANET_DEF planet = {};
    planet.starId = 1;
    planet.orbit = orbit;
    planet.size = 2;
    planet.climate = Climate::Terran;
    planet.owner = planet.populationRace = -1;
    planet.maxPopulation = 10000000;
    planet.mineralRichness = 2;
    planet.pollution = 1;
    planet.environmentPolicy = EcologyPolicy::Maintain;
    planet.integration = 100;
    return planet;
  }

  // A colony with the first level of everything but entertainment.
  void Settle(CRace& race, u32 planetId) {
    PLANET_DEF& planet = Planet(planetId);
    planet.owner = planet.populationRace = race.raceId;
    planet.population = 200000;
    planet.morale = 100;
    planet.workforcePercent = 50;
    planet.farmerPercent = 20;
    planet.workerPercent = planet.scientistPercent = 40;
    for (const Facility kind : {Facility::Trade, Facility::Farming, Facility::Research, Facility::Industry})
      Build(planetId, kind, 1);
    Build(planetId, Facility::Settlement, 2);
    race.AddColony(planetId);
  }
};
