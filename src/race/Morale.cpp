// How the people of a colony feel, how a conquered people grows into the empire, and what kind of colony it is.
#include <algorithm>

#include "game/GameState.h"
#include "quest/Reports.h"
#include "race/CRace.h"

void CRace::UpdateColonyMorale(u32 planetId) const {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  const u32 base = static_cast<u32>(GetMoraleBase(planet->populationRace));
  const bool conquered = planet->integration < 100 && planet->owner != planet->populationRace;
  if (conquered || planet->exterminating || planet->integrationLocks[0]) {
    planet->morale = std::min(base, 75u);
    return;
  }
  const u32 ordered = SumAttribute<u32>(GetModifierRegistry().GetColonyMoraleOverrideReports(planetId));
  planet->morale = ordered ? ordered : base;
}

void CRace::UpdateAllColonyMorale() const {
  for (u32 i = 0; i < colonyCount; ++i) UpdateColonyMorale(colonies[i]);
}

void CRace::AdvanceIntegration(u32 planetId) const {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner == planet->populationRace || planet->exterminating) return;
  if (planet->integrationLocks[0] || planet->integrationLocks[1]) return;
  if (planet->integration < 100) planet->integration += static_cast<u32>(GetIntegrationRate());
  planet->integration = std::min(planet->integration, 100u);
}

i32 CRace::GetIntegrationRate() const {
  return Has(AbilityParasitic) ? 35 : Has(AbilityTelepathic) ? 20 : 5;
}

int CRace::GetColonyKind(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const auto& [trade, farming, research, industry, settlement, entertainment] = planet->facilityLevel;
  if (settlement == 3) return planet->owner == raceId ? 1 : 0;
  if (settlement == 2) {
    if ((planet->deposit == 3 || planet->deposit == 4) && industry) return 6;
    if (planet->deposit == 2 && research) return 7;
    const u32 commerce = std::max(trade, entertainment);
    if (commerce > farming && commerce > industry && commerce > research) return entertainment > trade ? 3 : 2;
    if (farming > industry && farming > research) return 4;
    if (industry > farming && industry > research) return 5;
    return research > farming && research > industry ? 7 : 0;
  }
  if (settlement != 1) return 0;
  const bool armed = planet->defenceLevel[0] || planet->defenceLevel[1] || planet->defenceLevel[2];
  if (planet->orbitalLevel[0]) return armed ? 9 : 8;
  return armed ? 11 : 10;
}
