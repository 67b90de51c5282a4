// Orders given to task forces, and ships that join or leave them. What an order does when it is carried out belongs to
// src/fleet/. Each setter is one row of the orders that SetTaskForceOrder takes; only that one stops the ships first.
#pragma once

#include "foundation/Ids.h"

class CRace;

// False when one of the ships is locked: the task force keeps its order. race gives the order.
bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, int order, u32 extra);
// Stops the ships where they are. False at the first locked one.
bool StopTaskForceShips(u32 tfId);

void SetTaskForceMoveOrder(u32 tfId, u32 sector, u32 subSector);                  // 2
void StopTaskForce(u32 tfId);                                                     // 3, 12
void SetTaskForceExploreOrder(u32 tfId, u32 systemId, CRace& race);               // 4
void SetTaskForceColoniseOrder(u32 tfId, u32 planetId);                           // 5
void SetTaskForceGuardOrder(u32 tfId, u32 planetId);                              // 7 dock at a planet
void SetTaskForceBombardOrder(u32 tfId, u32 planetId);                            // 8 fetch troops at a planet
void ReleaseTaskForceMission(u32 tfId);                                           // 10
void SetTaskForcePatrolOrder(u32 tfId, u32 sector, u32 subSector);                // 11
void SetTaskForceInvadeOrder(u32 tfId, u32 target, CRace& race, u32 targetKind);  // 15
void HoldTaskForcePosition(u32 tfId);                                             // 22
void SetTaskForceDigOrder(u32 tfId, u32 planetId);                                // 24
void SetTaskForceSurveyOrder(u32 tfId, u32 planetId, int race);                   // 26
void SetTaskForceFollowOrder(u32 tfId);                                           // 27
void SetTaskForceScriptedOrder(u32 tfId, u32 planetId);                           // 28
void SetTaskForcePlanetOrder(u32 tfId, u32 planetId, int order);                  // 29 load, 30 unload troops

// Refused when ten ships are there.
void AddShipToTaskForce(u32 shipId, u32 tfId);
// The ship's own task-force id stays: the caller sets it.
void RemoveShipFromTaskForce(u32 shipId);
void NotifyTaskForceDeleted(u32 tfId, int race);
