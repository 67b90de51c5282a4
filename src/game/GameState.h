// The tables and values that make up a running game and lie in its save. Rules read and write them here; what belongs
// to one race stands in CRace, what belongs to the galaxy's set-up in CAsh.
#pragma once

#include "data/Records.h"

extern OBJ_DEF objectTable[maxObjects];
extern PLANET_DEF planetTable[maxPlanets];
extern TASKFORCE_DEF taskForceTable[maxTaskForces];
extern RaceStandings raceStandings;

// Null for an id outside the table's used part. An object's record may be free: its order is then -1.
OBJ_DEF* FindObject(u32 shipId);
PLANET_DEF* FindPlanet(u32 planetId);
TASKFORCE_DEF* FindTaskForce(u32 taskForceId);
STAR_DEF* FindStar(u32 starId);

// The live object of that id, null when there is none or its record is free.
OBJ_DEF* FindLiveObject(u32 shipId);

struct GameState {
  u32 solarHomeSystem = 0;       // home star of race slot 4 with the nine fixed planets, 0 none
  u32 objectCount = 0;           // records of objectTable in use, free ones among them
  u32 gameVariation = 0;         // 0..7; (star id + this) mod 8 chooses the orbit pattern
  u32 turn = 2151;               // the year
  u32 councilSessionTurn = 0;    // 0 none
  u32 newsDueYear = 2186;
  u32 taskForceCount = 0;
  u32 focusTaskForce = 0;        // the task force that the rounds follow, 0 none
  i32 councilWinnerRace = -1;    // -1 none
  CellPresence RaceLocationCount[maxCells][raceSlots] = {};
  u32 sectorStarLists[6][51] = {};  // active flag, then up to 50 star ids, ended by 0
  STAR_DEF stars[maxStars] = {};

  bool autoEndBlocked = false;   // turns don't end by themselves
  bool cheatsUsed = false;
  bool commandPointsEnabled = true;
  bool gameWon = false;
  bool gameOver = false;         // the player has lost
  bool continueAfterVictory = false;
  bool lastTurnEventsPending = false;
  bool creditsPending = false;
  i32 endingKind = 0;            // 0 none, 1..5 a video is due, 6 done
  i32 setupLevel = 2;            // difficulty 0..4
  i32 treasuryAllocation = 50;   // percent of the treasury for the colony governor
};
extern GameState gameState;
