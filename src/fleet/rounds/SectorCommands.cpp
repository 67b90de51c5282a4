// What a click in the sector view does to the ships: switch to another one, attack, board or move.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/rounds/ViewPoint.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/GameSettings.h"
#include "foundation/Geometry.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/SectorState.h"
#include "race/diplomacy/Relations.h"

namespace {

// From the pointer, in virtual pixels, to the point of the view at scale 1 that it is on.
IntPoint FindViewPoint(i32 x, i32 y) {
  const float width = float(backBufferWidth), height = float(backBufferHeight);
  const float scale = GetDoor().GetViewScale();
  const auto unscale = [&](float point, float centre) { return i32(centre + (point - centre) / scale); };
  const i32 px = unscale(float(x) * width / 1024, width / 2), py = unscale(float(y) * height / 768, height / 2);
  return quorvex_helpers::ScreenToVirtualInt(px, py, true, backBufferWidth, backBufferHeight);
}

ActionTarget Hit(i32 x, i32 y) {
  const IntPoint point = FindViewPoint(x, y);
  return GetDoor().FindTargetAt(point.x, point.y);
}

std::size_t FindInOrder(u32 shipId) {
  const auto& order = tactical.tacticalShipOrder;
  return std::size_t(std::ranges::find(order, shipId) - order.begin());
}

// Lets the rounds come to another ship of the player next. Those between wait for the last phase, and the ship that he
// leaves acts at its end.
class SelectionSwitch {
 public:
  SelectionSwitch(const OBJ_DEF& acting, u32 shipId)
      : owner_(acting.owner),
        phase_(tactical.tacticalPhase),
        next_(FindInOrder(tactical.selectedObject)),
        shipId_(shipId) {
    PostponeTurn(tactical.selectedObject);
  }

  void Run() {
    const u32 own = EffectiveInitiative(*FindObject(shipId_));
    if (phase_ == lastPhase) return TakePlaceOfFirstWaiting(next_);
    if (own == phase_) return Delay(next_, FindInOrder(shipId_), phase_, phase_);
    const std::size_t end = tactical.tacticalShipOrder.size();
    Delay(next_, end, phase_, phase_);
    Delay(0, end, phase_ + 1, own - 1);
    if (own == lastPhase) return TakePlaceOfFirstWaiting(0);
    Delay(0, FindInOrder(shipId_), own, own);
  }

 private:
  void TakePlaceOfFirstWaiting(std::size_t from) {
    auto& order = tactical.tacticalShipOrder;
    for (std::size_t i = from; i < order.size(); ++i) {
      const OBJ_DEF* ship = FindLiveObject(order[i]);
      if (!ship || ship->owner != owner_ || EffectiveInitiative(*ship) != lastPhase) continue;
      const std::size_t own = FindInOrder(shipId_);
      if (own < order.size()) std::swap(order[i], order[own]);
      return;
    }
  }

  void Delay(std::size_t from, std::size_t to, u32 firstPhase, u32 lastDelayed) {
    const auto& order = tactical.tacticalShipOrder;
    for (std::size_t i = from; i < std::min(to, order.size()); ++i) {
      OBJ_DEF* ship = FindLiveObject(order[i]);
      if (!ship || ship->owner != owner_ || order[i] == shipId_ || order[i] == tactical.selectedObject) continue;
      const u32 phase = EffectiveInitiative(*ship);
      if (phase >= firstPhase && phase <= lastDelayed) ship->postponed = 1;
    }
  }

