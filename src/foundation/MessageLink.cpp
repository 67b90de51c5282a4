#include "foundation/MessageLink.h"

std::shared_ptr<MessageLink> MakeScreenLink(Screen screen) {
  return std::make_shared<MessageLink>(MessageLink{.type = 0, .screen = screen});
}

std::shared_ptr<MessageLink> MakeShipLink(Screen screen, u32 shipId) {
  return std::make_shared<MessageLink>(MessageLink{.type = 1, .screen = screen, .shipId = shipId});
}

std::shared_ptr<MessageLink> MakePlanetLink(Screen screen, u32 planetId) {
  return std::make_shared<MessageLink>(MessageLink{.type = 2, .screen = screen, .planetId = planetId});
}

std::shared_ptr<MessageLink> MakeTechLink(Screen screen, int techId, int techField) {
  return std::make_shared<MessageLink>(
      MessageLink{.type = 3, .screen = screen, .techId = techId, .techField = techField});
}

std::shared_ptr<MessageLink> MakeRaceLink(Screen screen, int raceId) {
  return std::make_shared<MessageLink>(MessageLink{.type = 4, .screen = screen, .raceId = raceId});
}

std::shared_ptr<MessageLink> MakeSectorLink(Screen screen, int sector, int subSector) {
  return std::make_shared<MessageLink>(
      MessageLink{.type = 5, .screen = screen, .sector = sector, .subSector = subSector});
}
