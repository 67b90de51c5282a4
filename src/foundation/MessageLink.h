// Where a click on a line of text leads.
#pragma once

#include <memory>

#include "foundation/Ids.h"
#include "foundation/ScreenId.h"

// The record behind a clickable line; the text itself stays plain. Ids that the type doesn't use are 0.
struct MessageLink {
  int type = 0;  // 0 screen only, 1 ship, 2 planet, 3 technology, 4 race, 5 sector
  Screen screen = Screen::None;
  u32 shipId = 0, planetId = 0;
  int techId = 0, techField = 0;
  int raceId = 0;
  int sector = 0, subSector = 0;
};

std::shared_ptr<MessageLink> MakeScreenLink(Screen screen);
std::shared_ptr<MessageLink> MakeShipLink(Screen screen, u32 shipId);
std::shared_ptr<MessageLink> MakePlanetLink(Screen screen, u32 planetId);
std::shared_ptr<MessageLink> MakeTechLink(Screen screen, int techId, int techField);
std::shared_ptr<MessageLink> MakeRaceLink(Screen screen, int raceId);
std::shared_ptr<MessageLink> MakeSectorLink(Screen screen, int sector, int subSector);
