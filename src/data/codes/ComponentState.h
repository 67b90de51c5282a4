// How a weapon, a core system or a special component of a ship is doing.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ComponentState : u32 {
  Working,
  Damaged,
  Destroyed,
  Used = 4,    // special components only: offline
  Recharging,  // special components only
};

constexpr bool IsWorking(ComponentState state) {
  return state == ComponentState::Working;
}
constexpr bool IsBroken(ComponentState state) {
  return state == ComponentState::Damaged || state == ComponentState::Destroyed;
}
// It works or is damaged, so that a hit can make it worse.
constexpr bool CanBeHarmed(ComponentState state) {
  return state < ComponentState::Destroyed;
}
constexpr ComponentState AfterHit(ComponentState state) {
  return IsWorking(state) ? ComponentState::Damaged : ComponentState::Destroyed;
}
constexpr ComponentState AfterRepair(ComponentState state) {
  return state == ComponentState::Destroyed ? ComponentState::Damaged : ComponentState::Working;
}
