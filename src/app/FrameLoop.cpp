#include "app/FrameLoop.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "app/CAsh.h"
#include "app/Input.h"
#include "app/MainWindow.h"
#include "app/ScreenTable.h"
#include "data/files/LocaleManager.h"
#include "engine/SteamAchievementManager.h"
#include "engine/VideoManager.h"
#include "foundation/Events.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "platform/Clock.h"
#include "platform/Window.h"
#include "quest/QuestManager.h"
#include "screens/presentation/Music.h"
#include "screens/sector/SectorPanel.h"

namespace {

constexpr double shortestFrame = 0.01, shortestBesideOthers = 1.0 / 30, shortestUnseen = 0.1;
u32 lastSlowTick = 0, lastFastTick = 0;

// Counted anew each second, so that it can be read.
struct FrameRate {
  u32 begin = 0, frames = 0;
  float perSecond = 0;

  void Count(u32 tick) {
    ++frames;
    if (tick - begin < 1000) return;
    perSecond = float(frames) * 1000 / float(tick - begin);
    begin = tick;
    frames = 0;
  }
} frameRate;

double SecondsSince(i64 counter) {
  const i64 counts = platform::GetPerformanceCounter() - counter;
  return std::max(0.0, double(counts) / double(platform::GetPerformanceFrequency()));
}

// While the player works in another window, the game leaves it more of the machine.
double GetShortestFrame() {
  if (!IsGameSeen()) return shortestUnseen;
  const platform::Window* window = GetMainWindow();
  return window && !window->HasKeyboard() ? shortestBesideOthers : shortestFrame;
}

}  // namespace

void FrameTimers::Advance(u32 tick) {
  for (int i = 0; i < count; ++i) {
    timerFired[i] = tick - timers[i] >= periods[i];
    if (timerFired[i]) timers[i] = tick;
  }
}

bool IsGameSeen() {
  const platform::Window* window = GetMainWindow();
  return isAppActive && !(window && window->IsMinimised());
}

void AwaitFrame() {
  if (std::exchange(nextFrameAtOnce, false) && isAppActive) return;
  const double shortest = GetShortestFrame();
  double elapsed;
  while ((elapsed = SecondsSince(pAsh->lastFrameCounter)) < shortest)
    platform::Sleep(unsigned((shortest - elapsed) * 1000));
}

void OnFrameMove() {
  if (!pAsh) return;
  AwaitFrame();
  const double elapsed = isAppActive ? SecondsSince(pAsh->lastFrameCounter) : 0;
  pAsh->lastFrameCounter = platform::GetPerformanceCounter();
  frameSeconds = elapsed;
  ++frameNumber;
  pAsh->gameTime += elapsed;
  InitAppSignals().frameMove.Emit(float(elapsed));
}

void OnFrameRender() {
  SteamAchievementManager::Instance().Update();
  const u32 tick = platform::GetTickCount();
  currentTick = tick;
  frameRate.Count(tick);
  if (tick - lastSlowTick > 100) {
    lastSlowTick = tick;
    UpdateFrame(4);
  } else if (tick - lastFastTick > 1) {
    lastFastTick = tick;
    UpdateFrame(1);
  } else {
    UpdateFrame(0);
  }
}

// Tells where a start that never shows a picture has stopped. An inactive program would repeat it without end.
static void TraceFirstFrame(std::string_view step) {
  if (!firstFrameProcessed && isAppActive) WriteLog(logs::errors, step, true);
}

template <class Step>
static void RunTraced(const char* name, Step step) {
  step();
  if (!firstFrameProcessed) TraceFirstFrame(FormatString("Passed %1%!", name));
}

