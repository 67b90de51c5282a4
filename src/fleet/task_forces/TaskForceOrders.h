// Orders given to task forces, and ships that join or leave them. What an order does when it is carried out belongs to
// OrderSteps.h. Each setter gives one of the orders that SetTaskForceOrder takes; only that one and the setter of moves
// stop the ships first.
#pragma once

#include "data/codes/Order.h"
#include "data/codes/TargetKind.h"

class CRace;
struct TASKFORCE_DEF;

// False when one of the ships is in hyperspace: the task force keeps its order. race gives the order. Orders to a place
// take its sector as the target and its sub-sector as the extra.
bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, Order order, u32 extra);
// For the orders whose target may be of more than one kind.
bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, Order order, TargetKind targetKind);
// Stops the ships where they are. False, and all go on, when one of them is in hyperspace.
bool StopTaskForceShips(u32 tfId);
void StopShipsOutsideHyperspace(const TASKFORCE_DEF& taskForce);

void SetTaskForceMoveOrder(u32 tfId, u32 sector, u32 subSector);
// The computer players' resting orders: at a planet, or wherever it is.
void RestTaskForce(u32 tfId, u32 planetId, Order order);
void StopTaskForce(u32 tfId);
void SetTaskForceExploreOrder(u32 tfId, u32 systemId, CRace& race);
void SetTaskForceColoniseOrder(u32 tfId, u32 planetId);
void SetTaskForceDockOrder(u32 tfId, u32 planetId);
void SetTaskForceRefitOrder(u32 tfId, u32 planetId);  // fetches troops at the planet
void ReleaseTaskForceMission(u32 tfId);
void SetTaskForcePatrolOrder(u32 tfId, u32 sector, u32 subSector);
void SetTaskForceInvadeOrder(u32 tfId, u32 target, CRace& race, TargetKind targetKind);
void HoldTaskForcePosition(u32 tfId);
void SetTaskForceDigOrder(u32 tfId, u32 planetId);
void SetTaskForceSurveyOrder(u32 tfId, u32 planetId, int race);
void SetTaskForceRecallOrder(u32 tfId);
void SetTaskForceOrbitOrder(u32 tfId, u32 planetId);
void SetTaskForcePlanetOrder(u32 tfId, u32 planetId, Order order);  // load or unload troops

// Refused when ten ships are there.
void AddShipToTaskForce(u32 shipId, u32 tfId);
// The ship's own task-force id stays: the caller sets it.
void RemoveShipFromTaskForce(u32 shipId);
void NotifyTaskForceDeleted(u32 tfId, int race);
