#include "screens/galaxy_map/task_force_panel/TaskForceStatus.h"

#include <map>
#include <set>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/task_force_panel/InfoLines.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

namespace galaxyMapView {

namespace {

// Where the ships of a task force are, by what the player calls it.
std::set<u32> FindOrbitedPlanets(u32 shipId) {
  std::set<u32> planets;
  const OBJ_DEF& ship = *FindObject(shipId);
  const STAR_DEF* star = FindStar(quorvex_helpers::GetSystemInSubSector(ship.sector, ship.subSector));
  if (!star) return planets;
  for (const u32 planetId : PlanetsOf(*star)) {
    if (IsAtPlanet(shipId, planetId)) planets.insert(planetId);
  }
  return planets;
}

std::string JoinPlanetNames(const std::set<u32>& planets) {
  std::string text;
  std::size_t left = planets.size();
  for (const u32 planetId : planets) {
    if (left-- == 1 && planets.size() > 1) text += planets.size() > 2 ? "and " : " and ";
    text += quorvex_helpers::GetPlanetName(planetId);
    if (left > 0 && planets.size() > 2) text += ", ";
  }
  return text;
}

// --- Rows

bool IsUnderWay(const TASKFORCE_DEF& taskForce) {
  return taskForce.order == Order::MoveToSector &&
         SubSector(taskForce.targetSector, taskForce.targetSubSector) != pAsh->GetCurrentSubSector();
}

std::string DescribeEta(u32 taskForceId, const TASKFORCE_DEF& taskForce) {
  const SubSector target(taskForce.targetSector, taskForce.targetSubSector);
  return DescribeTravelTime(GetTravelFigures(taskForceId, pAsh->GetCurrentSubSector(), target).turns);
}

std::string DescribeOrder(const TASKFORCE_DEF& taskForce, bool refitting) {
  return ordersText[refitting ? Order::Refit : taskForce.order] + quorvex_helpers::DescribeTaskForce(taskForce);
}

std::string DescribeAction(const TASKFORCE_DEF& taskForce) {
  if (taskForce.orderStep > 4 || taskForce.order > allOrders.back()) return "Error";
  const Order order = taskForce.order == Order::DefendAlly ? Order::DefendTarget : taskForce.order;  // reads the same
  return actionsText[GetStepAction(order, taskForce.orderStep)];
}

}  // namespace

void AddStatusRows(InfoLines& lines, u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  const std::vector<u32> ships = GetShips(taskForceId);
  const bool isOwn = IsOwnTaskForce(taskForceId), underWay = isOwn && IsUnderWay(taskForce);
  const auto& titles = GxyTfTitles;
  lines.SetCaptions({titles[TaskForceTitle::Name], titles[TaskForceTitle::Order], titles[TaskForceTitle::Action],
                     titles[TaskForceTitle::Troops], titles[TaskForceTitle::Supplies], titles[TaskForceTitle::Orbiting],
                     underWay ? titles[TaskForceTitle::Eta] : ""});
  lines.AddRow(titles[TaskForceTitle::Name], FormatString("%1% (%2%)", quorvex_helpers::GetTaskForceName(ships.front()),
                                                          ReadText(taskForce.identifier)));
  if (underWay) lines.AddRow(titles[TaskForceTitle::Eta], DescribeEta(taskForceId, taskForce));
  if (isOwn) {
    lines.AddRow(titles[TaskForceTitle::Order], DescribeOrder(taskForce, AnyShipBeingRefit(ships)));
    lines.AddRow(titles[TaskForceTitle::Action], DescribeAction(taskForce));
  }
  const TroopRoom troops = CountTroopsAt(taskForceId, 0);
  if (troops.capacity > 0) {
    lines.AddRow(titles[TaskForceTitle::Troops], ToString(troops.aboard) + "/" + ToString(troops.capacity));
  }
  if (isOwn && IsMobileShip(*FindObject(ships.front()))) {
    const u32 turns = taskForce.turnsOutOfSupply > 0 ? 0 : quorvex_helpers::GetSupplyRange(taskForceId, true);
    lines.AddRow(titles[TaskForceTitle::Supplies], ToString(turns) + " " + GxyMiscText[GalaxyMiscText::Turns]);
  }
  std::set<u32> orbited;
  for (const u32 shipId : ships) orbited.merge(FindOrbitedPlanets(shipId));
  if (!orbited.empty()) lines.AddRow(titles[TaskForceTitle::Orbiting], JoinPlanetNames(orbited));
}

void AddRelation(InfoLines& lines, u32 taskForceId) {
  const u32 lead = GetShips(taskForceId).front();
  const Relation relation = quorvex_helpers::GetPlayersRelationTo(int(FindObject(lead)->owner), lead);
  lines.AddBlankLine();
  lines.AddText(Capitalized(raceRelationNamesForSentence[relation]), hintColour);
}

// --- Hints

static const char* FindHint() {
  const u32 selectedId = view.selectedTaskForce;
  const TASKFORCE_DEF* selected = FindTaskForce(selectedId);
  const TASKFORCE_DEF* hovered = FindTaskForce(view.hoveredTaskForce);
  const bool sameOwner = selected && hovered && selected->owner == hovered->owner;
  if (sameOwner && view.pickedUpShip) return "Left Click to add to taskforce";
  if (sameOwner && selected != hovered) return "Hold ctrl and left click a taskforce to merge";
  return view.orderTargeting && IsMapUnderPointer() ? GetOrderPrompt(OrderKind::MoveTo) : nullptr;
}

static void AddCommandPoints(InfoLines& lines, u32 taskForceId) {
  if (!gameState.commandPointsEnabled || !pAsh->commandPointCollector) return;
  if (FindTaskForce(taskForceId)->tfType == TaskForceType::Starbase) return;
  lines.AddBlankLine();
  lines.AddText("Command Points: " + ToString(pAsh->commandPointCollector->GetTaskForceCommandPoints(taskForceId)),
                hintColour);
}

void AddRefusals(InfoLines& lines) {
  for (const std::string& message : view.commandMessages) lines.AddText(message, refusalColour);
}

bool AddHints(InfoLines& lines, u32 taskForceId, bool perFrame) {
  const u32 selected = view.selectedTaskForce, hovered = view.hoveredTaskForce;
  if (selected && hovered && selected != hovered && !perFrame) {
    lines.Restart();
    if (!IsOwnTaskForce(hovered)) return false;
  }
  if (const char* hint = FindHint()) {
    lines.AddBlankLine();
    lines.AddText(hint, hintColour);
  }
  const TaskForceHandle taskForce(taskForceId);
  if (selected == hovered && CanSelectedTaskForceReceiveOrders() && !AnyShipBeingRefit(taskForce.GetShipIds())) {
    lines.AddBlankLine();
    lines.AddText("Right click a sector to move", hintColour);
  }
  AddCommandPoints(lines, taskForceId);
  AddRefusals(lines);
  if (!taskForce.CanReceiveOrders()) {
    lines.AddText(objectListViewTitles[ObjectListText::InTransit], refusalColour);
    lines.AddText(objectListViewTitles[ObjectListText::NoCommunications], refusalColour);
  }
  return true;
}

// --- Troops that can be sent down or taken up

static std::string FormatTroops(u32 number) {
  return quorvex_helpers::FormatNumber(1, number);
}

static void AddOrbitTroopsLine(InfoLines& lines, u32 planetId, u32 count) {
  if (count == 0) return;
  const std::string planet = quorvex_helpers::GetPlanetName(planetId);
  lines.AddText(FormatString(GxyTfTitles[TaskForceTitle::TroopsInOrbit], planet, FormatTroops(count)), valueColour);
}

void AddTroopSummary(InfoLines& lines, u32 taskForceId) {
  const TroopRoom troops = CountTroopsAt(taskForceId, 0);
  if (troops.capacity == 0) return;
  const int player = GetPlayerId();
  std::map<u32, u32> inOrbit;  // by planet
  u32 elsewhere = 0;
  for (const u32 shipId : GetShips(taskForceId)) {
    const OBJ_DEF& ship = *FindObject(shipId);
    if (!quorvex_helpers::GetSystemInSubSector(ship.sector, ship.subSector)) continue;
    bool found = false;
    for (const u32 planetId : FindOrbitedPlanets(shipId)) {
      if (!IsOpenForTroops(planetId, player)) continue;
      inOrbit[planetId] += ship.soldiers;
      found = true;
    }
    if (!found) elsewhere += ship.soldiers;
  }
  lines.AddPair(GxyTfTitles[TaskForceTitle::TroopsRemaining],
                FormatTroops(troops.aboard) + "/" + FormatTroops(troops.capacity));
  for (const auto& [planetId, count] : inOrbit) AddOrbitTroopsLine(lines, planetId, count);
  if (elsewhere == 0) return;
  lines.AddText(FormatString(GxyTfTitles[TaskForceTitle::TroopsElsewhere], FormatTroops(elsewhere)), valueColour);
  lines.AddText("Note: Only troops in orbit can be deployed", valueColour);
}

}  // namespace galaxyMapView
