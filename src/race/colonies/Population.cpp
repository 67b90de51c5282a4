// Who is born, starves, dies of pollution or is exterminated on a colony.
#include "race/colonies/Population.h"

#include <algorithm>
#include <cstdlib>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Reports.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/Pollution.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace {

// Neither its own food nor what it can buy feeds the colony.
bool IsStarving(const CRace& race, u32 planetId, const PLANET_DEF& planet) {
  if (race.needsFood == 0 || race.Has(Ability::QuasiImmortal) || planet.population < 50) return false;
  const i64 need = race.GetFoodConsumption(planetId), food = race.GetFoodProduced(planetId);
  return food <= need && std::abs(i64{race.GetFoodSurplus(planetId)}) + food < need;
}

// New heads for a growth of 100 percent: small colonies double, full ones hardly grow.
double GetGrowthBase(double population, double capacity) {
  if (population == 0) return 50;
  if (population >= 0.75 * capacity) return population * 0.5 / 100;
  if (population >= 1000000) return population * 2 / 100;
  return population >= 10000 ? population * 5 / 100 : population;
}

u32 GetHarmfulPollution(const PLANET_DEF& planet) {
  const int people = planet.populationRace;
  if (HasAbility(people, Ability::Immaterial) || HasAbility(people, Ability::QuasiImmortal)) return 0;
  return HasAbility(people, Ability::EcoAdaptive) ? planet.pollution / 2 : planet.pollution;
}

double GetNaturalChange(const CRace& race, u32 planetId, const PLANET_DEF& planet, double capacity) {
  const double population = planet.population;
  const double poisoned = population * race.GetPollutionEffectOnPopulation(planetId) / 100;
  if (planet.facilityLevel[Facility::Settlement] <= outpostLevel || IsStarving(race, planetId, planet))
    return -population * 5 / 100 - poisoned;
  if (GetHarmfulPollution(planet) > heavyPollution) return -poisoned;
  return race.GetPopulationGrowthPercent(planetId) / 100 * GetGrowthBase(population, capacity) - poisoned;
}

}  // namespace

void ComputePopulationChange(CRace& race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const i64 capacity = race.GetMaxPopulation(planetId), population = planet.population;
  i64 change = 0;
  if (planet.exterminating) {
    change = -i64{GetExterminationLoss(planetId)};
    const int people = planet.populationRace;
    // A peace made since covers it, or that peace would last a year.
    if (planet.exterminating != beganBeforeTreaty || race.GetRelation(people) >= Relation::Hostile) {
      if (IsRaceSlot(people) && race.raceRegistry[people])
        race.raceRegistry[people]->ApplyRelationIncident(race.raceId, Incident::PeopleExterminated);
      race.ApplyRelationIncident(people, Incident::PeopleExterminated);
    }
  } else {
    change = RoundNearestInt(GetNaturalChange(race, planetId, planet, double(capacity)));
    change += SumAttribute<int>(GetModifierRegistry().GetPopulationReports(planetId));
  }
  planet.populationChange = ClampToInt(std::clamp(change, -population, std::max<i64>(0, capacity - population)));
}

namespace quorvex_helpers {

u32 GetExterminationLoss(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !planet->exterminating) return 0;
  const i64 base = GetTechMiscStat(Tech::AntiToxins, planet->populationRace, TechStat::GroundCombat) +
                   GetTechMiscStat(Tech::BioToxins, planet->owner, TechStat::BiologicalAttacks) + 50;
  const i64 percent = std::clamp<i64>(
      base * (GetTechMiscStat(Tech::Xenobiology, planet->owner, TechStat::GroundCombat) + 100) / 100, 0, 100);
  const u64 loss = std::max<u64>(1000, u64(planet->population) * u64(percent) / 100);
  return u32(std::min<u64>(loss, planet->population));
}

}  // namespace quorvex_helpers
