#include "screens/galaxy_map/renderer/TradeLanes.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

std::map<u32, ListPairState> systemLanes;

SystemTradeSummary SummarizeSystemTrade(u32 systemId, int race) {
  SystemTradeSummary summary;
  const STAR_DEF* star = FindStar(systemId);
  if (!star) return summary;
  for (const u32 planetId : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet || planet->owner < 0) continue;
    summary.owners.insert(planet->owner);
    if (race >= 0 && race != planet->owner) continue;
    summary.tradeValue += float(tradeBuildings[planet->facilityLevel[Facility::Trade]].benefit);
    summary.traffic += planet->traderTraffic;
  }
  return summary;
}

namespace {

u32 FindHomeSystem(const CRace& race) {
  const PLANET_DEF* capital = FindPlanet(race.GetCapitalPlanet());
  return capital ? capital->starId : 0;
}

// Whether either of the two refuses to trade.
bool IsClosed(const CRace& player, const CRace& other) {
  return player.IsEmbargoedBy(other.raceId, true) || other.IsEmbargoedBy(player.raceId, true);
}

// The kind of the lane follows from who lives at its end. False when nobody there trades with the player.
bool ChooseLaneKind(const CRace& player, u32 systemId, const std::set<int>& owners, ListPairState& lane) {
  lane.colour = {130 / 255.0f, 0, 0, 1};
  lane.laneCount = 1;
  lane.local = false;
  lane.minor = true;
  bool reachable = false;
  for (const int owner : owners) {
    const CRace* race = FindRace(owner);
    if (!race) continue;
    if (owner == player.raceId) {
      lane.colour = {90 / 255.0f, 150 / 255.0f, 180 / 255.0f, 1};
      lane.local = true;
      lane.minor = false;
    }
    if (IsClosed(player, *race)) continue;
    reachable = true;
    if (FindHomeSystem(*race) != systemId) continue;
    struct {
      Agreement agreement;
      int lanes;
      Colour colour;
    } const treaties[] = {{Agreement::TradeRoutes, 2, {100 / 255.0f, 0, 100 / 255.0f, 1}},
                          {Agreement::FreeTrade, 3, {90 / 255.0f, 90 / 255.0f, 0, 1}}};
    for (const auto& treaty : treaties) {
      if (!player.HasAgreement(owner, treaty.agreement)) continue;
      lane.laneCount = std::max(lane.laneCount, treaty.lanes);
      lane.colour = treaty.colour;
      lane.minor = false;
    }
  }
  return reachable;
}

}  // namespace

void BuildSystemLanes() {
  const CRace* player = FindRace(GetPlayerId());
  if (!player) return systemLanes.clear();
  const u32 home = FindHomeSystem(*player);
  const float homeValue = SummarizeSystemTrade(home, player->raceId).tradeValue;
  std::erase_if(systemLanes, [](const auto& entry) { return !FindStar(entry.first); });
  for (u32 system = 1; FindStar(system); ++system) {
    const SystemTradeSummary summary = SummarizeSystemTrade(system, -1);
    const bool known = player->systems[system - 1].known || view.showAllStars;
    ListPairState kind;
    if (system == home || !known || summary.traffic <= 0 || !ChooseLaneKind(*player, system, summary.owners, kind)) {
      systemLanes.erase(system);
      continue;
    }
    constexpr float triesPerValue = 0.5f / 100;
    ListPairState& lane = systemLanes[system];
    lane.colour = kind.colour;
    lane.laneCount = kind.laneCount;
    for (std::vector<LaneDot>* dots : {&lane.dotsOut, &lane.dotsIn}) {
      std::erase_if(*dots, [&](const LaneDot& dot) { return dot.line >= lane.laneCount; });  // their line is gone
    }
    lane.local = kind.local;
    lane.minor = kind.minor;
    lane.rateOut = homeValue * triesPerValue / float(kind.laneCount);
    lane.rateIn = summary.tradeValue * triesPerValue / float(kind.laneCount);
  }
}

}  // namespace galaxyMapView
