#include "galaxy/DoorSignals.h"

DoorSignals& GetDoorSignals() {
  static DoorSignals signals;
  return signals;
}
