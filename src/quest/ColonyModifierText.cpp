#include <functional>

#include "data/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "quest/Reports.h"

namespace {

// How the reports of one kind are shown.
struct Line {
  ReportsManager::Reports (ReportsManager::*get)(u32 planetId);
  const TextFields& labels;
  std::size_t label;
  const char *below, *otherwise;
  double (*value)(const ReportsManager::Report& report);
};

template <class T, int factor = 1>
double GetValue(const ReportsManager::Report& report) {
  const T* value = report.Get<T>("Value");
  return value ? static_cast<double>(*value) * factor : 0;
}

const Line lines[] = {
    {&ReportsManager::GetPopulationGrowthReports, planetInfoTitles, 22, ": %1%%", ": +%1%%", GetValue<float>},
    {&ReportsManager::GetTradeTrafficReports, tradeBuildingTitles, 1, ": %1%", ": +%1%", GetValue<int>},
    {&ReportsManager::GetTourismTrafficReports, entertainmentBuildingTitles, 1, ": %1%", ": +%1%", GetValue<int>},
    {&ReportsManager::GetPopulationReports, planetInfoTitles, 5, ": %1%", ": +%1%", GetValue<int, 1000>},
    {&ReportsManager::GetColonyMoraleOverrideReports, planetInfoTitles, 6, ": %1%%", ": %1%%", GetValue<u32>},
};

}  // namespace

std::string ReportsManager::BuildColonyModifierText(u32 planetId) {
  std::map<std::string, std::string> linesByName;
  for (const Line& line : lines) {
    for (const Report& report : (this->*line.get)(planetId)) {
      const double value = line.value(report);
      linesByName[report.GetReportName()] +=
          std::string("`|") + line.labels[line.label] +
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
