#include "galaxy/Reports.h"

#include <algorithm>
#include <cstdlib>
#include <istream>
#include <iterator>
#include <ostream>

#include "foundation/Stream.h"

namespace {

enum Kind { income, expense, populationGrowth, tourism, techCost, population, trade, shipSpeed, morale };

using RaceKey = strong_type<int, tag_raceId>;
using TechKey = strong_type<int, tag_techId>;
using FieldKey = strong_type<int, tag_techFieldId>;

template <class T>
bool Holds(const ReportsManager::Report& report, const char* name, const T& value) {
  const T* held = report.Get<T>(name);
  return held && *held == value;
}

auto IsCostOverride(int race, int tech, ResearchField field) {
  return [=](const ReportsManager::Report& report) {
    return Holds(report, "RaceId", RaceKey(race)) && Holds(report, "TechId", TechKey(tech)) &&
           Holds(report, "TechField", FieldKey(ToNumber(field)));
  };
}

template <class Filter>
ReportsManager::Reports CopyIf(const ReportsManager::Reports& reports, Filter filter) {
  ReportsManager::Reports copies;
  std::ranges::copy_if(reports, std::back_inserter(copies), filter);
  return copies;
}

}  // namespace

std::string ReportsManager::Report::GetReportName() const {
  const std::string* name = Get<std::string>("ReportName");
  return name ? *name : std::string();
}

bool ReportsManager::Report::IsNotPersistent() const {
  const bool* persistent = Get<bool>("Persistant");
  return !persistent || !*persistent;
}

ReportsManager& GetModifierRegistry() {
  static ReportsManager manager;
  return manager;
}

ReportsManager::Report& ReportsManager::Add(int kind, const std::string& name) {
  Report& report = reports_[kind].emplace_back();
  report.Set("ReportName", name);
  return report;
}

void ReportsManager::AddIncomeReport(const std::string& name, int amount, int race) {
  Report& report = Add(income, name);
  report.Set("RaceId", race);
  report.Set("Value", std::abs(amount));
}

void ReportsManager::AddExpenseReport(const std::string& name, int amount, int race) {
  Report& report = Add(expense, name);
  report.Set("RaceId", race);
  report.Set("Value", std::abs(amount));
}

void ReportsManager::AddPopulationGrowthReport(const std::string& name, float value, u32 planetId) {
  Report& report = Add(populationGrowth, name);
  report.Set("PlanetId", int(planetId));
  report.Set("Value", value);
}

void ReportsManager::AddTourismTrafficReport(const std::string& name, int value, u32 planetId) {
  Report& report = Add(tourism, name);
  report.Set("PlanetId", int(planetId));
  report.Set("Value", value);
}

void ReportsManager::AddTechResearchCostOverride(const std::string& name, int race, int tech, ResearchField field,
                                                 u32 cost) {
  Report& report = Add(techCost, name);
  report.Set("RaceId", RaceKey(race));
  report.Set("TechId", TechKey(tech));
  report.Set("TechField", FieldKey(ToNumber(field)));
  report.Set("Value", cost);
  report.Set("Persistant", true);
}

void ReportsManager::AddPopulationReport(const std::string& name, u32 planetId, int value) {
  Report& report = Add(population, name);
  report.Set("PlanetId", int(planetId));
  report.Set("Value", value);
}

void ReportsManager::AddTradeTrafficReport(const std::string& name, int value, u32 planetId) {
  Report& report = Add(trade, name);
  report.Set("PlanetId", int(planetId));
  report.Set("Value", value);
}

void ReportsManager::AddGlobalShipSpeedReport(const std::string& name, float value) {
  Add(shipSpeed, name).Set("Value", value);
}

void ReportsManager::AddColonyMoraleOverrideReport(const std::string& name, u32 planetId, u32 value) {
  Report& report = Add(morale, name);
  report.Set("PlanetId", int(planetId));
  report.Set("Value", value);
}

ReportsManager::Reports ReportsManager::Select(int kind, const char* key, int id) {
  return CopyIf(reports_[kind], [=](const Report& report) { return Holds(report, key, id); });
}

ReportsManager::Reports ReportsManager::GetRaceReportsKind0(int race) {
  return Select(income, "RaceId", race);
}
ReportsManager::Reports ReportsManager::GetRaceReportsKind1(int race) {
  return Select(expense, "RaceId", race);
}

ReportsManager::Reports ReportsManager::GetPopulationGrowthReports(u32 planetId) {
  return Select(populationGrowth, "PlanetId", int(planetId));
}

ReportsManager::Reports ReportsManager::GetTourismTrafficReports(u32 planetId) {
  return Select(tourism, "PlanetId", int(planetId));
}

ReportsManager::Reports ReportsManager::GetPopulationReports(u32 planetId) {
  return Select(population, "PlanetId", int(planetId));
}

ReportsManager::Reports ReportsManager::GetTradeTrafficReports(u32 planetId) {
  return Select(trade, "PlanetId", int(planetId));
}

ReportsManager::Reports ReportsManager::GetColonyMoraleOverrideReports(u32 planetId) {
  return Select(morale, "PlanetId", int(planetId));
}

ReportsManager::Reports ReportsManager::GetTechResearchCostOverrides(int race, int tech, ResearchField field) {
  return CopyIf(reports_[techCost], IsCostOverride(race, tech, field));
}

ReportsManager::Reports ReportsManager::GetGlobalShipSpeedReports() {
  return reports_[shipSpeed];
}

void ReportsManager::RemoveTechResearchCostOverrides(int race, int tech, ResearchField field) {
  std::erase_if(reports_[techCost], IsCostOverride(race, tech, field));
}

unsigned ReportsManager::RemoveReports(const std::optional<std::string>& name, std::optional<int> kind) {
  const auto matches = [&name](const Report& report) { return !name || Holds(report, "ReportName", *name); };
  if (kind) return unsigned(std::erase_if(reports_[*kind], matches));
  unsigned count = 0;
  for (auto& [listKind, list] : reports_) count += unsigned(std::erase_if(list, matches));
  return count;
}

void ReportsManager::PurgeNonPersistent(bool all) {
  if (all) reports_.clear();
  for (auto& [kind, list] : reports_) {
    std::erase_if(list, [](const Report& report) { return report.IsNotPersistent(); });
  }
}

void ReportsManager::Save(std::ostream& out) const {
  WriteValue(out, u32(reports_.size()));
  for (const auto& [kind, list] : reports_) {
    WriteValue(out, i32(kind));
    WriteValue(out, u32(list.size()));
    for (const Report& report : list) report.SaveAttributes(out);
  }
}

void ReportsManager::Load(const GameVersion& version, std::istream& in) {
  reports_.clear();
  if (version < GameVersion{0, 0, 4, 52}) return;
  u32 kinds = 0;
  ReadValue(in, kinds);
  for (; kinds > 0 && in.good(); --kinds) {
    i32 kind = 0;
    u32 count = 0;
    if (!ReadValue(in, kind) || !ReadValue(in, count)) return;
    Reports& list = reports_[kind];
    for (; count > 0; --count) {
      Report report;
      if (!report.LoadAttributes(in)) return;
      list.push_back(std::move(report));
    }
  }
}
