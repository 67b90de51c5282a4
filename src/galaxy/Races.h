// The races of the running game: all of them, pairs of them, and the player's.
#pragma once

#include <algorithm>
#include <span>

#include "app/CAsh.h"

inline int GetPlayerId() {
  return int(pAsh->playerRaceId);
}

inline CRace& GetPlayer() {
  return *pAsh->races[pAsh->playerRaceId];
}

// Those in play, in the order of their turns. Scripts may take races out of it at any event.
inline std::span<const u32> GetRaceList() {
  return {pAsh->raceIdList, pAsh->raceCount};
}

inline bool IsRaceListed(int race) {
  return std::ranges::find(GetRaceList(), u32(race)) != GetRaceList().end();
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
