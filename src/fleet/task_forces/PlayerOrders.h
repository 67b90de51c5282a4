// What the player does to a task force by hand: moving its troops pod by pod, and regrouping its ships.
#pragma once

#include "data/Records.h"

// In orbit of the planet, one of its orbitals, or the object that stands for it.
bool IsAtPlanet(u32 shipId, u32 planetId);

// One pod's worth between the planet and the first ship there that has some, or room. An order to load or unload ends.
void MoveTroops(u32 taskForceId, u32 planetId, bool unloads);

// Both are for a ship that is in a task force, and false when it stays there.
bool SplitShip(u32 shipId);                    // it becomes a task force of its own, without an order
bool JoinTaskForce(u32 shipId, u32 targetId);  // one of mobile ships of the same owner
