// What an order to invade a planet comes to, and the end of orders against planets. The troops wait aboard until the
// end of the year; then they land, if they still may. The player hears of those that stay aboard. When two races make
// peace, or a planet gets another owner, soldiers are called back and attacks are called off.
#pragma once

#include <span>
#include <vector>

#include "data/Records.h"

void AwaitLanding(u32 taskForceId);  // it has arrived, and its order ends
bool IsAwaitingLanding(const TASKFORCE_DEF& taskForce);
bool LandsElsewhere(u32 taskForceId, u32 planetId);   // its soldiers are to invade another planet
bool IsSentElsewhere(u32 taskForceId, u32 planetId);  // the same, or its order leads it away from the planet
void LandWaitingTroops(int race, u32 planetId);

// The player has been asked about the planet, and doesn't invade it with these task forces.
void KeepTroopsAboard(u32 planetId, const std::vector<u32>& taskForces);
// The race's soldiers on those planets go back aboard, and none that are on the way there land.
void CallBackTroops(int race, std::span<const u32> planets);
// Its task forces that were to attack one of the planets only go there.
void CallOffAttacks(int race, std::span<const u32> planets);

// Only the owner and his allies unload past defences.
bool MayUnloadTroops(int race, u32 planetId);
