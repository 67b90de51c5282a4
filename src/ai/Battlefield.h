// Draws the ships together when a combat begins: the attackers close in on the ship that is attacked, the defenders
// gather around it, and all turn toward their enemy.
#pragma once

#include <vector>

#include "foundation/Ids.h"

class CBattlefield {
 public:
  CBattlefield();
  ~CBattlefield();
  CBattlefield(const CBattlefield&) = delete;
  CBattlefield& operator=(const CBattlefield&) = delete;

 private:
  void OnBegin(const std::vector<u32>& attackers, const std::vector<u32>& defenders, const SubSector& place,
               u32 targetShip);
  void FindTarget(const std::vector<u32>& defenders, const SubSector& place, u32 targetShip);
  bool CanFightBack(const std::vector<u32>& defenders) const;
  void MoveIntoRange(u32 shipId, double range, bool mayBackAway);
  void BackAway(u32 shipId, double distance);

  u32 targetShipId = 0;
  // The first attacker that stands too close decides for all: -1 not yet, 1 toward smaller x or y, 0 toward larger.
  i32 retreatLeft = -1, retreatUp = -1;
};
