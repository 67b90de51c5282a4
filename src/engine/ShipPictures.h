// Which picture files show a ship, a design, a building or a soldier. The empty text outside the tables.
#pragma once

#include <string>
#include <vector>

#include "data/codes/Building.h"
#include "data/codes/ShipType.h"
#include "foundation/Ids.h"

class CAsh;
struct OBJ_DEF;

// A class of ship or a station; picture 0 to 3.
std::string GetShipDesignImagePath(u32 picture, u32 race, ShipType shipClass);
std::string GetFighterPicture(u32 race);
// Of a shipyard, a station or a stargate. Only stargates and the Humans' orbitals turn; the others have one frame.
std::string GetOrbitalPicture(ShipType orbital, u32 race, u32 frame);
std::string GetShipThumbnailPath(ShipType shipType, u32 picture, u32 race);
// In the race's own folder for the seat of government, category 4.
std::string GetBuildingImagePath(u32 race, const std::string& path, Facility facility);
std::string GetSoldierPicture(int race);
// The file of an object's animation that is shown now.
std::string GetShipAnimationFrameFile(const OBJ_DEF& ship);

// The ships' sheets in the sector view, by art race 0 to 26, class and picture.
struct ShipSheet {
  std::string path;
  u32 pictures = 0;  // that exist
  int size = 0;      // of a frame, in texels
};
ShipSheet GetShipSheet(u32 artRace, ShipType shipClass);

void SetUpShipAnimations(CAsh& game);
