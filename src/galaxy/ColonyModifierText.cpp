#include <functional>

#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/Reports.h"

namespace {

// How the reports of one kind are shown.
struct Line {
  ReportsManager::Reports (ReportsManager::*get)(u32 planetId);
  const char* (*label)();
  const char *below, *otherwise;
  double (*value)(const ReportsManager::Report& report);
};

template <class T, int factor = 1>
double GetValue(const ReportsManager::Report& report) {
  const T* value = report.Get<T>("Value");
  return value ? double(*value) * factor : 0;
}

template <auto& table, auto row>
const char* GetLabel() {
  return table[row];
}

const Line lines[] = {
    {&ReportsManager::GetPopulationGrowthReports, GetLabel<planetInfoTitles, PlanetInfoText::PopulationGrowth>,
     ": %1%%", ": +%1%%", GetValue<float>},
    {&ReportsManager::GetTradeTrafficReports, GetLabel<tradeBuildingTitles, BuildingText::TraderTraffic>, ": %1%",
     ": +%1%", GetValue<int>},
    {&ReportsManager::GetTourismTrafficReports, GetLabel<entertainmentBuildingTitles, BuildingText::TourismTraffic>,
     ": %1%", ": +%1%", GetValue<int>},
    {&ReportsManager::GetPopulationReports, GetLabel<planetInfoTitles, PlanetInfoText::Population>, ": %1%", ": +%1%",
     GetValue<int, 1000>},
    {&ReportsManager::GetColonyMoraleOverrideReports, GetLabel<planetInfoTitles, PlanetInfoText::Morale>, ": %1%%",
     ": %1%%", GetValue<u32>},
};

}  // namespace

std::string ReportsManager::BuildColonyModifierText(u32 planetId) {
  std::map<std::string, std::string> linesByName;
  for (const Line& line : lines) {
    for (const Report& report : (this->*line.get)(planetId)) {
      const double value = line.value(report);
      linesByName[report.GetReportName()] +=
          std::string("`|") + line.label() +
          FormatString(value < 0 ? line.below : line.otherwise, quorvex_helpers::FormatNumber(1, value));
    }
  }
  std::string text;
  for (const auto& [name, block] : linesByName) {
    if (!text.empty()) text += "``";
    text += " {font colour='FFCC33'}" + name + block;
  }
  return text;
}
