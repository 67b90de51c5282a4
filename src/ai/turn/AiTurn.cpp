// A computer player's turn: it divides its money, sends out ships, buys for its colonies and talks to the others.
#include <algorithm>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "ai/turn/AiDialogue.h"
#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/colonies/PlanetThreats.h"

using namespace quorvex_helpers;

namespace {

// Which systems have a picket.
void NotePickets(const CRace& race) {
  for (u32 systemId = 1; systemId <= race.systemCount; ++systemId) {
    STAR_DEF* star = FindStar(systemId);
    const bool present = star && race.GetPresenceAt(race.raceId, int(star->sector), int(star->subSector));
    if (present) star->pickets[race.raceId] = 0;
  }
  for (const u32 id : TaskForcesOf(race.raceId)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (taskForce.tfType != TaskForceType::Patrol) continue;
    const PLANET_DEF* home = FindPlanet(taskForce.orbitPlanet);
    STAR_DEF* star = home ? FindStar(home->starId) : nullptr;
    if (star && star->pickets[race.raceId] == 0) star->pickets[race.raceId] = id;
  }
}

// A starbase for the capital, and shipyards once it has industry; one of them a turn.
void StartCapitalOrbitals(CRace& race, u32 capital) {
  PLANET_DEF* planet = FindPlanet(capital);
  if (!planet || FindThreatsToPlanet(capital)) return;  // nothing can be built in orbit
  const i64 money = i64{race.treasury} - race.GetTotalExpenses();
  const u32 industry = planet->facilityLevel[Facility::Industry];
  const auto isDue = [&](Orbital kind, u32 needed) {
    return industry >= needed && planet->orbitalLevel[kind] == 0 &&
           planet->orbitalBuildState[kind] == BuildState::Idle && GetOrbitalCost(1, kind, race.raceId) <= money;
  };
  if (isDue(Orbital::Starbase, 1)) {
    planet->orbitalBuildState[Orbital::Starbase] = BuildState::Building;
  } else if (isDue(Orbital::Shipyards, 2)) {
    planet->orbitalBuildState[Orbital::Shipyards] = BuildState::Building;
  }
}

// Each budget gets its share of the income; then all of them share what the race has after its expenses.
void DivideIncome(CRace& race) {
  i32* const budgets[4] = {&race.colonisationBudget, &race.securityBudget, &race.warBudget, &race.developmentBudget};
  if (race.turnIncome > 0) {
    const BudgetShares& row = race.GetBudgetShares();
    const i32 shares[4] = {row.colonisation, row.security, row.war, row.development};
    for (int i = 0; i < 4; ++i) *budgets[i] = AddMoney(std::max(*budgets[i], 0), PercentOf(race.turnIncome, shares[i]));
  }
  double sum = 0;
  for (const i32* budget : budgets) sum += *budget;
  if (sum == 0) return;
  const double money = double(i64{race.treasury} - race.GetTotalExpenses());
  for (i32* budget : budgets) *budget = std::min(RoundNearestInt(*budget / sum * money), maxMoney);
}

void SendMissions(CRace& race, u32 capital) {
  // The three old races stay at home for a century, and never dig.
  const bool oldRace = IsOldRace(race.raceId) && !pAsh->IsClassicScenario();
  if (!oldRace || gameState.turn > firstYear + 100) {
    const bool exploreFirst = GameRand() % 2 == 0;
    for (const bool explore : {exploreFirst, !exploreFirst}) {
      if (explore && !race.HasExploredAllSystems()) race.SendExplorerScouts(capital);
      if (!explore && !oldRace) race.SendPlanetScouts(capital);
    }
  }
  race.SendColonyShips(capital);
  race.colonisationBudget = AddMoney(race.colonisationBudget, -i64{race.colonisationSpent});
  if (race.scoutMissions >= race.scoutMissionLimit && race.colonyShipMissions >= race.colonyShipMissionLimit) {
    const i32 kept = std::min(race.colonisationBudget / 2, 10000);
    race.developmentBudget = AddMoney(race.developmentBudget, i64{race.colonisationBudget} - kept);
    race.colonisationBudget = kept;
  }
}

// Which colonies have a capital guard.
void CountGuards(CRace& race) {
  for (const u32 id : ColoniesOf(race)) FindPlanet(id)->guarded = 0;
  for (const u32 id : TaskForcesOf(race.raceId)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    PLANET_DEF* home = FindPlanet(taskForce.orbitPlanet);
    if (home && taskForce.tfType == TaskForceType::Guardian && home->owner == race.raceId) home->guarded = 1;
  }
}

void SecureColonies(CRace& race, u32 capital) {
  race.securitySpent = race.BuyOrbitals(race.securityBudget, race.securitySpent);
  race.securitySpent = race.BuyDefences(race.securityBudget, race.securitySpent);
  CountGuards(race);
  race.GuardCapital(capital);
  NotePickets(race);  // only now: gathering the guard renumbers task forces
  race.GuardColonySystems(capital);
  race.securityBudget = AddMoney(race.securityBudget, -i64{race.securitySpent});
}

void OrderTransports(CRace& race) {
  race.transportTarget = race.IsOnWarFooting() ? std::min(race.transportCount + 1, 14) : 0;
  if (race.transportCount < race.transportTarget)
    race.QueueShipBuilds({0, {0, 1, 0, 0}}, DesignBranch::Invasion, race.warBudget, race.warSpent);
  race.warBudget = AddMoney(race.warBudget, -i64{race.warSpent});
}

}  // namespace

void CRace::ProcessAiTurn() {
  if (IsPlayer() || DefeatCheck() || IsTutorialRunning()) return;
  if (gameState.turn == firstYear && !pAsh->IsClassicScenario()) return;
  CountColonyShipMissions();
  CountScoutMissions();
  CountTransports();
  const u32 capital = GetCapitalPlanet();
  StartCapitalOrbitals(*this, capital);
  const bool atWar = IsOnWarFooting();
  DivideIncome(*this);
  SendMissions(*this, capital);
  SecureColonies(*this, capital);
  if (atWar && i64{securityBudget} * 4 > warBudget) {
    const i32 part = securityBudget / 4;
    warBudget = AddMoney(warBudget, part);
    securityBudget -= part;
  }
  developmentSpent = BuyBuildings(developmentBudget, developmentSpent);
  developmentBudget = AddMoney(developmentBudget, -i64{developmentSpent});

  if (!IsDeveloperSwitchOn(DeveloperSwitch::DiplomacyAi) && gameState.turn != firstYear) HoldDialogues(*this);
  if (colonyCount == 0) return;  // it has surrendered
  if (tactician) tactician->Update(raceId);
  OrderTransports(*this);
  ChooseResearchFocus();
  AssignShipQueues();
  BuyConstruction();
}
