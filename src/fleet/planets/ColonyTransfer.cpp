#include "fleet/planets/ColonyTransfer.h"

#include <span>
#include <utility>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "fleet/combat/ClearTargets.h"
#include "fleet/invasion/Footholds.h"
#include "fleet/invasion/Troops.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"

using namespace quorvex_helpers;

namespace {

void MeetNeighbours(const STAR_DEF& star, int race) {
  for (const u32 planetId : PlanetsOf(star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    const int owner = planet ? planet->owner : -1;
    if (owner == race || !FindRace(owner) || !pAsh->races[race]->firstContactPending[owner]) continue;
    MakeFirstContact(owner, race);
  }
}

}  // namespace

void DropAidAround(u32 planetId) {
  ForEachRace([planetId](CRace& race) {
    if (race.tactician) race.tactician->RemoveTarget(GetPlanetObjectId(planetId));
  });
  ForEachPair([planetId](CRace& race, const CRace& partner) {
    for (const Agreement type : {Agreement::AttackAid, Agreement::DefenseAid, Agreement::Blockade}) {
      if (u32(race.GetAgreementTerms(partner.raceId, type)) == planetId) race.ClearAgreement(partner.raceId, type);
    }
  });
}

void EndCapital(PLANET_DEF& planet) {
  if (planet.facilityLevel[Facility::Settlement] != capitalLevel) return;
  planet.facilityLevel[Facility::Settlement] = colonyLevel;
  planet.facilityIntegrity[Facility::Settlement] = f32(governmentBuildings[colonyLevel].structure);
  planet.facilityBuildState[Facility::Settlement] = BuildState::Idle;
  planet.facilityBuildProgress[Facility::Settlement] = 0;
}

void HandOverObject(u32 objectId, int race) {
  OBJ_DEF* object = FindLiveObject(objectId);
  if (!object) return;
  GetObjectExtension(objectId).ChangeOwner(race);
  object->owner = u32(race);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(object->taskForceId)) taskForce->owner = u32(race);
  CallOffAttackers(objectId);
  DisengageTaskForce(object->taskForceId, false);  // its old owner's enemies may be friends of the new one
}

void GivePlanetTo(u32 planetId, int race) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  HandOverObject(planet.planetObjectId, race);
  planet.owner = race;
  MarkSurveyed(planet, race);
}

void CAsh::TransferColony(int fromRace, u32 planetId, int toRace) {
  PLANET_DEF* planet = FindPlanet(planetId);
  const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
  if (!star || !FindRace(fromRace) || !FindRace(toRace) || fromRace == toRace) return;
  const u32 starId = planet->starId;

  EndCapital(*planet);
  const u32 garrison = std::exchange(planet->troops[toRace], 0);  // the receiver's soldiers stay
  WithdrawAllTroops(planetId);
  RemoveAllTroops(planetId);
  planet->troops[toRace] = garrison;
  planet->integration = planet->populationRace == fromRace ? 100 : 0;
  GivePlanetTo(planetId, toRace);
  const ByOrbital<u32> orbitals = {planet->stationObjectId, planet->shipyardObjectId, planet->stargateObjectId};
  for (const Orbital k : allOrbitals) {
    if (planet->orbitalLevel[k]) HandOverObject(orbitals[k], toRace);
  }

  CRace& receiver = *races[toRace];
  receiver.AddColony(planetId);
  if (starId - 1 < std::size(receiver.systems)) receiver.systems[starId - 1].known = 1;
  races[fromRace]->RemoveColony(planetId, LossReason::Treaty, toRace);
  MeetNeighbours(*star, toRace);
  SetSystemPresenceFlags(starId, toRace, fromRace);
  DropAidAround(planetId);
  ClearSystemPresenceFlags(starId, fromRace);
  ReviewTroopsOn(planetId, fromRace);

  FireRaceEvent("OnColonyTransferred", {{"from", RaceIdToScriptValue(fromRace)},
                                        {"to", RaceIdToScriptValue(toRace)},
                                        {"planetId", ToString(planetId)},
                                        {"reason", ToString(ToNumber(LossReason::Treaty))}});
  ResetColony(toRace, planetId, false);
}

void CAsh::TransferSystemColonies(u32 systemId, int fromRace, int toRace) {
  const STAR_DEF* found = FindStar(systemId);
  if (!found) return;
  const STAR_DEF star = *found;
  for (const u32 planetId : PlanetsOf(star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (planet && planet->owner == fromRace) TransferColony(fromRace, planetId, toRace);
  }
}

void CAsh::TransferAllColonies(int fromRace, int toRace) {
  if (!FindRace(fromRace)) return;
  const std::span<const u32> colonies = ColoniesOf(*races[fromRace]);
  for (const u32 planetId : std::vector(colonies.begin(), colonies.end())) TransferColony(fromRace, planetId, toRace);
}
