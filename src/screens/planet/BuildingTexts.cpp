#include "screens/planet/BuildingTexts.h"

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/Drawing.h"
#include "gui/Tooltip.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/money/RaceMoney.h"
#include "screens/common/HoverTexts.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

namespace {

std::string GetDescription(const ColonyBuilding& building) {
  const auto tables = ListAllCodes<ByFacility<const decltype(tradeBuildingInfo)*>>(
      &tradeBuildingInfo, &agricultureBuildingInfo, &researchBuildingInfo, &industryBuildingInfo,
      &governmentBuildingInfo, &entertainmentBuildingInfo);
  if (building.IsCivilian()) return (*tables[FacilityOf(building.kind)])[std::size_t(building.GetLevel())];
  return building.IsOrbital() ? orbitalsBuildingInfo[GetWorkEntry(OrbitalOf(building.kind))]
                              : defenseBuildingInfo[DefenceOf(building.kind)];
}

std::string WrapDescription(const std::string& text) {
  constexpr int width = 300;
  CFontRender* font = pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr;
  const auto measure = [font](const std::string& line) { return int(MeasureWidth(font, line)); };
  return JoinWithLineBreaks(LayoutMarkupText(text, measure, width));
}

std::string DescribeBenefit(const ColonyBuilding& building, int levelOffset) {
  if (building.kind != Building::Starbase || !gameState.commandPointsEnabled)
    return ReadText(building.GetRecord(levelOffset).info);
  return FormatString("+%1% %2%", FormatNumber(1, GetStarbaseCommandPoints(building.planet.owner)),
                      ToLowerCopy(specialAbilityEffectsText[AbilityEffectText::CommandPoints]));
}

// The missiles or beams that stand on the planet, with their level.
std::string DescribeWeapon(const ColonyBuilding& building) {
  const OBJ_DEF* object = FindLiveObject(building.planet.planetObjectId);
  if (!object) return {};
  const int slot = GetDefenceSlot(*object, DefenceOf(building.kind));
  return FormatString("%1%:%2% %3%", sv_scanWindow[ScanText::Level], ToString(object->weaponLevel[slot]),
                      GetWeaponName(object->weaponComponent[slot], false));
}

}  // namespace

const char* GetBuildingLabel(Building kind, BuildingText text) {
  const auto tables = ListAllCodes<ByFacility<const decltype(tradeBuildingTitles)*>>(
      &tradeBuildingTitles, &agricultureBuildingTitles, &researchBuildingTitles, &industryBuildingTitles,
      &govBuildingTitles, &entertainmentBuildingTitles);
  return IsFacility(kind) ? (*tables[FacilityOf(kind)])[text] : orbitalBuildingTitles[text];
}

std::string GetQueuedDesignText(int race, ShipType shipClass, DesignBranch branch) {
  const SHIP_DESIGN& design = GetRaceDesign(race, shipClass, branch);
  TextGrid grid;
  std::size_t row = 0;
  if (gameState.commandPointsEnabled && pAsh->commandPointCollector) {
    const CommandPointCollector& points = *pAsh->commandPointCollector;
    const int free = points.GetCommandPointsAvailable(race) - points.GetQueuedCommandPoints(race);
    grid.SetCell(specialAbilityEffectsText[AbilityEffectText::CommandPoints], 0, row);
    grid.SetCell(FormatString(free < 0 ? "%1% ({font colour='FF0000'}%2%{font colour='default'})" : "%1% (%2%)",
                              ToString(GetDesignCommandPoints(design)), ToString(free)),
                 1, row++);
  }
  grid.SetCell(shipBuildingTitles[ShipBuildingText::Industry], 0, row);
  grid.SetCell(ToStringTrimmed(design.industry), 1, row++);
  grid.SetCell(orbitalBuildingTitles[BuildingText::Maintenance], 0, row);
  const i64 upkeep = WithGovernmentPercent(GetDesignUpkeep(design, race), race, GovernmentEffect::MaintenanceCosts);
  grid.SetCell(FormatMoney(double(upkeep)), 1, row++);
  grid.SetCell(planetviewTooltips[PlanetTooltip::ClickToSwitch], 0, row + 1);
  return FormatForTooltip(grid, 2);
}

