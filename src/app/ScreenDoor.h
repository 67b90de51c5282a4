// The door of the program with its window: hands what the rules ask and tell to the screens, the sound and the
// achievements. It decides and draws nothing itself.
#pragma once

#include "foundation/Connections.h"
#include "galaxy/Door.h"

class CAsh;

class ScreenDoor : public Door {
 public:
  explicit ScreenDoor(CAsh& game);

  bool ShowsRounds() const override;
  bool FocusCamera(u32 targetId, TargetKind kind, int previewMode) override;
  bool IsAreaInView(i32 x, i32 y, i32 width, i32 height) override;
  float GetViewScale() const override;
  ActionTarget FindTargetAt(i32 x, i32 y) override;

  bool DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind,
                      bool shieldHit) override;
  bool DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit) override;
  bool DrawBoardingShuttles(u32 targetId, TargetKind targetKind, int shuttles) override;
  bool DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust) override;

  bool ShowCombatSelectionPrompt() override;
  bool ShowInvadeBombardPrompt(bool canInvade, bool canBombard) override;
  bool ShowCombatResultSummary() override;
  bool OpenInvasionScreen() override;
  bool IsCombatPromptShown(bool countFadingOut) const override;
  bool IsModalDialogueShown() const override;
  bool IsDialogueWindowTaken() const override;

 private:
  void ConnectSound();
  void ConnectSectorView();
  void ConnectTurn();
  void ConnectAffairs();

  CAsh& game_;
  Connections connections_;
};
