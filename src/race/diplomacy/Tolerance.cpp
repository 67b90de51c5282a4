// How a race's relation and tolerance toward another change, and what a change sets off.
#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Agreements.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/Incidents.h"
#include "race/diplomacy/ToleranceModifiers.h"
#include "race/news/News.h"
#include "race/research/TechFigures.h"

namespace {

constexpr ByRelation<int> patienceCaps = {4, 4, 6, 5, 4, 3, 2, 2};

// The races that this one has a relation with, in the order of meeting.
void UpdateContactList(CRace& race, u32 other, bool listed) {
  u32* end = race.contactList + race.contactCount;
  u32* entry = std::find(race.contactList, end, other);
  if (listed && entry == end && race.contactCount < raceSlots) {
    race.contactList[race.contactCount++] = other;
  } else if (!listed && entry != end) {
    *entry = end[-1];
    --race.contactCount;
  }
}

}  // namespace

Relation CRace::GetRelation(int otherRace) const {
  return IsRaceSlot(otherRace) ? relation[otherRace] : Relation::Unknown;
}

void CRace::SetTolerance(int otherRace, i32 value) {
  if (!IsRaceSlot(otherRace) || !raceRegistry[otherRace]) return;
  previousTolerance[otherRace] = tolerance[otherRace];
  tolerance[otherRace] = std::clamp(value, -maxTolerance, maxTolerance);
  toleranceChanged[otherRace] = 1;
}

void CRace::ApplyRelationIncident(int otherRace, Incident incident) {
  if (!IsRaceSlot(otherRace)) return;
  previousTolerance[otherRace] = tolerance[otherRace];
  if (incident == Incident::None || otherRace == raceId) return;
  const IncidentEffect effect = GetIncidentEffect(incident);
  switch (effect.way) {
    case IncidentEffect::nothing:
      break;
    case IncidentEffect::atOnce:
      tolerance[otherRace] += i32(effect.change);
      break;
    case IncidentEffect::spread:
      toleranceModifiers.Add(otherRace, effect.change, effect.turns);
      break;
    case IncidentEffect::toZero:
      tolerance[otherRace] = 0;
      break;
  }
  toleranceChanged[otherRace] = 1;
}

void CRace::RelationsChange(int otherRace, Relation newRelation) {
  // A defeated race is forgotten even while the council has elected a leader.
  const bool frozen = gameState.councilWinnerRace >= 0 && newRelation != Relation::Unknown;
  if (!IsRaceSlot(otherRace) || otherRace == raceId || frozen) return;
  if (!IsRelation(newRelation)) {
    WriteLog(logs::errors, "CRace::RelationsChange() failed - cRelation invalid data", true);
    return;
  }
  const Relation oldRelation = relation[otherRace];
  const CRace* other = raceRegistry[otherRace];
  const bool mutual = other && other->relation[raceId] == newRelation;
  const bool council = gameState.turn == gameState.councilSessionTurn - 20;
  if (mutual && !council && oldRelation != newRelation &&
      (newRelation == Relation::AtWar || newRelation == Relation::Alliance)) {
    QueueRelationNews(otherRace, newRelation, raceId, oldRelation);
  }
  if (oldRelation != newRelation) NotifyRelationChange(oldRelation, newRelation, raceId, otherRace);
  if (oldRelation != Relation::NoContact && oldRelation != newRelation) {
    tolerance[otherRace] = previousTolerance[otherRace] = 0;
    toleranceModifiers.ClearWith(otherRace);
  }
  const bool wasEmbargoed = IsEmbargoedBy(otherRace, true);  // a war includes it
  relation[otherRace] = newRelation;
  EndEmbargoUnlessHostile(*this, otherRace);
  if (wasEmbargoed && !IsEmbargoedBy(otherRace, true)) DropPromisedEmbargoes(*this, otherRace);
  pAsh->ReviewTroopsOfBoth(raceId, otherRace, oldRelation, newRelation);
  if (newRelation < oldRelation && tactician) tactician->RemoveRace(otherRace);
  if (newRelation == Relation::Alliance) BeginAlliance(*this, otherRace);
  UpdateContactList(*this, otherRace, newRelation != Relation::Unknown);
  if (newRelation == Relation::Unknown) return;
  FireRaceEvent("OnRelationChange", {{"race1", quorvex_helpers::RaceIdToScriptValue(raceId)},
                                     {"race2", quorvex_helpers::RaceIdToScriptValue(otherRace)},
                                     {"from", ToString(ToNumber(oldRelation))},
                                     {"to", ToString(ToNumber(newRelation))}});
  if (oldRelation <= newRelation) EnemyOfMyEnemy(otherRace, raceId, newRelation);
}

void CRace::MakeContact(int otherRace) {
  if (!IsRaceSlot(otherRace) || !raceRegistry[otherRace]) return;
  firstContactPending[otherRace] = 0;
  lastDialogTurn[otherRace] = i32(gameState.turn);
  SetLastStatement(otherRace, RaceEventText::FirstContact, {});
  if (HasUniversalTranslator(raceId, otherRace, false)) {
    LearnRaceDetails(otherRace, raceId);
    LearnRaceDetails(raceId, otherRace);
  }
  const PLANET_DEF* capital = FindPlanet(raceRegistry[otherRace]->GetCapitalPlanet());
  const STAR_DEF* star = capital ? FindStar(capital->starId) : nullptr;
  if (!star) return;
  if (const int cell = GetCellIndex(star->sector, star->subSector); cell >= 0) presence[cell][otherRace] = 1;
  if (capital->starId <= std::size(systems)) systems[capital->starId - 1].known = 1;
}

void CRace::SetLastStatement(int otherRace, RaceEventText textId, const std::vector<std::string>& values) {
  if (!IsRaceSlot(otherRace)) return;
  const auto value = [&](std::size_t index) { return index < values.size() ? values[index] : std::string(); };
  relationMemory[otherRace].events.push_back(
      {gameState.turn, FormatString(raceReportEvents[textId], value(0), value(1), value(2))});
  relationMemory[otherRace].kind = gameState.turn;
}

bool CRace::ConsumePatience(int otherRace) {
  if (!IsRaceSlot(otherRace)) return false;
  u8& left = patience[otherRace];
  const bool any = left > 0;
  outOfPatience[otherRace] = !any;
  if (any) --left;
  left = u8(std::min<int>(left, patienceCaps[relation[otherRace]]));
  return any;
}

void CRace::RestorePatience(int otherRace) {
  if (IsRaceSlot(otherRace)) SetPatience(otherRace, patience[otherRace] + 1);
}

void CRace::SetPatience(int otherRace, i32 value) {
  if (!IsRaceSlot(otherRace)) return;
  patience[otherRace] = u8(std::clamp(value, 0, patienceCaps[relation[otherRace]]));
  outOfPatience[otherRace] = patience[otherRace] == 0;
}
