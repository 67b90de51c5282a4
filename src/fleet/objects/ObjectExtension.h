// What an object keeps beside its fixed record: pending refits, boarding parties, who is near it, what it scans.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/ObjectFields.h"
#include "data/Records.h"
#include "foundation/Attributes.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "foundation/Timers.h"

struct BoardingGroup {
  i32 total = 0;  // no sum: not 0 when these units attack the object, 0 when they defend it
  std::vector<BoardingRecord> parties;
};

// Another object that sees this one or is seen by it. Both have a link to the other.
struct VisibilityLink {
  u32 other;
  i32 given;     // what this object added to the other's visibility for this object's owner
  u32 back = 0;  // where the other's link to this object is likely to stand in its list; not saved
};

// One object's run-time part, made on first use and erased with the object. It finds its record by its id in every
// call, so an extension whose object is gone does nothing. What it gives to other objects' `visibility` and to the
// player's scan coverage it remembers and takes back.
class ObjDef_Extension : public Attributes {
 public:
  ObjDef_Extension() = default;
  ~ObjDef_Extension() override;
  ObjDef_Extension(const ObjDef_Extension&) = delete;
  ObjDef_Extension& operator=(const ObjDef_Extension&) = delete;

  // Visibility and scan coverage (Visibility.cpp). Call ChangeOwner before the record's owner is written.
  void OnPositionChanged(int x, int y);
  void RefreshVisibility();
  void ChangeOwner(int newOwner);
  void UpdateScanCoverage(int x, int y, bool skipAdd);
  void RemoveVisibility();
  void AddVisibility(int x, int y, int stat14, int stat15);

  // Refits (Refits.cpp). The whole price is paid at the start; a cancelled refit pays its rest back itself.
  void StartRefit(const SHIP_DESIGN& target, u32 orbitalId);
  int CancelRefit();
  void ProcessRefitStep();
  bool IsRefitPending() const { return refitInstall || refitRemove; }
  std::optional<SHIP_DESIGN> GetRefitResultDesign() const;
  std::optional<unsigned> GetRefitAtOrbital() const;
  void SetDesignIndex(unsigned index);
  void SetTargetDesignIndex(unsigned index);
  unsigned GetDesignIndex() const;
  unsigned GetTargetDesignIndex() const;

  // Movement and orders (ObjectActions.cpp, as the next two groups)
  bool IsMovingToOtherSector() const;
  bool CanTakeMoveOrders() const;
  bool IsMovingTowardRace(int race, bool ignoreOwner) const;
  SubSector GetDestination() const;  // where it or its task force is bound for; 0 for nowhere
  Vector2 GetTaskForceMoveTarget() const;
  std::optional<ShipAction> GetPendingAction() const;

  // Acting by itself until the next turn, and fading out of a combat
  void SetReady();
  void ReleaseReady(u32 turn);
  void BeginFade();
  void OnFadeFrame(float seconds);
  bool IsOwnerShareLow() const;  // so outnumbered that it flees

  // Troops, specials and boarding
  u32 GetTroopCapacity() const;
  void LoadTroops(u32 planetId);
  bool HasSpecial(Special kind, bool mustWork) const;
  u32 GetBoardingMix(bool ownSide) const;

  u8 pendingFlag = 0;  // saved; read it through IsImmortal

  // Set by the quest action "Immortal": no section falls below 1.
  bool IsImmortal() const { return pendingFlag != 0; }
  void SetImmortal(bool immortal) { pendingFlag = immortal; }
  std::unique_ptr<SHIP_DESIGN> refitInstall, refitRemove;  // apart: rounds read every extension, and few have a refit
  u32 shipId = 0;
  u8 inCombat = 0;
  u8 readyFlag = 0;
  i32 fadeDirection = 0;  // -1 while it leaves a combat
  CountdownTimer fadeTimer, pulseTimer;
  std::vector<VisibilityLink> nearObjects;
  std::map<int, BoardingGroup> boardingParties;  // by owner
  std::map<u32, i32> scanCells;                  // by cell 0..599: what this object added to CAsh::cellCounters

 private:
  void AddScanCoverage(int x, int y, int range);
  void InstallRefitParts(OBJ_DEF& ship, int budget);
};

// An object's id, extension and record in one hand. Empty for an id outside the table. Build it, use it, drop it.
struct ObjDefHandle {
  explicit ObjDefHandle(u32 shipId);
  explicit operator bool() const { return record != nullptr; }

  u32 shipId = 0;
  ObjDef_Extension* extension = nullptr;
  OBJ_DEF* record = nullptr;
};

// The extension of an object; GetObjectExtension makes a missing one, for ids 1 to maxObjects.
ObjDef_Extension* FindObjectExtension(u32 shipId);
ObjDef_Extension& GetObjectExtension(u32 shipId);

// Empties the extensions, the spatial index and what objects know of each other.
void ResetObjectExtensions();

// Takes back all that the object gives to others. Call it while the record still stands.
void OnObjectDestroyed(u32 shipId);

// Sends the refits at an orbital that goes away to the next one, or cancels them (Refits.cpp).
void RelocateRefits(u32 orbitalId, int owner);

// --- ObjectActions.cpp

// From the slot behind `slot` on (start at -1): the next cloak (14) or stealth device (15) that works and is switched
// on.
bool FindOperationalSlotType14(int& slot, const OBJ_DEF& ship);
bool FindOperationalSlotType15(int& slot, const OBJ_DEF& ship);

// Order of object ids: larger ship types first.
struct ShipTypeOrder {
  bool operator()(u32 a, u32 b) const;
};
inline constexpr ShipTypeOrder ShipTypeDescending;
