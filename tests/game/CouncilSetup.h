// Arranges the races for a session of the council.
#pragma once

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "support/Relations.h"

inline void SetVotes(int race, u32 votes) {
  auto& history = turnHistory[race];
  if (history.size() < 2) history.resize(2);
  TurnHistoryRecord& record = history[history.size() - 2];
  record.technologyScore = record.fleetStrength = 0;
  record.planetValue = votes;
}

inline void SetAllRelations(Relation relation) {
  for (u32 i = 0; i < pAsh->raceCount; ++i) {
    for (u32 j = 0; j < i; ++j) SetRelation(int(pAsh->raceIdList[i]), int(pAsh->raceIdList[j]), relation);
  }
}
