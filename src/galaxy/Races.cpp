#include "galaxy/Races.h"

#include "race/CRace.h"

std::span<const u32> ColoniesOf(const CRace& race) {
  return {race.colonies, race.colonyCount};
}

bool KnowsAllStars(const CRace& race) {
  const u32 count = std::min<u32>(pAsh->starCount, std::size(race.systems));
  return std::all_of(race.systems, race.systems + count, [](const SystemKnowledge& system) { return system.known; });
}
