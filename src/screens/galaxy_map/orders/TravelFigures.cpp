#include "screens/galaxy_map/orders/TravelFigures.h"

#include <map>
#include <tuple>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace galaxyMapView {

namespace {

using Journey = std::tuple<u32, int, int>;  // task force and the two cells

struct KeptFigures {
  u32 turn = 0;
  std::map<Journey, TravelFigures> journeys;
} kept;

}  // namespace

void ForgetTravelFigures() {
  kept.journeys.clear();
}

TravelFigures GetTravelFigures(u32 taskForceId, const SubSector& from, const SubSector& to) {
  if (kept.turn != gameState.turn) {
    ForgetTravelFigures();
    kept.turn = gameState.turn;
  }
  const auto [entry, isNew] = kept.journeys.try_emplace(
      Journey{taskForceId, GetCellIndex(from.sector, from.subSector), GetCellIndex(to.sector, to.subSector)});
  TravelFigures& figures = entry->second;
  if (isNew) {
    figures.turns = pAsh->GetTaskforceETA(taskForceId, from.sector, from.subSector, to.sector, to.subSector,
                                          &figures.outsideSupply, &figures.slowed);
  }
  return figures;
}

}  // namespace galaxyMapView
