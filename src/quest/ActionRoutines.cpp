#include "quest/ActionRoutines.h"

#include <algorithm>

#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "foundation/Events.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "race/RaceNames.h"

void DumpParameterList(const ParameterList& parameters) {
  for (const auto& [name, value] : parameters) {
    WriteLog("Logs/questLog.txt", FormatString("    %1% : %2%", name, value), true);
  }
  WriteLog("Logs/questLog.txt", "----------------\n", true);
}

void GatherShips(const std::vector<u32>& ships) {
  if (ships.empty()) return;
  for (const u32 ship : ships) {
    // Task forces are renumbered when one goes, so the first ship tells the target anew each time.
    const OBJ_DEF* first = FindLiveObject(ships.front());
    if (first && first->taskForceId != 0) quorvex_helpers::MoveShipToTaskForce(ship, first->taskForceId);
  }
}

void SetDisplayNames(const std::vector<u32>& ships, const std::string& name) {
  for (const u32 id : ships) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && FindTaskForce(ship->taskForceId)) GetTaskForceExtension(ship->taskForceId).displayName = name;
  }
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
    return ship && static_cast<int>(ship->owner) != race;
  };
}

Condition IsNoHomeworld() {
  return [](u32 id) { return !IsHomeworld(id); };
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
