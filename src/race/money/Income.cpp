// What a race's colonies earn, and what their buildings cost each turn.
#include "race/money/Income.h"

#include <algorithm>
#include <cmath>

#include "data/Worlds.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/colonies/Outputs.h"

namespace {

// Traffic into money: half of it, for the player more or less by difficulty.
i32 TrafficIncome(const CRace& race, u32 facilityLevel, i32 traffic) {
  if (facilityLevel == 0 || traffic <= 0) return 0;
  const double rate = race.IsPlayer() ? 75 - 12.5 * std::clamp(gameState.setupLevel, 0, 4) : 50;
  return TruncateToInt(traffic * rate / 100);
}

}  // namespace

TaxBreakdown CRace::GetTaxIncome(u32 planetId) const {
  TaxBreakdown result = {};
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->facilityLevel[Facility::Settlement] <= outpostLevel || IsUnderExtermination(*planet))
    return result;
  f32 people = f32(planet->workforcePercent) * f32(GetEffectivePopulation(planet->population)) / 1000;
  if (people < 1) people = 2;
  const f32 finance = f32(Details().finance + 5) / 50;
  const f32 taxes = 0.2f * people * finance;
  result.workforce = 0.2f * people;
  result.finance = taxes - result.workforce;
  if (planet->deposit == Deposit::Gems && GetColonyKind(planetId) == ColonyKind::Mining)
    result.gem = taxes * 0.5f + 500;
  if (planet->deposit == Deposit::Gold && GetColonyKind(planetId) == ColonyKind::Mining)
    result.gold = taxes * 0.25f + 250;
  const f32 sum = taxes + result.gem + result.gold;
  result.government = sum * f32(GovernmentTypeModifiers[Details().governmentType][GovernmentEffect::Tax]) / 100;
  result.total = sum + result.government;
  return result;
}

i32 CRace::GetTraderIncome(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? TrafficIncome(*this, planet->facilityLevel[Facility::Trade], planet->traderTraffic) : 0;
}

i32 CRace::GetTourismIncome(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? TrafficIncome(*this, planet->facilityLevel[Facility::Entertainment], planet->tourismTraffic) : 0;
}

i32 CRace::GetFoodSurplus(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->traderTraffic <= 0) return 0;
  const i64 limit = 10ll * planet->traderTraffic;
  return ClampToInt(std::clamp<i64>(i64{GetFoodProduced(planetId)} - GetFoodConsumption(planetId), -limit, limit));
}

i32 CRace::GetFoodTrade(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const i32 surplus = GetFoodSurplus(planetId);
  if (!planet || surplus == 0) return 0;
  const double base = (Details().tradeAptitude + 50) * (knowsGalacticCenters ? 110 : 100) / 100.0;
  const double change = base * planet->traderTraffic / 10000;
  const double price = surplus > 0 ? std::min(base + change, 200.0) : std::max(base - change, 50.0);
  const i32 money = TruncateToInt(surplus * price / 10000);
  return money != 0 ? money : surplus > 0 ? 1 : -1;
}

GoodsTradeBreakdown CRace::GetGoodsTrade(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->traderTraffic == 0) return {};
  const f32 goods = f32(std::max(0, TruncateToInt(GetGoodsProduced(planetId).goods)));
  const f32 demand = f32(planet->traderTraffic / 10000);
  const f32 base = f32(Details().tradeAptitude + 50);
  f32 price = base + demand * base, plainPrice = 75;
  if (goods != 0) {
    price = std::min(price, 200.0f);
    plainPrice = std::min(75 + 75 * demand, 200.0f);
  } else {
    price = std::max(price, 50.0f);
  }
  GoodsTradeBreakdown result = {};
  result.income = goods * price / 100 * 0.05f;
  result.base = goods * plainPrice / 100 * 0.05f;
  return result;
}

i32 CRace::GetPlanetIncome(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet)) return 0;
  return ClampToInt(i64{TruncateToInt(GetTaxIncome(planetId).total)} + GetTraderIncome(planetId) +
                    GetTourismIncome(planetId) + GetFoodTrade(planetId) +
                    TruncateToInt(GetGoodsTrade(planetId).income));
}

i32 CRace::GetPlanetNetIncome(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || IsUnderExtermination(*planet)) return 0;
  return ClampToInt(i64{GetPlanetIncome(planetId)} - GetPlanetUpkeep(planetId) - TerraformingCost(*planet));
}

i32 CRace::GetTotalIncome() const {
  i64 sum = 0;
  for (const u32 id : ColoniesOf(*this)) sum += GetPlanetIncome(id);
  return ClampToInt(sum);
}

i32 CRace::GetTerraformingCosts() const {
  i32 sum = 0;
  for (const u32 id : ColoniesOf(*this)) {
    if (const PLANET_DEF* planet = FindPlanet(id)) sum += TerraformingCost(*planet);
  }
  return sum;
}

i32 CRace::GetReportedIncome() const {
  return SumAttribute<int>(GetModifierRegistry().GetRaceReportsKind0(raceId));
}

i32 CRace::GetReportedIncomeKind1() const {
  return SumAttribute<int>(GetModifierRegistry().GetRaceReportsKind1(raceId));
}

i32 TerraformingPrice(const PLANET_DEF& planet) {
  return i32(planet.size + 1) * 1000;
}

i32 TerraformingCost(const PLANET_DEF& planet) {
  return planet.environmentPolicy == EcologyPolicy::Terraform ? TerraformingPrice(planet) : 0;
}

i32 GetPlanetUpkeep(u32 planetId) {
  i64 sum = 0;
  for (const Building building : allBuildings) sum += quorvex_helpers::GetFacilityUpkeep(planetId, 0, building);
  return ClampToInt(sum);
}
