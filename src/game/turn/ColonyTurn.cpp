// The yearly settlement of a race's colonies. The order of its steps binds: later ones read what earlier ones wrote.
#include <algorithm>
#include <vector>

#include "ai/CommandPointRescue.h"
#include "ai/ToleranceDrift.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/planets/Extermination.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Upkeep.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/Construction.h"
#include "race/building/Purchases.h"
#include "race/colonies/Habitability.h"
#include "race/colonies/Pollution.h"
#include "race/colonies/Population.h"
#include "race/diplomacy/Agreements.h"
#include "race/diplomacy/Relations.h"
#include "race/money/RaceMoney.h"
#include "race/news/TurnMessages.h"
#include "race/research/ResearchProgress.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace {

void DropLostColonies(CRace& race) {
  for (u32 i = 0; i < race.colonyCount;) {
    const PLANET_DEF* planet = FindPlanet(race.colonies[i]);
    if (planet && planet->owner == race.raceId) {
      ++i;
    } else {
      race.RemoveColony(race.colonies[i], LossReason::Destroyed, race.raceId);  // the last colony takes the freed place
    }
  }
}

void SpendGovernorBudget(CRace& race) {
  const i32 budget = PercentOf(i64{race.treasury} - race.GetTotalExpenses(), gameState.treasuryAllocation);
  if (budget <= 0) {
    if (DoesGovernorTerraform()) EndGovernedTerraforming(race);
    return;
  }
  race.developmentBudget = budget;
  race.developmentSpent = race.securitySpent = 0;
  const i32 buildings = race.BuyBuildings(race.developmentBudget, 0);
  race.securityBudget = budget - buildings;
  const i32 defences = race.BuyDefences(race.securityBudget, 0);
  race.securityBudget -= defences;
  race.BuyOrbitals(race.securityBudget, 0);
}

// Whether one of the states isn't idle, or something is ordered in one of the queues.
template <class Values>
bool HasAny(const Values& values) {
  return std::ranges::any_of(values.values, [](auto value) { return value != decltype(value){}; });
}

void UpdateColony(CRace& race, u32 planetId) {
  if (!FindPlanet(planetId)->blockadedThisTurn) {
    race.AdvanceIntegration(planetId);
    race.UpdateColonyMorale(planetId);
  }
  AccumulatePollution(race, planetId);
  ComputePopulationChange(race, planetId);
  const i32 net = race.GetPlanetNetIncome(planetId);
  race.treasury = AddMoney(race.treasury, net);
  race.turnIncome = std::max(0, AddMoney(race.turnIncome, net));
  race.turnResearch += f32(std::max(0, race.GetTotalResearch(planetId)));
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const bool builds =
      HasAny(planet.facilityBuildState) || HasAny(planet.orbitalBuildState) || HasAny(planet.defenceBuildState);
  BuildColony(race, planetId, builds ? race.GetWorkerProductionRatio(planetId).ratio : 0,
              HasAny(planet.shipQueueActive) ? GetShipWork(planetId) : 0);
}

void PayFleet(CRace& race, bool wasInDebt) {
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  const i32 upkeep = GetFleetUpkeep(race.raceId);
  i64 penalty = points ? points->GetOverdraftPenalty(race.raceId) : 0;
  race.AdjustTreasury(-i64{upkeep});
  // Nobody is ruined by it before he has been warned.
  if (race.IsPlayer() && !wasInDebt) penalty = std::clamp<i64>(i64{race.treasury} - lowestTreasury, 0, penalty);
  race.AdjustTreasury(-penalty);
  race.turnIncome = std::max(0, AddMoney(race.turnIncome, -i64{upkeep}));
  if (!race.IsPlayer()) {
    race.treasury = std::max(race.treasury, 0);
    return;
  }
  const i64 balance = i64{race.treasury} - penalty - race.GetTotalExpenses();
  if (balance >= 0) return;
  const auto link = MakePlanetLink(Screen::GalaxyMap, race.GetCapitalPlanet());
  if (race.treasury < 0) {  // what is still to be paid doesn't make a debt of last year's
    AddTurnMessage(MessageCategory::Generic, link,
                   balance > -49999 ? TurnMessageId::TreasuryNegative : TurnMessageId::TreasuryNewLow,
                   FormatNumber(moneyUnit, lowestTreasury));
  }
  const i64 regular = i64{GetRaceIncome(race.raceId)} - GetPlayerExpenses(race.raceId);
  if (gameState.commandPointsEnabled && points && points->GetCommandPointsAvailable(race.raceId) < 0 &&
      balance + regular < 0) {
    AddTurnMessage(
        MessageCategory::Generic, link, TurnMessageId::UrgentNotice,
        FormatString("{font colour='FF0000'}%1%{font colour='default'}", commandPointText[CommandPointText::Negative]));
  }
}

