// How races meet, and what they learn of each other.
#include "ai/Diplomacy.h"
#include "ai/TurnEnd.h"
#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/MessageLink.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"
#include "race/TechFigures.h"

namespace {

constexpr int relationNote = 2, raceNote = 3;  // templates of raceReportEvents

// The first contact with the player waits for his conversation.
void AwaitPlayer(CRace& computer) {
  if (computer.raceId != 4) pAsh->RequestEncounterVideo(computer.raceId);
  computer.wantsPlayerDialog[pAsh->playerRaceId] = 1;
}

void HearOf(CRace& learner, CRace& source, int race) {
  learner.RelationsChange(race, RelationNoContact);
  if (!learner.IsPlayer()) return;
  const std::string name = quorvex_helpers::GetRaceName(race);
  learner.SetLastStatement(source.raceId, raceNote, {name});
  AddTurnMessage("Diplomacy", MakeRaceLink(28, source.raceId), 38, quorvex_helpers::GetRaceName(source.raceId), name);
}

// The planets of races that the source has met, in the systems that it knows.
void LearnPresence(CRace& learner, const CRace& source) {
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF* star = source.systems[id - 1].known ? FindStar(id) : nullptr;
    const int cell = star ? GetCellIndex(star->sector, star->subSector) : -1;
    for (u32 i = 0; cell >= 0 && i < star->planetCount; ++i) {
      const PLANET_DEF* planet = FindPlanet(star->planetIds[i]);
      if (planet && source.GetRelation(planet->owner) != RelationUnknown) learner.presence[cell][planet->owner] = 1;
    }
  }
}

}  // namespace

void MakeFirstContact(int race1, int race2) {
  CRace &first = *pAsh->races[race1], &second = *pAsh->races[race2];
  if (first.DefeatCheck() || second.DefeatCheck()) return;
  first.RelationsChange(race2, RelationNoContact);
  second.RelationsChange(race1, RelationNoContact);
  if (first.IsPlayer()) {
    AwaitPlayer(second);
  } else if (second.IsPlayer()) {
    AwaitPlayer(first);
  } else {
    second.MakeContact(race1);
    first.MakeContact(race2);
    second.RelationsChange(race1, RelationNeutral);
    first.RelationsChange(race2, RelationNeutral);
  }
  FireRaceEvent("OnFirstContact", {{"race1", quorvex_helpers::RaceIdToScriptValue(race1)},
                                   {"race2", quorvex_helpers::RaceIdToScriptValue(race2)}});
}

void NotifyRelationChange(int oldRelation, int newRelation, int race, int otherRace) {
  if (newRelation == RelationUnknown) return;
  for (CRace* witness : pAsh->races) {
    if (!witness || witness->raceId == race || witness->relation[race] < RelationAlliance) continue;
    witness->relationMemory[race].knownRelations[static_cast<u32>(otherRace)] = static_cast<u32>(newRelation);
    if (witness->raceId == otherRace && witness->IsPlayer()) {
      witness->SetLastStatement(race, relationNote, {raceRelationNames[oldRelation], raceRelationNames[newRelation]});
    }
  }
}

void LearnRaceDetails(int known, int learner) {
  const RACE& details = pAsh->races[known]->Details();
  RelationMemory& memory = pAsh->races[learner]->relationMemory[known];
  memory.governmentType = static_cast<i32>(details.governmentType);
  memory.behaviour = static_cast<i32>(details.behaviour);
  memory.temperament = static_cast<i32>(details.temperament);
  memory.philosophy = static_cast<i32>(details.philosophy);
  memory.description = details.description;
}

void ShareIntelligence(int learnerId, int sourceId) {
  CRace &learner = *pAsh->races[learnerId], &source = *pAsh->races[sourceId];
  if (learner.relation[sourceId] <= RelationNoContact || !HasUniversalTranslator(learnerId, sourceId, false)) return;
  LearnRaceDetails(sourceId, learnerId);
  if (learner.agreements[sourceId].value[AgreementIntelligenceSharing] != 1) return;
  RelationMemory& memory = learner.relationMemory[sourceId];
  for (int race = 0; race < raceSlots; ++race) {
    if (race == sourceId || source.relation[race] <= RelationNoContact) continue;
    memory.knownRelations[static_cast<u32>(race)] = static_cast<u32>(source.relation[race]);
    memory.knownAgreements[static_cast<u32>(race)] = source.agreements[race];
    const CRace* third = race == learnerId ? nullptr : pAsh->races[race];
    if (third && learner.relation[race] == RelationUnknown && !third->DefeatCheck()) HearOf(learner, source, race);
  }
  LearnPresence(learner, source);
}
