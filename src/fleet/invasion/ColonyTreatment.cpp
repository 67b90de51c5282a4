#include "fleet/invasion/ColonyTreatment.h"

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/planets/Colony.h"
#include "fleet/planets/ColonyTransfer.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

namespace {

enum Treatment { assimilate, subjugate, exterminate };

// Both sides remember it.
void Remember(int race, Incident incident, int natives) {
  if (!FindRace(race) || !FindRace(natives) || race == natives) return;
  pAsh->races[race]->ApplyRelationIncident(natives, incident);
  pAsh->races[natives]->ApplyRelationIncident(race, incident);
}

void TellNatives(const PLANET_DEF& planet, TurnMessageId message, int race, const std::string& planetName,
                 int occupier) {
  if (planet.populationRace != GetPlayerId()) return;
  AddTurnMessage(MessageCategory::Diplomacy, MakeRaceLink(Screen::Relations, race), message,
                 quorvex_helpers::GetRacePluralName(race), planetName, quorvex_helpers::GetRacePluralName(occupier));
}

// Their colony is in foreign hands, and they are still there to take it back.
bool CanBeLiberated(const PLANET_DEF& planet) {
  const int natives = planet.populationRace;
  return FindRace(natives) && planet.owner != natives && !pAsh->races[natives]->DefeatCheck();
}

}  // namespace

InvasionQuestion ClosePlayersBattle() {
  PLANET_DEF* planet = FindPlanet(invasionState.planetId);
  if (!planet || invasionState.attackers.troops <= 0) return InvasionQuestion::None;
  planet->integration = 0;
  ClearTreatment(*planet);
  if (!DoesPlayerInvade() || planet->populationRace == GetPlayerId() || !planet->population)
    return InvasionQuestion::None;
  return CanBeLiberated(*planet) ? InvasionQuestion::Liberation : InvasionQuestion::Takeover;
}

void ApplyPlayersChoice(ColonyFate fate) {
  const u32 planetId = invasionState.planetId;
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  const int player = int(invasionState.attackerRace);
  const auto tell = [&](TurnMessageId message) {
    AddTurnMessage(MessageCategory::Diplomacy, MakeRaceLink(Screen::Relations, planet->populationRace), message,
                   quorvex_helpers::GetRacePluralName(planet->populationRace), quorvex_helpers::GetPlanetName(planetId),
                   quorvex_helpers::GetRacePluralName(planet->owner));
  };
  switch (fate) {
    case ColonyFate::Liberate:
      tell(TurnMessageId::WeLiberated);
      return LiberateColony(planetId, player);
    case ColonyFate::Assimilate:
      return AssimilateColony(player, planetId);
    case ColonyFate::Exterminate:
      return ExterminateColony(player, planetId);
    case ColonyFate::Subjugate:
      SubjugateColony(player, planetId);
      return tell(TurnMessageId::WeSubjugated);
  }
}

void DecideColonyTreatment(int winner, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !FindRace(winner) || winner == planet->populationRace) return;
  const CRace& race = *pAsh->races[winner];
  if (CanBeLiberated(*planet) && race.WouldLiberate(planet->populationRace)) {
    TellNatives(*planet, TurnMessageId::OurPeopleLiberated, winner, quorvex_helpers::GetPlanetName(planetId),
                planet->owner);
    LiberateColony(planetId, winner);
    return;
  }
  switch (race.ChooseInvasionOutcome(assimilate, subjugate, exterminate)) {
    case assimilate:
      return AssimilateColony(winner, planetId);
    case subjugate:
      return SubjugateColony(winner, planetId);
    default:
      return ExterminateColony(winner, planetId);
  }
}

void LiberateColony(u32 planetId, int liberator) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !FindRace(planet->populationRace)) return;
  Remember(liberator, Incident::PeopleLiberated, planet->populationRace);
  quorvex_helpers::ResetColony(planet->populationRace, planetId, false);
  GivePlanetTo(planetId, planet->populationRace);
  MarkLiberated(*planet);
}

void AssimilateColony(int race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  planet->integration = 0;
  Remember(race, Incident::PeopleAssimilated, planet->populationRace);
  quorvex_helpers::ResetColony(race, planetId, false);
}

void ExterminateColony(int race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  planet->exterminating = 1;
  Remember(race, Incident::PeopleExterminated, planet->populationRace);
  quorvex_helpers::ResetColony(race, planetId, false);
}

void SubjugateColony(int race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  MarkSubjugated(*planet);
  Remember(race, Incident::PeopleSubjugated, planet->populationRace);
  quorvex_helpers::ResetColony(race, planetId, false);
  TellNatives(*planet, TurnMessageId::OurPeopleSubjugated, race, quorvex_helpers::GetPlanetName(planetId),
              planet->owner);
}
