#include "race/diplomacy/Contact.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

// The first contact with the player waits for his conversation.
void AwaitPlayer(CRace& computer) {
  if (computer.raceId != humanRace) pAsh->RequestEncounterVideo(computer.raceId);
  computer.wantsPlayerDialog[pAsh->playerRaceId] = 1;
}

void HearOf(CRace& learner, CRace& source, int race) {
  learner.RelationsChange(race, Relation::NoContact);
  if (!learner.IsPlayer()) return;
  const std::string name = quorvex_helpers::GetRaceName(race);
  learner.SetLastStatement(source.raceId, RaceEventText::ToldOfRace, {name});
  AddTurnMessage(MessageCategory::Diplomacy, MakeRaceLink(Screen::Relations, source.raceId), TurnMessageId::HeardOfRace,
                 quorvex_helpers::GetRacePluralName(source.raceId), name);
}

// The planets of races that the source has met, in the systems that it knows.
void LearnPresence(CRace& learner, const CRace& source) {
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF* star = source.systems[id - 1].known ? FindStar(id) : nullptr;
    const int cell = star ? GetCellIndex(star->sector, star->subSector) : -1;
    if (cell < 0) continue;
    for (const u32 planetId : PlanetsOf(*star)) {
      const PLANET_DEF* planet = FindPlanet(planetId);
      if (planet && source.GetRelation(planet->owner) != Relation::Unknown) learner.presence[cell][planet->owner] = 1;
    }
  }
}

}  // namespace

void MeetAs(CRace& race, int otherRace, Relation relation) {
  if (!IsInContact(race.GetRelation(otherRace))) race.RelationsChange(otherRace, relation);
}

void MakeFirstContact(int race1, int race2) {
  CRace &first = *pAsh->races[race1], &second = *pAsh->races[race2];
  if (first.DefeatCheck() || second.DefeatCheck()) return;
  MeetAs(first, race2, Relation::NoContact);
  MeetAs(second, race1, Relation::NoContact);
  if (first.IsPlayer()) {
    AwaitPlayer(second);
  } else if (second.IsPlayer()) {
    AwaitPlayer(first);
  } else {
    second.MakeContact(race1);
    first.MakeContact(race2);
    MeetAs(second, race1, Relation::Neutral);
    MeetAs(first, race2, Relation::Neutral);
  }
  FireRaceEvent("OnFirstContact", {{"race1", quorvex_helpers::RaceIdToScriptValue(race1)},
                                   {"race2", quorvex_helpers::RaceIdToScriptValue(race2)}});
}

void NotifyRelationChange(Relation oldRelation, Relation newRelation, int race, int otherRace) {
  if (newRelation == Relation::Unknown) return;
  for (CRace* witness : pAsh->races) {
    if (!witness || witness->raceId == race || witness->relation[race] < Relation::Alliance) continue;
    witness->relationMemory[race].knownRelations[u32(otherRace)] = newRelation;
    if (witness->raceId == otherRace && witness->IsPlayer()) {
      witness->SetLastStatement(race, RaceEventText::RelationsChanged,
                                {raceRelationNames[oldRelation], raceRelationNames[newRelation]});
    }
  }
}

void LearnRaceDetails(int known, int learner) {
  const RACE& details = pAsh->races[known]->Details();
  RelationMemory& memory = pAsh->races[learner]->relationMemory[known];
  memory.governmentType = details.governmentType;
  memory.behaviour = details.behaviour;
  memory.temperament = details.temperament;
  memory.philosophy = details.philosophy;
  memory.description = details.description;
}

void ShareIntelligence(int learnerId, int sourceId) {
  CRace &learner = *pAsh->races[learnerId], &source = *pAsh->races[sourceId];
  if (learner.relation[sourceId] <= Relation::NoContact || !HasUniversalTranslator(learnerId, sourceId, false)) return;
  LearnRaceDetails(sourceId, learnerId);
  if (learner.agreements[sourceId].value[Agreement::IntelligenceSharing] != 1) return;
  RelationMemory& memory = learner.relationMemory[sourceId];
  for (int race = 0; race < raceSlots; ++race) {
    if (race == sourceId || source.relation[race] <= Relation::NoContact) continue;
    memory.knownRelations[u32(race)] = source.relation[race];
    memory.knownAgreements[u32(race)] = source.agreements[race];
    const CRace* third = race == learnerId ? nullptr : pAsh->races[race];
    if (third && learner.relation[race] == Relation::Unknown && !third->DefeatCheck()) HearOf(learner, source, race);
  }
  LearnPresence(learner, source);
}

void CAsh::RequestEncounterVideo(int race) {
  if (!IsRaceSlot(race) || race == humanRace) return;
  FilmState& state = gameState.encounterVideoState[race];
  if (state < FilmState::Shown) state = FilmState::Due;
}
