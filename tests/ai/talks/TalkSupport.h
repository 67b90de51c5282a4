// Situations for the tests of transmissions.
#pragma once

#include <gtest/gtest.h>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/Technologies.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"

// They have met, stand so to each other, and have nothing agreed and nothing to resent.
inline void Acquaint(CRace& one, CRace& other, Relation relation) {
  for (const auto& [own, id] : {std::pair{&one, other.raceId}, {&other, one.raceId}}) {
    own->relation[id] = relation;
    own->agreements[id] = {};
    own->firstContactPending[id] = 0;
    own->tolerance[id] = 0;
    own->toleranceModifiers.ClearWith(u32(id));
    own->dialogAnswers[id] = {};
    own->SetPatience(id, 10);
  }
}

inline void SetTechLevel(int race, Technology tech, int level) {
  technologyTables[tech.field][tech.tech].level[race] = level;
}

// In a system that was nobody's, and that the player knows from now on.
inline u32 FoundColony(int race) {
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    const PLANET_DEF& planet = *FindPlanet(id);
    if (GetSystemOwner(-1, planet.starId) != -1 || planet.climate == Climate::GasGiant) continue;
    if (FindStar(planet.starId)->planetCount < 3 || !pAsh->ColonizePlanet(id, race)) continue;
    GetPlayer().systems[planet.starId - 1].known = 1;
    return id;
  }
  ADD_FAILURE() << "no free system";
  return 1;
}

inline std::optional<int> FindRow(const std::string& beginning) {
  const std::vector<talks::TalkRow> rows = talks::GetRows();
  for (int row = 0; row < int(rows.size()); ++row) {
    if (rows[row].text.starts_with(beginning)) return row;
  }
  return std::nullopt;
}
