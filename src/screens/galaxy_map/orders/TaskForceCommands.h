// What the player does with task forces on the map: selecting, ordering, and the answers he gets.
#pragma once

#include <string>

#include "foundation/Ids.h"
#include "screens/galaxy_map/orders/OrderKind.h"

namespace galaxyMapView {

bool CanSelectedTaskForceReceiveOrders();
void SelectTaskForce(u32 taskForceId, bool focusCamera);
void SelectNextIdleTaskForce(bool backwards);
bool IsIdle(u32 taskForceId);  // the player's, mobile and free to take orders

void RejectCommand(const std::string& message);
void AcceptCommand(OrderKind orderKind);

void CountPathCellsOutsideSupply(u32 taskForceId, const SubSector& target, int& outsideSupply, int& slowed);
bool LeavesSupplyRange(u32 taskForceId, const SubSector& target);
void CheckSupplyUnderPointer(const SubSector& cell);

}  // namespace galaxyMapView
