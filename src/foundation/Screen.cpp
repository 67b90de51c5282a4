#include "foundation/Screen.h"

#include "foundation/Signals.h"

Screen currentScreenId = Screen::BeforeFirstFrame, previousScreenId = Screen::BeforeFirstFrame;
int backBufferWidth = 1024, backBufferHeight = 768;
bool isFullScreen = false, isBorderless = false, isVSyncEnabled = false;
int isAppActive = 1;
bool firstFrameProcessed = false;
u32 currentTick = 0;
double frameSeconds = 0;
u32 frameNumber = 0;
int showFrameRate = 0;
u8 keyTable[256] = {};
int isShiftDown = 0, isCtrlDown = 0;
int cursorX = 0, cursorY = 0;
int previousCursorX = 0, previousCursorY = 0;
int mouseDeltaX = 0, mouseDeltaY = 0;
CursorKind wantedCursorKind = CursorKind::Arrow, shownCursorKind = CursorKind::Arrow;
int loadingDepth = 0;

bool SetScreen(Screen newId, Screen previousOverride) {
  InitAppSignals().screenChanging.Emit(newId, currentScreenId);
  if (previousOverride != Screen::None) previousScreenId = previousOverride;
  if (newId == currentScreenId) return false;
  if (previousOverride == Screen::None && currentScreenId != Screen::BetweenPresentations)
    previousScreenId = currentScreenId;
  currentScreenId = newId;
  InitAppSignals().screenChanged.Emit(currentScreenId, previousScreenId);
  return true;
}

GameLoadingScope::GameLoadingScope() {
  ++loadingDepth;
  InitViewSignals().gameReady.Emit(false);
}

void FinishGameLoading() {
  if (--loadingDepth == 0) InitViewSignals().gameReady.Emit(true);
}
