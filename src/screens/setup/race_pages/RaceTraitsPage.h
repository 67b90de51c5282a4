// The aptitudes of a race as the customisation shows them: a row each, with a box for each level.
#pragma once

#include <optional>

#include "foundation/Ids.h"

class CheckBox;

struct AptitudeLevel {
  const char* box;
  u32 value;
};
extern const AptitudeLevel aptitudeLevels[3];

// The level that the layout gives a box.
std::optional<int> GetAptitudeBoxValue(const CheckBox& box);
