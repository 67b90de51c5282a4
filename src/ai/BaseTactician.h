// Turns a race's military intentions into task-force orders: it keeps what the race wants to attack and which colonies
// are in danger, and each turn gathers, sends and withdraws task forces for them.
#pragma once

#include <iosfwd>
#include <vector>

#include "ai/TargetList.h"

class CRace;
struct ColonyThreat;

class BaseTactician {
 public:
  // A bad section puts the stream into its fail state.
  void Save(std::ostream& out) const;
  void Load(std::istream& in, const GameVersion& version);

  void Update(int race);  // once a turn
  void Clear();

  void AddTarget(u32 targetId, u32 rallyPlanet, Order order, int priority);
  void AddThreat(u32 targetId, u32 rallyPlanet, int priority);
  void NoteInvasion(u32 targetId);  // soldiers fight for it this year
  void RemoveTarget(u32 targetId);
  void RemoveThreat(u32 targetId);
  void RemoveTaskForce(u32 tfId);
  void ReplaceTaskForce(u32 oldTfId, u32 newTfId);
  void RemoveRace(int race);
  // The race's task forces go home from where it has agreed to have none, and its soldiers back aboard.
  void LeavePromisedPlaces(const CRace& race);
  const TargetList::TargetTy* FindByTaskForce(u32 tfId) const;  // null for one that serves no target

  TargetList targets;  // to be attacked, invaded or destroyed
  TargetList threats;  // colonies to be defended

 private:
  void GiveOrders(CRace& race, const std::vector<ColonyThreat>& dangers);
};
