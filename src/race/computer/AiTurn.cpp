// A computer player's turn: it divides its money, sends out ships, buys for its colonies and talks to the others.
#include <algorithm>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "game/DeveloperSwitches.h"
#include "game/GameState.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"

using namespace quorvex_helpers;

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

void CRace::ProcessAiTurn() {
  if (IsPlayer() || DefeatCheck() || IsTutorialRunning()) return;
  if (gameState.turn == firstYear && !pAsh->IsClassicScenario()) return;
  CountColonyShipMissions();
  CountScoutMissions();
  CountTransports();
  const u32 capital = GetCapitalPlanet();
  StartCapitalOrbitals(capital);
  const bool atWar = IsOnWarFooting();
  DivideIncome();
  SendMissions(capital);
  SecureColonies(capital);
  if (atWar && i64{securityBudget} * 4 > warBudget) {
    const i32 part = securityBudget / 4;
    warBudget = AddMoney(warBudget, part);
    securityBudget -= part;
  }
  developmentSpent = BuyBuildings(developmentBudget, developmentSpent);
  developmentBudget = AddMoney(developmentBudget, -i64{developmentSpent});

  if (!IsDeveloperSwitchOn(DeveloperSwitch::DiplomacyAi) && gameState.turn != firstYear) HoldDialogues();
  if (colonyCount == 0) return;  // it has surrendered
  if (tactician) tactician->Update(raceId);
  OrderTransports();
  ChooseResearchFocus();
  AssignShipQueues();
  BuyConstruction();
}

// A starbase for the capital, and shipyards once it has industry; one of them a turn.
void CRace::StartCapitalOrbitals(u32 capital) {
  PLANET_DEF* planet = FindPlanet(capital);
  if (!planet) return;
  const i64 money = i64{treasury} - GetTotalExpenses();
  const u32 industry = planet->facilityLevel[Facility::Industry];
  const auto isDue = [&](Orbital kind, u32 needed) {
    return industry >= needed && planet->orbitalLevel[kind] == 0 &&
           planet->orbitalBuildState[kind] == BuildState::Idle && GetOrbitalCost(1, kind, raceId) <= money;
  };
  if (isDue(Orbital::Starbase, 1)) {
    planet->orbitalBuildState[Orbital::Starbase] = BuildState::Building;
  } else if (isDue(Orbital::Shipyards, 2)) {
    planet->orbitalBuildState[Orbital::Shipyards] = BuildState::Building;
  }
}

// Each budget gets its share of the income; then all of them share what the race has after its expenses.
void CRace::DivideIncome() {
  i32* const budgets[4] = {&colonisationBudget, &securityBudget, &warBudget, &developmentBudget};
  if (turnIncome > 0) {
    const BudgetShares& row = GetBudgetShares();
    const i32 shares[4] = {row.colonisation, row.security, row.war, row.development};
    for (int i = 0; i < 4; ++i) *budgets[i] = AddMoney(std::max(*budgets[i], 0), PercentOf(turnIncome, shares[i]));
  }
  double sum = 0;
  for (const i32* budget : budgets) sum += *budget;
  if (sum == 0) return;
  const double money = double(i64{treasury} - GetTotalExpenses());
  for (i32* budget : budgets) *budget = std::min(RoundNearestInt(*budget / sum * money), maxMoney);
}

void CRace::SendMissions(u32 capital) {
  // The three old races stay at home for a century, and never dig.
  const bool oldRace = IsOldRace(raceId) && !pAsh->IsClassicScenario();
  if (!oldRace || gameState.turn > firstYear + 100) {
    const bool exploreFirst = GameRand() % 2 == 0;
    for (const bool explore : {exploreFirst, !exploreFirst}) {
      if (explore && !HasExploredAllSystems()) SendExplorerScouts(capital);
      if (!explore && !oldRace) SendPlanetScouts(capital);
    }
  }
  SendColonyShips(capital);
  colonisationBudget = AddMoney(colonisationBudget, -i64{colonisationSpent});
  if (scoutMissions >= scoutMissionLimit && colonyShipMissions >= colonyShipMissionLimit) {
    const i32 kept = std::min(colonisationBudget / 2, 10000);
    developmentBudget = AddMoney(developmentBudget, i64{colonisationBudget} - kept);
    colonisationBudget = kept;
  }
}

// Which systems have a picket.
static void NotePickets(const CRace& race) {
  for (u32 systemId = 1; systemId <= race.systemCount; ++systemId) {
    STAR_DEF* star = FindStar(systemId);
    const bool present = star && race.GetPresenceAt(race.raceId, int(star->sector), int(star->subSector));
    if (present) star->pickets[race.raceId] = 0;
  }
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    if (int(taskForce.owner) != race.raceId || taskForce.tfType != TaskForceType::Patrol) continue;
    const PLANET_DEF* home = FindPlanet(taskForce.orbitPlanet);
    STAR_DEF* star = home ? FindStar(home->starId) : nullptr;
    if (star && star->pickets[race.raceId] == 0) star->pickets[race.raceId] = id;
  }
}

void CRace::SecureColonies(u32 capital) {
  securitySpent = BuyOrbitals(securityBudget, securitySpent);
  securitySpent = BuyDefences(securityBudget, securitySpent);
  CountGuards();
  GuardCapital(capital);
  NotePickets(*this);  // only now: gathering the guard renumbers task forces
  GuardColonySystems(capital);
  securityBudget = AddMoney(securityBudget, -i64{securitySpent});
}

// Which colonies have a capital guard.
void CRace::CountGuards() {
  for (u32 i = 0; i < colonyCount; ++i) FindPlanet(colonies[i])->guarded = 0;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    PLANET_DEF* home = int(taskForce.owner) == raceId ? FindPlanet(taskForce.orbitPlanet) : nullptr;
    if (home && taskForce.tfType == TaskForceType::Guardian && home->owner == raceId) home->guarded = 1;
  }
}

void CRace::OrderTransports() {
  transportTarget = IsOnWarFooting() ? std::min(transportCount + 1, 14) : 0;
  if (transportCount < transportTarget) QueueShipBuilds({0, {0, 1, 0, 0}}, DesignBranch::Invasion, warBudget, warSpent);
  warBudget = AddMoney(warBudget, -i64{warSpent});
}
