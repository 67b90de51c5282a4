// Fights out one combat among its combatants alone, with the ordinary tactical rounds: it parks the game's round and
// order of ships, follows every event that changes the sides, ends the combat when a side has nothing left or after
// round 50, and puts the game's round back. It works through signals alone.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "data/Records.h"

struct CombatTeamScores {
  float own = 0, enemy = 0;
};

struct OwnerChangeRecord {
  u32 shipId;
  i32 oldOwner, newOwner;
  OBJ_DEF record;  // before the change
};

struct CombatResults {
  std::vector<OBJ_DEF> survivors, destroyed;
  std::vector<OwnerChangeRecord> ownerChanges;
  std::vector<u32> retreated;
  std::map<u32, PLANET_DEF> planets;  // as they were when the combat began
  std::vector<int> attackerRaces, defenderRaces;
};

class CombatInstance {
 public:
  CombatInstance();
  ~CombatInstance();

 private:
  class Impl;
  std::unique_ptr<Impl> impl_;
};
