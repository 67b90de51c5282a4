#include "fleet/planets/Extermination.h"

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/invasion/Troops.h"
#include "fleet/planets/Colony.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

// Tells the exterminator or the exterminated people, whoever of them is the player.
void ReportExtermination(const CRace& race, u32 planetId, TurnMessageId ownMessage) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const std::string name = GetPlanetName(planetId);
  if (planet.owner == race.playerRaceId) {
    AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), ownMessage,
                   GetRaceName(planet.populationRace), name);
  } else if (planet.populationRace == race.playerRaceId) {
    AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId),
                   TurnMessageId::OurPeopleExterminated, GetRacePluralName(planet.owner), name);
  }
}

}  // namespace

bool SettleExtermination(CRace& race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (!planet.exterminating || planet.population > 0) return false;
  if (race.CanLivePlanet(planetId)) {
    ReportExtermination(race, planetId, TurnMessageId::WeExterminated);
    planet.exterminating = 0;
    planet.populationRace = planet.owner;
    planet.planetObjectFlag = WorldStatus::World;
    if (planet.facilityLevel[Facility::Settlement] == outpostLevel)
      planet.facilityLevel[Facility::Settlement] = colonyLevel;
    planet.morale = u32(race.GetMoraleBase(race.raceId));
    planet.workforcePercent = u32(race.GetWorkforcePercent(planetId));
    planet.farmerPercent = race.Details().farmers;
    planet.workerPercent = race.Details().workers;
    planet.scientistPercent = race.Details().scientists;
    MarkSurveyed(planet, race.raceId);
    return false;
  }
  ReportExtermination(race, planetId, TurnMessageId::WeExterminatedAndAbandoned);
  WithdrawAllTroops(planetId);
  ClearTreatment(planet);
  planet.integration = 100;
  ResetColony(planet.owner, planetId, true);
  planet.owner = -1;
  race.RemoveColony(planetId, LossReason::Abandoned, race.raceId);
  pAsh->ClearSystemPresenceFlags(planet.starId, race.raceId);
  pAsh->DestroyShip(planet.planetObjectId, 0, true);
  return true;
}
