// Which screen is shown, and what the frame loop tells everybody.
#pragma once

#include "foundation/Ids.h"
#include "foundation/InputCodes.h"
#include "foundation/ScreenId.h"

extern Screen currentScreenId, previousScreenId;

// Only changes the ids and tells it; the caller then enters the screen. False when it is the current one already. An
// override other than None becomes the previous screen.
bool SetScreen(Screen newId, Screen previousOverride = Screen::None);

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

extern u8 keyTable[256];  // for IsKeyHeld
extern int isShiftDown, isCtrlDown;
extern int cursorX, cursorY;  // pixels, inside the surface
extern int previousCursorX, previousCursorY;
extern int mouseDeltaX, mouseDeltaY;
extern CursorKind wantedCursorKind;  // what screens and controls ask for
extern CursorKind shownCursorKind;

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
