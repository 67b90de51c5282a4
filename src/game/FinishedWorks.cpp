// Ships and orbitals that the colonies have finished during the turn.
#include <algorithm>

#include "data/DesignTables.h"
#include "engine/SteamAchievementManager.h"
#include "fleet/CommandPoints.h"
#include "foundation/Text.h"
#include "game/EndOfTurn.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

void ReportNewShip(u32 shipId, u32 planetId) {
  const std::string text =
      FormatString("%1% has been built at %2%.", ReadText(FindObject(shipId)->name), GetPlanetName(planetId));
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  const std::shared_ptr<MessageLink> link = MakeShipLink(18, shipId);
  if (gameState.commandPointsEnabled && points && points->GetCommandPointsAvailable(int(pAsh->playerRaceId)) < 0) {
    AddTurnMessage("Military", link, 37,
                   FormatString("%1% ({font colour='FF0000'}%2%{font colour='default'})", text,
                                std::string("Negative Command Points")));
  } else {
    AddTurnMessage("Military", link, 12, ReadText(FindObject(shipId)->name), GetPlanetName(planetId));
  }
  SteamAchievementManager::Instance().IncrementStat("stat_overallShipsBuilt");
}

u32 PlaceNewObject(const SHIP_DESIGN& design, u32 planetId, u8 slot) {
  const SHIP_DESIGN copy = design;
  return pAsh->CreateShip(copy, planetId, 0, 0, 0, 0, slot, 0, 0, 0, nullptr);
}

void PlaceQueuedShips(u32 planetId, int type) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  const u32 slot = std::min<u32>(planet.shipQueueDesign[type], 3);
  const std::size_t index = std::size_t(planet.owner) * 16 + std::size_t(type) * 4 + slot;
  for (u32 left = std::min<u32>(planet.shipQueueCount[type], 100); left > 0; --left) {
    const u32 ship = PlaceNewObject(shipDesigns[index], planetId, u8(slot));
    if (ship && planet.owner == int(pAsh->playerRaceId)) ReportNewShip(ship, planetId);
  }
  planet.shipQueueCount[type] = 0;
  planet.shipQueueRush[type] = 0;
}

}  // namespace

void PlaceFinishedObjects(u32 planetId) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  if (planet.blockadedThisTurn && planet.owner != int(pAsh->playerRaceId)) planet.colonisedThisTurn = 0;
  planet.blockadedThisTurn = 0;
  if (planet.owner < 0 || planet.owner >= raceSlots) return;
  for (int type = 0; type < 4; ++type) PlaceQueuedShips(planetId, type);
  RecordTable<SHIP_DESIGN>* const designs[] = {&stationDesigns, &shipyardsDesigns, &stargateDesigns};
  for (int k = 0; k < 3; ++k) {
    if (planet.orbitalCompleted[k] != 1) continue;
    PlaceNewObject((*designs[k])[std::size_t(planet.owner)], planetId, 0);
    planet.orbitalCompleted[k] = 0;
  }
}
