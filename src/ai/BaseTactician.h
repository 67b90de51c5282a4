// Turns a race's military intentions into task-force orders: it keeps what the race wants to attack and which of its
// colonies are in danger.
#pragma once

#include <iosfwd>

#include "foundation/Ids.h"

class BaseTactician {
 public:
  virtual ~BaseTactician() = default;

  virtual void Save(std::ostream& out) const;
  virtual void Load(std::istream& in, const GameVersion& version);

  void Update(int race);  // once a turn
  void OnTurnStart(int race);
  void Clear();

  void AddTarget(u32 targetId, u32 rallyPlanet, int order, int priority);
  void AddThreat(u32 targetId, u32 rallyPlanet, int priority);
  void NoteInvasion(u32 targetId);  // soldiers fight for it this year
  void RemoveTarget(u32 targetId);
  void RemoveThreat(u32 targetId);
  void RemoveTaskForce(u32 tfId);
  void ReplaceTaskForce(u32 oldTfId, u32 newTfId);
  void RemoveRace(int race);
};
