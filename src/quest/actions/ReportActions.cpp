// Credits, and the reports by which scripts change colonies, research costs and the speed of ships for a while.
#include <algorithm>
#include <climits>
#include <cmath>

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "quest/actions/Handlers.h"
#include "race/CRace.h"
#include "race/money/RaceMoney.h"

namespace {

// The name under which credits are to be reported, if they are.
std::optional<std::string> GetBookingName(const ActionCall& call, const char* wanted, const char* name) {
  return call.Get<bool>(wanted).value_or(false) ? call.Expect(name) : std::nullopt;
}

u32 NeedPopulatedPlanet(const ActionCall& call, const char* handler) {
  const int planetId = call.Need<int>("planetId");
  if (planetId < 1) StopAction(FormatString("Invalid planet ID: %1% provided in %2%", ToString(planetId), handler));
  return CheckPlanet(planetId);
}

// A percentage of some figure of a colony, and a fixed amount on top.
struct Change {
  explicit Change(const ActionCall& call)
      : percent(call.Need<float>("percent")),
        value(call.Get<int>("value").value_or(0)),
        absolute(call.Get<bool>("absolute").value_or(false)),
        reportName(call.Need("reportName")),
        storeAs(call.Get("storeAs").value_or("")) {}

  int Of(double figure) const {
    const double amount = percent * figure / 100 + value;
    return RoundNearestInt(absolute ? std::abs(amount) : amount);
  }

  double percent;
  int value;
  bool absolute;
  std::string reportName, storeAs;
};

// The traffic is to be that without reports, or a percentage would be taken of its own effect in the year before.
void AddTrafficReports(const ActionCall& call, i32 PLANET_DEF::*traffic,
                       void (ReportsManager::*add)(const std::string&, int, u32)) {
  const Change change(call);
  const auto report = [&](u32 id) {
    const int amount = change.Of(FindPlanet(id)->*traffic);
    (GetModifierRegistry().*add)(change.reportName, amount, id);
    return amount;
  };
  if (const int planetId = call.Get<int>("planetId").value_or(0); planetId > 0) {
    return Store(change.storeAs, ToString(report(CheckPlanet(planetId))));
  }
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    if (FindPlanet(id)->owner >= 0) report(id);
  }
}

}  // namespace

namespace action_listener {

void HandleAddCredits(const ActionCall& call) {
  i64 amount = call.Need<int>("value");
  CRace& race = call.Get("race") ? call.NeedRace() : CheckRace(GetPlayerId());
  const std::optional<std::string> expense = GetBookingName(call, "reportAsExpense", "expenseName"),
                                   income = GetBookingName(call, "reportAsIncome", "incomeName");
  if (const auto percent = call.Get<float>("percent")) {
    amount += RoundNearestInt(double(*percent) * std::max(0, quorvex_helpers::GetRaceIncome(race.raceId)) / 100);
  }
  race.AdjustTreasury(amount);
  const int booked = int(std::min<i64>(std::abs(amount), INT_MAX));
  if (expense) GetModifierRegistry().AddExpenseReport(*expense, booked, race.raceId);
  if (income) GetModifierRegistry().AddIncomeReport(*income, booked, race.raceId);
}

void HandleRemoveCredits(const ActionCall& call) {
  call.parameters->SetRaw("value", ToString(-std::abs(i64{call.Need<int>("value")})));
  if (const auto percent = call.Get<float>("percent")) {
    call.parameters->SetRaw("percent", FloatToStringTrimmed(-std::abs(*percent)));
  }
  HandleAddCredits(call);
}

void HandleAddPopulationGrowthModifier(const ActionCall& call) {
  const auto percent = call.Need<float>("percent");
  const u32 planetId = NeedPopulatedPlanet(call, "action_listener::HandleAddPopulationGrowthModifier");
  GetModifierRegistry().AddPopulationGrowthReport(call.Need("reportName"), percent, planetId);
}

void HandleAddPopulationModifier(const ActionCall& call) {
  const Change change(call);
  const u32 planetId = NeedPopulatedPlanet(call, "action_listener::HandleAddPopulationModifier");
  const i64 people = FindPlanet(planetId)->population, room = FindPlanet(planetId)->maxPopulation - people;
  const int amount = int(std::clamp<i64>(change.Of(double(people)), -people, room));
  GetModifierRegistry().AddPopulationReport(change.reportName, planetId, amount);
  Store(change.storeAs, ToString(amount));
}

void HandleAddTradeTrafficModifier(const ActionCall& call) {
  AddTrafficReports(call, &PLANET_DEF::traderTrafficBase, &ReportsManager::AddTradeTrafficReport);
}

void HandleAddTourismTrafficModifier(const ActionCall& call) {
  AddTrafficReports(call, &PLANET_DEF::tourismTrafficBase, &ReportsManager::AddTourismTrafficReport);
}

void HandleAddColonyMoraleOverrideReport(const ActionCall& call) {
  const u32 planetId = call.NeedPlanet();
  const int percent = CheckRange("percent", call.Need<int>("percent"), 0, INT_MAX);
  GetModifierRegistry().AddColonyMoraleOverrideReport(call.Need("reportName"), planetId, u32(percent));
}

void HandleAddGlobalShipSpeedModifier(const ActionCall& call) {
  const auto value = call.Need<float>("value");
  GetModifierRegistry().AddGlobalShipSpeedReport(call.Need("reportName"), value);
}

void HandleSetTechResearchCostOverride(const ActionCall& call) {
  const auto [field, tech] = call.NeedTechnology();
  const std::string name = call.Need("reportName");
  const CRace& race = call.NeedRace();
  const std::optional<float> value = call.Get<float>("value"), years = call.Get<float>("percent");
  if (!value && !years) StopAction("Value OR Percent is required in SetTechResearchCostOverride");
  const float cost = value ? *value : float(u32(race.GetTotalResearch())) * *years;
  ReportsManager& reports = GetModifierRegistry();
  reports.RemoveTechResearchCostOverrides(race.raceId, tech, field);
  reports.AddTechResearchCostOverride(name, race.raceId, tech, field, RoundNearest(cost));
}

void HandleClearTechResearchCostOverride(const ActionCall& call) {
  const auto [field, tech] = call.NeedTechnology();
  GetModifierRegistry().RemoveTechResearchCostOverrides(call.NeedRace().raceId, tech, field);
}

void HandleRemoveReports(const ActionCall& call) {
  const int kind = call.Get<int>("reportType").value_or(-1);
  GetModifierRegistry().RemoveReports(call.Get("reportName"), kind < 0 ? std::nullopt : std::optional(kind));
}

}  // namespace action_listener