  u32 owner_, phase_;
  std::size_t next_;  // in the order
  u32 shipId_;
};

void BeginAction(FireStep step) {
  SetPauseAside();
  BeginCombatAction(step);
}

void Attack(CAsh& game, ActionTarget target) {
  const u32 shipId = tactical.selectedObject;
  combatAction.actionTargetId = target.id;
  combatAction.actionTargetKind = target.kind;
  if (CanFireAt(shipId, target)) {
    BeginAction(FireStep::NotBegun);
    if (!IsTargetInWindow(target)) game.FocusSectorCamera(target.id, target.kind, 0);
  }
  if (target.kind != TargetKind::Object) return;
  game.EngageTarget(shipId, target.id);
  if (quorvex_helpers::HasFighterBay(shipId) && !IsHangarSwitchedOff(*FindObject(shipId))) {
    const bool fires = combatAction.weaponFireSlot >= 0;
    if (game.SectorBeginLaunchFighters(shipId, !fires) && !fires) EndCombatAction();  // they are the whole attack
  }
}

void Board(CAsh& game, ActionTarget target) {
  const OBJ_DEF* object = target.kind == TargetKind::Object ? FindLiveObject(target.id) : nullptr;
  if (!object || (!IsShipOrProbe(object->shipType) && object->shipType != ShipType::Station)) return;
  combatAction.actionTargetId = target.id;
  combatAction.actionTargetKind = TargetKind::Object;
  if (game.BoardShip(target.id, tactical.selectedObject, false)) BeginAction(FireStep::Flight);
}

// The cell under the pointer becomes the ship's middle.
void MoveTo(CAsh& game, OBJ_DEF& acting, IntPoint viewPoint, bool wholeTaskForce) {
  const GalaxyPoint half = GetHalfSize(acting);
  const GalaxyPoint middle = GetUnitUnder(viewPoint.x, viewPoint.y), target{middle.x - half.x, middle.y - half.y};
  if (!SeemsFree(target)) {
    if (!sectorState.moveTargetShown) GetDoorSignals().moveRefused.Emit();
    return;
  }
  OrderMoveTo(acting, target, wholeTaskForce);
  game.ExecuteMoveOrder(tactical.cameraFocusTarget);
}

}  // namespace

bool CAsh::IsMoveCellUnderCursor(i32 x, i32 y) {
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (!acting || (!IsShipClass(acting->shipType) && acting->shipType != ShipType::Squadron)) return false;
  const ActionTarget hit = Hit(x, y);
  const OBJ_DEF* object = hit.kind == TargetKind::Object ? FindObject(hit.id) : nullptr;
  return !object || object == acting || object->moveMode > 2;
}

bool CAsh::IsTargetUnderCursor(i32 x, i32 y) {
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  const OBJ_DEF* object = FindTargetObject(Hit(x, y));
  if (!acting || !object || object->owner == acting->owner) return false;
  // The first shot at a friend ends the friendship, so it takes the attack command, unless the battle is with him.
  const int own = int(acting->owner), other = int(object->owner);
  return combatAction.actionMode == ActionMode::Attack || !quorvex_helpers::AreFriendly(own, other) ||
         AreCombatOpponents(own, other) || HaveRacesClashedThisTurn(own, other);
}

u32 CAsh::GetSwitchableShipUnderCursor(i32 x, i32 y) {
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (!acting || !preferences || !preferences->GetBool("Preference_SwitchShipSelection")) return 0;
  const ActionTarget hit = Hit(x, y);
  const OBJ_DEF* ship = hit.kind == TargetKind::Object ? FindLiveObject(hit.id) : nullptr;
  if (!ship || ship == acting || ship->owner != acting->owner) return 0;
  const u32 phase = EffectiveInitiative(*ship);
  if (phase != tactical.tacticalPhase) return phase > tactical.tacticalPhase ? hit.id : 0;
  return FindInOrder(hit.id) > FindInOrder(tactical.selectedObject) ? hit.id : 0;
}

void CAsh::MoveObjectWithMouse(i32 x, i32 y, bool groupMove) {
  OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (!acting) return;
  const IntPoint point = FindViewPoint(x, y);
  const ActionTarget hit = GetDoor().FindTargetAt(point.x, point.y);
  const OBJ_DEF* object = FindTargetObject(hit);
  if (combatAction.actionMode != ActionMode::None) {
    // There is nothing to be hit on a star or on a planet without a colony.
    if (!object || object == acting) return;
    if (combatAction.actionMode == ActionMode::Attack && object->owner != acting->owner) Attack(*this, hit);
    if (combatAction.actionMode == ActionMode::Board) Board(*this, hit);
    return;
  }
  if (const u32 other = GetSwitchableShipUnderCursor(x, y)) {
    SelectionSwitch(*acting, other).Run();
    sectorState.attackModeLatch = false;
    ResumeTacticalRound();
  } else if (IsTargetUnderCursor(x, y)) {
    if (tactical.tacticalPaused) combatAction.actionMode = ActionMode::Attack;
    Attack(*this, hit);
  } else if (IsMoveCellUnderCursor(x, y)) {
    MoveTo(*this, *acting, point, groupMove);
  }
}
