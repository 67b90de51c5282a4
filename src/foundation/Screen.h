// Which screen is shown, and what the frame loop tells everybody.
//
//   1 main menu, 4 new game, 5 sector, 6 research, 7 discovery, 13 office, 14 none (between two presentations),
//   15 ship design, 18 galaxy map, 19 galactic council, 20 statistics, 22 planet, 23 news broadcast, 25 ground
//   invasion, 28 race relations, 29 race report, 30 diplomacy, 31 opponents, 32 race customisation, 970 encounter
//   video, 971 discovery video, 974 colony news video, 975 ending video, 976 homeworld video, 980 intro of a new game,
//   985 credits, 990 and 991 logo videos, 999 before the first frame
#pragma once

#include "foundation/Ids.h"

extern int currentScreenId, previousScreenId;

// Only changes the ids and tells it; the caller then enters the screen. False when it is the current one already. An
// override other than 0 becomes the previous screen.
bool SetScreen(int newId, int previousOverride = 0);

// --- The window

extern int backBufferWidth, backBufferHeight;  // drawing surface in pixels; fixed after start
extern bool isFullScreen, isBorderless, isVSyncEnabled;
extern int isAppActive;  // 0 while a full-screen game is in the background

// --- The frame

extern bool firstFrameProcessed;  // input is ignored until then
extern u32 currentTick;           // milliseconds; wraps, so compare by unsigned difference
extern double frameSeconds;       // 0 while inactive
extern u32 frameNumber;
extern int showFrameRate;

// --- Input

extern u8 keyTable[256];  // by virtual-key code; bit 7: held
extern int isShiftDown, isCtrlDown;
extern int cursorX, cursorY;  // pixels, inside the surface
extern int previousCursorX, previousCursorY;
extern int mouseDeltaX, mouseDeltaY;
extern int wantedCursorKind;  // 0 to 6, what screens and controls ask for
extern int shownCursorKind;

// --- Set-up of a game

extern int loadingDepth;  // game set-ups under way

void FinishGameLoading();

// Stands around the start of a new game and the loading of a save. Combats are looked for only when the last one has
// gone.
class GameLoadingScope {
 public:
  GameLoadingScope();
  ~GameLoadingScope() { FinishGameLoading(); }
  GameLoadingScope(const GameLoadingScope&) = delete;
  GameLoadingScope& operator=(const GameLoadingScope&) = delete;
};
