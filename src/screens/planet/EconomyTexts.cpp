// Where the money comes from and where it goes, of the whole race and of one colony.
#include <algorithm>
#include <optional>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "gui/Tooltip.h"
#include "quest/Reports.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "screens/planet/ColonyTexts.h"
#include "screens/planet/PlanetScreen.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

std::string FormatMoney(double amount) {
  return FormatNumber(moneyUnit, amount);
}

std::string FormatForTooltip(const TextGrid& grid, int spacing) {
  // The grid begins with a line break, which a hover text doesn't want.
  const std::string text = grid.Format(pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr, spacing);
  return text.starts_with('`') ? text.substr(1) : text;
}

namespace {

constexpr const char* warning = "{font colour='FF0000'} (!)";

// Labels on the left, figures on the right.
class Breakdown {
 public:
  explicit Breakdown(const std::string& title) { grid_.SetCell(title, 0, 0); }

  void Skip(std::size_t rows = 1) { row_ += rows; }
  void Add(const std::string& label, const std::string& figure) {
    grid_.SetCell(label, 0, row_);
    grid_.SetCell(figure, 1, row_++);
  }
  void AddTotal(const std::string& figure) { Add(FormatString("||%1%:", tooltipsText[TooltipText::Total]), figure); }
  void AddTitle(const std::string& title) { grid_.SetCell(title, 0, row_++); }
  std::string Format() const { return FormatForTooltip(grid_, 1); }

 private:
  TextGrid grid_;
  std::size_t row_ = 2;
};

std::string Indent(const std::string& label) {
  return "|" + label;
}

void AddReports(TextGrid& grid, std::size_t column, std::size_t row, const ReportsManager::Reports& reports) {
  for (const ReportsManager::Report& report : reports) {
    const int* value = report.Get<int>("Value");
    grid.SetCell(FormatString("|%1%: %2%", report.GetReportName(), FormatMoney(value ? *value : 0)), column, row++);
  }
}

void AddIncome(TextGrid& grid, const CRace& race) {
  const int id = race.raceId;
  const std::pair<MapTooltip, i32> rows[] = {{MapTooltip::TotalIncome, GetRaceIncome(id)},
                                             {MapTooltip::Colonies, race.GetTotalIncome()},
                                             {MapTooltip::Tribute, GetPercentShareIncome(id)},
                                             {MapTooltip::MonetaryAid, GetFixedShareIncome(id)}};
  std::size_t row = 4;
  for (const auto& [label, amount] : rows)
    grid.SetCell(FormatString(galaxyMapTooltips[label], FormatMoney(amount)), 0, row++);
  AddReports(grid, 0, row, GetModifierRegistry().GetRaceReportsKind0(id));
}

i64 GetColonyUpkeep(const CRace& race) {
  i64 upkeep = race.GetTerraformingCosts();
  for (u32 i = 0; i < race.colonyCount; ++i) upkeep += GetPlanetUpkeep(race.colonies[i]);
  return upkeep;
}

void AddExpenses(TextGrid& grid, const CRace& race) {
  const int id = race.raceId;
  std::size_t row = 4;
  const auto add = [&](MapTooltip label, i64 amount) {
    const std::string money = FormatMoney(static_cast<double>(amount));
    grid.SetCell(FormatString(galaxyMapTooltips[label], money), 1, row++);
  };
  add(MapTooltip::TotalExpenses, GetPlayerExpenses(id));
  add(MapTooltip::Colonies, GetColonyUpkeep(race));
  add(MapTooltip::Ships, GetFleetUpkeep(id));
  if (gameState.commandPointsEnabled) {
    const int penalty = pAsh->commandPointCollector ? pAsh->commandPointCollector->GetOverdraftPenalty(id) : 0;
    const TECHFIELD* technology = GetTechMiscName(Tech::Logistics.tech, Tech::Logistics.field);
    grid.SetCell(FormatString("|%1%: %2%", technology ? ReadText(technology->name) : "", FormatMoney(penalty)) +
                     (penalty ? warning : ""),
                 1, row++);
  }
  add(MapTooltip::Tribute, GetPercentShareExpenses(id));
  add(MapTooltip::MonetaryAid, GetFixedShareExpenses(id));
  AddReports(grid, 1, row, GetModifierRegistry().GetRaceReportsKind1(id));
}

}  // namespace

