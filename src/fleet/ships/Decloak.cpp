#include "fleet/ships/Decloak.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Timers.h"
#include "galaxy/Cues.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/research/TechParts.h"

namespace {

constexpr u32 fadeSteps = 120, endAtOnce = 999;

u32 GetShieldPower(const OBJ_DEF& ship) {
  return GetTechPower(TechnologyOf(Special::Shields), listHulls[ship.shipType].power);
}

int FindIdleShields(const OBJ_DEF& ship) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    const ComponentState status = ship.specialStatus[slot];
    const bool isWhole = status == ComponentState::Working || status == ComponentState::Used;
    if (ship.specialKind[slot] == Special::Shields && isWhole && ship.specialSwitchedOff[slot]) return slot;
  }
  return -1;
}

// True while a fade is shown; unseen it is over at once. Others see the ship from its beginning on.
bool BeginFade(u32 shipId, bool animate) {
  if (animate) combatAction.shipMoveObject = shipId;
  combatAction.decloakActive = 1;
  combatAction.decloakProgress = animate ? 0 : endAtOnce;
  combatAction.sectorAnimTime = 0;
  if (animate) {
    PlayCue("cmbDecloaking");
  } else {
    pAsh->SectorDecloakingSelections(shipId);
  }
  GetObjectExtension(shipId).RefreshVisibility();
  return animate;
}

}  // namespace

u32 GetRaisedShield(const OBJ_DEF& ship) {
  const int cell = GetCellIndex(ship.sector, ship.subSector);
  return ship.shieldFacingMax / (cell >= 0 && pAsh->nebulaCellFlags[cell] ? 4 : 2);
}

int CAsh::SectorInitiateDecloak(u32 shipId, u32 slot, bool animate) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || slot >= specialSlots) return 0;
  ComponentState& status = ship->specialStatus[slot];
  if (status == ComponentState::Working) {
    status = ComponentState::Used;
    if (const int idle = FindIdleShields(*ship); idle >= 0) {
      ship->specialStatus[idle] = ComponentState::Working;
      std::ranges::fill(ship->shieldFacing, GetRaisedShield(*ship));
      ToggleShipSystemPower(shipId, u32(idle), GetShieldPower(*ship), true);
    }
    return BeginFade(shipId, animate);
  }
  if (status == ComponentState::Recharging) status = ComponentState::Used;
  GetObjectExtension(shipId).RefreshVisibility();
  return 0;
}

bool DropCloakUnderFire(u32 shipId, bool animate) {
  const int slot = quorvex_helpers::FindComponentSlot(shipId, Special::Cloak);
  if (slot < 0) return false;
  OBJ_DEF& ship = *FindObject(shipId);
  ComponentState& status = ship.specialStatus[slot];
  const bool wasHidden = status == ComponentState::Working;
  if (status == ComponentState::Recharging || wasHidden) status = ComponentState::Used;
  if (!wasHidden) return false;
  if (const int idle = FindIdleShields(ship); idle >= 0) {
    ship.specialStatus[idle] = ComponentState::Working;
    std::ranges::fill(ship.shieldFacing, 0u);
    pAsh->ToggleShipSystemPower(shipId, u32(idle), GetShieldPower(ship), true);
  }
  return BeginFade(shipId, animate);
}

void DropStealth(u32 shipId) {
  const int slot = quorvex_helpers::FindComponentSlot(shipId, Special::Stealth);
  if (slot < 0) return;
  ComponentState& status = FindObject(shipId)->specialStatus[slot];
  if (status != ComponentState::Working && status != ComponentState::Recharging) return;
  status = ComponentState::Used;
  GetObjectExtension(shipId).RefreshVisibility();
}

int CAsh::SectorDecloakingSelections(u32 shipId) {
  OBJ_DEF* ship = FindObject(shipId);
  u32& progress = combatAction.decloakProgress;
  if (!ship || progress >= fadeSteps) {
    if (ship) ship->alpha = 255;
    combatAction.decloakActive = 0;
    combatAction.sectorAnimTime = 0;
    return 1;
  }
  constexpr double fadeStepMs = 10;
  progress = u32(AdvanceByElapsedTime(&combatAction.sectorAnimTime, int(fadeSteps), int(progress), fadeStepMs));
  ship->alpha = std::min(255u, progress * 192 / fadeSteps + 64);
  return 1;
}
