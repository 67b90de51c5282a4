// Questions about one object, and its refresh once a turn. A bad id gives false or 0, and -1 for the owner.
#pragma once

#include <span>

#include "data/Records.h"

u32 GetTroopCapacity(const OBJ_DEF& ship);  // the soldiers that it has room for, in whatever state its pods are

namespace quorvex_helpers {

int GetObjectOwner(u32 objectId);
bool HasUsableWeapons(u32 objectId);  // only planets' objects have any in this sense
bool IsShipBusy(u32 shipId);          // it can't move
bool CanShipBoard(u32 shipId);
bool ShipNeedsRepair(u32 shipId);
bool ShipNeedsRefit(u32 shipId);
int FindComponentSlot(u32 shipId, Special special);  // 0..7, -1 none
bool HasFighterBay(u32 shipId);
u32 GetFighterCapacity(u32 shipId);
i32 CheckIfShipNeedsFighters(u32 shipId);
u32 GetShipTechPower(u32 shipId);
bool CanUseTransporters(u32 shipId);

void UpdateShipMovement(u32 shipId, bool resupply, bool newTurn);

}  // namespace quorvex_helpers
