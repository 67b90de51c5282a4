// The races of the running game: all of them, pairs of them, and the player's.
#pragma once

#include <algorithm>

#include "app/CAsh.h"

inline int GetPlayerId() {
  return int(pAsh->playerRaceId);
}

inline CRace& GetPlayer() {
  return *pAsh->races[pAsh->playerRaceId];
}

inline bool IsRaceListed(int race) {
  const u32* end = pAsh->raceIdList + pAsh->raceCount;
  return std::find<const u32*>(pAsh->raceIdList, end, u32(race)) != end;
}

// Calls step(race) for every race that is still in play when its turn comes.
template <typename Step>
void ForEachRace(Step step) {
  u32 listed[raceSlots];
  const u32* end = std::copy_n(pAsh->raceIdList, pAsh->raceCount, listed);
  for (const u32* id = listed; id != end; ++id) {
    if (IsRaceListed(int(*id))) step(*pAsh->races[*id]);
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
