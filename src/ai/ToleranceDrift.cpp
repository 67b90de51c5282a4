#include "ai/ToleranceDrift.h"

#include <cmath>
#include <limits>

#include "ai/DealOutcome.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/Grievances.h"
#include "app/CAsh.h"
#include "foundation/Random.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/ToleranceModifiers.h"

namespace {

constexpr float epsilon = std::numeric_limits<float>::epsilon();

float GetAffinity(const CRace& race, const CRace& other) {
  const DiplomacyOptionTable& table = DiplomacyOptionTable::Get();
  const float pair = !pAsh->IsClassicScenario() ? table.GetRacePairWeight(race.raceId, other.raceId) : 0;
  if (std::abs(pair) > epsilon) return pair;
  const RACE &own = race.Details(), &theirs = other.Details();
  return table.GetPhilosophyAffinity(own.philosophy, theirs.philosophy) +
         table.GetBehaviourAffinity(own.behaviour, theirs.behaviour);
}

}  // namespace

void DriftTolerance(int raceId, int otherId) {
  CRace &race = *pAsh->races[raceId], &other = *pAsh->races[otherId];
  if (race.IsPlayer() || !IsUncommitted(race.relation[otherId]) || RandomFloat(0, 100) < 50) return;
  const float affinity = GetAffinity(race, other);
  float amount = affinity;
  if (affinity <= 0) {
    if (affinity < 0 && race.HasHistoryGrowth(otherId)) amount -= 0.25f;
    if (race.HasCrowdedColony(otherId)) amount -= 0.25f;
    if (HasTrespassers(race, otherId)) amount -= 0.5f;
  }
  if (other.IsPlayer() && raceId == doveviRace && IsHostileLockOn()) amount -= 5;
  if (std::abs(amount) <= epsilon) return;
  AddToleranceModifier(race, otherId, amount, 1);
  AddToleranceModifier(other, raceId, amount, 1);
}
