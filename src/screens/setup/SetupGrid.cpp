#include "screens/setup/SetupGrid.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "galaxy/Races.h"
#include "game/new_game/GalaxySettings.h"

SetupGrid setupGrid;

namespace {

// The names of each setting's values.
constexpr const TextFields* settingTexts[] = {&qtyStarsText,         &qtyAnomaliesText,
                                              &galaxyScenarioText,   &maxQtyPlanetsPerSystemText,
                                              &habitablePlanetsText, &habitablePlanetsText};

const GalaxySettingRow& GetRow(GalaxySetting setting) {
  return galaxySettingRows[std::size_t(setting)];
}

int& GetValue(GalaxySetting setting) {
  return setupGrid.galaxy[setting];
}

constexpr const TextFields* opponentTexts[] = {&philosophies, &temperaments, &behaviours, &raceRelationNames};
constexpr int opponentValueCounts[] = {7, 2, 2, 7};  // no game begins in a holy war

}  // namespace

bool IsSwitchedOn(const CAsh& game, const char* key) {
  return game.preferences->GetBool(key);
}

std::string GetGalaxySettingText(GalaxySetting setting, int value) {
  return (*settingTexts[std::size_t(setting)])[std::size_t(value)];
}

void FillNewGameGrid(const CAsh& game) {
  for (std::size_t i = 0; i < setupGrid.galaxy.size(); ++i) {
    const GalaxySettingRow& row = galaxySettingRows[i];
    setupGrid.galaxy.values[i] = int(std::clamp(game.*row.member, row.minimum, row.maximum));
  }
}

void CommitGalaxySettings(CAsh& game) {
  for (std::size_t i = 0; i < setupGrid.galaxy.size(); ++i)
    game.*galaxySettingRows[i].member = u32(setupGrid.galaxy.values[i]);
  CountAnomalies(game);
  StoreGalaxySettings(game);
}

bool StepGalaxySetting(GalaxySetting setting, bool up) {
  const GalaxySettingRow& row = GetRow(setting);
  int& value = GetValue(setting);
  const bool small = setting == GalaxySetting::Anomalies && GetValue(GalaxySetting::Stars) == 0;
  const int minimum = int(row.minimum), maximum = small ? 1 : int(row.maximum);
  if (up ? value >= maximum : value <= minimum) return false;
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
  return (*opponentTexts[field])[std::size_t(value)];
}

int GetOpponentValueCount(int field) {
  return opponentValueCounts[field];
}

void FillOpponentsGrid(const CAsh& game) {
  std::size_t row = 0;
  for (int race = 0; race < raceSlots; ++race) {
    if (race == GetPlayerId() || row >= setupGrid.opponents.size()) continue;
    const RACE& details = raceDefinitions[std::size_t(race)];
    const u32 values[] = {ToNumber(details.philosophy), ToNumber(details.temperament), ToNumber(details.behaviour),
                          u32(details.startingRelations[game.playerRaceId])};
    OpponentSetup& opponent = setupGrid.opponents[row++];
    opponent = {race, game.raceEnabled[race] != 0, details.governmentName, details.homeWorldName, {}};
    for (int field = 0; field < 4; ++field)
      opponent.values[std::size_t(field)] = std::min(int(values[field]), opponentValueCounts[field] - 1);
  }
}

void ApplyOpponentSettings(CAsh& game) {
  const u32 player = game.playerRaceId;
  for (const OpponentSetup& opponent : setupGrid.opponents) {
    RACE& details = raceDefinitions[std::size_t(opponent.race)];
    details.governmentName = opponent.governmentName;
    details.homeWorldName = opponent.homeWorldName;
    details.philosophy = static_cast<Philosophy>(opponent.values[0]);
    details.temperament = static_cast<Temperament>(opponent.values[1]);
    details.behaviour = static_cast<Behaviour>(opponent.values[2]);
    details.startingRelations[player] = raceDefinitions[player].startingRelations[opponent.race] =
        static_cast<Relation>(opponent.values[3]);
    game.raceEnabled[opponent.race] = opponent.takesPart ? 1 : 0;
  }
}
