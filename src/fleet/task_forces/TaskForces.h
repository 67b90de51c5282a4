// Task forces as a whole: their end, their ships' owner, and what others ask about them.
//
// Deleting a task force gives its id to the last one. After DeleteTaskforce, ChangeShipOwner and MoveShipToTaskForce
// read a task force's id anew from one of its ships.
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "data/Records.h"

namespace quorvex_helpers {

void DeleteTaskforce(u32 taskForceId);
void ChangeShipOwner(u32 shipId, int newOwner);
bool MoveShipToTaskForce(u32 shipId, u32 taskForceId);
void DisengageTaskForce(u32 taskForceId, bool force);

u32 GetTaskForceMinSpeed(u32 taskForceId);
// How far it may go from its supplies, in turns or in galaxy units.
u32 GetSupplyRange(u32 taskForceId, bool turnsOnly);
bool IsBesideFollowedTaskForce(u32 shipId);  // a ship of the followed task force is in its sub-sector
std::set<u32> FindPlanetsAtShip(u32 shipId);
// The shipyard or station of its race, in its sub-sector, where it is refitted; a station is its own.
std::optional<u32> FindNearestRefitSite(u32 taskForceId, const std::function<bool(u32)>& filter = {});
void FireTaskForceInOrbitEvent(u32 taskForceId, u32 planetId);

}  // namespace quorvex_helpers
