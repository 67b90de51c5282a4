#include "foundation/Screen.h"

#include "foundation/Signals.h"

int currentScreenId = 999, previousScreenId = 999;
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
int wantedCursorKind = 0, shownCursorKind = 0;
int loadingDepth = 0;

namespace {

constexpr int betweenScreens = 14;  // never remembered as the previous screen

}  // namespace

bool SetScreen(int newId, int previousOverride) {
  std::get<ScreenChangingSignal>(InitAppSignals()).Emit(newId, currentScreenId);
  if (previousOverride != 0) previousScreenId = previousOverride;
  if (newId == currentScreenId) return false;
  if (previousOverride == 0 && currentScreenId != betweenScreens) previousScreenId = currentScreenId;
  currentScreenId = newId;
  std::get<ScreenChangedSignal>(InitAppSignals()).Emit(currentScreenId, previousScreenId);
  return true;
}

GameLoadingScope::GameLoadingScope() {
  ++loadingDepth;
  std::get<GameReadySignal>(InitViewSignals()).Emit(false);
}

void FinishGameLoading() {
  if (--loadingDepth == 0) std::get<GameReadySignal>(InitViewSignals()).Emit(true);
}
