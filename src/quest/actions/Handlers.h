// What scripts can do: one handler for each action, named after it. ActionListener.cpp has their table.
#pragma once

#include "quest/actions/ActionCall.h"

using ActionHandler = void (*)(const ActionCall& call);

namespace action_listener {

// --- Dialogues (DialogueActions.cpp)

void HandleShowDialogue(const ActionCall& call);
void HandleCloseModal(const ActionCall& call);

// --- Questions to the game (Requests.cpp, FinderActions.cpp)

void HandleRequest(const ActionCall& call);
void HandleFindPlanet(const ActionCall& call);
void HandleFindRace(const ActionCall& call);
void HandleFindTech(const ActionCall& call);

// --- Branches, loops and variables (FlowActions.cpp)

void HandleRandomChance(const ActionCall& call);
void HandleRandomPick(const ActionCall& call);
void HandleTest(const ActionCall& call);
void HandleForEach(const ActionCall& call);
void HandleGetGlobal(const ActionCall& call);
void HandleSetGlobal(const ActionCall& call);
void HandleSum(const ActionCall& call);
void HandleLog(const ActionCall& call);

// --- Items and places (ItemActions.cpp)

void HandleAddQuestItem(const ActionCall& call);
void HandleFindFirstQuestItem(const ActionCall& call);
void HandleDestroyQuestItem(const ActionCall& call);
void HandleGetSector(const ActionCall& call);
void HandleGetSubSector(const ActionCall& call);
void HandleGetSystemName(const ActionCall& call);

// --- Races and the course of the game (RaceActions.cpp)

void HandleSetRelations(const ActionCall& call);
void HandleAddInfluence(const ActionCall& call);
void HandleSetMorale(const ActionCall& call);
void HandleStoryLineSpecial(const ActionCall& call);
void HandleEliminateRace(const ActionCall& call);
void HandleEndGame(const ActionCall& call);
void HandleSetInterrupt(const ActionCall& call);
void HandleUnlockAchievement(const ActionCall& call);

// --- Knowledge (ResearchActions.cpp)

void HandleAddNewTechnology(const ActionCall& call);
void HandleSetTechLevel(const ActionCall& call);
void HandleSetTechFieldFocus(const ActionCall& call);
void HandleSetTechFocus(const ActionCall& call);
void HandleBoostTechField(const ActionCall& call);
void HandleUnlockAdvancedStructure(const ActionCall& call);

// --- Ships (ShipActions.cpp)

void HandleCreateProbe(const ActionCall& call);
void HandleCreateIndependentShip(const ActionCall& call);
void HandleDestroyShips(const ActionCall& call);
void HandleFormTaskForce(const ActionCall& call);
void HandleSetShipFaction(const ActionCall& call);
void HandleImmortal(const ActionCall& call);
void HandleSetTFDisplayName(const ActionCall& call);
void HandleFlushShipCrew(const ActionCall& call);
void HandleSetShipOwner(const ActionCall& call);

// --- Credits and reports (ReportActions.cpp)

void HandleAddCredits(const ActionCall& call);
void HandleRemoveCredits(const ActionCall& call);
void HandleAddPopulationGrowthModifier(const ActionCall& call);
void HandleAddPopulationModifier(const ActionCall& call);
void HandleAddTradeTrafficModifier(const ActionCall& call);
void HandleAddTourismTrafficModifier(const ActionCall& call);
void HandleAddColonyMoraleOverrideReport(const ActionCall& call);
void HandleAddGlobalShipSpeedModifier(const ActionCall& call);
void HandleSetTechResearchCostOverride(const ActionCall& call);
void HandleClearTechResearchCostOverride(const ActionCall& call);
void HandleRemoveReports(const ActionCall& call);

// --- Office, news and journal (MessageActions.cpp)

void HandleAddOfficeMessage(const ActionCall& call);
void HandleAddNewsReport(const ActionCall& call);
void HandleOpenJournal(const ActionCall& call);

}  // namespace action_listener
