#include "race/diplomacy/ToleranceModifiers.h"

#include <cmath>
#include <istream>
#include <ostream>

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"

namespace {

// Far beyond all that tolerance can take, and far below what an int can. What is not a number fails too.
bool IsSound(u32 race, f32 change) {
  return race < u32(raceSlots) && std::abs(change) <= 1e6f;
}

}  // namespace

void ToleranceModifierList::Add(u32 otherRace, f32 change, i32 turns) {
  if (turns < 1 || !IsSound(otherRace, change / f32(turns))) return;
  modifiers.push_back({change / f32(turns), turns, otherRace});
}

void ToleranceModifierList::Clear() {
  modifiers.clear();
  leftovers.clear();
  for (const u32 race : GetRaceList()) leftovers[race] = 0;
}

void ToleranceModifierList::ClearWith(u32 otherRace) {
  if (otherRace >= u32(raceSlots)) return;
  leftovers[otherRace] = 0;
  std::erase_if(modifiers, [&](const ToleranceModifier& modifier) { return modifier.otherRace == otherRace; });
}

void ToleranceModifierList::ApplyTurn() {
  for (ToleranceModifier& modifier : modifiers) {
    if (modifier.turnsLeft <= 0) continue;
    leftovers[modifier.otherRace] += modifier.perTurn;
    --modifier.turnsLeft;
  }
  std::erase_if(modifiers, [](const ToleranceModifier& modifier) { return modifier.turnsLeft == 0; });

  CRace* owner = FindRace(ownerRace);
  for (auto& [race, leftover] : leftovers) {
    const i32 units = i32(leftover);
    if (units == 0 || !owner) continue;
    leftover -= f32(units);
    if (race < raceSlots) owner->SetTolerance(int(race), owner->tolerance[race] + units);
  }
}

f32 ToleranceModifierList::GetPerTurnChange(u32 otherRace) const {
  f32 sum = 0;
  for (const ToleranceModifier& modifier : modifiers) {
    if (modifier.otherRace == otherRace) sum += modifier.perTurn;
  }
  return sum;
}

void ToleranceModifierList::Save(std::ostream& out) const {
  WriteValue(out, ownerRace);
  WriteValue(out, u32(leftovers.size()));
  for (const auto& [race, leftover] : leftovers) {
    WriteValue(out, race);
    WriteValue(out, leftover);
  }
  WriteValue(out, u32(modifiers.size()));
  for (const ToleranceModifier& modifier : modifiers) {
    WriteValue(out, modifier.otherRace);
    WriteValue(out, modifier.turnsLeft);
    WriteValue(out, modifier.perTurn);
  }
}

void ToleranceModifierList::Load(std::istream& in, const GameVersion& version) {
  if (version < GameVersion{1, 0, 0, 85}) return;
  u32 count = 0;
  i32 owner = 0;
  if (!ReadValue(in, owner) || !ReadValue(in, count) || owner != ownerRace || count > u32(raceSlots)) {
    return in.setstate(std::ios::failbit);
  }
  leftovers.clear();
  modifiers.clear();
  for (; count > 0 && in.good(); --count) {
    u32 race = 0;
    f32 leftover = 0;
    if (ReadValue(in, race) && ReadValue(in, leftover) && IsSound(race, leftover)) leftovers[race] = leftover;
  }
  count = 0;
  ReadValue(in, count);
  for (; count > 0 && in.good(); --count) {
    ToleranceModifier modifier = {};
    if (ReadValue(in, modifier.otherRace) && ReadValue(in, modifier.turnsLeft) && ReadValue(in, modifier.perTurn) &&
        IsSound(modifier.otherRace, modifier.perTurn)) {
      modifiers.push_back(modifier);
    }
  }
}

// The quests keep the Dovevi and the player apart until they say otherwise.
bool IsHostileLockOn() {
  return pAsh->preferences->GetBool(questsKey) &&
         StringToBool(pAsh->questManager->GetGlobal("DoveviPlayerHostileLock"));
}

bool IsUncommitted(Relation relation) {
  return relation == Relation::NoContact || relation == Relation::Neutral;
}

void AddToleranceModifier(CRace& race, int otherRace, float change, int turns) {
  if (!IsRaceSlot(otherRace)) return;
  race.previousTolerance[otherRace] = race.tolerance[otherRace];
  if (otherRace == race.raceId) return;
  race.toleranceChanged[otherRace] = 1;
  race.toleranceModifiers.Add(u32(otherRace), change, turns);
}

void EnemyOfMyEnemy(int victim, int aggressor, Relation newRelation) {
  if (newRelation < Relation::Hostile) return;
  const int player = GetPlayerId();
  const auto isLocked = [&](int race) { return race == doveviRace || race == player; };
  const bool lock = isLocked(aggressor) && IsHostileLockOn();
  for (CRace* race : pAsh->races) {
    if (!race || (lock && isLocked(race->raceId)) || race->DefeatCheck()) continue;
    if (!IsUncommitted(race->GetRelation(aggressor)) || race->GetRelation(victim) < Relation::Hostile) continue;
    AddToleranceModifier(*race, aggressor, 3, 5);
    AddToleranceModifier(*pAsh->races[aggressor], race->raceId, 3, 5);
  }
}
