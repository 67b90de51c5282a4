// What a colony produces in a turn: food, goods and research; and who of its people does what.
#include "race/colonies/Outputs.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "foundation/Log.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/colonies/Pollution.h"

namespace {

u64 Workforce(const PLANET_DEF& planet) {
  return u64(planet.workforcePercent) * planet.population / 100;
}

// Splits what farming leaves between industry and research by the levels of their facilities.
void SplitWorkers(PLANET_DEF& planet, u32 farmers) {
  const u32 industry = planet.facilityLevel[Facility::Industry], research = planet.facilityLevel[Facility::Research];
  planet.farmerPercent = farmers;
  if (industry + research == 0) return;
  planet.workerPercent = (100 - farmers) * industry / (industry + research);
  planet.scientistPercent = 100 - farmers - planet.workerPercent;
}

// The people eat after the year's pollution has come. What is cleaned away may not be: the policy can still change.
i32 GetComingFarmerRatio(const CRace& race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 coming = std::max(planet.pollution, GetComingPollution(race, planetId));
  const u32 pollution = std::exchange(planet.pollution, coming);
  const i32 ratio = TruncateToInt(race.GetFarmerProductionRatio(planetId));
  planet.pollution = pollution;
  return ratio;
}

}  // namespace

u32 GetEffectivePopulation(u32 population) {
  if (population == 0) return 0;
  if (population < 250000) return u32(0.042 * population) + 1163;
  return u32(12098.78768 * std::log(double(population)) - 138490.551);
}

bool IsUnderExtermination(const PLANET_DEF& planet) {
  return planet.exterminating && planet.populationRace != planet.owner;
}

i32 CRace::GetFoodProduced(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const u64 farmers = Workforce(*planet) * planet->farmerPercent / 100;
  if (farmers == 0) return 0;
  const i64 ratio = TruncateToInt(GetFarmerProductionRatio(planetId));
  double food = double(farmers) * double(ratio) * (planet->deposit == Deposit::Natives ? 150 : 100) / 10000;
  food += food * GovernmentTypeModifiers[Details().governmentType][GovernmentEffect::Farming] / 100;
  return TruncateToInt(food);
}

u32 CRace::GetFoodConsumption(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && needsFood == 1 ? planet->population / 20 : 0;
}

GoodsBreakdown CRace::GetGoodsProduced(u32 planetId, bool withShares) const {
  GoodsBreakdown result = {};
  if (ReportMissingPlanet(planetId, "GetGoodsProduced")) return result;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsUnderExtermination(planet)) return result;

  const u64 effective = GetEffectivePopulation(planet.population);
  const f32 workers = f32(planet.workforcePercent * effective / 100 * planet.workerPercent / 100);
  const ProductionBreakdown ratio = GetWorkerProductionRatio(planetId, true, withShares);
  const f32 whole = (ratio.ratio + ratio.wasteLoss) * workers / 100;
  result.goods = std::max(1.0f, workers * ratio.ratio / 100);
  result.workers = workers;
  result.aptitude = ratio.aptitude * whole;
  result.facility = ratio.facility * whole;
  result.minerals = ratio.minerals * whole;
  result.technology = ratio.technology * whole;
  result.raceBonus = ratio.raceBonus * whole;
  result.waste = ratio.wasteLoss * workers / 100;
  return result;
}

ResearchBreakdown CRace::GetResearchProduced(u32 planetId, bool withShares) const {
  ResearchBreakdown result = {};
  if (!FindPlanet(planetId)) {
    WriteLog(logs::errors, "Error CRace::GetResearch Produced() received invalid planetNum", true);
    return result;
  }
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsUnderExtermination(planet)) return result;

  const ProductionBreakdown ratio = GetResearchProductionRatio(planetId, withShares);
  const double points = TruncateToInt(ratio.ratio);
  const double scientists = double(Workforce(planet) * planet.scientistPercent / 100);
  const bool lifeForms = planet.deposit == Deposit::LifeForms && GetColonyKind(planetId) == ColonyKind::Research;
  const double research = (points * scientists / 10000 + 50 * points) * (lifeForms ? 1.5 : 1);
  result.scientists = f32(scientists);
  result.government =
      f32(research * GovernmentTypeModifiers[Details().governmentType][GovernmentEffect::Research] / 100);
  result.research = f32(research) + result.government;
  if (!withShares) return result;

  // The difficulty's part stands beside the shares of the other factors, each by how far it is from 100 percent.
  const f32 difficulty = ratio.difficulty != 0 ? (ratio.difficulty - 100) / ratio.difficulty : 0;
  const f32 rest = f32(research) * (1 - difficulty);
  result.difficulty = f32(research) * difficulty;
  result.aptitude = ratio.aptitude * rest;
  result.facility = ratio.facility * rest;
  result.technology = ratio.technology * rest;
  result.raceBonus = ratio.raceBonus * rest;
  f32 percents = 0;
  for (const f32 percent : ratio.biotech) percents += percent;
  for (const f32 percent : ratio.construction) percents += percent;
  const auto pointsOf = [&](f32 percent) { return percents != 0 ? percent / percents * result.technology : 0; };
  std::transform(std::begin(ratio.biotech), std::end(ratio.biotech), result.biotech, pointsOf);
  std::transform(std::begin(ratio.construction), std::end(ratio.construction), result.construction, pointsOf);
  return result;
}

u32 CRace::GetResearchRatio() const {
  u32 percent = 100;
  for (int other = 0; other < raceSlots; ++other) {
    if (raceRegistry[other] && HasAgreement(other, Agreement::ResearchSharing)) percent += 10;
  }
  return percent;
}

i32 CRace::GetTotalResearch(u32 planetId) const {
  i64 points = 0;
  if (planetId) {
    points = TruncateToInt(GetResearchProduced(planetId).research);
  } else {
    for (const u32 id : ColoniesOf(*this)) points += TruncateToInt(GetResearchProduced(id).research);
  }
  return PercentOf(points, GetResearchRatio());
}

void AssignWorkforce(const CRace& race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  planet->farmerPercent = planet->workerPercent = planet->scientistPercent = 0;
  planet->workforcePercent = u32(race.GetWorkforcePercent(planetId));

  const i32 ratio = race.needsFood == 1 ? GetComingFarmerRatio(race, planetId) : 0;
  double farmers = 0;
  if (ratio != 0) {
    const double needed = std::ceil(double(race.GetFoodConsumption(planetId)) / ratio * 100);
    const double workforce = double(Workforce(*planet));
    const i32 limit = race.GetWorkforceLimit(planetId);
    farmers = std::floor(workforce * limit / 100) < needed ? limit : std::ceil(needed * 100 / std::max(workforce, 1.0));
  }
  SplitWorkers(*planet, u32(std::clamp(farmers, 0.0, 100.0)));
}

void CRace::AssignWorkforce() {
  for (const u32 planetId : ColoniesOf(*this)) ::AssignWorkforce(*this, planetId);
}
