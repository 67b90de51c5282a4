// Reports that scripts file and the rules read: credits booked for a race, changes of a colony's people, traffic and
// morale, the speed of all ships, the cost of a technology. One lasts until the next turn begins, unless it is
// persistent.
#pragma once

#include <iosfwd>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Attributes.h"
#include "foundation/Ids.h"

class ReportsManager {
 public:
  class Report : public Attributes {
   public:
    std::string GetReportName() const;
    bool IsNotPersistent() const;
  };
  using Reports = std::vector<Report>;

  static ReportsManager& Instance();

  void AddIncomeReport(const std::string& name, int amount, int race);
  void AddExpenseReport(const std::string& name, int amount, int race);
  void AddPopulationGrowthReport(const std::string& name, float value, u32 planetId);
  void AddTourismTrafficReport(const std::string& name, int value, u32 planetId);
  void AddTechResearchCostOverride(const std::string& name, int race, int tech, int field, u32 cost);
  void AddPopulationReport(const std::string& name, u32 planetId, int value);
  void AddTradeTrafficReport(const std::string& name, int value, u32 planetId);
  void AddGlobalShipSpeedReport(const std::string& name, float value);
  void AddColonyMoraleOverrideReport(const std::string& name, u32 planetId, u32 morale);

  Reports GetRaceReportsKind0(int race) const;  // income
  Reports GetRaceReportsKind1(int race) const;  // expenses
  Reports GetPopulationGrowthReports(u32 planetId) const;
  Reports GetTourismTrafficReports(u32 planetId) const;
  Reports GetPopulationReports(u32 planetId) const;
  Reports GetTradeTrafficReports(u32 planetId) const;
  Reports GetColonyMoraleOverrideReports(u32 planetId) const;
  Reports GetTechResearchCostOverrides(int race, int tech, int field) const;
  Reports GetGlobalShipSpeedReports() const;

  void RemoveTechResearchCostOverrides(int race, int tech, int field);
  unsigned RemoveReports(const std::optional<std::string>& name, std::optional<int> kind);
  void PurgeNonPersistent(bool all);

  void Save(std::ostream& out) const;
  void Load(const GameVersion& version, std::istream& in);

 private:
  Report& Add(int kind, const std::string& name);
  Reports Select(int kind, const char* key, int id) const;

  std::map<int, Reports> reports_;
};

ReportsManager& GetModifierRegistry();

// The sum of the values under a key; reports without it add nothing.
template <class T>
T SumAttribute(const ReportsManager::Reports& reports, const char* key = "Value", T sum = {}) {
  for (const ReportsManager::Report& report : reports) {
    if (const T* value = report.Get<T>(key)) sum += *value;
  }
  return sum;
}
