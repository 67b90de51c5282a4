#pragma once

#include "foundation/Connections.h"
#include "galaxy/ActionTarget.h"
#include "galaxy/Door.h"

// The door of a game without a window: nothing is in view, every picture is over at once, and nobody is asked.
class PlainDoor : public Door {
 public:
  PlainDoor();

  bool ShowsRounds() const override { return false; }
  bool FocusCamera(u32, TargetKind, int) override { return false; }
  bool IsAreaInView(i32, i32, i32, i32) override { return false; }
  float GetViewScale() const override { return 1; }
  ActionTarget FindTargetAt(i32, i32) override { return {}; }

  bool DrawWeaponFire(WeaponNumber, int, u32, TargetKind, bool) override { return true; }
  bool DrawMissileStrike(u32, TargetKind, bool) override { return true; }
  bool DrawBoardingShuttles(u32, TargetKind, int) override { return true; }
  bool DrawMovingShip(u32, i32, i32, float, bool) override { return true; }

  bool ShowCombatSelectionPrompt() override { return false; }
  bool ShowInvadeBombardPrompt(bool, bool) override { return false; }
  bool ShowCombatResultSummary() override { return false; }
  bool OpenInvasionScreen() override { return false; }

  bool IsCombatPromptShown(bool) const override { return false; }
  bool IsModalDialogueShown() const override { return false; }
  // A quest's dialogue holds up nothing but the next one, until somebody answers it.
  bool IsDialogueWindowTaken() const override { return questAsks_; }

 private:
  bool questAsks_ = false;
  Connections connections_;
};
