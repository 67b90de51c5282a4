// The tables and values that make up a running game and lie in its save. Rules read and write them here; what belongs
// to one race stands in CRace, what belongs to the galaxy's set-up in CAsh.
#pragma once

#include <algorithm>
#include <iterator>
#include <span>
#include <vector>

#include "data/Records.h"
#include "galaxy/FilmState.h"

extern OBJ_DEF objectTable[maxObjects];
extern PLANET_DEF planetTable[maxPlanets];
extern TASKFORCE_DEF taskForceTable[maxTaskForces];
extern RaceStandings raceStandings;

// The figures of every turn, oldest first; the last record is the turn that runs.
extern std::vector<TurnHistoryRecord> turnHistory[raceSlots];

struct GovernorOptions {  // what the colony governor may do; saved in this order, one byte each
  u8 pollutionControl = 1, terraforming = 1, buildShipyards = 0, buildStarbase = 1;
  u8 buildStargate = 0, buildBarracks = 1, buildMissileDefense = 1, buildBeamDefense = 1;
};
static_assert(sizeof(GovernorOptions) == 8);

struct GameState {
  u32 solarHomeSystem = 0;     // home star of the humans with the nine fixed planets, 0 none
  u32 objectCount = 0;         // records of objectTable in use, free ones among them
  u32 gameVariation = 0;       // 0..7; (star id + this) mod 8 chooses the orbit pattern
  u32 turn = firstYear;        // the year
  u32 councilSessionTurn = 0;  // 0 none
  u32 newsDueYear = 2186;
  u32 taskForceCount = 0;
  u32 focusTaskForce = 0;      // the task force that the rounds follow, 0 none
  i32 councilWinnerRace = -1;  // -1 none
  CellPresence RaceLocationCount[maxCells][raceSlots] = {};
  u32 sectorStarLists[6][51] = {};  // active flag, then up to 50 star ids, ended by 0
  STAR_DEF stars[maxStars] = {};

  bool autoEndBlocked = false;  // turns don't end by themselves
  bool cheatsUsed = false;
  bool commandPointsEnabled = true;
  bool gameWon = false;
  bool gameOver = false;  // the player has lost
  bool continueAfterVictory = false;
  bool lastTurnEventsPending = false;
  bool creditsPending = false;
  EndingKind endingKind = EndingKind::None;
  i32 setupLevel = 2;           // difficulty 0..4
  i32 treasuryAllocation = 50;  // percent of the treasury for the colony governor
  GovernorOptions governor;

  FilmState encounterVideoState[raceSlots] = {};
  FilmState homeworldVideoState[raceSlots] = {};
  FilmState discoveryVideoState = FilmState::None;
  bool newGameStartPending = false;  // the galaxy map tells the scripts once it has been shown for a while
  f32 newGameIntroTimer = 2;         // seconds, counted down by it
  u32 allStarsExploredTurn = 0;      // when the player was told so; not saved

  GameVersion startVersion = {0, 0, 0, 0};  // of the program that began this game
  char startVersionText[30] = "Unknown";
  u32 reserved116[maxObjects] = {};  // only carried from save to save, as the next two
  u32 reserved68 = 0;
  u32 reserved44160[raceSlots] = {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1};
};
extern GameState gameState;

// The player has won, and hasn't chosen to play on.
inline bool IsGameDecided() {
  return gameState.gameWon && !gameState.continueAfterVictory;
}

// Null for an id outside the table's used part. An object's record may be free: its order is then -1. A turn asks for
// objects and task forces millions of times.
inline OBJ_DEF* FindObject(u32 shipId) {
  return shipId - 1 < gameState.objectCount ? &objectTable[shipId - 1] : nullptr;
}
inline TASKFORCE_DEF* FindTaskForce(u32 taskForceId) {
  return taskForceId - 1 < gameState.taskForceCount ? &taskForceTable[taskForceId - 1] : nullptr;
}
PLANET_DEF* FindPlanet(u32 planetId);
STAR_DEF* FindStar(u32 starId);

// Their ids, in the order of their orbits.
inline std::span<const u32> PlanetsOf(const STAR_DEF& star) {
  return {star.planetIds, std::min<std::size_t>(star.planetCount, std::size(star.planetIds))};
}

// The live object of that id, null when there is none or its record is free.
inline OBJ_DEF* FindLiveObject(u32 shipId) {
  OBJ_DEF* object = FindObject(shipId);
  return object && object->order != ShipAction::Free ? object : nullptr;
}

// The same while it is still the object with that guid: ids are given out again.
OBJ_DEF* FindSameObject(u32 shipId, const GUID& guid);

// The version of the save that was read last: readers of older forms ask it.
extern GameVersion loadedFileVersion;
