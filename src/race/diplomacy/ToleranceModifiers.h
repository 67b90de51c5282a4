// Changes of a race's tolerance that are spread over several turns. Each race owns one list toward the others. Once a
// turn the list moves whole points into the race's tolerance and keeps the fractions for later turns.
#pragma once

#include <iosfwd>
#include <map>
#include <vector>

#include "data/codes/Relation.h"
#include "foundation/Ids.h"

class CRace;

struct ToleranceModifier {
  f32 perTurn;
  i32 turnsLeft;
  u32 otherRace;
};

class ToleranceModifierList {
 public:
  i32 ownerRace = 0;
  std::map<u32, f32> leftovers;
  std::vector<ToleranceModifier> modifiers;

  // The total change, spread evenly. Fewer than one turn: nothing.
  void Add(u32 otherRace, f32 change, i32 turns);
  void Clear();
  void ClearWith(u32 otherRace);
  void ApplyTurn();
  f32 GetPerTurnChange(u32 otherRace) const;

  void Save(std::ostream& out) const;
  // A section of another race puts the stream into its fail state; entries that make no sense are dropped.
  void Load(std::istream& in, const GameVersion& version);
};

void AddToleranceModifier(CRace& race, int otherRace, float change, int turns);
void EnemyOfMyEnemy(int victim, int aggressor, Relation newRelation);

bool IsHostileLockOn();
bool IsUncommitted(Relation relation);
