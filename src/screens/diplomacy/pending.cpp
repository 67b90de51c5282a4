// Neutral stand-ins for what this folder still lacks.
#include "screens/diplomacy/RaceScreens.h"
#include "screens/diplomacy/Transmissions.h"

bool OpenPendingTransmission(CAsh&) {
  return false;
}
void DiplomacyView(CAsh&, int, int) {}
bool OpenCouncilIfDue(CAsh&) {
  return false;
}
