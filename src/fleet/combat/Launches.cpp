#include "fleet/combat/Launches.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "data/files/LocaleManager.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Timers.h"
#include "galaxy/Cues.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"

namespace {

constexpr u32 fightersPerSquadron = 5;

int GetTargetOwner(u32 targetId, TargetKind targetKind) {
  if (targetKind == TargetKind::Planet) return FindPlanet(targetId) ? FindPlanet(targetId)->owner : -1;
  return targetKind == TargetKind::Object ? quorvex_helpers::GetObjectOwner(targetId) : -1;
}

void SetFlight(OBJ_DEF& craft) {
  craft.moveDistance =
      std::trunc(std::hypot(double(craft.moveTargetX) - craft.positionX, double(craft.moveTargetY) - craft.positionY));
}

void OrderAttack(u32 taskForceId, u32 targetId, TargetKind targetKind) {
  TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce) return;
  taskForce->order = Order::SeekTarget;
  taskForce->orderStep = 0;
  taskForce->targetId = targetId;
  taskForce->targetKind = targetKind;
}

void MoveToLaunchPoint(CAsh& game, u32 craftId, bool animate) {
  const OBJ_DEF& craft = *FindObject(craftId);
  const GalaxyPoint goal{craft.moveTargetX, craft.moveTargetY};
  if (animate && game.BeginShipMoveAnimation(craftId, 0, goal.x, goal.y)) return;
  game.SetShipPosition(craftId, goal.x, goal.y);
  game.FireArriveAtSector(craftId);
}

bool LaunchSquadron(CAsh& game, u32 carrierId, bool shown) {
  const OBJ_DEF* carrier = FindLiveObject(carrierId);
  if (!carrier || !carrier->fighters) return false;
  const SHIP_DESIGN& design = fighterDesigns[GetTechRace(carrier->owner)];
  SHIP_DESIGN own = design;
  own.raceId = carrier->owner;
  const u32 id = game.CreateShip(own, 0, 0, 0, 0, 0, DesignBranch::Invasion, carrierId, 0, TargetKind::None, nullptr);
  if (!id) return false;

  OBJ_DEF& ship = *FindObject(carrierId);
  OBJ_DEF& squadron = *FindObject(id);
  u32* free = std::ranges::find(ship.squadronIds, 0u);
  if (free != std::end(ship.squadronIds)) {
    *free = id;
    ship.squadronGuids[free - ship.squadronIds] = squadron.guid;
  }
  ship.fighters -= std::min(ship.fighters, fightersPerSquadron);
  squadron.moveStartX = squadron.moveTargetX;
  squadron.moveStartY = squadron.moveTargetY;
  SetFlight(squadron);
  MoveToLaunchPoint(game, id, shown && GetDoor().ShowsRounds());
  if (OBJ_DEF* launched = FindLiveObject(id)) launched->movementPoints = 0;
  return true;
}

void PlayLaunchSound(CAsh& game, u32 carrierId) {
  const OBJ_DEF* carrier = FindObject(carrierId);
  if (!carrier || carrier->owner != game.playerRaceId || tacticalMode != TacticalMode::Normal ||
      !game.IsShipInView(carrierId))
    return;
  if (LocaleManager::Instance().IsLanguage("EN")) PlayCue("cmbLaunchFighters");
}

// The first squadron goes for what its carrier fights.
void SendFirstSquadron(CAsh& game, u32 carrierId) {
  const OBJ_DEF* carrier = FindLiveObject(carrierId);
  const TASKFORCE_DEF* taskForce = carrier ? FindTaskForce(carrier->taskForceId) : nullptr;
  if (!taskForce || !taskForce->engaged || !FindLiveObject(carrier->squadronIds[0])) return;
  game.EngageTarget(carrier->squadronIds[0], taskForce->engagedTargetId);
}

}  // namespace

bool CAsh::LaunchMissile(u32 launcher, WeaponTech weapon, int shots, Mount mount, int level, u32 targetId,
                         TargetKind targetKind, bool animate) {
  OBJ_DEF* ship = FindLiveObject(launcher);
  if (!ship) return false;
  const u32 owner = ship->owner;
  SHIP_DESIGN design = missileDesigns[GetTechRace(owner)];
  design.raceId = owner;
  design.weaponTechs[0] = weapon;
  design.mounts[0] = mount;
  design.emplacements[0] = u8(std::clamp(shots, 0, 255));
  const u32 id = CreateShip(design, 0, 0, 0, 0, 0, DesignBranch::Invasion, launcher, targetId, targetKind, nullptr);

  OBJ_DEF* missile = FindLiveObject(id);
  if (const int race = GetTargetOwner(targetId, targetKind); race >= 0 && race < maxOwners) {
    const int provoked = EstimateVolleyDamage(weapon, targetKind, level, shots);
    ship->provocation[race] = provoked;
    if (missile) missile->provocation[race] = provoked;
  }
  if (!missile) return false;
  SetFlight(*missile);
  missile->movementPointsMax = missile->movementPoints = level >= 10 ? 45 : 30;
  missile->roundsToLive = level < 7 ? 4 : 5;
  OrderAttack(missile->taskForceId, targetId, targetKind);
  MoveToLaunchPoint(*this, id, animate);
  return true;
}

int CAsh::SectorBeginLaunchFighters(u32 carrierId, bool pauseRound) {
  const OBJ_DEF* carrier = FindLiveObject(carrierId);
  if (!carrier || !carrier->fighters || !HasWorking(*carrier, Special::FighterBays)) return 0;
  combatAction.launchFightersActive = 1;
  combatAction.launchCarrier = carrierId;
  combatAction.launchPhase = LaunchPhase::Begun;
  if (pauseRound) {
    SetPauseAside();
  }
  return 1;
}

// One squadron a call.
static void StepLaunch(CAsh& game, bool shown) {
  const u32 carrierId = combatAction.launchCarrier;
  if (combatAction.launchPhase == LaunchPhase::Begun) {
    PlayLaunchSound(game, carrierId);
    combatAction.launchPhase = LaunchPhase::FirstSquadron;
  }
  if (combatAction.launchPhase != LaunchPhase::Over && LaunchSquadron(game, carrierId, shown)) {
    combatAction.launchPhase = LaunchPhase::MoreSquadrons;
    return;
  }
  combatAction.sectorAnimTime = 0;
  combatAction.launchPhase = LaunchPhase::Begun;
  combatAction.launchFightersActive = 0;
  SendFirstSquadron(game, carrierId);
}

int CAsh::SectorLaunchSelections() {
  StepLaunch(*this, true);
  return 1;
}

void FinishFighterLaunch() {
  // A launch needs a call for each squadron and one for its end.
  for (int calls = 0; calls < 100 && combatAction.launchFightersActive; ++calls) StepLaunch(*pAsh, false);
  combatAction.launchFightersActive = 0;
}
