// How the people of a colony feel, how a conquered people grows into the empire, and what kind of colony it is.
#include <algorithm>

#include "data/ObjectFields.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "race/CRace.h"

void CRace::UpdateColonyMorale(u32 planetId) const {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  const u32 base = u32(GetMoraleBase(planet->populationRace));
  const bool conquered = planet->integration < 100 && planet->owner != planet->populationRace;
  if (conquered || planet->exterminating || IsSubjugated(*planet)) {
    planet->morale = std::min(base, 75u);
    return;
  }
  const u32 ordered = SumAttribute<u32>(GetModifierRegistry().GetColonyMoraleOverrideReports(planetId));
  planet->morale = ordered ? ordered : base;
}

void CRace::UpdateAllColonyMorale() const {
  for (const u32 id : ColoniesOf(*this)) UpdateColonyMorale(id);
}

void CRace::AdvanceIntegration(u32 planetId) const {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner == planet->populationRace || planet->exterminating) return;
  if (IsSubjugated(*planet) || IsLiberated(*planet)) return;
  if (planet->integration < 100) planet->integration += u32(GetIntegrationRate());
  planet->integration = std::min(planet->integration, 100u);
}

i32 CRace::GetIntegrationRate() const {
  return Has(Ability::Parasitic) ? 35 : Has(Ability::Telepathic) ? 20 : 5;
}

ColonyKind CRace::GetColonyKind(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return ColonyKind::Plain;
  const auto& [trade, farming, research, industry, settlement, entertainment] = planet->facilityLevel.values;
  if (settlement == capitalLevel) return planet->owner == raceId ? ColonyKind::Capital : ColonyKind::Plain;
  if (settlement == colonyLevel) {
    if ((IsMineral(planet->deposit)) && industry) return ColonyKind::Mining;
    if (planet->deposit == Deposit::LifeForms && research) return ColonyKind::Research;
    const u32 commerce = std::max(trade, entertainment);
    if (commerce > farming && commerce > industry && commerce > research)
      return entertainment > trade ? ColonyKind::Entertainment : ColonyKind::Trade;
    if (farming > industry && farming > research) return ColonyKind::Agricultural;
    if (industry > farming && industry > research) return ColonyKind::Industrial;
    return research > farming && research > industry ? ColonyKind::Research : ColonyKind::Plain;
  }
  if (settlement != outpostLevel) return ColonyKind::Plain;
  const bool armed = planet->defenceLevel[Defence::Missiles] || planet->defenceLevel[Defence::Beams] ||
                     planet->defenceLevel[Defence::Barracks];
  if (planet->orbitalLevel[Orbital::Starbase]) return armed ? ColonyKind::ArmedSupplyBase : ColonyKind::SupplyBase;
  return armed ? ColonyKind::ArmedOutpost : ColonyKind::Outpost;
}
