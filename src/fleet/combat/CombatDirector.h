// Finds the sub-sectors in which races meet that want to fight, and starts their combats: those among computer races at
// once, those of the player through the combat selection prompt. It works through signals alone. It also remembers
// where the ships stood before a combat and puts the survivors back.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "foundation/Ids.h"

struct CombatantGroup {
  u32 attackerShip = 0, defenderShip = 0;
  SubSector location;
  std::map<int, std::vector<u32>> attackers, defenders;  // by race
};

class CombatDirector {
 public:
  CombatDirector();
  ~CombatDirector();

  static bool IsCombatPromptActive(bool countFadingOut);

 private:
  class Impl;
  std::unique_ptr<Impl> impl_;
};
