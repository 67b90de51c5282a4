#include "fleet/invasion/Footholds.h"

#include <utility>

#include "app/CAsh.h"
#include "fleet/combat/ClearTargets.h"
#include "fleet/task_forces/Landings.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

namespace {

enum class Foothold { None, Guest, Invader };

Foothold GetFoothold(Relation relation) {
  if (relation == Relation::Alliance) return Foothold::Guest;
  return relation >= Relation::Hostile ? Foothold::Invader : Foothold::None;
}

Foothold GetFoothold(int race, int owner) {
  using namespace quorvex_helpers;
  return HasArmistice(race, owner) ? Foothold::None : GetFoothold(GetRelationStatus(race, owner));
}

bool MayStay(Foothold before, Foothold now) {
  return now != Foothold::None && (before == Foothold::Guest) == (now == Foothold::Guest);
}

}  // namespace

void ReviewTroopsOn(u32 planetId, int oldOwner) {
  const int owner = FindPlanet(planetId)->owner;
  ForEachRace([&](const CRace& race) {
    const int id = race.raceId;
    const Foothold now = GetFoothold(id, owner);
    if (id != owner && !MayStay(GetFoothold(id, oldOwner), now)) CallBackTroops(id, {&planetId, 1});
    if (now != Foothold::Invader) CallOffAttacks(id, {&planetId, 1});
  });
}

void CAsh::ReviewTroopsOfBoth(int raceA, int raceB, Relation before, Relation now) {
  if (GetFoothold(before) == GetFoothold(now) || MayStay(GetFoothold(before), GetFoothold(now))) return;
  if (!FindRace(raceA) || !FindRace(raceB)) return;
  for (const auto& [race, other] : {std::pair{raceA, raceB}, {raceB, raceA}}) {
    CallBackTroops(race, ColoniesOf(*races[other]));
    // Who attacks an ally means it, and no less without the alliance.
    if (GetFoothold(before) != Foothold::Guest) CallOffAttacks(race, ColoniesOf(*races[other]));
    if (GetFoothold(before) == Foothold::Invader) EndFightsWith(race, other);
  }
}
