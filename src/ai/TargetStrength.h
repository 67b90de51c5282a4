// What stands at a target, on the way to it and ready to go there, in space or on the ground. Ground figures are
// soldiers times the percentage at which they fight.
#pragma once

#include <vector>

#include "ai/TargetList.h"

class CRace;
struct OBJ_DEF;

enum class StrengthKind { Space, Ground };

f32 GetEnemyStrength(const TargetList::TargetTy& target, StrengthKind kind);
f32 SumAssignedStrength(const TargetList::TargetTy& target, StrengthKind kind, const std::vector<u32>& excluded);
// Single ships without orders at the rally planet; they are added to the list.
f32 GatherAvailable(const TargetList::TargetTy& target, int race, StrengthKind kind, std::vector<u32>& ships);
// The race's and its allies' ships at the target, but those assigned to it.
f32 GatherStrength(const TargetList::TargetTy& target, int race, StrengthKind kind, std::vector<u32>& ships);

// The race's and its allies' strength around an object; the radius counts sub-sectors.
f32 SumStrengthNear(const OBJ_DEF& place, f32 radius, int race);
// The race has agreed with the colony's owner to defend it.
bool HasPromisedDefence(const CRace& race, const TargetList::TargetTy& target);
