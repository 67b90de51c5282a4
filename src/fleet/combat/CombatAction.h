// What a ship does in battle just now: an attack weapon by weapon, a boarding, a move, a fighter launch or a decloak.
// One thing runs at a time. The sector screen advances it frame by frame and shows it; an unseen battle runs the same
// steps in one go.
#pragma once

#include <vector>

#include "data/Records.h"
#include "fleet/rounds/ActionMode.h"

struct WeaponDamagePopup {  // the figures of one shot, waiting to be shown beside the target
  u32 shieldDamage = 0, preArmourDamage = 0, hullDamage = 0;
  WeaponEffect property = WeaponEffect::None;
  u32 targetId = 0;
  TargetKind targetKind = TargetKind::None;
  u32 age = 0;
  f64 ageTimer = 0;
};

enum class MovePhase : u32 { Idle, Jump, Start, Turn, Glide, Arrived, Settle };

// Of one weapon slot's shot, or of a boarding.
enum class FireStep : u32 { NotBegun, Fire = 11, Flight, Impact, Damage, Done };

enum class LaunchPhase : u32 { Begun, FirstSquadron = 21, MoreSquadrons, Over };

struct CombatAction {
  ActionMode actionMode = ActionMode::None;
  u8 commandPanelPage = 0;
  u32 actionTargetId = 0;
  TargetKind actionTargetKind = TargetKind::None;

  i32 weaponFireSlot = -1;  // 0..7, -1: no action runs
  FireStep weaponFireStep = FireStep::NotBegun;
  u32 weaponFireTimer = 0;
  u32 shotDamage = 0, shotHullDamage = 0, shotShieldAbsorbed = 0;
  bool lastShotHit = false;
  bool shotPierces = false;        // shields; rolled once, for picture, sound and damage
  bool shotAwaitsDecloak = false;  // it has passed the firing tests
  std::vector<WeaponDamagePopup> weaponDamagePopups;

  f64 sectorAnimTime = 0;                      // seconds not yet turned into animation steps
  u32 decloakActive = 0, decloakProgress = 0;  // 0..120; 999 ends the fade at once
  u32 shipMoveActive = 0, shipMoveCounter = 0;
  MovePhase shipMoveMode = MovePhase::Idle;
  u32 shipMoveObject = 0;  // the ship that moves or decloaks
  i32 shipMoveDestX = 0, shipMoveDestY = 0;
  u32 launchFightersActive = 0, launchCarrier = 0;
  LaunchPhase launchPhase = LaunchPhase::Begun;
};
extern CombatAction combatAction;

// With the first weapon slot.
void BeginCombatAction(FireStep step);
// Ends whatever runs, so that nothing waits for it any more, and the command that it came from.
void EndCombatAction();
