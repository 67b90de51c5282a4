// How much one farmer, worker or scientist of a colony produces, and which factor is responsible for how much of it.
#include "race/colonies/ProductionRatios.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/Worlds.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/colonies/ColonyQueries.h"
#include "race/colonies/PlanetThreats.h"
#include "race/research/TechFigures.h"

namespace {

constexpr f32 superRatio = 999999;  // of the developer panel's switches

// The player's race by difficulty; the others always produce 100 percent.
f32 DifficultyFactor(const CRace& race) {
  return race.IsPlayer() ? f32(120 - 10 * std::clamp(gameState.setupLevel, 0, 4)) : 100;
}

struct Factor {
  double percent;
  f32* share;
};

double MultiplyFactors(std::initializer_list<Factor> factors, const Factor* leftOut = nullptr) {
  double product = 1;
  for (const Factor& factor : factors) product *= &factor == leftOut ? 100 : factor.percent;
  return product;
}

// A factor is responsible for what the product loses when it is put at 100 percent.
void ShareOut(std::initializer_list<Factor> factors) {
  const double product = MultiplyFactors(factors);
  double sum = 0;
  for (const Factor& factor : factors) sum += product - MultiplyFactors(factors, &factor);
  for (const Factor& factor : factors) {
    *factor.share = sum != 0 ? f32((product - MultiplyFactors(factors, &factor)) / sum) : 0;
  }
}

void FillResearchPercents(ResearchField field, int race, std::span<f32> percents) {
  for (int i = 0; i < int(percents.size()); ++i) {
    percents[std::size_t(i)] = f32(quorvex_helpers::GetTechMiscStat({field, i + 1}, race, TechStat::Research));
  }
}

f32 WithPercent(f32 value, i32 percent) {
  return value + f32(percent) * value / 100;
}

}  // namespace

f32 GetFacilityFactor(const PLANET_DEF& planet, Facility kind) {
  const RecordTable<BuildingLevelRecord>& levels = GetBuildingTable(BuildingOf(kind));
  const f32 least = f32(levels[0].benefit);
  const u32 level = planet.facilityLevel[kind];
  const BuildingLevelRecord* current = levels.Find(level);
  if (level == 0 || !current || current->structure == 0) return least;
  const f32 rating = planet.facilityIntegrity[kind] * f32(current->benefit);
  return std::max(least, rating / f32(current->structure));
}

ProductionBreakdown CRace::GetWorkerProductionRatio(u32 planetId, bool applyWaste, bool withShares) const {
  ProductionBreakdown result = {};
  if (IsDeveloperSwitchOn(DeveloperSwitch::SuperEconomy)) {
    result.ratio = superRatio;
    return result;
  }
  if (ReportMissingPlanet(planetId, "GetWorkerProductionRatio")) return result;
  const PLANET_DEF& planet = *FindPlanet(planetId);

  const f32 aptitude = f32(Details().industryAptitude + 50);
  const f32 facility = GetFacilityFactor(planet, Facility::Industry);
  const f32 minerals = planet.mineralRichness <= 3 ? f32(planet.mineralRichness) * 50 : 0;
  const f32 technology =
      DifficultyFactor(*this) + f32(SumTechStats(ResearchField::BioTech, TechStat::Industry, raceId) +
                                    SumTechStats(ResearchField::Construction, TechStat::Industry, raceId));
  const f32 bonus = knowsRoboticFactories ? 110 : 100;
  const std::initializer_list<Factor> factors = {{aptitude, &result.aptitude},
                                                 {facility, &result.facility},
                                                 {minerals, &result.minerals},
                                                 {technology, &result.technology},
                                                 {bonus, &result.raceBonus}};
  f32 ratio = f32(MultiplyFactors(factors) / 1e10);
  if (withShares) ShareOut(factors);

  const f32 before = ratio;
  if (applyWaste && planet.environmentPolicy != EcologyPolicy::Neglect) {
    ratio = ratio * f32(100 - GetWasteRatio(planetId)) / 100;
    if (planet.environmentPolicy == EcologyPolicy::Clean) {
      const f32 pollution = f32(planet.pollution);
      ratio = pollution >= 4999.5f * ratio ? ratio / 2 : ratio - std::floor(pollution / 9999);
    }
  }
  result.wasteLoss = before - ratio;
  ratio = WithPercent(ratio, GovernmentTypeModifiers[Details().governmentType][GovernmentEffect::Industry]);
  result.ratio = std::max(ratio, 1.0f);
  return result;
}

