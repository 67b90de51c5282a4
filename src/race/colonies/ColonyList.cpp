// The colony list, the capital and the share of a colony's people that works.
#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/races/RaceTables.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/ColonyBuilding.h"
#include "race/colonies/ColonyQueries.h"
#include "race/research/TechFigures.h"

namespace {

u32 SettlementLevel(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? planet->facilityLevel[Facility::Settlement] : 0;
}

}  // namespace

i32 CRace::AddColony(u32 planetId) {
  if (std::ranges::count(ColoniesOf(*this), planetId) > 0) return 1;
  if (colonyCount >= std::size(colonies)) {
    WriteLog(logs::errors, "Error - surpassed the maximum number of colonies possible per race", true);
    return 0;
  }
  colonies[colonyCount++] = planetId;
  return 0;
}

i32 CRace::RemoveColony(u32 planetId, LossReason reason, int causedBy) {
  u32* end = colonies + colonyCount;
  u32* entry = std::find(colonies, end, planetId);
  if (entry == end) return 1;
  if (colonyCount == 1) {
    lossRecord.lostPlanet = planetId;
    lossRecord.lostPlanetWasCapital = GetCapitalPlanet() == planetId;
    lossRecord.lossReason = reason;
    lossRecord.lossCausedBy = causedBy;
  }
  *entry = end[-1];
  end[-1] = 0;
  --colonyCount;

  const PLANET_DEF* planet = FindPlanet(planetId);
  for (int other = 0; planet && other < raceSlots; ++other) {
    if (!raceRegistry[other] || !raceRegistry[other]->tactician) continue;
    raceRegistry[other]->tactician->RemoveTarget(planet->planetObjectId);
    raceRegistry[other]->tactician->RemoveThreat(planet->planetObjectId);
  }
  FireRaceEvent("OnColonyRemoved",
                {{"planetId", ToString(planetId)}, {"causedBy", quorvex_helpers::RaceIdToScriptValue(causedBy)}});
  return 0;
}

u32 CRace::GetCapitalPlanet() const {
  const PLANET_DEF* stored = FindPlanet(capitalPlanet);
  const bool storedIsOurs = stored && stored->owner == raceId;
  if (storedIsOurs && stored->facilityLevel[Facility::Settlement] == capitalLevel) return capitalPlanet;
  const std::span<const u32> ours = ColoniesOf(*this);
  const auto firstOfLevel = [&](u32 level) { return std::ranges::find(ours, level, SettlementLevel); };
  if (const auto capital = firstOfLevel(capitalLevel); capital != ours.end()) return *capital;
  if (storedIsOurs) return capitalPlanet;
  if (const auto colony = firstOfLevel(colonyLevel); colony != ours.end()) return *colony;
  return ours.empty() ? 0 : ours.front();
}

bool CRace::HasCapital() const {
  return std::ranges::any_of(ColoniesOf(*this), [](u32 id) { return SettlementLevel(id) == capitalLevel; });
}

void CRace::CancelCapitalUpgrades() {
  for (const u32 id : ColoniesOf(*this)) {
    const PLANET_DEF& planet = *FindPlanet(id);
    if (planet.owner == raceId && IsBecomingCapital(planet)) ColonyBuilding(id, Building::Settlement).Cancel();
  }
}

i32 CRace::GetWorkforcePercent(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  if (Has(Ability::QuasiImmortal)) return 99;
  const int people = GetPeople(*planet, raceId);
  f32 rate = f32(planet->morale) * f32(raceDefinitions[people].workforce) / 100;
  rate = rate * (100 - GetPollutionEffectOnPopulation(planetId)) / 100;
  for (const Technology technology : {Tech::AgingReversal, Tech::Androids, Tech::GravityGenerator}) {
    rate = rate * f32(100 + quorvex_helpers::GetTechMiscStat(technology, raceId, TechStat::Workforce)) / 100;
  }
  const bool conquered = planet->owner != planet->populationRace;
  if (conquered && !planet->exterminating && !IsSubjugated(*planet) && planet->integration < 100) {
    rate = rate * f32(planet->integration) / 100;
  }
  return i32(std::clamp(rate, 0.0f, 99.0f));
}
