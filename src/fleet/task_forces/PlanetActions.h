// What ships do at planets and stars on their task force's order. Each is one action of a ship's turn; a ship that is
// done with it goes idle.
#pragma once

#include "data/Records.h"

constexpr u32 phasesOfComputerRaces = 20;  // what settling and digging take them

enum class ActionResult {
  done,        // the next object may act
  worthSeeing  // the camera may go to the ship
};

ActionResult SurveyTarget(u32 shipId);
ActionResult ColoniseTarget(u32 shipId);
void TrainTroopsAtTarget(u32 shipId);
void TakeGarrisonTroops(u32 shipId);
void UnloadGarrisonTroops(u32 shipId);

// --- PlanetDig.cpp

ActionResult DigOnTarget(u32 shipId);

// --- ships/ShipUpkeep.cpp

void RepairAtTarget(u32 shipId);
void UpgradeAtTarget(u32 shipId);