void DriftRelations(CRace& race) {
  for (int other = 0; other < raceSlots; ++other) {
    if (!race.raceRegistry[other]) continue;
    const i32 gap = race.tolerance[other] - race.previousTolerance[other];
    if (gap < 0) {
      race.SetPatience(other, race.patience[other] + gap);
    } else {
      race.RestorePatience(other);
    }
    const Incident incident = GetRelationDriftIncident(race.relation[other]);
    race.ApplyRelationIncident(other, incident);
    race.raceRegistry[other]->ApplyRelationIncident(race.raceId, incident);
    DriftTolerance(race.raceId, other);
  }
}

void CountDownAgreements(CRace& race) {
  std::ranges::fill(race.dialogAnswers, ByOption<Reply>{});
  race.counterOfferTerms = {};
  for (int other = 0; other < raceSlots; ++other) {
    for (const Agreement type :
         {Agreement::GiveTech, Agreement::SurrenderSystem, Agreement::DeclareWarOn, Agreement::MakePeace,
          Agreement::BreakAlliance, Agreement::StopHelping, Agreement::DeclareWar}) {
      race.ClearAgreement(other, type);
    }
  }
  for (const Agreement type : allAgreements) {
    for (int other = 0; other < raceSlots; ++other) {
      i32& turnsLeft = race.agreements[other].turnsLeft[type];
      if (!race.HasAgreement(other, type) || turnsLeft <= 0 || --turnsLeft > 0) continue;
      race.ClearAgreement(other, type);
      if (type == Agreement::Armistice) ReportEnd(race, other, TurnMessageId::ArmisticeExpired);
    }
  }
  std::fill(std::begin(race.diplomacyScreenFlags), std::end(race.diplomacyScreenFlags), 0);
}

void ApplyPopulationChanges(CRace& race) {
  for (u32 i = 0; i < race.colonyCount;) {
    PLANET_DEF& planet = *FindPlanet(race.colonies[i]);
    planet.population = u32(std::clamp<i64>(i64{planet.population} + planet.populationChange, 0, UINT32_MAX));
    // A colony that is given up leaves its place to the last one.
    if (!SettleExtermination(race, race.colonies[i])) ++i;
  }
}

void AdvanceTerraforming(CRace& race) {
  for (const u32 planetId : ColoniesOf(race)) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    if (planet.environmentPolicy == EcologyPolicy::Terraform) {
      planet.terraformProgress += u32(GetTechMiscStat(Tech::Terraforming, race.raceId, TechStat::Terraforming));
      if (planet.terraformProgress >= 100) {
        const std::string name = GetPlanetName(planetId), before = GetPlanetTypeName(planetId);
        planet.terraformProgress = 0;
        planet.climate = GetPlanetHabitabilityClass(planetId, race.raceId);
        const bool further = race.CanTerraformFurther(planetId);
        if (!further) planet.environmentPolicy = EcologyPolicy::Maintain;
        const auto link = MakePlanetLink(Screen::Planet, planetId);
        const std::string after = GetPlanetTypeName(planetId);
        if (race.IsPlayer() && further)
          AddTurnMessage(MessageCategory::Colony, link, TurnMessageId::Terraformed, name, before, after);
        if (race.IsPlayer() && !further)
          AddTurnMessage(MessageCategory::Colony, link, TurnMessageId::TerraformingFinished, name, after);
      } else if (race.treasury < -9999 && (!race.IsPlayer() || HasGovernor(planet.automation))) {
        planet.environmentPolicy = EcologyPolicy::Maintain;
      }
    }
    if (planet.environmentPolicy != EcologyPolicy::Terraform && planet.pollution <= 1)
      planet.environmentPolicy = EcologyPolicy::Maintain;
  }
}

}  // namespace

void CRace::ProcessColonyTurn() {
  turnResearch = 0;
  turnIncome = 0;
  DropLostColonies(*this);
  if (colonyCount == 0) return;

  const bool wasInDebt = treasury < 0;
  if (IsPlayer()) {
    SpendGovernorBudget(*this);
  } else {
    RescueCommandPoints(raceId);
  }
  // Scripts that hear of a finished building may take colonies away.
  for (const u32 planetId : std::vector<u32>(colonies, colonies + colonyCount)) {
    if (FindPlanet(planetId)->owner == raceId) UpdateColony(*this, planetId);
  }
  PayFleet(*this, wasInDebt);
  ProgressResearch(*this);
  RankShipyards();
  DriftRelations(*this);
  CountDownAgreements(*this);
  ApplyPopulationChanges(*this);
  AssignWorkforce();
  AdvanceTerraforming(*this);

  std::fill_n(researchBonus, 6, 0);
  colonisationSpent = securitySpent = warSpent = developmentSpent = 0;
  ReturnPendingPurchases();
  ClearLookupMap();
}
