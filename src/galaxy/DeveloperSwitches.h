// The sixteen switches of the developer panel. They last as long as the game object and are not saved.
#pragma once

enum class DeveloperSwitch {
  TacticalCombat,  // on: the rounds are decided unseen
  InterruptAllMyShips,
  ShowAllMyShips,
  ShowShipsOutOfView,
  CameraFocus,
  AutoHit,
  FastAnim,
  DisableMoveAnimations,
  ShowAllTaskforces,
  ShowAllStars,
  ShipAi,  // this and the next three: on takes it away
  DiplomacyAi,
  DiplomacyVideo,
  DiplomacyAntiAnnoy,
  SuperEconomy,
  SuperResearch,
};

bool IsDeveloperSwitchOn(DeveloperSwitch which);
void SetDeveloperSwitch(DeveloperSwitch which, bool on);
