// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/presentation/InvasionScene.h"
#include "screens/presentation/Presentations.h"

void BroadcastView() {
  pAsh->PlayNextPresentation();  // no news: what comes after them
}
bool OpenInvasionScreen() {
  return false;
}
void BuildInvasionScene() {}
void UnloadInvasionUnitTextures() {}
bool OpenBroadcastIfDue(CAsh&) {
  return false;
}
