// Pollution: where it comes from, what it takes from people, workforce, farms and tourists, and what it makes of a
// planet.
#include "race/colonies/Pollution.h"

#include <algorithm>

#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/news/News.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

const PLANET_DEF* FindPollutedPlanet(u32 planetId, const char* operation) {
  return ReportMissingPlanet(planetId, operation) ? nullptr : FindPlanet(planetId);
}

// Less by the race's technology and by what its people bear.
f32 WithResistance(double effect, const PLANET_DEF& planet, int race) {
  effect = effect * (100 - SumTechStats(ResearchField::BioTech, TechStat::PollutionResistance, race)) / 100;
  const int people = planet.populationRace;
  if (HasAbility(people, Ability::Immaterial) || HasAbility(people, Ability::QuasiImmortal)) return 0;
  return f32(HasAbility(people, Ability::EcoAdaptive) ? effect * 0.5 : effect);
}

// A race's own news and line about a planet that pollution has turned toxic.
void ReportToxicPlanet(const CRace& race, u32 planetId) {
  const std::string planet = quorvex_helpers::GetPlanetName(planetId);
  const std::string type = quorvex_helpers::GetPlanetTypeName(planetId);
  std::deque<std::string> lines = {FormatString(newsMsgs[NewsText::PlanetTurnedToxic], planet, type)};
  if (!race.Has(Ability::QuasiImmortal) && !race.Has(Ability::Immaterial)) {
    lines.push_back(newsMsgs[NewsText::ColonistsFlee]);
  }
  QueueRaceNews(NewsPriority::Event, race.raceId, "misc/other_reports/toxicPlanet.png", lines);
  AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::ClimateSpoiled,
                 planet, type);
}

}  // namespace

f32 CRace::GetPollutionEffectOnPopulation(u32 planetId) const {
  const PLANET_DEF* planet = FindPollutedPlanet(planetId, "GetPollutionEffectOnPopulation");
  if (!planet || planet->pollution <= harmlessPollution) return 0;
  const double above = planet->pollution - harmlessPollution;
  const double effect = planet->pollution <= heavyPollution ? above / heavyPollution : above / mostPollution * 6 + 1;
  return WithResistance(std::min(effect, 99.0), *planet, raceId);
}

f32 CRace::GetPollutionEffectOnWorkforce(u32 planetId) const {
  const PLANET_DEF* planet = FindPollutedPlanet(planetId, "GetPollutionEffectOnWorkforce");
  if (!planet || planet->pollution <= harmlessPollution) return 0;
  const double pollution = planet->pollution;
  const double effect =
      pollution <= heavyPollution ? pollution / heavyPollution * 10 : pollution / mostPollution * 40 + 10;
  return WithResistance(std::min(effect, 50.0), *planet, raceId);
}

f32 CRace::GetPollutionEffectOnFarming(u32 planetId) {
  const PLANET_DEF* planet = FindPollutedPlanet(planetId, "GetPollutionEffectOnFarming");
  if (!planet) return 0;
  const double pollution = planet->pollution;
  const double effect =
      pollution <= heavyPollution ? pollution / heavyPollution * 25 : pollution / mostPollution * 75 + 25;
  return f32(std::min(effect, 99.0));
}

f32 CRace::GetPollutionEffectOnTourism(u32 planetId) {
  const PLANET_DEF* planet = FindPollutedPlanet(planetId, "GetPollutionEffectOnTourism");
  return planet && planet->pollution > harmlessPollution ? GetPollutionEffectOnFarming(planetId) : 0;
}

i32 CRace::GetFarmingEfficiency(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  if (!IsLikeHome(*planet, raceId) && planet->facilityLevel[Facility::Farming] == 0) return 0;
  return TruncateToInt(100 - GetPollutionEffectOnFarming(planetId));
}

i32 CRace::GetPollutionProduced(u32 planetId) const {
  if (ReportMissingPlanet(planetId, "GetPollutionProduced")) return 0;
  switch (FindPlanet(planetId)->environmentPolicy) {
    case EcologyPolicy::Neglect: {
      const double ratio = GetWorkerProductionRatio(planetId, false).ratio;
      return TruncateToInt(GetWasteRatio(planetId) / 100.0 * ratio * 9999);
    }
    case EcologyPolicy::Clean:
      return TruncateToInt(-49995.0 * SumTechStats(ResearchField::BioTech, TechStat::PollutionControl, raceId) / 100 -
                           49995);
    default:
      return 0;
  }
}

u32 GetComingPollution(const CRace& race, u32 planetId) {
  const i64 sum = i64{FindPlanet(planetId)->pollution} + race.GetPollutionProduced(planetId);
  return u32(std::clamp<i64>(sum, 1, mostPollution));
}

void AccumulatePollution(CRace& race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  planet->pollution = GetComingPollution(race, planetId);
  if (planet->pollution == mostPollution && planet->climate != Climate::Toxic) {
    planet->climate = Climate::Toxic;
    if (race.IsPlayer()) ReportToxicPlanet(race, planetId);
  } else if (planet->pollution < 2 && planet->climate == Climate::Toxic) {
    planet->climate = Climate::Barren;
    if (race.IsPlayer()) {
      AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::ClimateRecovered,
                     quorvex_helpers::GetPlanetName(planetId), quorvex_helpers::GetPlanetTypeName(planetId));
    }
  }
}
