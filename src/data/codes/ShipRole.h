// What a ship was designed for, and what its crew has learnt. Saved as they stand.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// A race has four designs of each class of ship, one of each branch.
enum class DesignBranch : u8 { Invasion, Exploration, Defence, Offence };

inline constexpr auto allDesignBranches = CodesFromTo<DesignBranch::Invasion, DesignBranch::Offence>();

enum class ShipRole : u32 {
  Escort,
  Bomber,
  Colonizer,
  Invader,
  Scout,
  Attack,
  Station,
  Outpost,
  Shipyard,
  Stargate,
  Planet,
  Missile,
  Probe
};

enum class Experience : u32 { Novice, Veteran, Elite, Heroic, Legendary };
