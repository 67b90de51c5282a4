// Neutral stand-ins for what this folder still lacks.
#include "game/ObjectExtension.h"

std::string ObjDef_Extension::GetThrusterZonePath(int, int, u32) const {
  return {};
}
