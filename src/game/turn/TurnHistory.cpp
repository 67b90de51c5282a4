// The figures of every year, which the council, the statistics and the computer players look at.
#include <algorithm>

#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "game/turn/EndOfTurn.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"

namespace {

void CountOwnership() {
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF& star = gameState.stars[id - 1];
    bool seen[raceSlots] = {};
    for (const u32 planetId : PlanetsOf(star)) {
      const PLANET_DEF* planet = FindPlanet(planetId);
      if (!planet || planet->owner < 0 || planet->owner >= raceSlots || turnHistory[planet->owner].empty()) continue;
      TurnHistoryRecord& record = turnHistory[planet->owner].back();
      ++record.planetsOwned;
      record.systemsOwned += !seen[planet->owner];
      seen[planet->owner] = true;
    }
  }
}

void FillHistoryRecord(const CRace& race, TurnHistoryRecord& record) {
  float planetValue = 0;
  for (const u32 id : ColoniesOf(race)) planetValue += GetPlanetValue(id);
  record.population = u32(race.GetPopulationTotal());
  record.technologyScore = u32(race.GetTechnologyScore());
  record.fleetStrength = u32(race.GetFleetStrength());
  record.planetValue = u32(std::clamp(planetValue, 0.0f, 4e9f));
  record.tradeTraffic = u32(race.GetTradeTotal());
  record.foodFigure = u32(race.GetFoodFigure());
  record.goodsProduced = u32(race.GetGoodsTotal());
  record.research = u32(race.GetTotalResearch());
  record.tourismTraffic = u32(race.GetTourismTotal());
  record.income = u32(race.GetTotalIncome());
}

}  // namespace

void RecordHistory() {
  ForEachRace([](const CRace& race) {
    if (turnHistory[race.raceId].empty()) turnHistory[race.raceId].emplace_back();
    turnHistory[race.raceId].back().planetsOwned = turnHistory[race.raceId].back().systemsOwned = 0;
  });
  CountOwnership();
  ForEachRace([](const CRace& race) {
    std::vector<TurnHistoryRecord>& history = turnHistory[race.raceId];
    FillHistoryRecord(race, history.back());
    history.emplace_back();
    history.back().turn = gameState.turn;
  });
}
