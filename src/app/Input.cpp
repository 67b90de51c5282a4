#include "app/Input.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/HelpOverlay.h"
#include "app/ScreenTable.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/Label.h"
#include "platform/Message.h"
#include "platform/Sound.h"
#include "platform/Window.h"
#include "screens/common/ClickThrough.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/combat/CombatPrompts.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/lists/panels/ObjectLists.h"

namespace {

GuiControl* FindRoot(const GuiRoots::Root& root) {
  return root ? root() : nullptr;
}

GuiControl* GetVisible(GuiControl* control) {
  return control && control->IsVisible() ? control : nullptr;
}

// The message box and the save window are passed over on video screens, where a click ends the film.
GuiControl* GetModalWindow() {
  return pAsh && pAsh->modalDialogue && !IsVideoScreen() ? GetVisible(&pAsh->modalDialogue->GetWindow()) : nullptr;
}
bool IsHelpOverlayShown() {
  return GetModalWindow() && pAsh->helpOverlayShown;
}
GuiControl* GetSaveWindow() {
  return IsVideoScreen() ? nullptr : GetVisible(FindRoot(guiRoots.saveWindow));
}

// Offers a pointer event to the windows over the screen. True: one of them has ended its way.
template <class Offer>
bool OfferToWindows(Offer offer, bool withObjectLists, bool managedEndsIt = false) {
  if (GuiControl* modal = GetModalWindow()) {
    offer(*modal);
    return true;
  }
  GuiControl* lists = withObjectLists && IsObjectListsScreen() ? FindRoot(guiRoots.objectListsWindow) : nullptr;
  if (lists && offer(*lists)) return true;
  if (GuiControl* save = GetSaveWindow()) {
    offer(*save);
    return true;
  }
  const auto managed = ManagedInterface::Instance();
  return managed->IsVisible() && (offer(*managed) || managedEndsIt);
}

bool IsInsideBackBuffer(int x, int y) {
  return x >= 0 && y >= 0 && x < backBufferWidth && y < backBufferHeight;
}

template <class Handler, class... Arguments>
void CallScreen(const Handler& handler, Arguments&&... arguments) {
  const Handler copy = handler;  // it may lead to another screen, which fills its row anew
  if (copy && pAsh) copy(*pAsh, std::forward<Arguments>(arguments)...);
}

ScreenHandlers& CurrentScreen() {
  return GetScreenHandlers(currentScreenId);
}

// The window over the screen at this place. Each question, save window, page and open drop-down list counts, but
// nothing inside them: clicks build controls anew, and the second of two quick presses on a plus sign would be lost.
std::weak_ptr<const GuiControl> FindWindowAt(int x, int y) {
  const auto refer = [](const GuiControl* window) {
    return window ? window->weak_from_this() : std::weak_ptr<const GuiControl>{};
  };
  if (const GuiControl* modal = GetModalWindow()) return refer(modal->FindChild("InnerWindow"));
  if (const GuiControl* save = GetSaveWindow()) return refer(save);
  if (const auto list = openList.lock(); list && list->HitTest(x, y)) return list;
  const auto managed = ManagedInterface::Instance();
  if (!managed->IsVisible()) return {};
  std::shared_ptr<ManagedInterface> top = managed->HitTest(x, y) ? managed : nullptr;
  for (std::size_t i = 0; const auto layer = managed->GetLayer(i); ++i)
    if (layer->IsVisible() && layer->HitTest(x, y)) top = layer;
  return refer(top ? top->GetPage().get() : nullptr);
}

// A click that may become a double one. Its second half belongs to what the first press met: it must not press what has
// appeared there since.
struct Click {
  int x = 0, y = 0;
  Screen screen{};
  std::weak_ptr<const GuiControl> window;  // a closed one still differs from none
  bool isDouble = false, isLost = false;