std::string GetBuildingTooltipText(u32 planetId, Building kind) {
  const ColonyBuilding building(planetId, kind);
  const int level = building.GetLevel();
  TextGrid grid;
  const bool needsColony = building.IsCivilian() && kind != Building::Settlement && level == 0;
  if (needsColony && building.planet.facilityLevel[Facility::Settlement] < colonyLevel) {
    grid.SetCell(planetviewTooltips[PlanetTooltip::ColonyNeeded], 0, 0);
    return FormatForTooltip(grid, 2);
  }
  if (kind == Building::Settlement && level == 0) return {};
  grid.SetCell(WrapDescription(GetDescription(building)), 0, 0, false);
  if (level == 0) return FormatForTooltip(grid, 2);
  std::size_t row = 2;
  const bool isArmed = IsDefence(kind) && IsArmed(DefenceOf(kind));
  if (isArmed) grid.SetCell(DescribeWeapon(building), 0, row);
  if (building.IsCivilian())
    grid.SetCell(FormatString("%1%:%2%", sv_scanWindow[ScanText::Level], ToString(level)), 0, row);
  if (isArmed || building.IsCivilian()) row += 2;
  grid.SetCell(GetBuildingLabel(kind, BuildingText::Benefit), 0, row);
  grid.SetCell(DescribeBenefit(building, 0), 1, row);
  grid.SetCell(GetBuildingLabel(kind, BuildingText::Maintenance), 0, row + 1);
  grid.SetCell(FormatMoney(GetFacilityUpkeep(planetId, 0, kind)), 1, row + 1);
  return FormatForTooltip(grid, 2);
}

std::string GetUpgradePreviewText(u32 planetId, Building kind) {
  const ColonyBuilding building(planetId, kind);
  TextGrid grid;
  std::size_t row = 0;
  if (building.IsCivilian()) {
    grid.SetCell(FormatString("%1%:%2%", sv_scanWindow[ScanText::Level], ToString(building.GetLevel() + 1)), 0, row);
    row += 2;
  }
  grid.SetCell(GetBuildingLabel(kind, BuildingText::Benefit), 0, row);
  grid.SetCell(DescribeBenefit(building, 1), 1, row++);
  grid.SetCell(GetBuildingLabel(kind, BuildingText::Maintenance), 0, row);
  grid.SetCell(FormatMoney(GetFacilityUpkeep(planetId, 1, kind)), 1, row++);
  if (!building.HasRoom())
    grid.SetCell(
        FormatString(planetviewTooltips[PlanetTooltip::BuildingLimit], ToString(GetPlanetMaxBuildings(planetId))), 0,
        row + 1, false);
  return FormatForTooltip(grid, 0);
}

std::string FormatTurnsLeft(int turns) {
  const std::string count = turns > 999 ? "\u221e" : ToString(turns);
  const char* word = planetMiscTitles[turns == 1 ? PlanetMiscText::TurnLeft : PlanetMiscText::TurnsLeft];
  return FormatString(LocaleManager::Instance().IsLanguage("PL") ? "(%2%: %1%)" : "(%1% %2%)", count, word);
}

std::string GetProductionIncreaseText(bool isSet, i64 money, i32 price) {
  if (isSet)
    return FormatString("%1% %2%.%3%", planetMiscTitles[PlanetMiscText::RushSet], FormatMoney(price),
                        planetMiscTitles[PlanetMiscText::RushRevert]);
  const bool affordable = money >= price;
  const double amount = affordable ? price : double(price - money);
  return FormatString("%1% %2%.",
                      planetMiscTitles[affordable ? PlanetMiscText::RushOffer : PlanetMiscText::RushTooDear],
                      FormatMoney(amount));
}

}  // namespace planetview_helpers
