// The second column of a planet's row in the system panel, and who lives and fights there.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/PlanetThreats.h"
#include "screens/common/PlanetTexts.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/system_panel/PlanetClicks.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/system_panel/SystemSheet.h"
#include "screens/galaxy_map/system_panel/TroopArrows.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

using quorvex_helpers::FormatNumber;

// --- Troops of the task force that is shown

static std::shared_ptr<ImageButton> MakeArrow(SystemSheet& sheet, ArtCell cell, GuiControlCallback& callback,
                                              u32 planetId) {
  auto arrow = std::make_shared<ImageButton>(GetCell(cell), GetCell(cell, ArtState::hovered),
                                             GetCell(cell, ArtState::pressed), GetButtonTexture());
  arrow->SetWidth(arrow->GetWidth() * sheet.scale);
  arrow->SetHeight(arrow->GetHeight() * sheet.scale);
  arrow->SetMouseButtonCallback(&callback);
  arrow->SetUserValue(planetId, 0);
  arrow->SetLayerOffset(2);
  sheet.info.AddChild(arrow);
  return arrow;
}

static void AddTroopArrows(SystemSheet& sheet, u32 planetId, Label& count) {
  const auto unload = MakeArrow(sheet, ArtCell::SmallUp, TroopManagementClickCallback::unload, planetId);
  const auto load = MakeArrow(sheet, ArtCell::SmallDown, TroopManagementClickCallback::load, planetId);
  const float x = sheet.width - unload->GetWidth(), y = sheet.y - sheet.rowHeight / 2;
  unload->SetPosition(x, y);
  load->SetPosition(x, y + 19 * sheet.scale);
  TroopWidget& widget = systemPanel.troopWidgets[planetId];
  widget = {planetId, unload, load, &count, GetShips(sheet.taskForceId)};
  ShowTroopArrows(widget, sheet.taskForceId);
}

static bool CanMoveTroops(const SystemSheet& sheet, u32 planetId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(sheet.taskForceId);
  return taskForce && taskForce->owner < raceSlots && IsOwnTaskForce(sheet.taskForceId) &&
         IsOpenForTroops(planetId, int(taskForce->owner)) && CountTroopsAt(sheet.taskForceId, planetId).capacity > 0;
}

static void AddTroops(SystemSheet& sheet, u32 planetId, float x) {
  sheet.AddLine(x, sheet.font11, GxyTfTitles[TaskForceTitle::Troops], shipColour, 0).SetLayerOffset(2);
  const u32 count = FindPlanet(planetId)->troops[FindTaskForce(sheet.taskForceId)->owner];
  Label& label = sheet.AddLine(x, sheet.font10, FormatNumber(1, count), plainColour, 0);
  label.SetLayerOffset(2);
  if (view.pendingOrder == OrderKind::RedeployTroops) AddTroopArrows(sheet, planetId, label);
}

void AddPlanetStatus(SystemSheet& sheet, u32 planetId, float x) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const auto add = [&](const std::string& text, u32 colour) {
    sheet.AddLine(x, sheet.font10, text, colour, 0).SetLayerOffset(2);
  };
  if (planet.owner < 0) {
    add(planetTypes[planet.climate], plainColour);
    return;
  }
  if (CanMoveTroops(sheet, planetId)) {
    AddTroops(sheet, planetId, x);
    return;
  }
  add(quorvex_helpers::GetRacePluralName(planet.owner), shipColour);
  if (quorvex_helpers::IsPlanetDefended(planetId, true)) add(GxyMiscText[GalaxyMiscText::Defended], plainColour);
  if (quorvex_helpers::FindThreatsToPlanet(planetId)) add(GxyMiscText[GalaxyMiscText::Blockaded], plainColour);
}

// --- Who lives there

// The soldiers of the races that stand to the owner as asked, under a heading with their sum.
static std::string ListSoldiers(const PLANET_DEF& planet, GalaxyTitle heading, bool defends) {
  const CRace* owner = FindRace(planet.owner);
  if (!owner) return {};  // nothing there is defended or attacked
  u64 sum = 0;
  std::string lines;
  for (int race = 0; race < raceSlots; ++race) {
    const u32 troops = planet.troops[race];
    if (!pAsh->races[race] || troops == 0) continue;
    const bool isDefender = race == planet.owner || owner->GetRelation(race) <= Relation::Neutral;
    if (isDefender != defends) continue;
    sum += troops;
    lines += FormatString("`|%1% %2% (%3%)", FormatNumber(1, troops), "Soldiers", quorvex_helpers::GetRaceName(race));
  }
  if (sum == 0) return {};
  return FormatString("``{font colour='FFCC33'}%1% (%2%){font colour='default'}", GxyTitles[heading],
                      FormatNumber(1, double(sum))) +
         lines;
}

std::string DescribePopulation(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  constexpr double thousand = 1000;
  return FormatString("{font colour='%1%'}%3% (%2%):{font colour='default'} %4%/%5%", ToHexString(0xff7bcaf9),
                      quorvex_helpers::GetRaceName(planet.populationRace), "Population",
                      FormatNumber(1, planet.population * thousand), DescribeCapacity(GetPlayer(), planetId)) +
         ListSoldiers(planet, GalaxyTitle::Defenders, true) + ListSoldiers(planet, GalaxyTitle::Attackers, false);
}

}  // namespace galaxyMapView
