// What a computer player, and the player's colony governor, buy for the colonies with a budget.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/Arithmetic.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"
#include "race/TechFigures.h"

using namespace quorvex_helpers;

namespace {

// The player decides himself about colonies without a governor.
bool IsGoverned(const CRace& race, const PLANET_DEF& planet) {
  return !race.IsPlayer() || (planet.automation >= 1 && planet.automation <= 6);
}

bool IsAllowed(const CRace& race, u8 option) {
  return !race.IsPlayer() || option;
}

std::vector<u32> GetGovernedColonies(const CRace& race) {
  std::vector<u32> result;
  std::copy_if(race.colonies, race.colonies + race.colonyCount, std::back_inserter(result), [&](u32 planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    return planet && IsGoverned(race, *planet);
  });
  return result;
}

// The next level of an orbital or a defence, when there is one, nothing is under way and the money suffices.
void BuyLevel(int building, int level, i32 cost, u32& state, i32 budget, i32& spent) {
  const BuildingLevelRecord* record = FindBuildingLevel(building, level);
  if (!record || record->nextLevel <= 0 || state != 0 || i64{budget} - spent < cost) return;
  spent += cost;
  state = 1;
}

void ManageEnvironment(const CRace& race, u32 planetId, i32 budget, i32& spent) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsAllowed(race, gameState.governor.pollutionControl)) {
    planet.environmentPolicy = planet.climate == 5 || planet.pollution > 999999 ? 2 : 1;
  }
  const i32 cost = static_cast<i32>(planet.size + 1) * 1000;
  if (!IsAllowed(race, gameState.governor.terraforming) || !race.CanTerraformFurther(planetId)) return;
  if (i64{budget} - spent < cost) return;
  planet.environmentPolicy = 3;
  spent += cost;
}

// Whether the colony's row of development has come to this kind; main is the row's own kind.
bool IsKindDue(const CRace& race, u32 planetId, int kind, int main) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 level = planet.facilityLevel[kind], mainLevel = planet.facilityLevel[main];
  if (kind == main || IsBuildingUnderCapacity(planetId, kind)) return true;
  if (!race.IsPlayer() || planet.automation == 6) return level == 0 || mainLevel > level;
  const i32 reserve = 3 - static_cast<i32>(std::min(mainLevel, 3u));
  return GetFreeBuildingSlots(planetId) > reserve && (level == 0 || mainLevel > level + 1);
}

// An undamaged outpost becomes a colony.
void DevelopOutpost(const CRace& race, u32 planetId, i32 budget, i32& spent) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const f32 whole = static_cast<f32>(GetBuildingBenefit(planetId, 4));
  const i32 cost = GetBuildingCost(2, 4, race.raceId);
  if (planet.facilityIntegrity[4] < whole) {
    planet.facilityIntegrity[4] = whole;
    if (planet.facilityBuildState[4] >= 3) planet.facilityBuildState[4] = 0;
  } else if (planet.facilityBuildState[4] == 0 && i64{budget} - spent >= cost) {
    spent += cost;
    planet.facilityBuildState[4] = 1;
  }
}

}  // namespace

i32 CRace::BuyBuildings(i32 budget, i32 spent) {
  const std::vector<u32> governed = GetGovernedColonies(*this);
  std::vector<u32> candidates;
  std::copy_if(governed.begin(), governed.end(), std::back_inserter(candidates),
               [](u32 planetId) { return FindPlanet(planetId)->facilityLevel[4] >= 2; });
  std::stable_sort(candidates.begin(), candidates.end(),
                   [](u32 a, u32 b) { return FindPlanet(a)->population > FindPlanet(b)->population; });
  for (const u32 planetId : candidates) {
    ManageEnvironment(*this, planetId, budget, spent);
    const auto order =
        IsPlayer() ? governorBuildOrder[FindPlanet(planetId)->automation] : philosophyBuildOrder[Details().philosophy];
    for (int i = 0; i < 6; ++i) {
      const int kind = static_cast<int>(order[i]);
      if (IsKindDue(*this, planetId, kind, static_cast<int>(order[1]))) {
        spent += BuildFacilityStep(planetId, kind, budget, spent);
      }
    }
  }
  for (const u32 planetId : governed) {
    if (FindPlanet(planetId)->facilityLevel[4] == 1) DevelopOutpost(*this, planetId, budget, spent);
  }
  return spent;
}

