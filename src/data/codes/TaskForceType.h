// What a task force is made of, or the mission on which a computer race has sent it. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class TaskForceType : u32 {
  Ships,  // on no mission
  Colonizer,
  Fighters,
  Cruiser,
  Flagship,
  Invader,
  Attack,
  Explorer,
  Patrol,       // pickets a star system
  OtherAttack,  // shown like Attack; no mission has it
  Missile,
  Shipyards,
  Starbase,
  Stargate,
  Planet,
  Guardian,
  General
};

// Orbitals and planets.
constexpr bool IsStationary(TaskForceType type) {
  return type >= TaskForceType::Shipyards && type <= TaskForceType::Planet;
}

constexpr u32 maxShipsPerTaskForce = 10;
