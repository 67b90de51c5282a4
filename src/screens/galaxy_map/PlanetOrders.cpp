// Orders that the player gives by a click on a planet or a star: may they be given, and giving them.
#include "screens/galaxy_map/PlanetOrders.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/TextTables.h"
#include "fleet/Troops.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/Relations.h"
#include "race/TaskForceOrders.h"
#include "screens/galaxy_map/MapDialogues.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/SystemPanel.h"
#include "screens/galaxy_map/TaskForceCommands.h"

namespace galaxyMapView {

namespace {

enum Message {
  AlreadySurveyed = 1,
  NothingToSurvey,
  NothingToDig,
  CannotColonize,
  NobodyToInvade,
  AllyThere,
  Defended,
  NoTroopsThere,
  NobodyThere,
  NoColonyThere,
  OwnColony,
  BombardTitle = 13,
  BombardQuestion
};

enum OrderCode {
  SurveySystemCode = 4,
  ColonizeCode = 5,
  InvadeCode = 15,
  BombardCode = 18,
  DigCode = 24,
  SurveyCode = 26,
  OrbitCode = 28,
  LoadCode = 29,
  UnloadCode = 30
};

constexpr u32 planetTarget = 2, objectTarget = 3;

struct Click {
  u32 taskForceId, planetId;
  CRace* race;  // of the task force
  const PLANET_DEF& planet;
};

bool Reject(Message message, const std::string& name) {
  RejectCommand(FormatString(galaxyMapMessages[message], name));
  return false;
}

bool Reject(Message message, const Click& click) {
  return Reject(message, quorvex_helpers::GetPlanetName(click.planetId));
}

// Refused as a whole while a ship takes no orders: the task force keeps what it was doing, and the choice stands.
bool Give(const Click& click, int order, u32 extra = 0) {
  if (HasLockedShip(click.taskForceId)) {
    RejectCommand(lockedShipMessage);
    return false;
  }
  SetTaskForceOrder(click.taskForceId, click.planetId, click.race, order, extra);
  ResetSelection();
  return true;
}

bool Survey(const Click& click) {
  if (click.race->CanSeePlanetDetails(click.planetId)) {
    return Reject(click.planet.climate == 0 ? NothingToSurvey : AlreadySurveyed, click);
  }
  return Give(click, SurveyCode);
}

bool Invade(const Click& click) {
  const int owner = click.planet.owner, race = click.race->raceId;
  if (owner < 0) return Reject(NobodyToInvade, click);
  if (quorvex_helpers::AreAllied(race, owner)) return Reject(AllyThere, click);
  if (quorvex_helpers::IsPlanetDefended(click.planetId, true)) return Reject(Defended, click);
  const bool lands = std::ranges::any_of(GetShips(click.taskForceId), [&](u32 shipId) {
    return FindObject(shipId)->soldiers > 0 && IsAtPlanet(shipId, click.planetId);
  });
  if (!lands) {
    if (!Give(click, InvadeCode, planetTarget)) return false;
  } else {
    if (HasLockedShip(click.taskForceId)) return Give(click, InvadeCode);
    u32 elsewhere = 0;
    quorvex_helpers::LandTroopsAtPlanet(race, click.planetId, elsewhere);
    if (elsewhere > 0) SetTaskForceOrder(click.taskForceId, click.planetId, click.race, InvadeCode, planetTarget);
    ResetSelection();
  }
  view.orderFeedbackAttributes.Set("invadePlanetId", u32(click.planetId));
  view.orderFeedbackAttributes.Set("invadePlanetTroopsLanded", bool(lands));
  return true;
}

bool Unload(const Click& click) {
  if (click.planet.owner < 0) return Reject(NobodyThere, click);
  if (quorvex_helpers::IsPlanetDefended(click.planetId, true) &&
      !quorvex_helpers::AreAllied(click.race->raceId, click.planet.owner)) {
    return Reject(Defended, click);
  }
  return Give(click, UnloadCode);
}

// --- Bombarding

void GiveBombardOrder(u32 planetId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(GetSelectedTaskForceId());
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce || !planet) return;
  taskForce->order = BombardCode;
  taskForce->orderStep = 0;
  taskForce->targetId = planet->planetObjectId;
  taskForce->targetKind = objectTarget;
  ResetSelection();
  AcceptCommand(DestroyColonyOrder);
}

// Only a race that is no enemy makes the player think twice.
bool AsksBeforeBombarding(int relation) {
  return relation >= RelationAlliance && relation <= RelationNeutral;
}

bool Bombard(const Click& click) {
  const int owner = click.planet.owner, player = static_cast<int>(pAsh->playerRaceId);
  if (owner < 0) return Reject(NoColonyThere, click);
  if (owner == player) return Reject(OwnColony, click);
  const int relation = quorvex_helpers::GetRelationStatus(owner, player);
  if (!AsksBeforeBombarding(relation) || !pAsh->modalDialogue) {
    GiveBombardOrder(click.planetId);
    return false;  // it has confirmed itself
  }
  BombardPlanetModalCallBack::instance.bombard = [planetId = click.planetId] { GiveBombardOrder(planetId); };
  pAsh->modalDialogue->Setup(galaxyMapMessages[BombardTitle],
                             FormatString(galaxyMapMessages[BombardQuestion], raceRelationNamesForSentence[relation],
                                          quorvex_helpers::GetRaceName(owner)),
                             0, "", &BombardPlanetModalCallBack::instance, dialogueOptionText[0],
                             dialogueOptionText[1]);
  pAsh->modalDialogue->Show(true, 0.5f);
  return false;
}

// True: given, and to be confirmed.
bool GiveOrder(int kind, const Click& click) {
  switch (kind) {
    case SurveyPlanetOrder:
    case SurveySystemOrder:
      return Survey(click);
    case DigOrder:
      return click.planet.climate == 0 ? Reject(NothingToDig, click) : Give(click, DigCode);
    case ColonizeOrder:
      if (click.planet.owner >= 0 || !click.race->CanLivePlanet(click.planetId)) return Reject(CannotColonize, click);
      return Give(click, ColonizeCode);
    case InvadeOrder:
      return Invade(click);
    case OrbitOrder:
      return Give(click, OrbitCode);
    case LoadTroopsOrder:
      if (click.planet.troops[pAsh->playerRaceId] == 0) return Reject(NoTroopsThere, click);
      return Give(click, LoadCode);
    case UnloadTroopsOrder:
      return Unload(click);
    case DestroyColonyOrder:
      return Bombard(click);
    default:
      return false;
  }
}

CRace* GetOwner(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce && taskForce->owner < raceSlots ? pAsh->races[taskForce->owner] : nullptr;
}

}  // namespace

