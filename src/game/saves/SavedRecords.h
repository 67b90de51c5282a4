// The fixed blocks of a save game and the game's own objects, field by field. Each list works both ways: copy(saved,
// live) is called for every pair, in the order of the block.
#pragma once

#include <algorithm>
#include <cstring>
#include <type_traits>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

// Of the technology section.
constexpr ResearchField savedFieldOrder[] = {
    ResearchField::Equipment, ResearchField::Propulsion,   ResearchField::Armor,  ResearchField::Electronics,
    ResearchField::BioTech,   ResearchField::Construction, ResearchField::Weapons};

// Copies between fields that have the same size but perhaps not the same type.
template <typename To, typename From>
void CopyField(To& to, const From& from) {
  if constexpr (std::is_arithmetic_v<To> && std::is_arithmetic_v<From>) {
    to = To(from);
  } else {
    static_assert(sizeof(To) == sizeof(From) && std::is_trivially_copyable_v<To>);
    std::memcpy(&to, &from, sizeof to);
  }
}

struct ToSaved {
  template <typename Saved, typename Live>
  void operator()(Saved& saved, const Live& live) const {
    CopyField(saved, live);
  }
};
struct ToLive {
  template <typename Saved, typename Live>
  void operator()(const Saved& saved, Live& live) const {
    CopyField(live, saved);
  }
};

template <typename Copy>
void CopyGameState(GameStateBlock& block, GameState& state, Copy copy) {
  copy(block.solarHomeSystem, state.solarHomeSystem);
  copy(block.objectCount, state.objectCount);
  copy(block.gameVariation, state.gameVariation);
  copy(block.turn, state.turn);
  copy(block.councilSessionTurn, state.councilSessionTurn);
  copy(block.newsDueYear, state.newsDueYear);
  copy(block.taskForceCount, state.taskForceCount);
  copy(block.focusTaskForce, state.focusTaskForce);
  copy(block.councilWinnerRace, state.councilWinnerRace);
  copy(block.RaceLocationCount, state.RaceLocationCount);
  copy(block.sectorStarLists, state.sectorStarLists);
  copy(block.stars, state.stars);
}

// Without the list of races and their count: making the race objects changes both.
template <typename Copy>
void CopyGameSetup(GameSetupBlock& block, CAsh& game, Copy copy) {
  copy(block.randomHomeSectors, game.randomHomeSectors);
  copy(block.homePlacementMode, game.homePlacementMode);
  copy(block.playerRaceId, game.playerRaceId);
  copy(block.colourScheme, game.colourScheme);
  copy(block.blackHoleCount, game.blackHoleCount);
  copy(block.extraAnomalyCount, game.extraAnomalyCount);
  copy(block.neutronStarCount, game.neutronStarCount);
  copy(block.qtyStarsIdx, game.qtyStarsIdx);
  copy(block.qtyAnomaliesIdx, game.qtyAnomaliesIdx);
  copy(block.galaxyScenarioIdx, game.galaxyScenarioIdx);
  copy(block.maxPlanetsPerSystem, game.maxPlanetsPerSystem);
  copy(block.habitablePlanetsIdx, game.habitablePlanetsIdx);
  copy(block.specialPlanetsIdx, game.specialPlanetsIdx);
  copy(block.starCount, game.starCount);
  copy(block.planetCount, game.planetCount);
  copy(block.turnNumber, game.turnNumber);
  copy(block.reserved68, gameState.reserved68);
  copy(block.raceEnabled, game.raceEnabled);
  copy(block.reserved116, gameState.reserved116);
  copy(block.reserved44160, gameState.reserved44160);
  copy(block.homeworlds, game.homeworlds);
  copy(block.galaxyGrid, game.galaxyGrid);
  copy(block.cellCounters, game.cellCounters);
  copy(block.communicationGrid, game.communicationGrid);
  copy(block.perSubSectorMarks, game.perSubSectorMarks);
  copy(block.nebulaCellFlags, game.nebulaCellFlags);
  copy(block.nebulaCellRegion, game.nebulaCellRegion);
}

