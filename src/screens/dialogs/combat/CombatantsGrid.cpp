// One row for each combat that may begin here: both sides, their ships, and how it would probably end.
#include <cmath>
#include <limits>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/Strength.h"
#include "foundation/Colour.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/controls/TextGrid.h"
#include "gui/tables/GridView.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/combat/CombatSelection.h"

namespace managed_interface {

namespace {

constexpr ShipType countedKinds[] = {ShipType::Scout,   ShipType::Transport, ShipType::Cruiser, ShipType::Mothership,
                                     ShipType::Station, ShipType::Planet,    ShipType::Probe};

// How the player's race stands to the owner of a ship.
std::string GetRelationText(int race, u32 ship) {
  return raceRelationNamesForSentence[std::max(quorvex_helpers::GetPlayersRelationTo(race, ship), Relation::Unknown)];
}

std::string DescribeShips(int race, const std::vector<u32>& ships, u32 firstShip) {
  TextGrid grid;
  std::size_t row = 0;
  for (const ShipType kind : countedKinds) {
    const std::size_t count = ShipDataSource(ships)
                                  .Where(ship_filters::OwnedByRace(race))
                                  .Where(ship_filters::IsOfType(kind))
                                  .Execute()
                                  .size();
    if (count == 0) continue;
    grid.SetCell(shipTypes[kind], 0, row);
    grid.SetCell("|" + ToString(count), 1, row++);
  }
  if (race != GetPlayerId()) {
    if (row > 0) ++row;
    grid.SetCell(FormatString("{font colour='FCEACF'}%1%", ToLowerCopy(GetRelationText(race, firstShip))), 0, row);
  }
  return planetview_helpers::FormatForTooltip(grid, 0);
}

// The side's ships that count in a fight.
std::vector<u32> GetCountedShips(const std::map<int, std::vector<u32>>& side) {
  const std::vector<u32> all = quorvex_helpers::ObjectIdsToShipIds(side);
  return ShipDataSource(all)
      .Where(ship_filters::IsOfAnyType({std::begin(countedKinds), std::end(countedKinds)}))
      .Execute();
}

void ConfigureCombatantRaces(ControlBinding& countLabel, DataCell& cell, int lead,
                             const std::map<int, std::vector<u32>>& side) {
  const std::vector<u32> counted = GetCountedShips(side);
  int minor = 0;
  for (const auto& [race, ships] : side) {
    const u32 first = ships.empty() ? 0 : ships.front();
    std::string image = "imgMajor";
    if (race == lead) {
      std::string name = quorvex_helpers::GetRacePluralName(race);
      if (race != GetPlayerId()) name = FormatString("%1% (%2%)", name, GetRelationText(race, first));
      cell.bindings["lblRaceName"].properties["text"] = name;
    } else {
      image = "imgMinor" + ToString(minor++);
    }
    ControlBinding& binding = cell.bindings[image];
    binding.properties["path"] = raceEmblemPaths[std::size_t(race)];
    gridViewHelpers::IgnoreAttribute(binding, false);
    gridViewHelpers::SetControlHandler(binding, [text = DescribeShips(race, counted, first)](GuiControl* emblem) {
      emblem->SetTooltip(text, text, std::nullopt, hoverDelay, standardFade);
    });
  }
  countLabel.properties["text"] = ToString(counted.size());
}

// --- How it may end

std::string GetOddsText(float share) {
  constexpr float limits[] = {0.2f, 0.4f, 0.6f, 0.8f};
  int level = ToNumber(VictoryChance::VeryUnlikely);
  for (const float limit : limits) level += share >= limit;
  return chanceForVictoryText[VictoryChance(level)];
}

std::string GetBarColour(int race) {
  const Colour colour = quorvex_helpers::GetRaceColour(race);
  const auto channel = [](float c) { return u32(std::clamp(c, 0.0f, 1.0f) * 255 + 0.5f); };
  constexpr u32 alpha = 0xbf;
  return ToHexString(alpha << 24 | channel(colour.r) << 16 | channel(colour.g) << 8 | channel(colour.b)) + " hex";
}

void ConfigureCombatOutcome(const CombatantGroup& group, DataCell& cell) {
  const CombatSides sides(group);
  const float attack = SumStrength(quorvex_helpers::ObjectIdsToShipIds(group.attackers));
  const float defence = SumStrength(quorvex_helpers::ObjectIdsToShipIds(group.defenders));
  // Two sides without weapons are even.
  const float share = attack + defence > 0 ? attack / (attack + defence) : 0.5f;
  const auto setBar = [&cell](const char* bar, float part, int race) {
    auto& properties = cell.bindings[bar].properties;
    properties["width"] = FloatToStringTrimmed(part * 100) + "%";
    properties["backgroundColour"] = GetBarColour(race);
  };
  setBar("wndOutcome/wndAttackersOutcome", share, sides.playerAttacks ? sides.player : sides.attacker);
  setBar("wndOutcome/wndDefendersOutcome", 1 - share, sides.playerAttacks ? sides.defender : sides.player);
  const std::string text =
      FormatString("{font colour='%1%'}%2%: {font colour='default'}%3%", "ffdaa520",
                   chanceForVictoryText[VictoryChance::Title], GetOddsText(sides.playerAttacks ? share : 1 - share));
  gridViewHelpers::SetControlHandler(cell.bindings["wndOutcomeController"], [text](GuiControl* control) {
    control->SetTooltip(text, "CombatOutcomePrediction_" + text, std::nullopt, hoverDelay, standardFade);
  });
}

// --- Rows

void ShowDetails(ManagedInterface& interface, unsigned groupIndex) {
  constexpr int aboveThePrompt = 30;
  interface.ShowInLayer(ManagedInterface::PreCombatDetails, 0, false, [groupIndex](ManagedInterface& details) {
    details.GetAttributes().Set("__COMBATTANT_INDEX__", unsigned(groupIndex));
  });
  if (const auto layer = interface.GetLayer(0)) layer->SetLayerOffset(aboveThePrompt);
}

void ConfigureMiddleCell(ManagedInterface& interface, const CombatantGroup& group, unsigned index, DataCell& cell) {
  cell.bindings["lblAttacking"].properties["text"] = actionsText[ShipAction::Attack];
  const std::vector<u32> defenders = quorvex_helpers::ObjectIdsToShipIds(group.defenders);
  const std::vector<u32> planets = ShipDataSource(defenders).Where(ship_filters::IsOfType(ShipType::Planet)).Execute();
  ControlBinding& name = cell.bindings["lblPlanetName"];
  gridViewHelpers::IgnoreAttribute(name, planets.empty());
  if (!planets.empty()) name.properties["text"] = quorvex_helpers::GetPlanetName(FindPlanetAmong(planets));
  gridViewHelpers::SetControlHandler(cell.bindings["btnDetails"], [&interface, index](GuiControl* button) {
    SetClick(button, [&interface, index](GuiControl*) {
      ShowDetails(interface, index);
      return true;
    });
  });
  ConfigureCombatOutcome(group, cell);
}

void AddGroupRow(ManagedInterface& interface, DataTable& table, const CombatantGroup& group, unsigned index) {
  const CombatSides sides(group);
  DataCell attackers = gridViewHelpers::MakeItemCell(""), versus = attackers, defenders = attackers;
  ConfigureCombatantRaces(versus.bindings["lblAttackerShips"], attackers, sides.attacker, group.attackers);
  ConfigureCombatantRaces(versus.bindings["lblDefenderShips"], defenders, sides.defender, group.defenders);
  ConfigureMiddleCell(interface, group, index, versus);
  DataRow* row = table.rows.AddNew();
  row->Set("__COMBATTANT_INDEX__", unsigned(index));
  row->AddCell(attackers)->AddCell(versus)->AddCell(defenders);
}

}  // namespace

void ConfigureCombatants(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureCombatants", "managed_interface");
  auto* grid = interface.FindPageControl<GridView>("gvCombat");
  const auto* groups = GetCombatantGroups();
  if (!grid || !groups) return;
  const auto table = std::make_shared<DataTable>();
  for (const GalaxyTitle title : {GalaxyTitle::Attackers, GalaxyTitle::Versus, GalaxyTitle::Defenders})
    gridViewHelpers::AddHeaderColumn(*table, GxyTitles[title])
        .Set("__sorting__", MakeSort(gridViewHelpers::NullSort()));
  for (unsigned i = 0; i < groups->size(); ++i) AddGroupRow(interface, *table, (*groups)[i], i);
  grid->SetSelectionChangedHandler({});
  grid->Clear(true, false);
  grid->table = table;
  grid->LayoutRows();
  if (!table->rows.empty()) grid->SetSelectedRow(0, true);
  grid->SetSelectionChangedHandler([&interface](unsigned row, const std::shared_ptr<DataRow>&) {
    ConfigureCombatPromptButtons(interface, row);
    ConfigureCombatPromptTitles(interface, row);
  });
  FitCombatPromptLayout(interface);
}

}  // namespace managed_interface
