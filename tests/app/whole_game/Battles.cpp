// Battles in space and on the ground. He commands the first one himself, until no enemy can shoot back; the rest he
// leaves to his captains.
#include "app/whole_game/Strategy.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/ShipFacts.h"
#include "galaxy/Arms.h"
#include "screens/dialogs/combat/CombatSelection.h"
#include "screens/presentation/invasion/InvasionLayout.h"

namespace {

constexpr u32 roundsByHand = 15;

u32 FindNearestEnemy(u32 shipId) {
  std::vector<u32> enemies = FindObjects([&](const OBJ_DEF& object) {
    return GetOwnRace().IsAtWarWith(int(object.owner)) && IsSeenBy(object, pAsh->playerRaceId) &&
           NeedsCrew(object.shipType);
  });
  std::erase_if(enemies,
                [](u32 id) { return !GetObjectExtension(id).inCombat || !quorvex_helpers::IsObjectArmed(id); });
  return FindNearestShip(enemies, shipId).value_or(0);
}

bool CanHit(u32 shipId, u32 targetId) {
  return std::ranges::any_of(allWeaponNumbers, [=](WeaponNumber weapon) {
    return pAsh->ShipHasUsableWeapon(shipId, weapon, false) &&
           pAsh->IsTargetInWeaponArc(shipId, weapon, targetId, TargetKind::Object) &&
           pAsh->GetWeaponTargetDistance(shipId, weapon, targetId, TargetKind::Object) >= 0 &&
           pAsh->CanWeaponEngageTarget(shipId, weapon, targetId, TargetKind::Object);
  });
}

// The colony that the prompt is about, when its garrison is too large for his army.
bool ShouldBombard() {
  const CombatantGroup& group = *managed_interface::GetSelectedCombatantGroup(Pages());
  const u32 planet = managed_interface::FindPlanetAmong(quorvex_helpers::ObjectIdsToShipIds(group.defenders));
  return planet && !CanTake(planet);
}

// Clear of the buttons at the top, and of the messages and the bar at the bottom.
bool IsInSight(GalaxyPoint cell) {
  const IntPoint pixel = FindFieldPixel(cell);
  return pixel.x > 0 && pixel.x < backBufferWidth && pixel.y > backBufferHeight / 10 && pixel.y < backBufferHeight / 2;
}

}  // namespace

// He drags the field until he can see the place.
void Ruler::ClickOnField(GalaxyPoint cell, int button) {
  const IntPoint grip{backBufferWidth / 2, backBufferHeight * 3 / 10};
  for (int drags = 0; !IsInSight(cell); ++drags) {
    Need(drags < 12, "the place stays out of sight");
    const IntPoint from = FindFieldPixel(cell);
    Drag(grip, {std::clamp(grip.x - from.x, -400, 400), std::clamp(grip.y - from.y, -150, 150)});
  }
  ClickField(player, cell, button);
}

bool Ruler::Shoot(u32 shipId, u32 targetId) {
  if (!CanHit(shipId, targetId)) return false;
  ClickOnField(CentreOf(*FindObject(targetId)));
  if (!IsActionBeingShown()) return false;
  if (++chronicle.shotsByHand == 1) player.Screenshot("whole_battle");
  return true;
}

// As far toward him as the ship gets in this round.
bool Ruler::Approach(u32 shipId, u32 targetId) {
  constexpr double closeEnough = 14;
  const OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyPoint from = CentreOf(ship), to = CentreOf(*FindObject(targetId)), half = GetHalfSize(ship);
  const double distance = std::hypot(to.x - from.x, to.y - from.y);
  for (double way = distance - closeEnough; way >= 2; --way) {
    const GalaxyPoint goal{from.x + i32((to.x - from.x) * way / distance),
                           from.y + i32((to.y - from.y) * way / distance)};
    if (!pAsh->SectorCanPlaceObject(goal.x - half.x, goal.y - half.y)) continue;
    ClickOnField(goal);
    chronicle.movesByHand += IsActionBeingShown();
    return IsActionBeingShown();
  }
  return false;
}

// He closes in, fires, and ends the ship's turn.
void Ruler::CommandShip() {
  const u32 shipId = tactical.selectedObject, round = tactical.tacticalRound;
  const auto stillActs = [&] {
    Need(player.WaitFor([] { return AreOrdersAwaited() || !IsCombatRunning() || Pages().IsVisible(); }),
         "no end of the action");
    return AreOrdersAwaited() && tactical.selectedObject == shipId && tactical.tacticalRound == round;
  };
  if (round > roundsByHand || !FindNearestEnemy(shipId)) {
    player.KeyDown(SDLK_LCTRL, KMOD_LCTRL);
    player.Frames();
    player.Tap(SDLK_z, KMOD_LCTRL);
    return player.KeyUp(SDLK_LCTRL);
  }
  if (pAsh->sectorCamera->zoom > 1.01f) {
    player.MoveTo(backBufferWidth / 2, backBufferHeight / 3);
    player.Wheel(-4);
    player.Frames(20);
  }
  if (Approach(shipId, FindNearestEnemy(shipId)) && !stillActs()) return;
  if (const u32 enemy = FindNearestEnemy(shipId); enemy && !CanHit(shipId, enemy)) {
    ClickOnField(CentreOf(*FindObject(enemy)), SDL_BUTTON_RIGHT);  // turns toward him
    if (!stillActs()) return;
  }
  if (const u32 enemy = FindNearestEnemy(shipId); enemy && Shoot(shipId, enemy) && !stillActs()) return;
  player.Tap(SDLK_ESCAPE);  // a click on the field is a move again
  player.Tap(SDLK_RETURN);
}

void Ruler::DealWithBattle() {
  if (FindShown("btnEngage") && IsPageShown(ManagedInterface::CombatSelectionPrompt)) {
    const bool byHand = chronicle.shotsByHand == 0;
    Picture("battle_prompt");
    if (FindShown("chkOption") && ShouldBombard()) Press("chkOption");
    Press(byHand ? "btnEngage" : "btnAutoResolve");
  } else if (FindShown("btnInvade")) {
    Picture("landing");
    Press(FindShown("btnInvade")->IsEnabled() ? "btnInvade" : "btnEnd");
  } else if (FindShown("btnClose")) {
    Picture("battle_summary");
    Press("btnClose");
  } else {
    return AreOrdersAwaited() ? CommandShip() : player.Frames();
  }
  player.Frames(10);  // the page fades
}

void Ruler::FightOnTheGround() {
  const PLANET_DEF& planet = *FindPlanet(invasionState.planetId);
  const InvasionButtons buttons = GetInvasionButtons(DoesPlayerInvade());
  while (IsInvasionFought()) {
    ClickBar(player, buttons.beginButtonRect);
    Picture("invasion");
    Need(player.WaitFor([] { return !AreRoundsRunning(); }), "the invasion does not end");
  }
  const bool invades = DoesPlayerInvade();
  ClickBar(player, buttons.endButtonRect);
  player.Frames(5);
  if (IsAsked()) Picture("conquest");
  while (IsAsked()) Answer(0);  // its people become his own
  Await([&] { return currentScreenId != Screen::Invasion || IsInvasionFought(); }, "the invasion is not settled");
  chronicle.invasionsWon += invades && planet.owner == GetOwnRace().raceId;
}
