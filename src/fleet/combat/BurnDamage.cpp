// A burn eats at the sections that it has caught, once a round.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/Cues.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"

namespace {

bool IsHullBroken(const OBJ_DEF& ship) {
  return std::any_of(ship.sectionStructure, ship.sectionStructure + 8, [](u32 points) { return i32(points) < 1; });
}

}  // namespace

void CAsh::ApplyBurnDamage(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || GetLastBurnRound(*ship) == tactical.tacticalRound) return;
  SetLastBurnRound(*ship, tactical.tacticalRound);
  if (std::ranges::all_of(ship->sectionWeakness, [](u8 rounds) { return rounds == 0; })) return;
  const PLANET_DEF* planet = FindPlanet(ship->planetId);
  const ActionTarget shown =
      planet ? ActionTarget{ship->planetId, planet->planetObjectId ? TargetKind::Planet : TargetKind::Object}
             : ActionTarget{shipId, TargetKind::Object};
  for (int slot = 0; slot < 8; ++slot) {
    if (ship->sectionWeakness[slot] == 0) continue;
    --ship->sectionWeakness[slot];
    const u32 damage = ship->sectionWeaknessValue[slot];
    const i32 structure = i32(ship->sectionStructure[slot]);
    if (structure > i64(damage)) {
      ship->sectionStructure[slot] = u32(structure) - damage;
      combatAction.weaponDamagePopups.push_back({0, damage, damage, WeaponEffect::Burn, shown.id, shown.kind});
    } else {
      const ObjDef_Extension* extension = FindObjectExtension(shipId);
      ship->sectionStructure[slot] = extension && extension->IsImmortal() ? 1 : 0;
      if (ship->planetId == 0 && IsHullBroken(*ship)) {
        if (IsShipInView(shipId)) {
          PlayCue("cmbShipDestroyed");
          GetDoorSignals().shipExploded.Emit(shipId);
        }
        DestroyShip(shipId, 0, false);
        return;
      }
    }
    ship->sectionWeaknessValue[slot] = u32(u64(damage) * 90 / 100);
  }
}
