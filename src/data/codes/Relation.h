// How one race stands to another.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// From Alliance on, the higher the worse. Saved as it stands.
enum class Relation : i32 {
  Unknown = 0,
  NoContact = 1,  // heard of, not yet spoken to
  Alliance = 2,   // also that of a race to itself
  Friendly = 3,
  Neutral = 4,
  Hostile = 5,
  AtWar = 6,
  HolyWar = 7,
};
inline constexpr auto allRelations = CodesFromTo<Relation::Unknown, Relation::HolyWar>();

constexpr bool IsRelation(Relation relation) {
  return relation >= Relation::Unknown && relation <= Relation::HolyWar;
}
constexpr bool IsInContact(Relation relation) {
  return relation > Relation::NoContact;
}
constexpr bool IsHostile(Relation relation) {
  return relation >= Relation::Hostile;
}

template <typename T>
using ByRelation = CodeArray<Relation, T, allRelations.size()>;

constexpr i32 maxTolerance = 100;  // and as far below 0
