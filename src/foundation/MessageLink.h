// Where a click on a line of text leads.
#pragma once

#include <memory>

#include "foundation/Ids.h"
#include "foundation/ScreenId.h"

enum class ResearchField : i32;  // data/codes/ResearchField.h

// What a link names beside its screen. Saved as it stands.
enum class LinkType : u32 { ScreenOnly, Ship, Planet, Technology, Race, Sector };

// The record behind a clickable line; the text itself stays plain. Ids that the type doesn't use are 0.
struct MessageLink {
  LinkType type = LinkType::ScreenOnly;
  Screen screen = Screen::None;
  u32 shipId = 0, planetId = 0;
  int techId = 0;
  ResearchField techField{};
  int raceId = 0;
  int sector = 0, subSector = 0;
};

std::shared_ptr<MessageLink> MakeScreenLink(Screen screen);
std::shared_ptr<MessageLink> MakeShipLink(Screen screen, u32 shipId);
std::shared_ptr<MessageLink> MakePlanetLink(Screen screen, u32 planetId);
std::shared_ptr<MessageLink> MakeTechLink(Screen screen, int techId, ResearchField techField);
std::shared_ptr<MessageLink> MakeRaceLink(Screen screen, int raceId);
std::shared_ptr<MessageLink> MakeSectorLink(Screen screen, int sector, int subSector);
