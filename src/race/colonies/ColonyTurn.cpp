// The yearly settlement of a race's colonies. The order of its steps binds: later ones read what earlier ones wrote.
#include <algorithm>

#include "ai/CommandPointRescue.h"
#include "ai/Diplomacy.h"
#include "ai/ToleranceDrift.h"
#include "app/CAsh.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/turn/TurnMessages.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/colonies/ColonyQueries.h"
#include "race/colonies/Habitability.h"
#include "race/diplomacy/Relations.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

void CRace::ProcessColonyTurn() {
  turnResearch = 0;
  turnIncome = 0;
  accidentThisTurn = false;
  DropLostColonies();
  if (colonyCount == 0) return;

  if (IsPlayer()) {
    SpendGovernorBudget();
  } else {
    RescueCommandPoints(raceId);
  }
  for (u32 i = 0; i < colonyCount; ++i) UpdateColony(colonies[i]);
  PayFleet();
  ProgressResearch();
  RankShipyards();
  DriftRelations();
  CountDownAgreements();
  ApplyPopulationChanges();
  AssignWorkforce();
  AdvanceTerraforming();

  std::fill_n(researchBonus, 6, 0);
  colonisationSpent = securitySpent = warSpent = developmentSpent = 0;
  ReturnPendingPurchases();
  ClearLookupMap();
}

void CRace::DropLostColonies() {
  for (u32 i = 0; i < colonyCount;) {
    const PLANET_DEF* planet = FindPlanet(colonies[i]);
    if (planet && planet->owner == raceId) {
      ++i;
    } else {
      RemoveColony(colonies[i], LossReason::Destroyed, raceId);  // the last colony takes the freed place
    }
  }
}

void CRace::SpendGovernorBudget() {
  const i32 budget = PercentOf(i64{treasury} - GetTotalExpenses(), gameState.treasuryAllocation);
  if (budget <= 0) return;
  developmentBudget = budget;
  developmentSpent = securitySpent = 0;
  const i32 buildings = BuyBuildings(developmentBudget, 0);
  securityBudget = budget - buildings;
  const i32 defences = BuyDefences(securityBudget, 0);
  securityBudget -= defences;
  BuyOrbitals(securityBudget, 0);
}

void CRace::UpdateColony(u32 planetId) {
  if (!FindPlanet(planetId)->blockadedThisTurn) {
    AdvanceIntegration(planetId);
    UpdateColonyMorale(planetId);
  }
  AccumulatePollution(planetId);
  ComputePopulationChange(planetId);
  const i32 net = GetPlanetNetIncome(planetId);
  treasury = AddMoney(treasury, net);
  turnIncome = std::max(0, AddMoney(turnIncome, net));
  turnResearch += f32(std::max(0, GetTotalResearch(planetId)));
  BuildColony(planetId, GetWorkerProductionRatio(planetId, true).ratio,
              TruncateToInt(GetShipProductionRatio(planetId).ratio));
}

void CRace::PayFleet() {
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  const i64 regular = i64{GetRaceIncome(raceId)} - GetPlayerExpenses(raceId);
  const i32 upkeep = GetFleetUpkeep(raceId);
  const i32 penalty = points ? points->GetOverdraftPenalty(raceId) : 0;
  AdjustTreasury(-i64{upkeep});
  AdjustTreasury(-i64{penalty});
  turnIncome = std::max(0, AddMoney(turnIncome, -i64{upkeep}));
  if (!IsPlayer()) {
    treasury = std::max(treasury, 0);
    return;
  }
  const i64 balance = i64{treasury} - penalty - GetTotalExpenses();
  if (balance >= 0) return;
  const auto link = MakePlanetLink(Screen::GalaxyMap, GetCapitalPlanet());
  AddTurnMessage("Generic", link, balance > -49999 ? TurnMessageId::TreasuryNegative : TurnMessageId::TreasuryNewLow,
                 FormatNumber(moneyUnit, -99999));
  if (gameState.commandPointsEnabled && points && points->GetCommandPointsAvailable(raceId) < 0 &&
      balance + regular < 0) {
    AddTurnMessage("Generic", link, TurnMessageId::UrgentNotice,
                   FormatString("{font colour='FF0000'}%1%{font colour='default'}", "Negative Command Points"));
  }
}

