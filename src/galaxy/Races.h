// The races of the running game: all of them, pairs of them, and the player's.
#pragma once

#include <algorithm>
#include <ranges>
#include <span>

#include "app/CAsh.h"
#include "galaxy/GameState.h"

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

// The ids of its planets. It points into the race's list: copy it before a call that may take a colony away.
std::span<const u32> ColoniesOf(const CRace& race);

// The ids of its task forces, looked up on the way. Loop over a copy where one may end: another takes its id.
inline auto TaskForcesOf(int race) {
  return std::views::iota(1u, gameState.taskForceCount + 1) |
         std::views::filter([race](u32 id) { return int(taskForceTable[id - 1].owner) == race; });
}

bool KnowsAllStars(const CRace& race);
