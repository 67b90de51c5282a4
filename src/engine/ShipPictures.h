// Which picture files show a ship, a design or a building. The empty text outside the tables.
#pragma once

#include <string>
#include <vector>

#include "foundation/Ids.h"

class CAsh;

// Ship class 0 to 3 or 5, picture 0 to 3.
std::string GetShipDesignImagePath(u32 picture, u32 race, u32 shipClass);
std::string GetShipThumbnailPath(u32 shipType, u32 picture, u32 race);
// In the race's own folder for the seat of government, category 4.
std::string GetBuildingImagePath(u32 race, const std::string& path, u32 category);
// The file of an object's animation that is shown now.
std::string GetShipAnimationFrameFile(u32 shipId);

// The ships' sheets in the sector view, by art race 0 to 26, class 0 to 3 and picture.
struct ShipSheet {
  std::string path;
  u32 pictures = 0;  // that exist
  int size = 0;      // of a frame, in texels
};
ShipSheet GetShipSheet(u32 artRace, u32 shipClass);

void SetUpShipAnimations(CAsh& game);
