// Parts of a turn's end that stand in files of their own. They run only from CAsh::EndTurn.
#pragma once

#include <algorithm>
#include <vector>

#include "app/CAsh.h"

inline bool IsRaceListed(int race) {
  const u32* end = pAsh->raceIdList + pAsh->raceCount;
  return std::find<const u32*>(pAsh->raceIdList, end, u32(race)) != end;
}

// Calls step(race) for every race that is still in play when its turn comes.
template <typename Step>
void ForEachRace(Step step) {
  const std::vector<u32> listed(pAsh->raceIdList, pAsh->raceIdList + pAsh->raceCount);
  for (const u32 id : listed) {
    if (IsRaceListed(int(id))) step(*pAsh->races[id]);
  }
}

template <typename Step>
void ForEachPair(Step step) {
  ForEachRace([&](auto& first) {
    ForEachRace([&](auto& second) {
      if (IsRaceListed(first.raceId)) step(first, second);
    });
  });
}

bool KnowsAllStars(const CRace& race);

// --- TurnHistory.cpp

// Fills the record of the year that ends, for every race, and opens the next.
void RecordHistory();

// --- FinishedWorks.cpp

// Ships and orbitals that a planet has finished appear there.
void PlaceFinishedObjects(u32 planetId);

// --- Supply.cpp

// Which task forces are in supply, and what their ships get; then their reports to the player.
void SettleSupply();
