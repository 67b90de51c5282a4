#include "screens/planet/EconomyTexts.h"

#include <algorithm>
#include <optional>
#include <span>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Reports.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/money/Income.h"
#include "screens/common/HoverTexts.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

namespace {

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

}  // namespace

std::string GetSpecialTooltip(u32 planetId) {
  struct Special {
    double money;  // 0: no sum
    int percent;
    std::optional<GovernmentEffect> building;  // names the facility that it needs
  };
  // The rules beside them reckon with the same figures.
  constexpr Special specials[] = {{},
                                  {0, 50, {}},                            // Natives: GetFoodProduced
                                  {0, 50, GovernmentEffect::Research},    // LifeForms: GetResearchProduced
                                  {500, 50, GovernmentEffect::Industry},  // Gems: GetTaxIncome
                                  {250, 25, GovernmentEffect::Industry},  // Gold: GetTaxIncome
                                  {0, 50, {}},                            // Vistas: GetTourismTraffic
                                  {0, 100, {}}};                          // Monuments: GetTourismTraffic
  const PLANET_DEF* planet = FindPlanet(planetId);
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

std::string GetNetIncomeTooltip(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const CRace& race = *FindColonyOwner(planet);
  const std::pair<const char*, i32> sources[] = {
      {govBuildingTitles[BuildingText::TaxIncome], TruncateToInt(race.GetTaxIncome(planetId).total)},
      {tradeBuildingTitles[BuildingText::TraderIncome], race.GetTraderIncome(planetId)},
      {entertainmentBuildingTitles[BuildingText::TourismIncome], race.GetTourismIncome(planetId)},
      {agricultureBuildingTitles[BuildingText::FoodTrade], race.GetFoodTrade(planetId)},
      {industryBuildingTitles[BuildingText::GoodsTrade], TruncateToInt(race.GetGoodsTrade(planetId).income)}};
  const std::pair<const char*, i32> costs[] = {
      {govEffectsText[GovernmentEffect::MaintenanceCosts], GetPlanetUpkeep(planetId)},
      {planetMiscTitles[PlanetMiscText::Terraforming], TerraformingCost(planet)}};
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
  text.AddTotal(FormatMoney(double(total)));
  return text.Format();
}

std::string GetMaintenanceTooltip(u32 planetId) {
  constexpr Building commerce[] = {Building::Trade, Building::Settlement, Building::Entertainment},
                     production[] = {Building::Farming, Building::Industry, Building::Research},
                     orbitals[] = {Building::Shipyards, Building::Starbase, Building::Stargate};
  const std::span<const Building> groups[] = {commerce, production, orbitals, groundBuildings};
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
  text.AddTotal(FormatMoney(double(total)));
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

std::string GetTaxTooltip(u32 planetId) {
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
