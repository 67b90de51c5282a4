// What one object does in its phase of the tactical rounds. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ShipAction : i32 {
  Free = -1,  // the record holds no object
  Idle,
  Move,
  Bomb,
  Invade,
  ReturnHome,
  Defend,  // 5: holds its place
  Mine,
  Colonize,
  Survey,
  Attack,
  LeaveHyperspace,  // 10
  Disband,
  Patrol,  // holds its place for a short while
  LeaveCombat,
  Flee,
  Dig,  // 15
  Stop,
  ResupplyTroops,  // newly trained ones
  Refit,
  Repair,
  Land,  // 20: a squadron, on its carrier
  Expire,
  EnterHyperspace,
  LoadTroops,  // out of the garrison
  UnloadTroops
};
