#include "game/new_game/GalaxySettings.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"

const std::array<GalaxySettingRow, 6> galaxySettingRows{{
    {"Preference_QtyStars_Idx", &CAsh::qtyStarsIdx, 0, 4},
    {"Preference_QtyAnomalies_Idx", &CAsh::qtyAnomaliesIdx, 0, 6},
    {"Preference_GalaxyScenarioIdx", &CAsh::galaxyScenarioIdx, 0, 1},
    {"Preference_MaxPlanetsPerSystem", &CAsh::maxPlanetsPerSystem, 1, 9},
    {"Preference_HabitablePlanetsIdx", &CAsh::habitablePlanetsIdx, 0, 1},
    {"Preference_SpecialPlanetsIdx", &CAsh::specialPlanetsIdx, 0, 1},
}};

void ReadGalaxySettings(CAsh& game) {
  for (const GalaxySettingRow& row : galaxySettingRows) {
    u32& value = game.*row.member;
    int read = int(value);
    game.preferences->GetInt(row.key, read);
    value = u32(std::clamp(read, int(row.minimum), int(row.maximum)));
  }
  CountAnomalies(game);
}

void StoreGalaxySettings(CAsh& game) {
  for (const GalaxySettingRow& row : galaxySettingRows)
    game.preferences->SetString(row.key, ToString(game.*row.member));
}

void CountAnomalies(CAsh& game) {
  game.neutronStarCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][0];
  game.blackHoleCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][1];
  game.extraAnomalyCount = galaxyAnomalyTable[game.qtyAnomaliesIdx][2];
}
