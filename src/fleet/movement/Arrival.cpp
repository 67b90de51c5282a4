// Objects at new places: filed in the galaxy's index, counted in their sub-sector, and what their race finds there.
#include "app/CAsh.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/ships/ObjectVisibilityWatch.h"
#include "foundation/MessageLink.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "race/news/TurnMessages.h"

namespace {

// Moves the object from one sub-sector's count to the other's.
void Recount(const OBJ_DEF& object, GalaxyCell from, GalaxyCell to) {
  if (object.owner >= raceSlots) return;
  if (const int index = GetCellIndex(from.sector, from.subSector); index >= 0) {
    CellPresence& old = gameState.RaceLocationCount[index][object.owner];
    old.objects -= std::min(old.objects, 1u);
    old.shipTypes -= std::min(old.shipTypes, ToNumber(object.shipType));
  }
  CellPresence& now = gameState.RaceLocationCount[GetCellIndex(to.sector, to.subSector)][object.owner];
  ++now.objects;
  now.shipTypes += ToNumber(object.shipType);
}

void MeetOwnersOf(CAsh& game, const STAR_DEF& star, u32 starId, const OBJ_DEF& object, const CRace& race) {
  for (const u32 planetId : PlanetsOf(star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    const int other = planet ? planet->owner : -1;
    if (!IsRaceSlot(other) || other == race.raceId) continue;
    if (!game.races[other] || game.races[other]->DefeatCheck()) continue;
    if (race.firstContactPending[other] && object.shipType != ShipType::Probe) MakeFirstContact(other, race.raceId);
    game.SetSystemPresenceFlags(starId, other);
  }
}

void DiscoverSystem(CAsh& game, u32 shipId, const OBJ_DEF& object, u32 starId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(object.taskForceId);
  CRace* race = FindRace(int(object.owner));
  const STAR_DEF* star = FindStar(starId);
  if (!race || !star || starId > std::size(race->systems) || !taskForce || taskForce->ships[0] != shipId) return;
  u32& known = race->systems[starId - 1].known;
  if (!known) {
    known = 1;
    if (race->IsPlayer()) {
      AddTurnMessage(MessageCategory::Military, MakeShipLink(Screen::GalaxyMap, shipId), TurnMessageId::SystemExplored,
                     ReadText(taskForce->identifier), ReadText(star->name), ReadText(taskForce->name));
    }
  }
  MeetOwnersOf(game, *star, starId, object, *race);
}

}  // namespace

void CAsh::SetShipPosition(u32 shipId, i32 x, i32 y) {
  OBJ_DEF* object = FindObject(shipId);
  if (!object) return;
  const GalaxyPoint point = KeepInGalaxy(*object, {x, y});
  if (PositionOf(*object) == point) return;
  const ObjectVisibilityWatch watch(shipId);
  GetObjectExtension(shipId).OnPositionChanged(point.x, point.y);
  object->positionX = point.x;
  object->positionY = point.y;
}

void CAsh::FireArriveAtSector(u32 shipId) {
  OBJ_DEF* object = FindLiveObject(shipId);
  if (!object) return;
  const GalaxyCell from{object->sector, object->subSector}, to = CellOfPoint(object->positionX, object->positionY);
  if (from == to || !to.IsValid()) return;
  Recount(*object, from, to);
  object->sector = to.sector;
  object->subSector = to.subSector;
  if (const u32 starId = quorvex_helpers::GetSystemInSubSector(to.sector, to.subSector)) {
    DiscoverSystem(*this, shipId, *object, starId);
  }
  const std::string sector = ToString(to.sector), subSector = ToString(to.subSector);
  if (questManager) {
    questManager->SetGlobal("$CURRENT_SECTOR$", sector);
    questManager->SetGlobal("$CURRENT_SUB_SECTOR$", subSector);
  }
  FireRaceEvent("OnArriveAtSector", {{"race", quorvex_helpers::RaceIdToScriptValue(int(object->owner))},
                                     {"sector", sector},
                                     {"subSector", subSector}});
  InitObjectSignals().objectArrived.Emit(shipId, SubSector(to.sector, to.subSector));
}
