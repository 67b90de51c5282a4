// What the rules ask of whoever shows the game, and what they wait for. What they only tell is a signal
// (galaxy/DoorSignals.h). A game object begins with the plain door; the program installs its own with its window.
#pragma once

#include <memory>

#include "data/Records.h"

struct ActionTarget;

class Door {
 public:
  virtual ~Door() = default;

  // --- The sector view. Areas are galaxy units, points are view pixels from the view's corner.

  // Whether somebody steps moves and shots frame by frame. If not, the rules finish each at once.
  virtual bool ShowsRounds() const = 0;
  // Opens the view if need be. True: the camera has a way to go to the target.
  virtual bool FocusCamera(u32 targetId, TargetKind kind, int previewMode) = 0;
  virtual bool IsAreaInView(i32 x, i32 y, i32 width, i32 height) = 0;  // any part of it
  virtual float GetViewScale() const = 0;                              // 1: a view pixel is a pixel
  virtual ActionTarget FindTargetAt(i32 x, i32 y) = 0;

  // --- Pictures that a battle waits for. Each draws one frame; a shot's answers true when its picture is over.

  virtual bool DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind,
                              bool shieldHit) = 0;
  virtual bool DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit) = 0;
  virtual bool DrawBoardingShuttles(u32 targetId, TargetKind targetKind, int shuttles) = 0;
  // Shifted by view pixels from where the ship stands; a jump's progress runs from 0 to 1. False: it has no picture.
  virtual bool DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust) = 0;

  // --- The player's word. True: the player has it, and the rules wait. False: they decide as for a computer race.

  virtual bool ShowCombatSelectionPrompt() = 0;
  virtual bool ShowInvadeBombardPrompt(bool canInvade, bool canBombard) = 0;
  virtual bool ShowCombatResultSummary() = 0;
  virtual bool OpenInvasionScreen() = 0;

  virtual bool IsCombatPromptShown(bool countFadingOut) const = 0;
  virtual bool IsModalDialogueShown() const = 0;
  virtual bool IsDialogueWindowTaken() const = 0;  // also while it fades: a quest's dialogue has to wait
};

// The door of the game object.
Door& GetDoor();
