// The orders of columns whose cells have no text to compare.
#include <cstdlib>

#include "app/CAsh.h"
#include "fleet/planets/Colony.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "quest/QuestItems.h"
#include "race/CRace.h"
#include "screens/lists/grids/ManagementLists.h"

namespace ManagementLists {

using managed_interface::GetRowPlanet;

bool SectorSort::operator()(const RowPointer& a, const RowPointer& b) const {
  const auto place = [this](const DataRow& row) {
    std::vector<std::string> parts;
    SplitString(row.GetText(std::size_t(column)), parts, ',');
    const auto number = [&parts](std::size_t i) {
      return i < parts.size() ? std::strtol(parts[i].c_str(), nullptr, 10) : 0;
    };
    return std::pair(number(0), number(1));
  };
  return place(*a) < place(*b);
}

// --- Colonies

namespace {

// Higher levels first; among equals what is being worked on.
template <std::size_t count>
bool CompareFacility(const DataRow& a, const DataRow& b, const Building (&attributes)[count]) {
  const u32 planetA = GetRowPlanet(a), planetB = GetRowPlanet(b);
  for (const Building attribute : attributes) {
    const auto rank = [attribute](u32 planet) {
      return std::pair(quorvex_helpers::GetBuildingLevel(planet, attribute),
                       quorvex_helpers::IsWorkedOn(attribute, planet));
    };
    const auto rankA = rank(planetA), rankB = rank(planetB);
    if (rankA != rankB) return rankA > rankB;
  }
  return false;
}

}  // namespace

bool PlanetBuildingSort::operator()(const RowPointer& a, const RowPointer& b) const {
  return CompareFacility(*a, *b,
                         {Building::Trade, Building::Settlement, Building::Entertainment, Building::Farming,
                          Building::Industry, Building::Research});
}
bool PlanetOrbitalsSort::operator()(const RowPointer& a, const RowPointer& b) const {
  return CompareFacility(*a, *b, {Building::Shipyards, Building::Starbase, Building::Stargate});
}
bool PlanetDefencesSort::operator()(const RowPointer& a, const RowPointer& b) const {
  return CompareFacility(*a, *b, groundBuildings);
}

bool PlanetShipQueueSort::operator()(const RowPointer& a, const RowPointer& b) const {
  const PLANET_DEF *planetA = FindPlanet(GetRowPlanet(*a)), *planetB = FindPlanet(GetRowPlanet(*b));
  if (!planetA || !planetB) return false;
  for (const ShipType size : allShipClasses) {
    const bool hasA = planetA->shipQueueActive[size] > 0, hasB = planetB->shipQueueActive[size] > 0;
    if (hasA != hasB) return hasA;
  }
  return false;
}

// --- Planets

bool PlanetaryReportSort::operator()(const RowPointer& a, const RowPointer& b) const {
  const u32 idA = GetRowPlanet(*a), idB = GetRowPlanet(*b);
  const PLANET_DEF *planetA = FindPlanet(idA), *planetB = FindPlanet(idB);
  const CRace* race = FindRace(GetPlayerId());
  if (!planetA || !planetB || !race) return false;
  const bool showAll = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
  const bool visibleA = showAll || race->CanSeePlanetDetails(idA);
  const bool visibleB = showAll || race->CanSeePlanetDetails(idB);
  if (!visibleA || !visibleB) return visibleA != visibleB ? visibleA : idA < idB;
  const auto countReports = [](u32 planet) {
    const auto* items = FindQuestItemList("planetary", ToString(planet));
    return items ? items->size() : 0;
  };
  const std::size_t reportsA = countReports(idA), reportsB = countReports(idB);
  if (reportsA != reportsB) return reportsA > reportsB;
  if (reportsA > 0) return idA < idB;
  if (planetA->deposit != Deposit::None || planetB->deposit != Deposit::None)
    return planetA->deposit > planetB->deposit;
  if (planetA->specialId != Find::None || planetB->specialId != Find::None)
    return planetA->specialId > planetB->specialId;
  if (planetA->specialCategory != planetB->specialCategory) return planetA->specialCategory > planetB->specialCategory;
  return idA < idB;
}

ColonizerState GetColonizerState(u32 planetId) {
  const int race = GetPlayerId();
  const CRace* player = FindRace(race);
  if (!player) return ColonizerState::None;
  if (quorvex_helpers::FindColoniseOrder(race, planetId)) return ColonizerState::OnTheWay;
  const bool isAvailable = FindColonyObstacle(*player, planetId) == ColonyObstacle::None &&
                           quorvex_helpers::FindColoniseTaskForce(race, planetId, false);
  return isAvailable ? ColonizerState::Available : ColonizerState::None;
}

// Each state is looked up in the whole fleet, and a sort asks for it many times. All within one frame.
bool ColonizableSort::operator()(const RowPointer& a, const RowPointer& b) const {
  if (frame_ != frameNumber) states_.clear();
  frame_ = frameNumber;
  const auto getState = [this](u32 planetId) {
    const auto [entry, added] = states_.try_emplace(planetId);
    if (added) entry->second = GetColonizerState(planetId);
    return entry->second;
  };
  return getState(GetRowPlanet(*a)) > getState(GetRowPlanet(*b));
}

}  // namespace ManagementLists