  bool LosesSecondHalf() {
    const auto now = FindWindowAt(x, y);
    isLost = isLost || screen != currentScreenId || window.owner_before(now) || now.owner_before(window);
    return isLost;
  }
} click;

// Through what a turn shows. When it ends the map is back, and the pointer may rest on TURN, or on the year's report.
ClickThrough clicksThroughTurn;

// All screens that the game itself opens between TURN and the map. Most turns pass through the sector without showing
// it: who clicks there is still at TURN, and goes on clicking it.
bool IsShownByTurn(Screen screen) {
  constexpr Screen shown[] = {Screen::Sector,         Screen::Invasion,   Screen::EncounterVideo,
                              Screen::DiscoveryVideo, Screen::ColonyNews, Screen::Diplomacy,
                              Screen::Council,        Screen::News,       Screen::EndingVideo};
  if (screen == Screen::Sector && !DoRoundsWait()) return false;
  return std::ranges::find(shown, screen) != std::end(shown);
}

u32 firstHeardFrame = 0;

// True: it was done while a game loaded. What was let go then isn't held any more, and the pointer is where it is. A
// press comes to nothing even if its release is heard.
bool IsFromLoading(platform::MessageKind kind) {
  using Kind = platform::MessageKind;
  if (frameNumber >= firstHeardFrame) return false;
  if (kind == Kind::LeftDown || kind == Kind::LeftDoubleClick) LoseClick();
  return kind != Kind::Activate && kind != Kind::MouseMove && kind != Kind::LeftUp && kind != Kind::KeyUp;
}

void OnLeftPress(int x, int y, bool isSecond) {
  if (!isSecond) galaxyMapView::HoldAutoEnd();
  // But for the player's own look into a system, which leads back to a map that he knows.
  if (IsShownByTurn(currentScreenId) && !IsInGameScreen()) clicksThroughTurn.Note();
  if (currentScreenId == Screen::GalaxyMap && clicksThroughTurn.SwallowsClick()) return;
  if (isSecond && !click.isLost) {  // what came to nothing has begun no double click
    click.isDouble = true;
    if (!click.LosesSecondHalf()) OnLButtonDBLCLK(x, y);
  } else {
    click = {x, y, currentScreenId, FindWindowAt(x, y)};
    OnLButtonDown(x, y);
  }
}

}  // namespace

void IgnoreInputUntilShown() {
  firstHeardFrame = frameNumber + 2;  // the next one shows the game, and what has gathered till then comes after it
}

void LoseClick() {
  click.isDouble = click.isLost = true;
}

void ReadKeyboard() {
  platform::GetKeyboardState(keyTable);
  isShiftDown = IsKeyHeld(keyTable, Key::Shift);
  isCtrlDown = IsKeyHeld(keyTable, Key::Control);
}

void OnWindowMessage(const platform::Message& message) {
  using Kind = platform::MessageKind;
  // Also before the first frame, or the logos would be heard behind the window that the player has turned to.
  if (message.kind == Kind::Activate) platform::HoldSound(!message.active);
  if (!firstFrameProcessed || IsFromLoading(message.kind)) return;
  switch (message.kind) {
    case Kind::Activate:
      OnActivateApp(message.active);
      break;
    case Kind::KeyDown:
      ReadKeyboard();  // Shift may have gone down since the last frame
      OnKeyDown(message.key, message.flags);
      break;
    case Kind::KeyUp:
      OnKeyUp(message.key, message.flags);
      break;
    case Kind::Character:
      OnChar(message.character, message.flags);
      break;
    case Kind::MouseMove:
      previousCursorX = cursorX;
      previousCursorY = cursorY;
      cursorX = std::clamp(message.x, 0, backBufferWidth - 1);
      cursorY = std::clamp(message.y, 0, backBufferHeight - 1);
      OnMouseMove(message.buttons);
      break;
    case Kind::LeftDown:
    case Kind::LeftDoubleClick:
      OnLeftPress(message.x, message.y, message.kind == Kind::LeftDoubleClick);
      break;
    case Kind::LeftUp:
      if (click.isDouble && click.LosesSecondHalf()) {
        guiContext.leftButtonHeld = false;
      } else {
        OnLButtonUp(message.x, message.y);
      }
      break;
    case Kind::RightDown:
      OnRButtonDown(message.x, message.y);
      break;
    case Kind::RightUp:
      OnRButtonUp(message.x, message.y);
      break;
    case Kind::MouseWheel:
      OnMouseWheel(message.delta, message.x, message.y);
      break;
  }
}

// --- Mouse buttons

void OnLButtonDown(int x, int y) {
  const CallStackMarker marker("OnLButtonDown", "main");
  guiContext.leftButtonHeld = true;
  if (!IsInsideBackBuffer(x, y)) return;
  if (OfferToWindows([=](GuiControl& root) { return root.OnLeftButton(x, y, true, false); }, true)) return;
  CallScreen(CurrentScreen().leftDown, MakePointerPlace(x, y));
}

