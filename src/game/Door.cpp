#include "game/Door.h"

#include "app/CAsh.h"
#include "game/DoorSignals.h"

Door& GetDoor() {
  return *pAsh->door;
}

DoorSignals& GetDoorSignals() {
  static DoorSignals signals;
  return signals;
}