i32 CRace::BuyDefences(i32 budget, i32 spent) {
  const GovernorOptions& options = gameState.governor;
  const struct {
    int kind;
    bool allowed;
  } defences[] = {{2, IsAllowed(*this, options.buildBarracks)},
                  {0, IsAllowed(*this, options.buildMissileDefense)},
                  {1, IsAllowed(*this, options.buildBeamDefense) && knowsPlanetaryBeamDefense}};
  for (const u32 planetId : GetGovernedColonies(*this)) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    for (const auto& [kind, allowed] : defences) {
      const int level = planet.defenceLevel[kind];
      if (!allowed) continue;
      BuyLevel(DefenceBuilding(kind), level, GetDefenceCost(level + 1, kind, raceId), planet.defenceBuildState[kind],
               budget, spent);
    }
  }
  return spent;
}

i32 CRace::BuyOrbitals(i32 budget, i32 spent) {
  const GovernorOptions& options = gameState.governor;
  for (const u32 planetId : GetGovernedColonies(*this)) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    const bool industrial = planet.mineralRichness >= 2 && planet.facilityLevel[3] >= 2;
    const struct {
      int kind;
      bool allowed;
    } orbitals[] = {{0, IsAllowed(*this, options.buildStarbase)},
                    {2, IsPlayer() ? options.buildShipyards != 0 : industrial},
                    {3, knowsStargates && (IsPlayer() ? options.buildStargate != 0 : planet.population > 1000000)}};
    for (const auto& [kind, allowed] : orbitals) {
      const int level = GetPlanetAttribute(planetId, OrbitalBuilding(kind));
      if (!allowed) continue;
      BuyLevel(OrbitalBuilding(kind), level, GetOrbitalCost(level + 1, kind, raceId), planet.orbitalBuildState[kind],
               budget, spent);
    }
  }
  return spent;
}

i32 CRace::BuildFacilityStep(u32 planetId, int kind, i32 budget, i32 spent) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || kind < 0 || kind > 5 || planet->facilityLevel[4] == 1 || planet->facilityBuildState[kind] != 0)
    return 0;
  if (kind == 1 && needsFood == 0) return 0;
  const int level = static_cast<int>(planet->facilityLevel[kind]);
  const i64 left = i64{budget} - spent;
  if (IsBuildingUnderCapacity(planetId, kind)) {
    const i32 repair = UpdatePlanetConstruction(planetId, kind, true, false);
    if (repair > (kind == 4 ? i64{budget} : left)) return 0;
    planet->facilityBuildState[kind] = 3;
    return repair;
  }
  const bool mayGrow = kind == 4 ? !HasCapital() : GetFreeBuildingSlots(planetId) > 0;
  const i32 cost = GetBuildingCost(level + 1, kind, raceId);
  if (!mayGrow || NextLevelAvailable(kind, level) <= 0 || cost > left) return 0;
  planet->facilityBuildState[kind] = 1;
  return cost;
}

int CRace::NextLevelAvailable(int kind, int level) const {
  const u32 knowledge[6] = {
      knowsGalacticCenters,   knowsAgronomicCenters, knowsCyberneticCenters, knowsRoboticFactories, 0,
      knowsEntertainmentMecca};
  if (kind < 0 || kind > 5) return 0;
  if (level == 3 && knowledge[kind]) return 4;
  const BuildingLevelRecord* record = FindBuildingLevel(kind, level);
  return record ? record->nextLevel : 0;
}

int CRace::NextTradeLevelAvailable(int level) const {
  return NextLevelAvailable(0, level);
}
int CRace::NextFarmingLevelAvailable(int level) const {
  return NextLevelAvailable(1, level);
}
int CRace::NextResearchLevelAvailable(int level) const {
  return NextLevelAvailable(2, level);
}
int CRace::NextIndustryLevelAvailable(int level) const {
  return NextLevelAvailable(3, level);
}
int CRace::NextEntertainmentLevelAvailable(int level) const {
  return NextLevelAvailable(5, level);
}