void OnLButtonUp(int x, int y) {
  const CallStackMarker marker("OnLButtonUp", "main");
  guiContext.leftButtonHeld = false;
  const auto release = [=](GuiControl& root) { return root.OnLeftButton(x, y, false, false); };
  if (GuiControl* modal = GetModalWindow()) {
    LogFailure(logs::critical, [&] { release(*modal); });  // what an answer sets off must not end the game
    return;
  }
  if (OfferToWindows(release, true)) return;
  CallScreen(CurrentScreen().leftUp, MakePointerPlace(x, y));
}

void OnLButtonDBLCLK(int x, int y) {
  const CallStackMarker marker("OnLButtonDBLCLK", "main");
  guiContext.leftButtonHeld = true;
  if (!IsInsideBackBuffer(x, y)) return;
  // Over a colony the governor's page always stands, and the lists lie over it.
  const bool managedEndsIt = currentScreenId != Screen::Planet;
  if (OfferToWindows([=](GuiControl& root) { return root.OnLeftButton(x, y, false, true); }, false, managedEndsIt))
    return;
  CallScreen(CurrentScreen().leftDoubleClick, MakePointerPlace(x, y));
}

void OnRButtonDown(int x, int y) {
  const CallStackMarker marker("OnRButtonDown", "main");
  if (!IsInsideBackBuffer(x, y)) return;
  if (OfferToWindows([=](GuiControl& root) { return root.OnRightButton(x, y, true, false); }, false)) return;
  CallScreen(CurrentScreen().rightDown, MakePointerPlace(x, y));
}

void OnRButtonUp(int x, int y) {
  const CallStackMarker marker("OnRButtonUp", "main");
  if (OfferToWindows([=](GuiControl& root) { return root.OnRightButton(x, y, false, false); }, false)) return;
  CallScreen(CurrentScreen().rightUp, MakePointerPlace(x, y));
}

// --- Moves and the wheel

void OnMouseMove(unsigned buttons) {
  static int lastX = 0, lastY = 0;
  mouseDeltaX = cursorX - lastX;
  mouseDeltaY = cursorY - lastY;
  lastX = cursorX;
  lastY = cursorY;
  GuiControl* lists = FindRoot(guiRoots.objectListsWindow);
  const auto move = [=](GuiControl& root) {
    const bool handled = root.OnMouseMove(cursorX, cursorY);
    if (handled && &root == lists)
      if (const auto tooltip = guiContext.tooltip.lock()) tooltip->Dismiss(tooltip->GetText(), 0, standardFade);
    return handled;
  };
  if (OfferToWindows(move, true)) return;
  CallScreen(CurrentScreen().mouseMove, buttons);
}

void OnMouseWheel(int delta, int x, int y) {
  const Vector2 point{float(x), float(y)};
  const GuiControl* modal = GetModalWindow();
  const auto wheel = [&](GuiControl& root) { return root.OnMouseWheel(&root == modal ? delta / 120 : delta, &point); };
  if (OfferToWindows(wheel, false)) return;
  GuiControl* lists =
      IsObjectListsScreen() || currentScreenId == Screen::GalaxyMap ? FindRoot(guiRoots.objectListsWindow) : nullptr;
  if (lists && wheel(*lists)) return;
  CallScreen(CurrentScreen().wheel, delta, MakePointerPlace(x, y));
}

bool IsPointerTaken() {
  return OfferToWindows([](GuiControl& window) { return window.HitTest(cursorX, cursorY); }, false);
}

// --- Activation

void OnActivateApp(bool active) {
  const CallStackMarker marker("OnActivateApp", "main");
  WriteLog(logs::system, active ? "Resuming app" : "Suspending app", true);
  if (active)
    isAppActive = 1;
  else if (isFullScreen)
    isAppActive = 0;
  WriteLog(logs::system, active ? "App resumed" : "App suspended", true);
}

// --- Keys

