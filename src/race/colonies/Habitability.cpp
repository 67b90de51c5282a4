// How well a race lives on a planet, how many can live there and what it becomes by terraforming.
#include "race/colonies/Habitability.h"

#include <algorithm>

#include "data/ObjectFields.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "galaxy/GameState.h"
#include "galaxy/Reports.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/research/TechFigures.h"

namespace {

i32 TerraformingStep(int race) {
  return quorvex_helpers::GetTechMiscStat(Tech::Terraforming, race, TechStat::Terraforming);
}

// How the planet suits those who live there. While it is terraformed it takes over the figures of the climate that it
// will have.
i32 RateClimate(const CRace& race, u32 planetId, i32 (*percentOf)(Climate home, Climate climate), bool terraformed) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const int people = GetPeople(*planet, race.raceId);
  const Climate home = GetHomeClimate(raceDefinitions[people]);
  const i32 now = percentOf(home, planet->climate);
  const i32 then = percentOf(home, GetPlanetHabitabilityClass(planetId, race.raceId));
  const i32 progress = terraformed ? 100 : i32(std::min(planet->terraformProgress, 100u));
  const i32 bonus = planet->climate != Climate::GasGiant && HasAbility(people, Ability::EcoAdaptive) ? 25 : 0;
  return std::min(100, ((100 - progress) * now + progress * then) / 100 + bonus);
}

}  // namespace

Climate GetPlanetHabitabilityClass(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? GetClimateAfter(planet->climate, *planet, race) : Climate::GasGiant;
}

Climate GetClimateAfter(Climate climate, const PLANET_DEF& planet, int race) {
  const int people = GetPeople(planet, race);
  const Climate home = IsRaceSlot(people) ? GetHomeClimate(raceDefinitions[people]) : Climate::Terran;
  const Climate target = GetTerraformedClimate(home, climate);
  const bool fromBarren = climate == Climate::Barren && (target == Climate::Desert || target == Climate::Arctic);
  if (fromBarren && planet.orbit < 3) return Climate::Desert;
  return fromBarren && planet.orbit > 6 ? Climate::Arctic : target;
}

bool CRace::CanTerraformFurther(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && TerraformingStep(raceId) != 0 && planet->climate != GetPlanetHabitabilityClass(planetId, raceId);
}

i32 CRace::GetHabitability(u32 planetId, bool terraformed) const {
  return RateClimate(*this, planetId, GetHabitabilityPercent, terraformed && TerraformingStep(raceId) != 0);
}

i32 CRace::GetWorkforceLimit(u32 planetId) const {
  return RateClimate(*this, planetId, GetWorkforceLimitPercent, false);
}

u32 CRace::GetMaxPopulation(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const u32 people = CountPeople(*planet, raceId);
  if (GetHomeClimate(Details()) == planet->climate) return std::max(people, planet->maxPopulation);
  const u64 capacity = u64(GetHabitability(planetId, true)) * planet->maxPopulation / 100;
  return std::max(people, u32(capacity));
}

f32 CRace::GetPopulationGrowthPercent(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const int people = GetPeople(*planet, raceId);
  const RACE& details = raceDefinitions[people];
  f32 base = f32(GetWorkforceLimitPercent(GetHomeClimate(details), planet->climate));
  if (const f32 progress = f32(planet->terraformProgress); progress != 0) {
    const Climate target = GetPlanetHabitabilityClass(planetId, raceId);
    base =
        (100 - progress) * base / 100 + progress * f32(GetWorkforceLimitPercent(GetHomeClimate(details), target)) / 100;
  }
  if (planet->climate != Climate::GasGiant && HasAbility(people, Ability::EcoAdaptive)) base += 5;
  base = std::min(base, 100.0f);

  const u32 rate = details.populationGrowthRate;
  const f32 reproduction = rate == 0 ? 50 : rate == 1 ? 100 : rate == 2 ? 200 : 0;
  const i32 technology = quorvex_helpers::GetTechMiscStat(Tech::AdvancedCloning, raceId, TechStat::PopulationGrowth) +
                         quorvex_helpers::GetTechMiscStat(Tech::GrowthMedicine, raceId, TechStat::PopulationGrowth);
  const f32 reported = SumAttribute<float>(GetModifierRegistry().GetPopulationGrowthReports(planetId));
  return base + base * (reproduction - 100 + f32(technology) + reported) / 100;
}

bool CRace::CanLivePlanet(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->climate == Climate::GasGiant) return false;
  return TerraformingStep(raceId) != 0 || Has(Ability::EcoAdaptive) || planet->climate == GetHomeClimate(Details()) ||
         GetHabitability(planetId, true) != 0;
}

u32 CRace::GetPlanetWorth(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->climate == Climate::GasGiant) return 0;
  if (planet->climate == Climate::Toxic) return 1;
  const u32 home = planet->climate == GetHomeClimate(Details()) ? 60 : 0;
  return (GetMaxPopulation(planetId) / 1000000 + home + 1) * planet->mineralRichness;
}
