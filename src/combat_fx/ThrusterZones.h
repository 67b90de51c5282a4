// Where on a ship's picture its thrusters burn.
#pragma once

#include <string>

#include "data/Records.h"

// The file that marks them; empty when the object's picture has none.
std::string GetThrusterZonePath(int artRace, ShipType shipType, u32 objectId);
