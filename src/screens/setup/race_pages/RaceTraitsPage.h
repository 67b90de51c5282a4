// The aptitudes of a race as the customisation shows them: a row each, with a box for each level.
#pragma once

#include <optional>

#include "data/Records.h"
#include "data/rows/SetupRows.h"

class CheckBox;

struct AptitudeRow {
  const char* trait;  // its name in the price list
  RaceText caption;
  u32 RACE::*value;
};
extern const AptitudeRow aptitudeRows[10];

struct AptitudeLevel {
  const char* box;
  u32 value;
};
extern const AptitudeLevel aptitudeLevels[3];

// The level that the layout gives a box.
std::optional<int> GetAptitudeBoxValue(const CheckBox& box);
