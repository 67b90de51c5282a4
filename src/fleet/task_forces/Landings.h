// What an order to invade a planet comes to. The troops wait aboard until the end of the year; then they land, if they
// still may. The player hears of those that stay aboard.
#pragma once

#include <vector>

#include "data/Records.h"

void AwaitLanding(u32 taskForceId);  // it has arrived, and its order ends
bool IsAwaitingLanding(const TASKFORCE_DEF& taskForce);
void LandWaitingTroops(int race, u32 planetId);

// The player has been asked about the planet, and doesn't invade it with these task forces.
void KeepTroopsAboard(u32 planetId, const std::vector<u32>& taskForces);
// The two races stop fighting: who was to invade a planet of the other one only goes there.
void CallOffInvasions(int race, int otherRace);