namespace {

bool IsTextBeingTyped() {
  return (pAsh && pAsh->textEntry.textEntryActive) || activeEditLabel.lock();
}

// Keys that lead from any screen of the game to another one.
struct ScreenKey {
  Key key;
  Screen screen;
  bool alsoWhenCurrent, ends;  // ends: the screen that opens doesn't get the key too
};
constexpr ScreenKey screenKeys[] = {
    {Key::F2, Screen::GalaxyMap, false, true},  {Key::F3, Screen::ShipDesign, false, false},
    {Key::F5, Screen::Statistics, true, false}, {Key::F6, Screen::GalaxyMap, false, false},
    {Key::F7, Screen::Research, false, false},  {Key::F8, Screen::Relations, false, false}};

// True: the key has done its work.
bool HandleGlobalKey(Key key, bool repeat) {
  if (repeat || IsTextBeingTyped()) return false;
  if (key == Key::F && isCtrlDown) showFrameRate = !showFrameRate;
  if (key == Key::F4 && IsInGameScreen() && pAsh) {
    previousScreenId = currentScreenId;
    pAsh->FocusFirstVisibleShipInSubSector();
  }
  for (const ScreenKey& row : screenKeys) {
    if (row.key != key || !IsInGameScreen() || (currentScreenId == row.screen && !row.alsoWhenCurrent)) continue;
    OpenScreen(row.screen);
    if (key == Key::F2) SetOfficeWindowVisible(true);
    return row.ends;
  }
  const bool lists = IsObjectListsScreen() || currentScreenId == Screen::GalaxyMap;
  if (key == Key::F11 && lists && pAsh && pAsh->preferences->GetBool(questsKey)) {
    objectListsView::TogglePanel(objectListsView::journalTab);
    if (currentScreenId == Screen::GalaxyMap) SetOfficeWindowVisible(false);  // it would cover the journal
    return true;
  }
  return false;
}

// True: nothing more happens with the key.
bool HandleHelpKey(Key key, bool repeat) {
  const bool plain = !repeat && !isCtrlDown;
  const bool closes = key == Key::Escape && IsHelpOverlayShown();
  if (closes || (key == Key::F1 && plain)) ToggleHelpOverlay();
  return plain && (closes || key == Key::F1);
}

// A key that is held belongs to the screen and the dialogue that it was pressed in, also when they have closed.
bool IsHeldSinceBefore(Key key, bool repeat) {
  static Key answer = Key::None;
  static Screen screen{};
  if (!repeat) {
    answer = GetModalWindow() ? key : Key::None;
    screen = currentScreenId;
  }
  return repeat && (key == answer || screen != currentScreenId) && !GetModalWindow();
}

}  // namespace

void OnKeyDown(Key key, u32 flags) {
  const CallStackMarker marker("OnKeyDown", "main");
  const bool repeat = IsKeyRepeat(flags);
  // The map takes no keys while it opens a new game.
  if (currentScreenId == Screen::GalaxyMap && galaxyMapView::GetInputDelay() > 0) return;
  if (IsHeldSinceBefore(key, repeat) || HandleHelpKey(key, repeat)) return;
  if (GuiControl* modal = GetModalWindow()) {
    LogFailure(logs::critical, [&] { modal->OnKeyDown(key, flags); });
    return;
  }
  GuiControl* save = GetSaveWindow();
  if (save && save->OnKeyDown(key, flags)) return;
  if (ManagedInterface::Instance()->OnKeyDown(key, flags)) return;
  if (IsCombatPromptShown(true)) return;  // the turn waits for its answer
  if (IsObjectListsScreen() || currentScreenId == Screen::GalaxyMap)
    for (GuiControl* lists : {FindRoot(guiRoots.objectListsDetail), FindRoot(guiRoots.objectListsWindow)})
      if (lists && lists->OnKeyDown(key, flags)) return;
  if (HandleGlobalKey(key, repeat)) return;
  CallScreen(CurrentScreen().keyDown, key, flags);
}

void OnKeyUp(Key key, u32 flags) {
  const CallStackMarker marker("OnKeyUp", "main");
  if (GetModalWindow()) return;
  GuiControl* save = GetSaveWindow();
  if (save && save->OnKeyUp(key, flags)) return;
  if (ManagedInterface::Instance()->OnKeyUp(key, flags)) return;
  CallScreen(CurrentScreen().keyUp, key, flags);
}

void OnChar(char16_t character, u32 flags) {
  const CallStackMarker marker("OnChar", "main");
  if (GuiControl* modal = GetModalWindow()) {
    modal->OnChar(character, flags);
    return;
  }
  GuiControl* save = GetSaveWindow();
  if (save && save->OnChar(character, flags)) return;
  if (ManagedInterface::Instance()->OnChar(character, flags) || IsCombatPromptShown(true)) return;
  CallScreen(CurrentScreen().character, character, flags);
}
