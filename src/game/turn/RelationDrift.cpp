#include <algorithm>
#include <limits>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/diplomacy/Agreements.h"
#include "race/news/TurnMessages.h"

namespace {

constexpr i32 lowest = std::numeric_limits<i32>::min(), highest = std::numeric_limits<i32>::max();

struct Drift {
  Relation relation;
  i32 from, to;  // tolerance, without the upper end
  DiplomaticMessage message;
  Relation newRelation;
};
constexpr Drift drifts[] = {
    {Relation::Friendly, lowest, -18, DiplomaticMessage::GreatlyDamaged, Relation::Hostile},
    {Relation::Friendly, -18, -9, DiplomaticMessage::FriendTurnsNeutral, Relation::Neutral},
    {Relation::Neutral, lowest, -9, DiplomaticMessage::NeutralTurnsHostile, Relation::Hostile},
    {Relation::Neutral, 10, highest, DiplomaticMessage::NeutralTurnsFriendly, Relation::Friendly},
    {Relation::Hostile, 10, 20, DiplomaticMessage::HostileTurnsNeutral, Relation::Neutral},
    {Relation::Hostile, 20, highest, DiplomaticMessage::GreatlyImproved, Relation::Friendly},
};

void EndPeaceTreaties(CRace& race, int otherRace) {
  if (!HasPeaceTreaty(race, otherRace)) return;
  ClearPeaceTreaties(race, otherRace);
  ReportEnd(race, otherRace, TurnMessageId::PeaceTreatyEnded);
}

}  // namespace

void CAsh::UpdateRelationFromTolerance(int race, int otherRace) {
  if (gameState.councilWinnerRace >= 0 || !IsRaceSlot(race) || !races[race]) return;
  if (!IsRaceSlot(otherRace) || !races[otherRace]) return;
  CRace& own = *races[race];
  own.toleranceChanged[otherRace] = 0;
  const Relation relation = own.relation[otherRace];
  const i32 tolerance = own.tolerance[otherRace];
  const auto* drift = std::find_if(std::begin(drifts), std::end(drifts), [&](const Drift& row) {
    return row.relation == relation && tolerance >= row.from && tolerance < row.to;
  });
  if (drift == std::end(drifts)) return;
  if (own.IsPlayer() || races[otherRace]->IsPlayer()) {
    AddDiplomaticTurnMessage(own.IsPlayer() ? otherRace : race, drift->message, relation, drift->newRelation);
  }
  own.RelationsChange(otherRace, drift->newRelation);
  races[otherRace]->RelationsChange(race, drift->newRelation);
  if (drift->newRelation != Relation::Hostile) return;
  EndPeaceTreaties(own, otherRace);  // or their ships would fight under it
  EndPeaceTreaties(*races[otherRace], race);
}
