// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "fleet/TacticalRound.h"
#include "screens/sector/CameraFocus.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/ShipSprites.h"
#include "screens/sector/WeaponSounds.h"

void SectorCamera::MoveTo(i32, i32, float) {}
void SectorCamera::SetZoom(float, bool, float) {}
void SectorCamera::Step(float) {}
bool SectorCamera::IsRectVisible(i32, i32, i32, i32, bool, bool) {
  return false;
}

bool HasSectorScreen() {
  return false;
}
void CAsh::SectorInitCamera() {}
void CAsh::SectorView(int) {}
void CAsh::LoadSector() {}
ActionTarget CAsh::SectorHitTest(i32, i32, const std::function<bool(u32, TargetKind)>&) {
  return {};
}

bool DrawMovingShip(u32, i32, i32, float, bool) {
  return true;
}

std::string& MakeWeaponSoundName(Mount, WeaponSound, std::string& name, WeaponTech) {
  name.clear();
  return name;
}
