// What a ship does in battle just now: an attack weapon by weapon, a boarding, a move, a fighter launch or a decloak.
// One thing runs at a time. The sector screen advances it frame by frame and shows it; an unseen battle runs the same
// steps in one go.
#pragma once

#include <vector>

#include "data/Records.h"

struct WeaponDamagePopup {  // the figures of one shot, waiting to be shown beside the target
  u32 shieldDamage = 0, preArmourDamage = 0, hullDamage = 0;
  u32 property = 0;
  u32 targetId = 0, targetKind = 0;
  u32 age = 0;
  f64 ageTimer = 0;
};

struct CombatAction {
  u32 actionMode = 0;  // 0 none, 10 and 11 scan, 30 attack, 33, 37 and 60 board
  u8 commandPanelPage = 0;
  u32 actionTargetId = 0, actionTargetKind = 0;  // 1 star system, 2 planet, 3 object

  i32 weaponFireSlot = -1;  // 0..7, -1: no action runs
  u32 weaponFireStep = 0;   // 0 not begun, 11 fire, 12 flight, 13 impact, 14 damage, 15 done
  u32 weaponFireDelay = 0;
  u32 weaponFireTimer = 0;
  u32 shotDamage = 0, shotHullDamage = 0, shotShieldAbsorbed = 0;
  bool lastShotHit = false;
  std::vector<WeaponDamagePopup> weaponDamagePopups;

  f64 sectorAnimTime = 0;                      // seconds not yet turned into animation steps
  u32 decloakActive = 0, decloakProgress = 0;  // 0..120; 999 ends the fade at once
  u32 shipMoveActive = 0, shipMoveMode = 0, shipMoveCounter = 0;
  u32 shipMoveObject = 0;  // the ship that moves or decloaks
  i32 shipMoveDestX = 0, shipMoveDestY = 0;
  u32 launchFightersActive = 0, launchCarrier = 0, launchPhase = 0;  // phases 0, 21, 22, 23
};
extern CombatAction combatAction;

// Ends whatever runs, so that nothing waits for it any more.
void EndCombatAction();
