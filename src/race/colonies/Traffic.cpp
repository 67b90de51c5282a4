#include "race/colonies/Traffic.h"

#include <algorithm>
#include <cmath>

#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "fleet/movement/GalaxyGrid.h"
#include "foundation/Numbers.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/colonies/Outputs.h"
#include "race/colonies/ProductionRatios.h"
#include "race/research/TechFigures.h"

namespace {

GalaxyPoint TrafficPoint(const PLANET_DEF& planet) {
  const GalaxyPoint origin = CellOrigin(CellOfStar(planet.starId));
  const GalaxyPoint offset = GetOrbitOffset(planet.starId, planet.orbit);
  return {origin.x + offset.x, origin.y + offset.y};
}

// Each colony adds at least 1; from 100 on no more are asked.
i64 SumTraffic(int from, const PLANET_DEF& target, TechStat broadcastStat, std::span<const TrafficSource> sources) {
  const GalaxyPoint place = TrafficPoint(target);
  const i64 range =
      i64(quorvex_helpers::GetTechMiscStat(Tech::InterstellarBroadcasting, from, TechStat::BroadcastRange)) *
      subSectorWidth;
  const i64 gain = quorvex_helpers::GetTechMiscStat(Tech::InterstellarBroadcasting, from, broadcastStat);
  i64 total = 0;
  for (const TrafficSource& source : sources) {
    if (source.colony == &target) continue;
    i64 traffic = std::min({source.colony->population, target.population, 100000u}) / 1000;
    const i64 distance = i64(MapDistance(source.place, place));
    if (distance < range) traffic += traffic * gain / 100;
    if (const i64 cells = distance / subSectorWidth; cells > 0) traffic /= cells;
    total += std::max<i64>(traffic, 1);
    if (total >= 100) break;
  }
  return total;
}

i64 WithFacility(i64 traffic, const PLANET_DEF& planet, Facility kind) {
  return RoundNearestInt(double(traffic) * GetFacilityFactor(planet, kind) / 100);
}

}  // namespace

std::vector<TrafficSource> FindTrafficSources(const CRace& race) {
  std::vector<TrafficSource> sources;
  for (u32 i = 0; i < race.colonyCount; ++i) {
    const PLANET_DEF* colony = FindPlanet(race.colonies[i]);
    if (colony && !quorvex_helpers::FindThreatsToPlanet(race.colonies[i]))
      sources.push_back({colony, TrafficPoint(*colony)});
  }
  return sources;
}

i32 CRace::GetTourismTraffic(u32 planetId, u32 percent, std::span<const TrafficSource> sources) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet) || planet->owner < 0 || planet->owner >= raceSlots) return 0;
  const Relation status = GetRelation(planet->owner);
  if (status < Relation::Alliance || status > Relation::Neutral) return 0;
  const bool free = planet->owner == raceId || HasAgreement(planet->owner, Agreement::FreeTravel);
  i64 traffic =
      WithFacility(SumTraffic(raceId, *planet, TechStat::BroadcastTourism, sources), *planet, Facility::Entertainment);
  traffic = traffic * (free ? 100 : 50) / 100;
  const i64 sights = planet->deposit == Deposit::Vistas ? 150 : planet->deposit == Deposit::Monuments ? 200 : 100;
  return ClampToInt(traffic * sights * percent / 10000);
}

i32 CRace::GetTraderTraffic(u32 planetId, std::span<const TrafficSource> sources) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet)) return 0;
  const int owner = planet->owner;
  if (owner != raceId && (IsAtWarWith(owner) || IsEmbargoedBy(owner, false))) return 0;
  const i64 openness = owner == raceId                               ? 150
                       : HasAgreement(owner, Agreement::FreeTrade)   ? 100
                       : HasAgreement(owner, Agreement::TradeRoutes) ? 50
                                                                     : 25;
  i64 traffic = WithFacility(SumTraffic(raceId, *planet, TechStat::BroadcastTrade, sources), *planet, Facility::Trade) *
                openness / 100;
  if (IsRaceSlot(owner)) {
    traffic += traffic * GovernmentTypeModifiers[raceDefinitions[owner].governmentType][GovernmentEffect::Trade] / 100;
  }
  return ClampToInt(traffic);
}
