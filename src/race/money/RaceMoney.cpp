#include "race/money/RaceMoney.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "app/CAsh.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

namespace {

// What one race pays another under an agreement, in percent of its income.
i64 PaidPercent(const CRace& payer, int receiver, Agreement type) {
  const i32 terms = payer.GetAgreementTerms(receiver, type);
  if (terms >= 0) return 0;
  return type == Agreement::Tribute ? std::min<i64>(100, -i64(terms)) : monetaryAidPercent;
}

// Whoever earns less pays as if it were 100.
i32 SharedIncome(const CRace& payer) {
  return std::max(100, payer.GetTotalIncome());
}

i32 SumReceived(int race, Agreement type) {
  i64 sum = 0;
  for (int other = 0; FindRace(race) && other < raceSlots; ++other) {
    const CRace* payer = other != race ? FindRace(other) : nullptr;
    const i64 percent = payer ? PaidPercent(*payer, race, type) : 0;
    if (percent) sum += PercentOf(SharedIncome(*payer), percent);
  }
  return ClampToInt(sum);
}

i32 SumPaid(int race, Agreement type) {
  const CRace* payer = FindRace(race);
  i64 sum = 0;
  i32 income = 0;  // reckoned when somebody gets a share
  for (int other = 0; payer && other < raceSlots; ++other) {
    const i64 percent = other != race && FindRace(other) ? PaidPercent(*payer, other, type) : 0;
    if (percent && !income) income = SharedIncome(*payer);
    sum += PercentOf(income, percent);
  }
  return ClampToInt(sum);
}

}  // namespace

i64 WithGovernmentPercent(i64 amount, int race, GovernmentEffect effect) {
  if (!IsRaceSlot(race)) return amount;
  return amount + amount * GovernmentTypeModifiers[raceDefinitions[race].governmentType][effect] / 100;
}

namespace quorvex_helpers {

i32 GetAidIncome(int race) {
  return SumReceived(race, Agreement::MonetaryAid);
}
i32 GetTributeIncome(int race) {
  return SumReceived(race, Agreement::Tribute);
}
i32 GetAidExpenses(int race) {
  return SumPaid(race, Agreement::MonetaryAid);
}
i32 GetTributeExpenses(int race) {
  return SumPaid(race, Agreement::Tribute);
}

i32 GetRaceIncome(int race) {
  const CRace* own = FindRace(race);
  if (!own) return 0;
  return ClampToInt(i64{own->GetTotalIncome()} + GetAidIncome(race) + GetTributeIncome(race) +
                    own->GetReportedIncome());
}

double GetMedianTreasury() {
  std::vector<double> treasuries;
  ForEachRace([&](const CRace& race) { treasuries.push_back(race.treasury); });
  if (treasuries.empty()) return 0;
  std::sort(treasuries.begin(), treasuries.end());
  const std::size_t middle = treasuries.size() / 2;
  return treasuries.size() % 2 ? treasuries[middle] : (treasuries[middle - 1] + treasuries[middle]) / 2;
}

i32 GetSecurityShare(int race) {
  return FindRace(race) ? FindRace(race)->GetBudgetShares().security : 0;
}

float GetStarbaseCommandPoints(int race) {
  return 1 + float(GetTechMiscStat(Tech::Logistics, race, TechStat::CommandPointsPerStarbase)) / 100.0f;
}

}  // namespace quorvex_helpers

bool CRace::IsOnWarFooting() const {
  if (advisor && advisor->HasWarIntents()) return true;
  for (int other = 0; other < raceSlots; ++other) {
    if (raceRegistry[other] && IsAtWarWith(other)) return true;
  }
  return false;
}

const BudgetShares& CRace::GetBudgetShares() const {
  const int column = (IsOnWarFooting() ? 2 : 0) + (temperament == Temperament::Aggressive ? 1 : 0);
  return BudgetShareTable[column][Details().philosophy];
}
