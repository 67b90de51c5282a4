// The six settings of a new galaxy, in the order of the new game screen: where each is kept, and what it may be.
#pragma once

#include <array>

#include "foundation/Ids.h"

class CAsh;

struct GalaxySettingRow {
  const char* key;
  u32 CAsh::*member;
  u32 minimum, maximum;
};
extern const std::array<GalaxySettingRow, 6> galaxySettingRows;

void ReadGalaxySettings(CAsh& game);  // what the player chose last
void StoreGalaxySettings(CAsh& game);
// How many anomalies of each kind the chosen number stands for.
void CountAnomalies(CAsh& game);
