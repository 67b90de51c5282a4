// What buildings do, cost to keep and bring when they grow; the same for a ship design that a colony builds.
#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "data/LocaleManager.h"
#include "data/TextTables.h"
#include "fleet/CommandPoints.h"
#include "fleet/Designs.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "gui/Drawing.h"
#include "gui/Tooltip.h"
#include "race/BuildingPrices.h"
#include "race/RaceMoney.h"
#include "screens/planet/ColonyBuilding.h"
#include "screens/planet/ColonyTexts.h"
#include "screens/planet/PlanetScreen.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

namespace {

// Entries 10 and 11 of each are "Benefit" and "Maintenance".
const TextFields& GetLabels(int kind) {
  const TextFields* tables[] = {&tradeBuildingTitles,    &agricultureBuildingTitles, &researchBuildingTitles,
                                &industryBuildingTitles, &govBuildingTitles,         &entertainmentBuildingTitles};
  return kind <= entertainmentKind ? *tables[kind] : orbitalBuildingTitles;
}

std::string GetDescription(const ColonyBuilding& building) {
  const TextFields* tables[] = {&tradeBuildingInfo,    &agricultureBuildingInfo, &researchBuildingInfo,
                                &industryBuildingInfo, &governmentBuildingInfo,  &entertainmentBuildingInfo};
  if (building.IsCivilian()) return (*tables[building.kind])[static_cast<std::size_t>(building.GetLevel())];
  const auto slot = static_cast<std::size_t>(building.slot);
  return building.IsOrbital() ? orbitalsBuildingInfo[slot] : defenseBuildingInfo[slot];
}

std::string WrapDescription(const std::string& text) {
  constexpr int width = 300;
  CFontRender* font = pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr;
  const auto measure = [font](const std::string& line) { return static_cast<int>(MeasureWidth(font, line)); };
  return JoinWithLineBreaks(LayoutMarkupText(text, measure, width));
}

std::string DescribeBenefit(const ColonyBuilding& building, int levelOffset) {
  if (building.kind != stationKind || !gameState.commandPointsEnabled)
    return ReadText(building.GetRecord(levelOffset).info);
  return FormatString("+%1% %2%", FormatNumber(1, GetStarbaseCommandPoints(building.planet.owner)),
                      ToLowerCopy(specialAbilityEffectsText[17]));
}

// The missiles or beams that stand on the planet, with their level.
std::string DescribeWeapon(const ColonyBuilding& building) {
  const OBJ_DEF* object = FindLiveObject(building.planet.planetObjectId);
  if (!object) return {};
  constexpr u32 lastBeam = 15;
  const bool wantsBeam = building.kind == beamDefenseKind;
  const int slot = (object->weaponComponent[0] <= lastBeam) == wantsBeam && object->weaponComponent[0] != 0 ? 0 : 1;
  return FormatString("%1%:%2% %3%", sv_scanWindow[34], ToString(object->weaponLevel[slot]),
                      GetWeaponName(object->weaponComponent[slot], false));
}

std::string DescribeDesign(int race, u32 shipType, u32 number) {
  const SHIP_DESIGN& design = shipDesigns[((static_cast<u32>(race) * 4) + shipType) * 4 + number];
  TextGrid grid;
  std::size_t row = 0;
  if (gameState.commandPointsEnabled && pAsh->commandPointCollector) {
    const CommandPointCollector& points = *pAsh->commandPointCollector;
    const int free = points.GetCommandPointsAvailable(race) - points.GetQueuedCommandPoints(race);
    grid.SetCell(specialAbilityEffectsText[17], 0, row);
    grid.SetCell(FormatString(free < 0 ? "%1% ({font colour='FF0000'}%2%{font colour='default'})" : "%1% (%2%)",
                              ToString(IsDesignArmed(design) ? shipType + 1 : 0), ToString(free)),
                 1, row++);
  }
  grid.SetCell(shipBuildingTitles[2], 0, row);
  grid.SetCell(ToStringTrimmed(design.industry), 1, row++);
  grid.SetCell(orbitalBuildingTitles[11], 0, row);
  grid.SetCell(FormatMoney(GetDesignUpkeep(design, race)), 1, row++);
  grid.SetCell(planetviewTooltips[16], 0, row + 1);
  return FormatForTooltip(grid, 2);
}

}  // namespace

