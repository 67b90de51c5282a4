// One building of a colony as its owner can order it, whatever its kind: what stands there, what is under way, what may
// come next, and what that costs. The colony's own turn does the work; this only reads and sets its orders.
#pragma once

#include "data/Buildings.h"

class CRace;

// The colony's own funds and what its owner can spend.
i64 GetColonyMoney(const PLANET_DEF& planet);
CRace* FindColonyOwner(const PLANET_DEF& planet);
bool IsBecomingCapital(const PLANET_DEF& planet);

class ColonyBuilding {
 public:
  // The planet belongs to a race, and the kind is no ship queue.
  ColonyBuilding(u32 planetId, Building kind);

  bool IsCivilian() const { return IsFacility(kind); }
  bool IsOrbital() const { return ::IsOrbital(kind); }
  bool IsBusy() const { return state != BuildState::Idle; }
  bool IsRushed() const { return state == BuildState::Rushed || state == BuildState::RushedRepair; }
  bool IsDamaged() const;
  bool IsAllowed() const;  // advanced structures wait for their discovery
  bool IsDormant() const;  // a mere listening post works on nothing civilian but itself
  bool HasNextLevel() const;
  bool HasRoom() const;

  int GetLevel() const;
  const BuildingLevelRecord& GetRecord(int levelOffset = 0) const;
  int GetPercentDone() const;  // never 100
  int GetTurnsLeft() const;    // 1000: endless
  i32 GetPrice() const;        // of the next level, or of the repair
  i32 GetRushPrice() const;    // on top, for finishing in one turn
  i32 GetLevelPrice(int level) const;
  // What refunds go by. The price of a starbase is that of its design, which may have become dearer since.
  i32 GetPaidPrice(int level) const;

  // Each tells whether the order was accepted.
  bool Start();
  bool ToggleRush();
  void EndRush();

  // Stops the work; what is left of its price comes back.
  void Cancel();

  const Building kind;
  const u32 planetId;
  PLANET_DEF& planet;
  CRace& owner;
  BuildState& state;
  f32& progress;
};
