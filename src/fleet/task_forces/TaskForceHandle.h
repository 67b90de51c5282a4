// Task forces beyond their table record: the extension that holds what the record has no room for, the index of engaged
// task forces, and the questions that are asked of a task force as a whole. Make a handle for the call at hand and keep
// none: ids change when a task force is deleted.
#pragma once

#include <array>
#include <bitset>
#include <functional>
#include <iosfwd>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/Records.h"

class SubSector;

struct TaskForceExtension {
  u32 troopTransferTurn = 0;  // no automatic transfer of troops before this turn
  u32 troopSupplyPlanet = 0;  // filled up with troops there during this turn
  u32 fighterSupplyPlanet = 0;
  u32 arrivalPlanet = 0, arrivalTurn = 0;       // where it invades; of no use after the turn, so it isn't saved
  std::string displayName;                      // given by a quest
  std::array<std::bitset<100>, 6> supplyRange;  // by sector, then sub-sector

  bool IsInSupplyRange(int sector, int subSector) const;
};

TaskForceExtension& GetTaskForceExtension(u32 tfId);  // empty until something is noted
u32 CountTaskForceExtensions();
void ClearTaskForceExtensions();
void SwapTaskForceExtensions(u32 tfA, u32 tfB);
void SaveTaskForceExtensions(std::ostream& out);  // the writer of the save puts the count in front
bool LoadTaskForceExtensions(std::istream& in, const GameVersion& version);
bool ReadLengthPrefixedString(std::istream& in, std::string& text);

class TaskForceHandle {
 public:
  explicit TaskForceHandle(u32 id);  // empty for an id outside the table

  u32 tfId = 0;
  TASKFORCE_DEF* record = nullptr;
  TaskForceExtension* extension = nullptr;

  bool CanReceiveOrders() const;
  bool IsInTransit() const;
  bool IsInCommunicationRange() const;
  OBJ_DEF* GetLeadShip() const;
  std::vector<u32> GetShipIds() const;
  void GetOccupiedSubSectors(std::vector<SubSector>& out) const;
  bool HasTroopsAboard() const;
  bool IsRefitting() const;
  std::optional<u32> GetRefitOrbital() const;

  void RebuildSupplyRangeMap();
};

// Where engaged task forces stand, and whether the player sees something of them there.
class TaskforceIndex {
 public:
  void Refile(u32 tfId);  // after its engagement or its ships have changed
  void Remove(u32 tfId);
  void Rebuild();  // from all live objects
  void Clear();
  bool IsCombatVisibleToPlayer(int sector, int subSector) const;

 private:
  std::set<u32> taskForces_;
};
TaskforceIndex& InitTaskforceIndex();

void OnTaskForceRemoved(u32 tfId);  // erases what is kept beside the table; the record still stands
