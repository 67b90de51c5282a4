#include "race/colonies/Traffic.h"

#include <algorithm>
#include <cmath>

#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/colonies/Outputs.h"
#include "race/colonies/PlanetThreats.h"
#include "race/colonies/ProductionRatios.h"
#include "race/research/TechFigures.h"

namespace {

GalaxyPoint TrafficPoint(const PLANET_DEF& planet) {
  const GalaxyPoint origin = CellOrigin(CellOfStar(planet.starId));
  const GalaxyPoint offset = GetOrbitOffset(planet.starId, planet.orbit);
  return {origin.x + offset.x, origin.y + offset.y};
}

i64 WithFacility(i64 traffic, const PLANET_DEF& planet, Facility kind) {
  return RoundNearestInt(double(traffic) * GetFacilityFactor(planet, kind) / 100);
}

}  // namespace

TrafficSources FindTrafficSources(const CRace& race) {
  const auto getStat = [&](TechStat stat) {
    return quorvex_helpers::GetTechMiscStat(Tech::InterstellarBroadcasting, race.raceId, stat);
  };
  TrafficSources sources;
  sources.broadcastRange = getStat(TechStat::BroadcastRange) * subSectorWidth;
  sources.tradeGain = getStat(TechStat::BroadcastTrade);
  sources.tourismGain = getStat(TechStat::BroadcastTourism);
  for (const u32 id : ColoniesOf(race)) {
    const PLANET_DEF* colony = FindPlanet(id);
    if (colony && !quorvex_helpers::FindThreatsToPlanet(id))
      sources.colonies.push_back({colony, colony->population, TrafficPoint(*colony)});
  }
  return sources;
}

TrafficSums SumTraffic(const CRace& from, const PLANET_DEF& target, const TrafficSources& sources) {
  if (from.IsAtWarWith(target.owner)) return {};
  constexpr i32 enough = 100;
  const GalaxyPoint place = TrafficPoint(target);
  TrafficSums sums;
  for (const TrafficSources::Colony& colony : sources.colonies) {
    if (colony.planet == &target) continue;
    const i32 people = i32(std::min({colony.population, target.population, 100000u}) / 1000);
    const i32 distance = i32(MapDistance(colony.place, place));
    const i32 cells = std::max(distance / subSectorWidth, 1);
    const auto add = [&](i32& sum, i32 gain) {
      const i32 traffic = distance < sources.broadcastRange ? people + people * gain / 100 : people;
      if (sum < enough) sum += std::max(traffic / cells, 1);
    };
    add(sums.traders, sources.tradeGain);
    add(sums.tourists, sources.tourismGain);
    if (sums.traders >= enough && sums.tourists >= enough) break;
  }
  return sums;
}

i32 CRace::GetTourismTraffic(u32 planetId, u32 percent, const TrafficSums& sums) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet) || planet->owner < 0 || planet->owner >= raceSlots) return 0;
  const Relation status = GetRelation(planet->owner);
  if (status < Relation::Alliance || status > Relation::Neutral) return 0;
  const bool free = planet->owner == raceId || HasAgreement(planet->owner, Agreement::FreeTravel);
  i64 traffic = WithFacility(sums.tourists, *planet, Facility::Entertainment);
  traffic = traffic * (free ? 100 : 50) / 100;
  const i64 sights = planet->deposit == Deposit::Vistas ? 150 : planet->deposit == Deposit::Monuments ? 200 : 100;
  return ClampToInt(traffic * sights * percent / 10000);
}

i32 CRace::GetTraderTraffic(u32 planetId, const TrafficSums& sums) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet)) return 0;
  const int owner = planet->owner;
  if (IsEmbargoedBy(owner, false)) return 0;
  const i64 openness = owner == raceId                               ? 150
                       : HasAgreement(owner, Agreement::FreeTrade)   ? 100
                       : HasAgreement(owner, Agreement::TradeRoutes) ? 50
                                                                     : 25;
  i64 traffic = WithFacility(sums.traders, *planet, Facility::Trade) * openness / 100;
  if (IsRaceSlot(owner)) {
    traffic += traffic * GovernmentTypeModifiers[raceDefinitions[owner].governmentType][GovernmentEffect::Trade] / 100;
  }
  return ClampToInt(traffic);
}