bool IsPlanetOrder(int orderKind) {
  return (orderKind >= SurveyPlanetOrder && orderKind <= DestroyColonyOrder && orderKind != RedeployTroopsOrder) ||
         orderKind == SurveySystemOrder;
}

void OrderToPlanet(u32 planetId) {
  const u32 taskForceId = GetSelectedTaskForceId();
  const PLANET_DEF* planet = FindPlanet(planetId);
  CRace* race = GetOwner(taskForceId);
  if (!planet || !race) return;
  const int kind = view.pendingOrder;
  if (GiveOrder(kind, {taskForceId, planetId, race, *planet})) AcceptCommand(kind);
}

void OrderToStar(u32 systemId) {
  const u32 taskForceId = GetSelectedTaskForceId();
  CRace* race = GetOwner(taskForceId);
  if (!race) return;
  if (race->IsSystemExplored(systemId)) {
    Reject(AlreadySurveyed, quorvex_helpers::GetSystemName(systemId));
  } else if (HasLockedShip(taskForceId)) {
    RejectCommand(lockedShipMessage);
  } else {
    SetTaskForceOrder(taskForceId, systemId, race, SurveySystemCode, 0);
    ResetSelection();
    AcceptCommand(SurveySystemOrder);
  }
}

}  // namespace galaxyMapView