template <typename Copy>
void CopyRace(RaceRecord& record, CRace& race, Copy copy) {
  copy(record.needsFood, race.needsFood);
  copy(record.knowsGalacticCenters, race.knowsGalacticCenters);
  copy(record.knowsAgronomicCenters, race.knowsAgronomicCenters);
  copy(record.knowsRoboticFactories, race.knowsRoboticFactories);
  copy(record.knowsCyberneticCenters, race.knowsCyberneticCenters);
  copy(record.knowsEntertainmentMecca, race.knowsEntertainmentMecca);
  copy(record.knowsPlanetaryBeamDefense, race.knowsPlanetaryBeamDefense);
  copy(record.knowsStargates, race.knowsStargates);
  copy(record.contactCount, race.contactCount);
  copy(record.systemCount, race.systemCount);
  copy(record.scoutMissions, race.scoutMissions);
  copy(record.colonyShipMissions, race.colonyShipMissions);
  copy(record.scoutMissionLimit, race.scoutMissionLimit);
  copy(record.colonyShipMissionLimit, race.colonyShipMissionLimit);
  copy(record.focusedTech, race.focusedTech);
  copy(record.researchBonus, race.researchBonus);
  for (const ShipType type : allShipClasses) {
    copy(record.buildQueueCounts[ToNumber(type)], race.buildQueues[type].count);
    copy(record.buildQueueSlots[ToNumber(type)], race.buildQueues[type].slots);
  }
  copy(record.capitalPlanet, race.capitalPlanet);
  copy(record.gameVariation, race.gameVariation);
  copy(record.transportCount, race.transportCount);
  copy(record.transportTarget, race.transportTarget);
  copy(record.colonyCount, race.colonyCount);
  copy(record.pendingPlayerDialog, race.pendingPlayerDialog);
  copy(record.temperament, race.temperament);
  copy(record.behaviour, race.behaviour);
  copy(record.treasury, race.treasury);
  copy(record.turnIncome, race.turnIncome);
  copy(record.researchAllocation, race.researchAllocation);
  copy(record.budgets[0], race.colonisationBudget);
  copy(record.budgets[2], race.securityBudget);
  copy(record.budgets[3], race.warBudget);
  copy(record.budgets[4], race.developmentBudget);
  copy(record.budgetSpent[0], race.colonisationSpent);
  copy(record.budgetSpent[2], race.securitySpent);
  copy(record.budgetSpent[3], race.warSpent);
  copy(record.budgetSpent[4], race.developmentSpent);
  copy(record.focusedField, race.focusedField);
  copy(record.councilVote, race.councilVote);
  copy(record.turnResearch, race.turnResearch);
  copy(record.toleranceChanged, race.toleranceChanged);
  copy(record.greetingVariant, race.greetingVariant);
  copy(record.transmissionOpen, race.transmissionOpen);
  copy(record.outOfPatience, race.outOfPatience);
  copy(record.firstContactPending, race.firstContactPending);
  copy(record.diplomacyScreenFlags, race.diplomacyScreenFlags);
  copy(record.wantsPlayerDialog, race.wantsPlayerDialog);
  copy(record.presence, race.presence);
  copy(record.patience, race.patience);
  copy(record.colonies, race.colonies);
  copy(record.dialogAnswers, race.dialogAnswers);
  copy(record.proposalRace, race.proposalRace);
  copy(record.proposalSystem, race.proposalSystem);
  copy(record.proposalTributePercent, race.proposalTributePercent);
  copy(record.proposalColony, race.proposalColony);
  copy(record.relation, race.relation);
  copy(record.tolerance, race.tolerance);
  copy(record.previousTolerance, race.previousTolerance);
  copy(record.contactList, race.contactList);
  copy(record.counterOfferTerms, race.counterOfferTerms);
  copy(record.lastDialogTurn, race.lastDialogTurn);
  copy(record.systems, race.systems);
  copy(record.proposalTech, race.proposalTech);
  copy(record.proposalLocation, race.proposalLocation);
  copy(record.storyLineSpecials, race.storyLineSpecials);
}
