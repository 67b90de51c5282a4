// What a computer player, and the player's colony governor, buy for the colonies with a budget.
#include "race/building/Purchases.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/races/RaceTables.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/colonies/ColonyQueries.h"
#include "race/colonies/PlanetThreats.h"
#include "race/colonies/Pollution.h"
#include "race/money/Income.h"

using namespace quorvex_helpers;

namespace {

// The player decides himself about colonies without a governor.
bool IsGoverned(const CRace& race, const PLANET_DEF& planet) {
  return !race.IsPlayer() || HasGovernor(planet.automation);
}

bool IsAllowed(const CRace& race, u8 option) {
  return !race.IsPlayer() || option;
}

std::vector<u32> GetGovernedColonies(const CRace& race) {
  std::vector<u32> result;
  std::ranges::copy_if(ColoniesOf(race), std::back_inserter(result), [&](u32 planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    return planet && IsGoverned(race, *planet);
  });
  return result;
}

// The next level of an orbital or a defence, when there is one, nothing is under way and the money suffices.
void BuyLevel(Building building, int level, i32 cost, BuildState& state, i32 budget, i32& spent) {
  const BuildingLevelRecord* record = FindBuildingLevel(building, level);
  if (!record || record->nextLevel <= 0 || state != BuildState::Idle || i64{budget} - spent < cost) return;
  spent += cost;
  state = BuildState::Building;
}

void ManageEnvironment(const CRace& race, u32 planetId, i32 budget, i32& spent) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const bool mayTerraform = IsAllowed(race, gameState.governor.terraforming);
  if (planet.environmentPolicy == EcologyPolicy::Terraform) {
    if (!mayTerraform) return;  // the player has chosen it
    planet.environmentPolicy = EcologyPolicy::Maintain;
  }
  if (IsAllowed(race, gameState.governor.pollutionControl)) {
    // A toxic planet that is clean becomes barren, which harms those who come from such worlds.
    const bool isHarmful = planet.climate == Climate::Toxic && !IsLikeHome(planet, race.raceId);
    planet.environmentPolicy =
        isHarmful || planet.pollution > heavyPollution ? EcologyPolicy::Clean : EcologyPolicy::Maintain;
  }
  const i32 cost = TerraformingPrice(planet);
  if (!mayTerraform || !race.CanTerraformFurther(planetId) || i64{budget} - spent < cost) return;
  planet.environmentPolicy = EcologyPolicy::Terraform;
  spent += cost;
}

// Whether the colony's row of development has come to this kind; main is the row's own kind.
bool IsKindDue(const CRace& race, u32 planetId, Facility kind, Facility main) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 level = planet.facilityLevel[kind], mainLevel = planet.facilityLevel[main];
  if (kind == main || IsBuildingDamaged(planetId, kind)) return true;
  if (!race.IsPlayer() || planet.automation == ColonyPlan::Generic) return level == 0 || mainLevel > level;
  const i32 reserve = 3 - i32(std::min(mainLevel, 3u));
  return GetFreeBuildingSlots(planetId) > reserve && (level == 0 || mainLevel > level + 1);
}

// An undamaged outpost becomes a colony.
void DevelopOutpost(const CRace& race, u32 planetId, i32 budget, i32& spent) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const f32 whole = f32(GetFullStructure(planetId, Facility::Settlement));
  const i32 cost = GetBuildingCost(colonyLevel, Facility::Settlement, race.raceId);
  if (planet.facilityIntegrity[Facility::Settlement] < whole) {
    planet.facilityIntegrity[Facility::Settlement] = whole;
    if (planet.facilityBuildState[Facility::Settlement] >= BuildState::Repairing)
      planet.facilityBuildState[Facility::Settlement] = BuildState::Idle;
  } else if (planet.facilityBuildState[Facility::Settlement] == BuildState::Idle && i64{budget} - spent >= cost) {
    spent += cost;
    planet.facilityBuildState[Facility::Settlement] = BuildState::Building;
  }
}

bool KnowsHighestLevel(const CRace& race, Facility kind) {
  switch (kind) {
    case Facility::Trade:
      return race.knowsGalacticCenters;
    case Facility::Farming:
      return race.knowsAgronomicCenters;
    case Facility::Research:
      return race.knowsCyberneticCenters;
    case Facility::Industry:
      return race.knowsRoboticFactories;
    case Facility::Entertainment:
      return race.knowsEntertainmentMecca;
    default:
      return false;
  }
}

// The governor only turns an outpost into a colony; its ecology is the player's affair.
bool IsFullColony(const PLANET_DEF& planet) {
  return planet.facilityLevel[Facility::Settlement] >= colonyLevel;
}

}  // namespace

bool DoesGovernorTerraform() {
  return gameState.governor.terraforming && gameState.treasuryAllocation > 0;
}

void EndGovernedTerraforming(const CRace& race) {
  for (const u32 planetId : GetGovernedColonies(race)) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    EcologyPolicy& policy = planet.environmentPolicy;
    if (policy == EcologyPolicy::Terraform && IsFullColony(planet)) policy = EcologyPolicy::Maintain;
  }
}

