// The spectral classes of ordinary stars, from the hottest down, and the two anomalies. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class StarType : u32 { None, O, B, A, F, G, K, M, BlackHole, NeutronStar };

inline constexpr auto allOrdinaryStars = CodesFromTo<StarType::O, StarType::M>();

constexpr bool IsStarType(StarType type) {
  return type >= StarType::O && type <= StarType::NeutronStar;
}
constexpr bool IsOrdinaryStar(StarType type) {
  return type >= StarType::O && type <= StarType::M;
}
constexpr bool IsAnomaly(StarType type) {
  return type >= StarType::BlackHole;
}
