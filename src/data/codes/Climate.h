// What a planet is like to live on. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class Climate : u32 { GasGiant, Terran, Oceanic, Metallic, Barren, Toxic, Arctic, Volcanic, Desert };

inline constexpr auto allClimates = CodesFromTo<Climate::GasGiant, Climate::Desert>();

constexpr bool IsClimate(Climate climate) {
  return climate <= Climate::Desert;
}
constexpr bool HasOceans(Climate climate) {
  return climate == Climate::Terran || climate == Climate::Oceanic;
}