std::string GetBuildingTooltipText(int kind, u32 shipType, u32 design) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  if (kind < 0 || kind >= buildingKinds) return {};
  if (kind == shipQueueKind) return DescribeDesign(FindPlanet(planetId)->owner, shipType, design);
  const ColonyBuilding building(planetId, kind);
  const int level = building.GetLevel();
  TextGrid grid;
  constexpr u32 colony = 2;
  const bool needsColony = building.IsCivilian() && kind != governmentKind && level == 0;
  if (needsColony && building.planet.facilityLevel[governmentKind] < colony) {
    grid.SetCell(planetviewTooltips[10], 0, 0);
    return FormatForTooltip(grid, 2);
  }
  if (kind == governmentKind && level == 0) return {};
  grid.SetCell(WrapDescription(GetDescription(building)), 0, 0, false);
  if (level == 0) return FormatForTooltip(grid, 2);
  std::size_t row = 2;
  const bool isArmed = kind == missileDefenseKind || kind == beamDefenseKind;
  if (isArmed) grid.SetCell(DescribeWeapon(building), 0, row);
  if (building.IsCivilian()) grid.SetCell(FormatString("%1%:%2%", sv_scanWindow[34], ToString(level)), 0, row);
  if (isArmed || building.IsCivilian()) row += 2;
  const TextFields& labels = GetLabels(kind);
  grid.SetCell(labels[10], 0, row);
  grid.SetCell(DescribeBenefit(building, 0), 1, row);
  grid.SetCell(labels[11], 0, row + 1);
  grid.SetCell(FormatMoney(GetFacilityUpkeep(planetId, 0, kind)), 1, row + 1);
  return FormatForTooltip(grid, 2);
}

std::string GetUpgradePreviewText(int kind) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  if (kind < 0 || kind >= buildingKinds || kind == shipQueueKind) return {};
  const ColonyBuilding building(planetId, kind);
  const TextFields& labels = GetLabels(kind);
  TextGrid grid;
  std::size_t row = 0;
  if (building.IsCivilian()) {
    grid.SetCell(FormatString("%1%:%2%", sv_scanWindow[34], ToString(building.GetLevel() + 1)), 0, row);
    row += 2;
  }
  grid.SetCell(FormatString("%1%||%2%", labels[10], DescribeBenefit(building, 1)), 0, row++);
  grid.SetCell(FormatString("%1%|%2%", labels[11], FormatMoney(GetFacilityUpkeep(planetId, 1, kind))), 0, row++);
  if (!building.HasRoom())
    grid.SetCell(FormatString(planetviewTooltips[12], ToString(GetPlanetMaxBuildings(planetId))), 0, row + 1);
  return FormatForTooltip(grid, 0);
}

std::string FormatTurnsLeft(int turns) {
  const std::string count = turns > 999 ? "\u221e" : ToString(turns);
  const char* word = planetMiscTitles[turns == 1 ? 0 : 1];
  return FormatString(LocaleManager::Instance().IsLanguage("PL") ? "(%2%: %1%)" : "(%1% %2%)", count, word);
}

std::string GetProductionIncreaseText(bool isSet, i64 money, i32 price) {
  if (isSet) return FormatString("%1% %2%.%3%", planetMiscTitles[36], FormatMoney(price), planetMiscTitles[38]);
  const bool affordable = money >= price;
  const double amount = affordable ? price : static_cast<double>(price - money);
  return FormatString("%1% %2%.", planetMiscTitles[affordable ? 35 : 37], FormatMoney(amount));
}

}  // namespace planetview_helpers