f32 CRace::GetFarmerProductionRatio(u32 planetId) const {
  if (ReportMissingPlanet(planetId, "GetFarmerProductionRatio")) return 0;
  const i32 efficiency = GetFarmingEfficiency(planetId);
  if (efficiency == 0) return 0;
  const f32 aptitude = f32(Details().farmingAptitude + 50);
  const f32 technology = f32(100 + SumTechStats(ResearchField::BioTech, TechStat::Farming, raceId) +
                             SumTechStats(ResearchField::Construction, TechStat::Farming, raceId));
  const double product = double{aptitude} * efficiency * GetFacilityFactor(*FindPlanet(planetId), Facility::Farming) *
                         technology * (knowsAgronomicCenters ? 110 : 100);
  return f32(product / 1e10);
}

ProductionBreakdown CRace::GetResearchProductionRatio(u32 planetId, bool withShares) const {
  ProductionBreakdown result = {};
  if (IsDeveloperSwitchOn(DeveloperSwitch::SuperResearch)) {
    result.ratio = superRatio;
    return result;
  }
  if (ReportMissingPlanet(planetId, "GetResearchProductionRatio")) return result;

  const f32 technology = f32(100 + SumTechStats(ResearchField::BioTech, TechStat::Research, raceId) +
                             SumTechStats(ResearchField::Construction, TechStat::Research, raceId));
  const f32 aptitude = f32(Details().researchAptitude + 50);
  const f32 facility = GetFacilityFactor(*FindPlanet(planetId), Facility::Research);
  const f32 bonus = knowsCyberneticCenters ? 110 : 100;
  result.difficulty = DifficultyFactor(*this);
  const std::initializer_list<Factor> factors = {{aptitude, &result.aptitude},
                                                 {facility, &result.facility},
                                                 {technology, &result.technology},
                                                 {bonus, &result.raceBonus}};
  result.ratio = f32(MultiplyFactors(factors) * result.difficulty / 1e8);
  if (!withShares) return result;
  ShareOut(factors);
  FillResearchPercents(ResearchField::BioTech, raceId, result.biotech);
  FillResearchPercents(ResearchField::Construction, raceId, result.construction);
  return result;
}

ShipProductionBreakdown CRace::GetShipProductionRatio(u32 planetId, bool withShares) const {
  ShipProductionBreakdown result = {};
  if (ReportMissingPlanet(planetId, "GetShipProductionRatio")) return result;
  const ProductionBreakdown worker = GetWorkerProductionRatio(planetId, true, withShares);
  const f32 whole = worker.ratio + worker.wasteLoss;
  result.aptitude = worker.aptitude * whole;
  result.facility = worker.facility * whole;
  result.minerals = worker.minerals * whole;
  result.technology = worker.technology * whole;
  result.raceBonus = worker.raceBonus * whole;
  result.wasteLoss = worker.wasteLoss;

  f32 capacity = 100;
  result.threatened = quorvex_helpers::FindThreatsToPlanet(planetId) != 0;
  if (!result.threatened) {
    const BuildingLevelRecord* shipyards =
        FindBuildingLevel(Building::Shipyards, FindPlanet(planetId)->orbitalLevel[Orbital::Shipyards]);
    if (shipyards) capacity = f32(shipyards->benefit);
  }
  result.ratio = std::max(worker.ratio * capacity / 100, 1.0f);
  return result;
}

i32 CRace::GetWasteRatio(u32 planetId) const {
  if (ReportMissingPlanet(planetId, "GetWasteRatio")) return 0;
  return std::max(0, (100 - SumTechStats(ResearchField::BioTech, TechStat::WasteControl, raceId)) * 50 / 100);
}
