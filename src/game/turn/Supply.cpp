// Supply at a turn's end: a task force that reaches a planet of its own side, one with nobody hostile around it, is
// reloaded and repaired; the others count the turns.
#include "app/CAsh.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/SupplyRange.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "game/turn/EndOfTurn.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

void RefreshShips(const TASKFORCE_DEF& taskForce, bool resupply, bool newTurn) {
  for (const u32 id : ShipsOf(taskForce)) UpdateShipMovement(id, resupply, newTurn);
}

void MarkSupplied(TASKFORCE_DEF& taskForce) {
  taskForce.inSupply = 1;
  taskForce.lastSupplyTurn = gameState.turn;
  taskForce.turnsOutOfSupply = 0;
}

void UpdateSupply(u32 id, const OBJ_DEF& lead, SupplySources& sources) {
  TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
  const u32 distance = sources.GetDistance(taskForce.owner, {lead.sector, lead.subSector});
  if (GetSupplyRange(id, false) >= distance) {
    MarkSupplied(taskForce);
    RefreshShips(taskForce, true, true);
  } else if (gameState.turn != firstYear) {
    ++taskForce.turnsOutOfSupply;
    RefreshShips(taskForce, false, true);
  }
}

// --- Reports to the player

// The upgraded ground defences of a planet, "" when it has none.
std::string DescribeDefences(const PLANET_DEF& planet) {
  const std::string missiles = planet.defenceLevel[Defence::Missiles]
                                   ? GetPlanetDefenceName(Defence::Missiles, planet.defenceLevel[Defence::Missiles])
                                   : "";
  const std::string beams = planet.defenceLevel[Defence::Beams]
                                ? GetPlanetDefenceName(Defence::Beams, planet.defenceLevel[Defence::Beams])
                                : "";
  return missiles.empty() || beams.empty() ? missiles + beams : missiles + ", " + beams;
}

void ReportUpgrade(const TASKFORCE_DEF& taskForce, const OBJ_DEF& lead) {
  const PLANET_DEF* planet = lead.shipType == ShipType::Planet ? FindPlanet(lead.planetId) : nullptr;
  if (!planet) {
    AddTurnMessage(MessageCategory::Military, MakeShipLink(Screen::GalaxyMap, taskForce.ships[0]),
                   TurnMessageId::Upgraded, ReadText(taskForce.identifier), ReadText(taskForce.name));
    return;
  }
  const std::string defences = DescribeDefences(*planet);
  if (defences.empty()) return;
  AddTurnMessage(MessageCategory::Military, MakePlanetLink(Screen::Planet, lead.planetId), TurnMessageId::Upgraded,
                 defences, GetPlanetName(lead.planetId));
}

void PostReports(u32 id, const OBJ_DEF& lead) {
  TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
  TaskForceExtension& extension = GetTaskForceExtension(id);
  const auto post = [&](TurnMessageId messageId, const std::string& planet = "") {
    AddTurnMessage(MessageCategory::Military, MakeShipLink(Screen::GalaxyMap, taskForce.ships[0]), messageId,
                   ReadText(taskForce.identifier), ReadText(taskForce.name), planet);
  };
  if (taskForce.refitFlag) post(TurnMessageId::Refitted);
  if (taskForce.upgradedFlag) ReportUpgrade(taskForce, lead);
  if (taskForce.repairedFlag) post(TurnMessageId::Repaired);
  if (extension.troopSupplyPlanet) post(TurnMessageId::TroopsTakenOn, GetPlanetName(extension.troopSupplyPlanet));
  if (extension.fighterSupplyPlanet) post(TurnMessageId::FightersTakenOn, GetPlanetName(extension.fighterSupplyPlanet));
  taskForce.refitFlag = taskForce.upgradedFlag = taskForce.repairedFlag = taskForce.inSupply = 0;
  extension.troopSupplyPlanet = extension.fighterSupplyPlanet = 0;
}

}  // namespace

void SettleSupply() {
  SupplySources sources;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    const OBJ_DEF* lead = taskForce.shipCount > 0 ? FindObject(taskForce.ships[0]) : nullptr;
    if (!lead) continue;
    if (taskForce.owner >= u32(raceSlots)) {
      MarkSupplied(taskForce);
      RefreshShips(taskForce, true, false);
      continue;
    }
    UpdateSupply(id, *lead, sources);
    taskForce.speed = GetTaskForceMinSpeed(id);
    GetTaskForceExtension(id).supplyRange = sources.GetRangeMap(taskForce.owner, GetSupplyRange(id, false));
    if (taskForce.owner == pAsh->playerRaceId) PostReports(id, *lead);
  }
}
