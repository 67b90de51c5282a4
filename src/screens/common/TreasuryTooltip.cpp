#include "screens/common/TreasuryTooltip.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Upkeep.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "race/CRace.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "screens/common/HoverTexts.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

namespace {

constexpr const char* warning = "{font colour='FF0000'} (!){font colour='default'}";

void WriteReportRows(TextGrid& grid, std::size_t column, std::size_t row, const ReportsManager::Reports& reports) {
  for (const ReportsManager::Report& report : reports) {
    const int* value = report.Get<int>("Value");
    grid.SetCell(FormatString("|%1%: %2%", report.GetReportName(), FormatMoney(value ? *value : 0)), column, row++);
  }
}

void AddIncome(TextGrid& grid, const CRace& race) {
  const int id = race.raceId;
  const std::pair<MapTooltip, i32> rows[] = {{MapTooltip::TotalIncome, GetRaceIncome(id)},
                                             {MapTooltip::Colonies, race.GetTotalIncome()},
                                             {MapTooltip::Tribute, GetTributeIncome(id)},
                                             {MapTooltip::MonetaryAid, GetAidIncome(id)}};
  std::size_t row = 4;
  for (const auto& [label, amount] : rows)
    grid.SetCell(FormatString(galaxyMapTooltips[label], FormatMoney(amount)), 0, row++);
  WriteReportRows(grid, 0, row, GetModifierRegistry().GetRaceReportsKind0(id));
}

i64 GetColonyUpkeep(const CRace& race) {
  i64 upkeep = 0;
  for (const u32 planetId : ColoniesOf(race)) upkeep += GetPlanetUpkeep(planetId);
  return upkeep;
}

void AddExpenses(TextGrid& grid, const CRace& race) {
  const int id = race.raceId;
  std::size_t row = 4;
  const auto add = [&](MapTooltip label, i64 amount) {
    const std::string money = FormatMoney(double(amount));
    grid.SetCell(FormatString(galaxyMapTooltips[label], money), 1, row++);
  };
  add(MapTooltip::TotalExpenses, GetPlayerExpenses(id));
  add(MapTooltip::Colonies, GetColonyUpkeep(race));
  grid.SetCell(FormatString("|%1%: %2%", planetMiscTitles[PlanetMiscText::Terraforming],
                            FormatMoney(race.GetTerraformingCosts())),
               1, row++);
  add(MapTooltip::Ships, GetFleetUpkeep(id));
  if (gameState.commandPointsEnabled) {
    const int penalty = pAsh->commandPointCollector ? pAsh->commandPointCollector->GetOverdraftPenalty(id) : 0;
    const TECHFIELD* technology = GetTechMiscName(Tech::Logistics.tech, Tech::Logistics.field);
    grid.SetCell(FormatString("|%1%: %2%", technology ? ReadText(technology->name) : "", FormatMoney(penalty)) +
                     (penalty ? warning : ""),
                 1, row++);
  }
  add(MapTooltip::Tribute, GetTributeExpenses(id));
  add(MapTooltip::MonetaryAid, GetAidExpenses(id));
  WriteReportRows(grid, 1, row, GetModifierRegistry().GetRaceReportsKind1(id));
}

}  // namespace

std::string GetTreasuryTooltip() {
  const CRace* race = FindRace(GetPlayerId());
  if (!race) return {};
  const double available = double(race->treasury) - race->GetTotalExpenses();
  const double net = double(GetRaceIncome(race->raceId)) - GetPlayerExpenses(race->raceId);
  const std::string mark = available + net < 0 ? warning : "";
  TextGrid grid;
  grid.SetCell(FormatString("{font colour='FFCC33'}%1%{font colour='default'}: %2%",
                            planetInfoTitles[PlanetInfoText::Treasury], FormatMoney(available)) +
                   mark,
               0, 0);
  grid.SetCell(FormatString(galaxyMapTooltips[MapTooltip::TotalNetIncome], FormatMoney(net)) + mark, 0, 2);
  AddIncome(grid, *race);
  AddExpenses(grid, *race);
  return FormatForTooltip(grid, 2);
}

}  // namespace planetview_helpers
