// The figures that a race's history keeps of each turn.
#include "data/Technologies.h"
#include "fleet/ships/Strength.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/forces/RaceObjects.h"

namespace {

template <class Figure>
i32 SumColonies(const CRace& race, Figure figure) {
  double sum = 0;
  for (const u32 id : ColoniesOf(race)) {
    if (const PLANET_DEF* planet = FindPlanet(id)) sum += double(figure(id, *planet));
  }
  return TruncateToInt(sum);
}

}  // namespace

i32 CRace::GetFleetStrength() const {
  double sum = 0;
  for (const u32 id : FindObjectsOf(raceId)) sum += quorvex_helpers::GetObjectStrength(id, true, true);
  return TruncateToInt(sum);
}

i32 CRace::GetFoodFigure() const {
  return SumColonies(*this, [&](u32 planetId, const PLANET_DEF&) { return GetFoodProduced(planetId); });
}

i32 CRace::GetGoodsTotal() const {
  return SumColonies(*this,
                     [&](u32 planetId, const PLANET_DEF&) { return TruncateToInt(GetGoodsProduced(planetId).goods); });
}

i32 CRace::GetPopulationTotal() const {
  return SumColonies(*this, [](u32, const PLANET_DEF& planet) { return planet.population; });
}

i32 CRace::GetTourismTotal() const {
  return SumColonies(*this, [](u32, const PLANET_DEF& planet) { return planet.tourismTraffic; });
}

i32 CRace::GetTradeTotal() const {
  return SumColonies(*this, [](u32, const PLANET_DEF& planet) { return planet.traderTraffic; });
}

i32 CRace::GetTechnologyScore() const {
  i32 score = 0;
  for (const ResearchField field : allTechnologyFields) {
    for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
      score += std::max(0, technologyTables[field][tech].level[raceId] + 1);
    }
  }
  return score;
}
