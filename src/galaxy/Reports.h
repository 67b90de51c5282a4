// Reports that scripts file and the rules read: credits booked for a race, changes of a colony's people, traffic and
// morale, the speed of all ships, the cost of a technology. One lasts until the next turn begins, unless it is
// persistent.
#pragma once

#include <iosfwd>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/codes/ResearchField.h"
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

  void AddIncomeReport(const std::string& name, int amount, int race);
  void AddExpenseReport(const std::string& name, int amount, int race);
  void AddPopulationGrowthReport(const std::string& name, float value, u32 planetId);
  void AddTourismTrafficReport(const std::string& name, int value, u32 planetId);
  void AddTechResearchCostOverride(const std::string& name, int race, int tech, ResearchField field, u32 cost);
  void AddPopulationReport(const std::string& name, u32 planetId, int value);
  void AddTradeTrafficReport(const std::string& name, int value, u32 planetId);
  void AddGlobalShipSpeedReport(const std::string& name, float value);
  void AddColonyMoraleOverrideReport(const std::string& name, u32 planetId, u32 morale);

  Reports GetRaceReportsKind0(int race);  // income
  Reports GetRaceReportsKind1(int race);  // expenses
  Reports GetPopulationGrowthReports(u32 planetId);
  Reports GetTourismTrafficReports(u32 planetId);
  Reports GetPopulationReports(u32 planetId);
  Reports GetTradeTrafficReports(u32 planetId);
  Reports GetColonyMoraleOverrideReports(u32 planetId);
  Reports GetTechResearchCostOverrides(int race, int tech, ResearchField field);
  Reports GetGlobalShipSpeedReports();

  void RemoveTechResearchCostOverrides(int race, int tech, ResearchField field);
  unsigned RemoveReports(const std::optional<std::string>& name, std::optional<int> kind);
  void PurgeNonPersistent(bool all);

  // What changes one colony, in marked-up text under the reports' names; empty when nothing does
  // (ColonyModifierText.cpp).
  std::string BuildColonyModifierText(u32 planetId);

  void Save(std::ostream& out) const;

  // A damaged section leaves the stream in its fail state.
  void Load(const GameVersion& version, std::istream& in);

 private:
  Report& Add(int kind, const std::string& name);
  Reports Select(int kind, const char* key, int id);

  std::map<int, Reports> reports_;  // by kind; a kind that was once asked for keeps its empty list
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
