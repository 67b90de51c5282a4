#include "foundation/MessageLink.h"

std::shared_ptr<MessageLink> MakeScreenLink(Screen screen) {
  return std::make_shared<MessageLink>(MessageLink{.type = LinkType::ScreenOnly, .screen = screen});
}

std::shared_ptr<MessageLink> MakeShipLink(Screen screen, u32 shipId) {
  return std::make_shared<MessageLink>(MessageLink{.type = LinkType::Ship, .screen = screen, .shipId = shipId});
}

std::shared_ptr<MessageLink> MakePlanetLink(Screen screen, u32 planetId) {
  return std::make_shared<MessageLink>(MessageLink{.type = LinkType::Planet, .screen = screen, .planetId = planetId});
}

std::shared_ptr<MessageLink> MakeTechLink(Screen screen, int techId, ResearchField techField) {
  return std::make_shared<MessageLink>(
      MessageLink{.type = LinkType::Technology, .screen = screen, .techId = techId, .techField = techField});
}

std::shared_ptr<MessageLink> MakeRaceLink(Screen screen, int raceId) {
  return std::make_shared<MessageLink>(MessageLink{.type = LinkType::Race, .screen = screen, .raceId = raceId});
}

std::shared_ptr<MessageLink> MakeSectorLink(Screen screen, int sector, int subSector) {
  return std::make_shared<MessageLink>(
      MessageLink{.type = LinkType::Sector, .screen = screen, .sector = sector, .subSector = subSector});
}