void CRace::DriftRelations() {
  for (int other = 0; other < raceSlots; ++other) {
    if (!raceRegistry[other]) continue;
    const i32 gap = tolerance[other] - previousTolerance[other];
    if (gap < 0) {
      SetPatience(other, patience[other] + gap);
    } else {
      RestorePatience(other);
    }
    const Incident incident = GetRelationDriftIncident(relation[other]);
    ApplyRelationIncident(other, incident);
    raceRegistry[other]->ApplyRelationIncident(raceId, incident);
    DriftTolerance(raceId, other);
  }
}

void CRace::CountDownAgreements() {
  std::ranges::fill(dialogAnswers, ByOption<Reply>{});
  counterOfferTerms = {};
  for (int other = 0; other < raceSlots; ++other) {
    for (const Agreement type :
         {Agreement::GiveTech, Agreement::SurrenderSystem, Agreement::DeclareWarOn, Agreement::MakePeace,
          Agreement::BreakAlliance, Agreement::StopHelping, Agreement::DeclareWar}) {
      ClearAgreement(other, type);
    }
  }
  for (const Agreement type : allAgreements) {
    for (int other = 0; other < raceSlots; ++other) {
      i32& turnsLeft = agreements[other].turnsLeft[type];
      if (HasAgreement(other, type) && turnsLeft > 0 && --turnsLeft == 0) ClearAgreement(other, type);
    }
  }
  std::fill(std::begin(diplomacyScreenFlags), std::end(diplomacyScreenFlags), 0);
}

void CRace::ApplyPopulationChanges() {
  for (u32 i = 0; i < colonyCount;) {
    PLANET_DEF& planet = *FindPlanet(colonies[i]);
    planet.population = u32(std::clamp<i64>(i64{planet.population} + planet.populationChange, 0, UINT32_MAX));
    if (!SettleExtermination(colonies[i])) ++i;  // a colony that is given up leaves its place to the last one
  }
}

void CRace::AdvanceTerraforming() {
  for (u32 i = 0; i < colonyCount; ++i) {
    const u32 planetId = colonies[i];
    PLANET_DEF& planet = *FindPlanet(planetId);
    if (planet.environmentPolicy == EcologyPolicy::Terraform) {
      planet.terraformProgress += u32(GetTechMiscStat(Tech::Terraforming, raceId, TechStat::Terraforming));
      if (planet.terraformProgress >= 100) {
        const std::string name = GetPlanetName(planetId), before = GetPlanetTypeName(planetId);
        planet.terraformProgress = 0;
        planet.climate = GetPlanetHabitabilityClass(planetId, raceId);
        const bool further = CanTerraformFurther(planetId);
        if (!further) planet.environmentPolicy = EcologyPolicy::Maintain;
        const auto link = MakePlanetLink(Screen::Planet, planetId);
        const std::string after = GetPlanetTypeName(planetId);
        if (IsPlayer() && further) AddTurnMessage("Colony", link, TurnMessageId::Terraformed, name, before, after);
        if (IsPlayer() && !further) AddTurnMessage("Colony", link, TurnMessageId::TerraformingFinished, name, after);
      } else if (treasury < -9999 && (!IsPlayer() || HasGovernor(planet.automation))) {
        planet.environmentPolicy = EcologyPolicy::Maintain;
      }
    }
    if (planet.environmentPolicy != EcologyPolicy::Terraform && planet.pollution <= 1)
      planet.environmentPolicy = EcologyPolicy::Maintain;
  }
}
