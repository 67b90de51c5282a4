#include "screens/setup/SetupGrid.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/TextTables.h"
#include "data/Worlds.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"

SetupGrid setupGrid;

namespace {

struct SettingRow {
  const char* key;
  u32 CAsh::*member;
  const TextFields& texts;
  int minimum, maximum;
};

const std::array<SettingRow, galaxySettingCount>& GetSettingRows() {
  static const std::array<SettingRow, galaxySettingCount> rows{{
      {"Preference_QtyStars_Idx", &CAsh::qtyStarsIdx, qtyStarsText, 0, 4},
      {"Preference_QtyAnomalies_Idx", &CAsh::qtyAnomaliesIdx, qtyAnomaliesText, 0, 6},
      {"Preference_GalaxyScenarioIdx", &CAsh::galaxyScenarioIdx, galaxyScenarioText, 0, 1},
      {"Preference_MaxPlanetsPerSystem", &CAsh::maxPlanetsPerSystem, maxQtyPlanetsPerSystemText, 1, 9},
      {"Preference_HabitablePlanetsIdx", &CAsh::habitablePlanetsIdx, habitablePlanetsText, 0, 1},
      {"Preference_SpecialPlanetsIdx", &CAsh::specialPlanetsIdx, habitablePlanetsText, 0, 1},
  }};
  return rows;
}

const SettingRow& GetRow(GalaxySetting setting) {
  return GetSettingRows()[static_cast<std::size_t>(setting)];
}

int& GetValue(GalaxySetting setting) {
  return setupGrid.galaxy[static_cast<std::size_t>(setting)];
}

constexpr int missionRaces[] = {6, 10};
constexpr const TextFields* opponentTexts[] = {&philosophies, &temperaments, &behaviours, &raceRelationNames};
constexpr int opponentValueCounts[] = {7, 2, 2, 7};  // no game begins in a holy war

}  // namespace

bool IsSwitchedOn(const CAsh& game, const char* key) {
  return game.preferences->GetBool(key);
}

std::string GetGalaxySettingText(GalaxySetting setting, int value) {
  return GetRow(setting).texts[static_cast<std::size_t>(value)];
}

void FillNewGameGrid(const CAsh& game) {
  for (std::size_t i = 0; i < setupGrid.galaxy.size(); ++i) {
    const SettingRow& row = GetSettingRows()[i];
    setupGrid.galaxy[i] = std::clamp(static_cast<int>(game.*row.member), row.minimum, row.maximum);
  }
}

void CommitGalaxySettings(CAsh& game) {
  for (std::size_t i = 0; i < setupGrid.galaxy.size(); ++i)
    game.*GetSettingRows()[i].member = static_cast<u32>(setupGrid.galaxy[i]);
  game.neutronStarCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][0];
  game.blackHoleCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][1];
  game.extraAnomalyCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][2];
  for (const SettingRow& row : GetSettingRows()) game.preferences->SetString(row.key, ToString(game.*row.member));
}

bool StepGalaxySetting(GalaxySetting setting, bool up) {
  const SettingRow& row = GetRow(setting);
  int& value = GetValue(setting);
  const bool small = setting == GalaxySetting::Anomalies && GetValue(GalaxySetting::Stars) == 0;
  const int maximum = small ? 1 : row.maximum;
  if (up ? value >= maximum : value <= row.minimum) return false;
  value += up ? 1 : -1;
  constexpr int defaultAnomaliesByStars[] = {1, 3, 4, 5, 6};
  if (setting == GalaxySetting::Stars) GetValue(GalaxySetting::Anomalies) = defaultAnomaliesByStars[value];
  return true;
}

void RequireMissionRaces(CAsh& game) {
  for (const int race : missionRaces) game.raceEnabled[race] = 1;
}

// --- Opponents

std::string GetOpponentValueText(int field, int value) {
  return (*opponentTexts[field])[static_cast<std::size_t>(value)];
}

int GetOpponentValueCount(int field) {
  return opponentValueCounts[field];
}

void FillOpponentsGrid(const CAsh& game) {
  std::size_t row = 0;
  for (int race = 0; race < raceSlots; ++race) {
    if (race == static_cast<int>(game.playerRaceId) || row >= setupGrid.opponents.size()) continue;
    const RACE& details = raceDefinitions[static_cast<std::size_t>(race)];
    const u32 values[] = {details.philosophy, details.temperament, details.behaviour,
                          details.startingRelations[game.playerRaceId]};
    OpponentSetup& opponent = setupGrid.opponents[row++];
    opponent = {race, game.raceEnabled[race] != 0, details.governmentName, details.homeWorldName, {}};
    for (int field = 0; field < 4; ++field)
      opponent.values[static_cast<std::size_t>(field)] =
          std::min(static_cast<int>(values[field]), opponentValueCounts[field] - 1);
  }
}

void ApplyOpponentSettings(CAsh& game) {
  const u32 player = game.playerRaceId;
  for (const OpponentSetup& opponent : setupGrid.opponents) {
    RACE& details = raceDefinitions[static_cast<std::size_t>(opponent.race)];
    details.governmentName = opponent.governmentName;
    details.homeWorldName = opponent.homeWorldName;
    details.philosophy = static_cast<u32>(opponent.values[0]);
    details.temperament = static_cast<u32>(opponent.values[1]);
    details.behaviour = static_cast<u32>(opponent.values[2]);
    details.startingRelations[player] = raceDefinitions[player].startingRelations[opponent.race] =
        static_cast<u32>(opponent.values[3]);
    game.raceEnabled[opponent.race] = opponent.takesPart ? 1 : 0;
  }
}