void UpdateFrame(int tier) {
  FlushCallStackMarkers();
  LocaleManager::Instance().ReloadChanged();
  RunTraced("UpdateCursor", [] { UpdateCursor(false); });
  if (!pAsh) return;
  TraceFirstFrame("Passed pAsh check!");
  if (!isAppActive) return;
  TraceFirstFrame("Passed active check!");
  const auto seconds = float(frameSeconds);
  RunTraced("SetTimer check", [] { pAsh->frameTimers->Advance(currentTick); });
  RunTraced("GetEventManager check", [] { pAsh->eventManager->Update(); });
  RunTraced("GetQuestManager check", [] { pAsh->questManager->Update(); });
  if (pAsh->tooltip) RunTraced("GetTooltip Update", [seconds] { pAsh->tooltip->Update(seconds); });
  RunTraced("ManagedInterface Update", [seconds] { ManagedInterface::Instance()->Update(seconds); });
  ReadKeyboard();

  if (!firstFrameProcessed) TraceFirstFrame(FormatString("currentScreen %1%", ToString(ToNumber(currentScreenId))));
  const auto frame = GetScreenHandlers(currentScreenId).frame;
  if (!frame) return;
  const Screen screen = currentScreenId;
  frame(*pAsh, {MakePointerPlace(cursorX, cursorY), tier});
  if (screen == Screen::Sector && currentScreenId != screen) return;
  TraceFirstFrame("Preparing for UpdateMusic!");
  RunTraced("UpdateMusic", [] { UpdateMusic(*pAsh); });
  if (showFrameRate) {
    pAsh->DrawTextStretched(FloatToStringTrimmed(frameRate.perSecond), *pAsh->renderBatch, 500, 12, 710, 15, 0xffff32,
                            255);
  }
  if (firstFrameProcessed) return;
  WriteLog(logs::system, "First frame processed, going to video view", true);
  const auto open = GetScreenHandlers(currentScreenId).open;
  firstFrameProcessed = true;
  if (open) open(*pAsh);
}

// --- The pointer's shape

namespace {

struct Pointer {
  CursorKind kind;
  bool inSector;  // else on every other screen
  const char* file;
  int hotX, hotY;
  platform::CursorShape fallback;
};
constexpr Pointer pointers[] = {
    {CursorKind::Arrow, false, "icons/107.png", 1, 1, platform::CursorShape::Arrow},
    {CursorKind::Attack, true, "icons/108.png", 16, 16, platform::CursorShape::Crosshair},
    {CursorKind::NoAction, true, "icons/109.png", 16, 16, platform::CursorShape::No},
    {CursorKind::Board, true, "icons/110.png", 16, 16, platform::CursorShape::Hand},
    {CursorKind::Boarding, true, "icons/111.png", 16, 16, platform::CursorShape::Move},
    {CursorKind::Hand, false, "icons/112.png", 10, 1, platform::CursorShape::Hand},
};
std::shared_ptr<platform::Cursor> cursors[std::size(pointers)];

// 0, the arrow, for a kind that the screen doesn't know.
int GetCursorPicture(CursorKind kind, bool sector) {
  const Pointer* found = std::ranges::find(pointers, kind, &Pointer::kind);
  return found != std::end(pointers) && found->inSector == sector ? int(found - pointers) : 0;
}

}  // namespace

void LoadCursors() {
  for (std::size_t i = 0; i < std::size(pointers); ++i) {
    cursors[i] = platform::Cursor::FromFile(pointers[i].file, pointers[i].hotX, pointers[i].hotY);
    if (!cursors[i]) cursors[i] = platform::Cursor::FromShape(pointers[i].fallback);
  }
  UpdateCursor(true);
}

void UpdateCursor(bool force) {
  platform::Window* window = GetMainWindow();
  if (!window) return;
  static bool hidden = false;
  if (IsVideoScreen()) {
    if (!hidden) window->SetCursor(nullptr);
    hidden = true;
    return;
  }
  const bool sector = currentScreenId == Screen::Sector;
  const bool overPanel =
      sector && quorvex_helpers::IsPointerOverLowerPanel(cursorX, cursorY, backBufferWidth, backBufferHeight);
  const CursorKind kind = overPanel ? CursorKind::Arrow : wantedCursorKind;
  if (kind == shownCursorKind && !force && !hidden) return;
  hidden = false;
  const int picture = GetCursorPicture(kind, sector);
  shownCursorKind = picture == 0 ? CursorKind::Arrow : kind;
  window->SetCursor(cursors[picture]);
}

void CAsh::ResetFrameClock() {
  lastFrameCounter = platform::GetPerformanceCounter();
}