std::string GetTreasuryTooltip() {
  const CRace* race = pAsh->races[pAsh->playerRaceId];
  if (!race) return {};
  const double available = static_cast<double>(race->treasury) - race->GetTotalExpenses();
  const double net = static_cast<double>(GetRaceIncome(race->raceId)) - GetPlayerExpenses(race->raceId);
  const std::string mark = available + net < 0 ? warning : "";
  TextGrid grid;
  grid.SetCell(FormatString("{font colour='FFCC33'}%1%{font colour='default'}: %2% %3%",
                            planetInfoTitles[PlanetInfoText::Treasury], FormatMoney(available), mark),
               0, 0);
  grid.SetCell(FormatString(galaxyMapTooltips[MapTooltip::TotalNetIncome], FormatMoney(net)) + mark, 0, 2);
  AddIncome(grid, *race);
  AddExpenses(grid, *race);
  return FormatForTooltip(grid, 2);
}

std::string GetSpecialTooltip() {
  struct Special {
    double money;  // 0: no sum
    int percent;
    std::optional<GovernmentEffect> building;  // names the facility that it needs
  };
  constexpr Special specials[] = {{},
                                  {0, 50, {}},
                                  {0, 50, GovernmentEffect::Research},
                                  {500, 50, GovernmentEffect::Industry},
                                  {250, 25, GovernmentEffect::Industry},
                                  {0, 50, {}},
                                  {0, 100, {}}};
  const PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  if (!planet || planet->deposit == Deposit::None || ToNumber(planet->deposit) >= std::size(specials)) return {};
  const Special& special = specials[ToNumber(planet->deposit)];
  const std::string percent = ToString(special.percent);
  TextGrid grid;
  grid.SetCell(special.money > 0
                   ? FormatString(pv_resources_tooltips[planet->deposit], FormatMoney(special.money), percent)
                   : FormatString(pv_resources_tooltips[planet->deposit], percent),
               0, 0);
  if (special.building) {
    const std::string building = govEffectsText[*special.building];
    grid.SetCell(FormatString("(%1%: %2%)", planetMiscTitles[PlanetMiscText::RequiresBuilding], building), 0, 2);
  }
  return FormatForTooltip(grid, 0);
}

std::string GetNetIncomeTooltip() {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const CRace& race = *FindColonyOwner(planet);
  const std::pair<const char*, i32> sources[] = {
      {govBuildingTitles[BuildingText::TaxIncome], TruncateToInt(race.GetTaxIncome(planetId).total)},
      {tradeBuildingTitles[BuildingText::TraderIncome], race.GetTraderIncome(planetId)},
      {entertainmentBuildingTitles[BuildingText::TourismIncome], race.GetTourismIncome(planetId)},
      {agricultureBuildingTitles[BuildingText::FoodTrade], race.GetFoodTrade(planetId)},
      {industryBuildingTitles[BuildingText::GoodsTrade], TruncateToInt(race.GetGoodsTrade(planetId).income)}};
  const i32 charge =
      planet.environmentPolicy == EcologyPolicy::Terraform ? static_cast<i32>(planet.size + 1) * 1000 : 0;
  const std::pair<const char*, i32> costs[] = {
      {govEffectsText[GovernmentEffect::MaintenanceCosts], GetPlanetUpkeep(planetId)},
      {planetMiscTitles[PlanetMiscText::Terraforming], charge}};
  Breakdown text(planetviewTooltips[PlanetTooltip::NetIncomeBreakdown]);
  i64 total = 0;
  for (const auto& [label, amount] : sources) {
    if (amount != 0) text.Add(Indent(label), FormatMoney(amount));
    total += amount;
  }
  for (const auto& [label, amount] : costs) {
    if (amount == 0) continue;
    text.Skip();
    text.Add(Indent(label), "-" + FormatMoney(amount));
    total -= amount;
  }
  text.Skip();
  text.AddTotal(FormatMoney(static_cast<double>(total)));
  return text.Format();
}

