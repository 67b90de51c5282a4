// The program's door as it answers once there is a sector screen: the player is asked about combats.
#pragma once

#include "app/ScreenDoor.h"

class WatchedDoor : public ScreenDoor {
 public:
  using ScreenDoor::ScreenDoor;
  bool ShowsRounds() const override { return true; }
};