i32 CRace::BuyBuildings(i32 budget, i32 spent) {
  const std::vector<u32> governed = GetGovernedColonies(*this);
  std::vector<u32> candidates;
  std::copy_if(governed.begin(), governed.end(), std::back_inserter(candidates),
               [](u32 planetId) { return IsFullColony(*FindPlanet(planetId)); });
  std::stable_sort(candidates.begin(), candidates.end(),
                   [](u32 a, u32 b) { return FindPlanet(a)->population > FindPlanet(b)->population; });
  for (const u32 planetId : candidates) {
    ManageEnvironment(*this, planetId, budget, spent);
    const auto planned = governorBuildOrder[FindPlanet(planetId)->automation];
    const auto believed = philosophyBuildOrder[Details().philosophy];
    const auto order = [&](int i) { return IsPlayer() ? planned[i] : believed[i]; };
    for (int i = 0; i < 6; ++i) {
      const Facility kind = order(i);
      if (IsKindDue(*this, planetId, kind, order(1))) {
        spent += BuildFacilityStep(planetId, kind, budget, spent);
      }
    }
  }
  for (const u32 planetId : governed) {
    if (FindPlanet(planetId)->facilityLevel[Facility::Settlement] == outpostLevel)
      DevelopOutpost(*this, planetId, budget, spent);
  }
  return spent;
}

i32 CRace::BuyDefences(i32 budget, i32 spent) {
  const GovernorOptions& options = gameState.governor;
  const struct {
    Defence kind;
    bool allowed;
  } defences[] = {{Defence::Barracks, IsAllowed(*this, options.buildBarracks)},
                  {Defence::Missiles, IsAllowed(*this, options.buildMissileDefense)},
                  {Defence::Beams, IsAllowed(*this, options.buildBeamDefense) && knowsPlanetaryBeamDefense}};
  for (const u32 planetId : GetGovernedColonies(*this)) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    for (const auto& [kind, allowed] : defences) {
      const int level = planet.defenceLevel[kind];
      if (!allowed) continue;
      BuyLevel(BuildingOf(kind), level, GetDefenceCost(level + 1, kind, raceId), planet.defenceBuildState[kind], budget,
               spent);
    }
  }
  return spent;
}

i32 CRace::BuyOrbitals(i32 budget, i32 spent) {
  const GovernorOptions& options = gameState.governor;
  for (const u32 planetId : GetGovernedColonies(*this)) {
    if (FindThreatsToPlanet(planetId)) continue;  // nothing can be built in orbit
    PLANET_DEF& planet = *FindPlanet(planetId);
    const bool industrial = planet.mineralRichness >= 2 && planet.facilityLevel[Facility::Industry] >= 2;
    const struct {
      Orbital kind;
      bool allowed;
    } orbitals[] = {
        {Orbital::Starbase, IsAllowed(*this, options.buildStarbase)},
        {Orbital::Shipyards, IsPlayer() ? options.buildShipyards != 0 : industrial},
        {Orbital::Stargate, knowsStargates && (IsPlayer() ? options.buildStargate != 0 : planet.population > 1000000)}};
    for (const auto& [kind, allowed] : orbitals) {
      const int level = GetBuildingLevel(planetId, BuildingOf(kind));
      if (!allowed) continue;
      BuyLevel(BuildingOf(kind), level, GetOrbitalCost(level + 1, kind, raceId), planet.orbitalBuildState[kind], budget,
               spent);
    }
  }
  return spent;
}

i32 CRace::BuildFacilityStep(u32 planetId, Facility kind, i32 budget, i32 spent) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind) || planet->facilityLevel[Facility::Settlement] == outpostLevel ||
      planet->facilityBuildState[kind] != BuildState::Idle)
    return 0;
  if (kind == Facility::Farming && needsFood == 0) return 0;
  const int level = int(planet->facilityLevel[kind]);
  const i64 left = i64{budget} - spent;
  if (IsBuildingDamaged(planetId, kind)) {
    const i32 repair = GetRepairPrice(planetId, kind, true, false);
    if (repair > (kind == Facility::Settlement ? i64{budget} : left)) return 0;
    planet->facilityBuildState[kind] = BuildState::Repairing;
    return repair;
  }
  const auto isBecomingCapital = [](u32 id) { return IsBecomingCapital(*FindPlanet(id)); };
  const bool mayGrow = kind != Facility::Settlement
                           ? GetFreeBuildingSlots(planetId) > 0
                           : !HasCapital() && std::ranges::none_of(ColoniesOf(*this), isBecomingCapital);
  const i32 cost = GetBuildingCost(level + 1, kind, raceId);
  if (!mayGrow || NextLevelAvailable(kind, level) <= 0 || cost > left) return 0;
  planet->facilityBuildState[kind] = BuildState::Building;
  return cost;
}

int CRace::NextLevelAvailable(Facility kind, int level) const {
  if (!IsFacility(kind)) return 0;
  if (level == highestFacilityLevel - 1 && KnowsHighestLevel(*this, kind)) return highestFacilityLevel;
  const BuildingLevelRecord* record = FindBuildingLevel(BuildingOf(kind), level);
  return record ? record->nextLevel : 0;
}