std::string GetMaintenanceTooltip() {
  const u32 planetId = planetScreen.planetViewPlanetId;
  constexpr Building groups[][3] = {{Building::Trade, Building::Settlement, Building::Entertainment},
                                    {Building::Farming, Building::Industry, Building::Research},
                                    {Building::Shipyards, Building::Starbase, Building::Stargate},
                                    {Building::Barracks, Building::MissileDefence, Building::BeamDefence}};
  Breakdown text(planetviewTooltips[PlanetTooltip::MaintenanceBreakdown]);
  i64 total = 0;
  for (const auto& group : groups) {
    const i64 before = total;
    for (const Building kind : group) {
      const i32 upkeep = GetFacilityUpkeep(planetId, 0, kind);
      if (upkeep == 0) continue;
      if (before == total && &group != groups) text.Skip();
      text.Add(Indent(ReadText(ColonyBuilding(planetId, kind).GetRecord().name)), FormatMoney(upkeep));
      total += upkeep;
    }
  }
  text.Skip();
  text.AddTotal(FormatMoney(static_cast<double>(total)));
  return text.Format();
}

static void AddBuildingSlots(Breakdown& text, u32 planetId) {
  constexpr int homeworldSlots = 9;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const i32 slots = GetPlanetMaxBuildings(planetId);
  const bool home = IsHomeworld(planetId);
  const i32 bySize = home ? std::max(0, slots - homeworldSlots) : slots;
  text.Add(FormatString("|%1% %2%", planetSizes[planet.size], ToLowerCopy(customizeRaceText[RaceText::PlanetSize])),
           ToString(bySize));
  if (!home) return;
  text.Add(FormatString("|%1% %2%", colonyTypes[planet.planetObjectFlag],
                        ToLowerCopy(planetMiscTitles[PlanetMiscText::Bonus])),
           ToString(slots - bySize));
  text.Skip();
  text.AddTotal(ToString(slots));
}

std::string GetTaxTooltip() {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (planet.facilityLevel[Facility::Settlement] < colonyLevel) return {};
  const CRace& race = *FindColonyOwner(planet);
  const TaxBreakdown tax = race.GetTaxIncome(planetId);
  const std::pair<std::string, f32> sources[] = {
      {Indent(planetInfoTitles[PlanetInfoText::Workforce]), tax.workforce},
      {FormatString("|%1% (%2%)", customizeRaceText[RaceText::Aptitudes], customizeRaceText[RaceText::Finance]),
       tax.finance},
      {Indent(planetSpecialsName[Deposit::Gold]), tax.gold},
      {Indent(planetSpecialsName[Deposit::Gems]), tax.gem},
      {FormatString("|%1% - %2%", customizeRaceText[RaceText::Government], govTypes[race.Details().governmentType]),
       tax.government}};
  Breakdown text(FormatString("%1%:", govBuildingTitles[BuildingText::TaxIncome]));
  for (const auto& [label, amount] : sources) {
    if (amount != 0) text.Add(label, FormatMoney(amount));
  }
  text.Skip();
  text.AddTotal(FormatMoney(TruncateToInt(tax.total)));
  text.Skip();
  text.AddTitle(FormatString("%1%:", govBuildingTitles[BuildingText::CivilianBuildings]));
  text.Skip();
  AddBuildingSlots(text, planetId);
  return text.Format();
}

}  // namespace planetview_helpers
