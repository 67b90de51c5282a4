// Ships and orbitals that the colonies have finished during the turn.
#include <algorithm>

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/planets/Colony.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "game/turn/EndOfTurn.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

void ReportNewShip(u32 shipId, u32 planetId) {
  const std::string ship = ReadText(FindObject(shipId)->name), planet = GetPlanetName(planetId);
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  const std::shared_ptr<MessageLink> link = MakeShipLink(Screen::GalaxyMap, shipId);
  if (gameState.commandPointsEnabled && points && points->GetCommandPointsAvailable(GetPlayerId()) < 0) {
    const std::string text = FormatString(GetTurnMessageTemplate(TurnMessageId::ShipBuilt), ship, planet);
    AddTurnMessage(MessageCategory::Military, link, TurnMessageId::PlainText,
                   FormatString("%1% ({font colour='FF0000'}%2%{font colour='default'})", text,
                                commandPointText[CommandPointText::Negative]));
  } else {
    AddTurnMessage(MessageCategory::Military, link, TurnMessageId::ShipBuilt, ship, planet);
  }
  GetDoorSignals().statisticCounted.Emit("stat_overallShipsBuilt");
}

u32 PlaceNewObject(const SHIP_DESIGN& design, u32 planetId, DesignBranch branch) {
  const SHIP_DESIGN copy = design;
  return pAsh->CreateShip(copy, planetId, 0, 0, 0, 0, branch, 0, 0, TargetKind::None, nullptr);
}

void PlaceQueuedShips(u32 planetId, ShipType type) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  const DesignBranch branch = std::min(GetQueuedBranch(planet, type), DesignBranch::Offence);
  const auto index = std::size_t(ShipDesignIndex(planet.owner, type, branch));
  for (u32 left = std::min<u32>(planet.shipQueueCount[type], 100); left > 0; --left) {
    const u32 ship = PlaceNewObject(shipDesigns[index], planetId, branch);
    if (ship && planet.owner == GetPlayerId()) ReportNewShip(ship, planetId);
  }
  planet.shipQueueCount[type] = 0;
  planet.shipQueueRush[type] = 0;
}

}  // namespace

void PlaceFinishedObjects(u32 planetId) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  if (planet.blockadedThisTurn && planet.owner != GetPlayerId()) planet.colonisedThisTurn = 0;
  planet.blockadedThisTurn = 0;
  // Nobody keeps up what hangs above a colony that was lost in battle.
  if (planet.owner < 0) return ResetColony(planet.owner, planetId, true);
  if (planet.owner >= raceSlots) return;
  for (const ShipType type : allShipClasses) PlaceQueuedShips(planetId, type);
  const ByOrbital<RecordTable<SHIP_DESIGN>*> designs = {&stationDesigns, &shipyardsDesigns, &stargateDesigns};
  for (const Orbital k : allOrbitals) {
    if (planet.orbitalCompleted[k] != 1) continue;
    PlaceNewObject((*designs[k])[std::size_t(planet.owner)], planetId, DesignBranch::Invasion);
    planet.orbitalCompleted[k] = 0;
  }
}
