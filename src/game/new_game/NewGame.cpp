// From the setup that the player has accepted to the first year.

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTemplates.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"

namespace {

void UpdateDesigns(int race) {
  for (RecordTable<SHIP_DESIGN>* table :
       {&colonyDesigns, &stationDesigns, &shipyardsDesigns, &stargateDesigns, &missileDesigns, &fighterDesigns}) {
    quorvex_helpers::ModernizeDesign(race, (*table)[std::size_t(race)], true);
  }
  for (const std::size_t index : DesignsOf(race)) quorvex_helpers::ModernizeDesign(race, shipDesigns[index], true);
}

void PriceDesigns(int race) {
  for (const std::size_t index : DesignsOf(race)) PriceDesign(shipDesigns[index], race, GetDesignClass(index));
}

// Owners that are no race slots begin without feelings for anybody.
void ClearOtherStandings() {
  for (int owner = 0; owner < maxOwners; ++owner) {
    for (int other = raceSlots; other < maxOwners; ++other) {
      if (owner != other) raceStandings[owner][other] = raceStandings[other][owner] = 0;
    }
  }
}

void BeginRelations(CAsh& game) {
  ForEachRace([](CRace& race) { race.InitRelations(); });
  game.newsQueue.clear();  // what has always been so is no news
  // Each race heard only of the relations that were made after its own.
  ForEachPair([](const CRace& race, CRace& other) {
    const Relation relation = race.GetRelation(other.raceId);
    if (&race != &other && IsInContact(relation)) {
      other.relationMemory[race.raceId].knownRelations[u32(other.raceId)] = relation;
    }
  });
}

void BeginQuests(CAsh& game) {
  if (!game.questManager) return;
  QuestManager& quests = *game.questManager;
  quests.SetGlobal("raceDir", quorvex_helpers::GetRaceFolder(GetPlayerId()));
  // A quest that fails to begin must not keep the player out of his game.
  LogFailure(logs::quests, [&] { quests.StartQuest("QuestInitializer", "InitQuests"); });
  LogFailure(logs::quests, [&] { quests.StartMainQuests(); });
  const std::string frequency = game.preferences->GetString("Preference_RandomEventFrequency");
  const RandomEventLevel& level = quorvex_helpers::FindPriorityLevel(frequency.empty() ? "low" : frequency);
  quests.SetGlobal("$RANDOMEVENTSFREQ$", ToStringTrimmed(level.value));
}

}  // namespace

int CAsh::StartNewGame() {
  const GameLoadingScope loading;
  GetDoorSignals().gameLoading.Emit();
  gameState.startVersion = programVersion;
  CopyText(gameState.startVersionText, FormatGameVersion(programVersion));
  gameState.cheatsUsed = false;
  if (questManager) questManager->Reset();
  GetModifierRegistry().PurgeNonPersistent(true);

  raceCount = 0;
  CreateRaces();
  for (PLANET_DEF& planet : planetTable) {
    planet.owner = planet.populationRace = -1;
    planet.planetObjectFlag = WorldStatus::World;
  }
  ForEachRace([](CRace& race) {
    race.InitStartingTechs();
    turnHistory[race.raceId].assign(1, TurnHistoryRecord{});
    turnHistory[race.raceId].back().turn = gameState.turn;
    UpdateDesigns(race.raceId);
  });
  GenerateGalaxy();
  BeginRelations(*this);
  ClearOtherStandings();
  ForEachRace([](const CRace& race) { PriceDesigns(race.raceId); });
  if (!ShowCapital(*this)) WriteLog(logs::errors, "dispQuadrant failure", true);
  CreateStartingFleets();
  InitAppSignals().newGameStarted.Emit();

  EndTurn();
  gameTime = 0;
  gameState.newGameStartPending = true;
  BeginQuests(*this);
  return 1;
}
