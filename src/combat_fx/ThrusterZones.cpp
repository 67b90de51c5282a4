#include "combat_fx/ThrusterZones.h"

#include "app/CAsh.h"
#include "data/RaceTemplates.h"
#include "engine/AnimationSet.h"
#include "foundation/Files.h"
#include "game/GameState.h"

std::string GetThrusterZonePath(int artRace, ShipType shipType, u32 objectId) {
  const OBJ_DEF* ship = FindObject(objectId);
  const AnimationSet* picture = ship ? pAsh->FindShipAnimation(u32(artRace), shipType, ship->pictureIndex) : nullptr;
  if (!picture || picture->fileName.empty()) return "";
  const std::string folder = artRace < raceSlots ? quorvex_helpers::GetRaceFolder(artRace) : "";
  const std::string path =
      CombinePath(CombinePath(folder, "ships\\Thruster Zones"), quorvex_helpers::GetFileName(picture->fileName));
  return FileExists(path) ? path : "";
}
