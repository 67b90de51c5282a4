#include "quest/actions/SharedRoutines.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Events.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

void DumpParameterList(const ParameterList& parameters) {
  for (const auto& [name, value] : parameters) {
    WriteLog(logs::quests, FormatString("    %1% : %2%", name, value), true);
  }
  WriteLog(logs::quests, "----------------\n", true);
}

std::size_t GatherShips(const std::vector<u32>& ships) {
  std::size_t leftOut = 0;
  for (const u32 id : ships) {
    // Task forces are renumbered when one goes, so the first ship tells the target anew each time.
    const OBJ_DEF *first = FindLiveObject(ships.front()), *ship = FindLiveObject(id);
    if (!first || !ship || ship->taskForceId == first->taskForceId) continue;
    if (!quorvex_helpers::MoveShipToTaskForce(id, first->taskForceId)) ++leftOut;
  }
  return leftOut;
}

void SetDisplayNames(const std::vector<u32>& ships, const std::string& name) {
  for (const u32 id : ships) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && FindTaskForce(ship->taskForceId)) GetTaskForceExtension(ship->taskForceId).displayName = name;
  }
}

bool IsCapital(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const CRace* owner = planet ? FindRace(planet->owner) : nullptr;
  return owner && owner->GetCapitalPlanet() == planetId;
}

std::vector<int> FindCapitalOwners(u32 starId) {
  std::vector<int> owners;
  if (const STAR_DEF* star = FindStar(starId)) {
    for (const u32 id : PlanetsOf(*star)) {
      if (IsCapital(id)) owners.push_back(FindPlanet(id)->owner);
    }
  }
  return owners;
}

RaceValues MakeRaceValues(const std::vector<std::string>& races, const std::function<bool(int)>& isValidRace) {
  RaceValues values;
  for (const std::string& text : races) {
    const int race = quorvex_helpers::ParseRaceParameter(text);
    if (isValidRace(race)) values[race] = 0;
  }
  return values;
}

RaceValues::const_iterator FindHighest(const RaceValues& values) {
  return std::max_element(values.begin(), values.end(),
                          [](const auto& a, const auto& b) { return a.second < b.second; });
}

RaceValues::const_iterator FindLowest(const RaceValues& values) {
  return std::min_element(values.begin(), values.end(),
                          [](const auto& a, const auto& b) { return a.second < b.second; });
}

int SumValues(const RaceValues& values) {
  int sum = 0;
  for (const auto& [race, value] : values) sum += value;
  return sum;
}

bool MeetsAll(const std::vector<Condition>& conditions, u32 id) {
  return std::all_of(conditions.begin(), conditions.end(), [id](const Condition& condition) { return condition(id); });
}

Condition IsShipOfAnotherRace(int race) {
  return [race](u32 id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    return ship && int(ship->owner) != race;
  };
}

Condition IsNoHomeworld() {
  return [](u32 id) { return !IsCapital(id); };
}

Condition IsNoGasGiant() {
  return [](u32 id) {
    const PLANET_DEF* planet = FindPlanet(id);
    return planet && planet->climate != Climate::GasGiant;
  };
}

Condition IsOfClimate(Climate climate) {
  return [climate](u32 id) {
    const PLANET_DEF* planet = FindPlanet(id);
    return planet && planet->climate == climate;
  };
}
