// Back to the state before any galaxy exists.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/files/DataFiles.h"
#include "data/races/RaceTemplates.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/designs/Designs.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "foundation/Time.h"
#include "foundation/Timers.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"
#include "game/new_game/GalaxySettings.h"
#include "race/CRace.h"
#include "race/building/Accidents.h"
#include "race/news/TurnMessages.h"

namespace {

template <typename T, std::size_t count>
void ClearTable(T (&table)[count]) {
  std::fill_n(table, count, T{});
}

void ClearGameTables() {
  ClearTable(objectTable);
  ClearTable(planetTable);
  ClearTable(taskForceTable);
  for (auto& standings : raceStandings) ClearTable(standings);
  for (auto& history : turnHistory) history.clear();
  gameState = {};
  for (auto& stars : gameState.sectorStarLists) stars[0] = 1;
  for (int n = 0; n < maxTaskForces; ++n) CopyText(taskForceTable[n].identifier, "T" + ToString(n + 1));
}

void ResetTechnologies(int race) {
  for (const ResearchField field : allTechnologyFields) {
    for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
      TECHFIELD& technology = technologyTables[field][tech];
      technology.level[race] = field == ResearchField::Equipment ? 1 : 0;
      technology.researchProgress[race] = 0;
    }
  }
}

void ResetRaceDefinitions() {
  RaceTemplateStore& store = GetRaceTemplates();
  LoadAllRaceTemplates(store);
  for (int race = 0; race < raceSlots; ++race) {
    if (const RaceTemplate* own = FindStandardTemplate(store, race)) ApplyRaceTemplate(race, *own);
    ResetTechnologies(race);
  }
}

}  // namespace

void CAsh::InitGameState() {
  const CallStackMarker marker("CAsh::InitGameState", "GameReset.cpp");
  SeedGameRand(GetSeedFromClock());
  LoadXMLData();
  ResetObjectExtensions();
  ClearTaskForceExtensions();
  ClearGameTables();
  LoadXMLStarNamesData(gameState.stars);
  for (STAR_DEF& star : gameState.stars) star.homeRace = -1;

  for (auto& home : homeworlds) ClearTable(home);
  for (auto& column : galaxyGrid) ClearTable(column);
  ClearTable(nebulaCellFlags);
  std::fill_n(nebulaCellRegion, maxCells, -1);
  ClearTable(perSubSectorMarks);
  ClearTable(communicationGrid);
  starCount = planetCount = 0;
  turnNumber = 1;
  galaxyLayout = 0;
  lastAccidentTurn = firstYear;
  currentSector = currentSubSector = 1;

  tactical = {};
  combatAction = {};
  sectorState = {};
  invasionState = {};
  tacticalMode = TacticalMode::Normal;
  gameState.gameVariation = u32(GameRand()) % 8;
  SetDeveloperSwitch(DeveloperSwitch::DisableMoveAnimations, true);
  WriteLog(logs::system, "InitGameState complete", true);
}

void CAsh::InitNewGame() {
  const CallStackMarker marker("CAsh::InitNewGame", "GameReset.cpp");
  InitAppSignals().newGame.Emit();
  ClearTaskForceExtensions();
  ResetObjectExtensions();
  InitTaskforceIndex().Clear();
  TurnMessages.clear();
  for (const MessageCategory category : allMessageCategories) TurnMessages[category];
  combatAction.weaponDamagePopups.clear();
  tactical.tacticalShipOrder.clear();
  techReports.clear();
  newsQueue.clear();
  ClearTable(cellCounters);
  gameTime = 0;
  for (CRace*& race : races) {
    delete race;
    race = nullptr;
  }

  playerRaceId = humanRace;
  colourScheme = raceCount = homePlacementMode = 0;
  randomHomeSectors = 1;
  std::fill_n(raceEnabled, raceSlots, 1);
  ReadGalaxySettings(*this);

  ResetRaceDefinitions();
  CopyDefaultDesigns();
  quorvex_helpers::ResetSlotTable();

  gameState.councilSessionTurn = 0;
  gameState.councilWinnerRace = -1;
  gameState.newsDueYear = 2186;
  gameState.autoEndBlocked = true;
  gameState.gameWon = gameState.continueAfterVictory = false;
  gameState.treasuryAllocation = 50;
  gameState.governor = {};
  gameState.commandPointsEnabled = preferences->GetBool("Preference_CommandPoints");

  officeLines.clear();
  GetDoorSignals().officeLinesChanged.Emit();
  GetDoorSignals().gameCleared.Emit();
  WriteLog(logs::system, "InitNewGame complete", true);
}
