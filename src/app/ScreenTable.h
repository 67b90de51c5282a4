// What each screen does with a frame and with input: one row a screen id, filled by the folder that owns the screen.
// The frame loop and the input routing only look things up here.
#pragma once

#include <functional>

#include "foundation/Ids.h"
#include "foundation/InputCodes.h"
#include "foundation/ScreenId.h"

class CAsh;
class GuiControl;

// The pointer in pixels, and in the virtual 1024 x 768 space.
struct PointerPlace {
  int x = 0, y = 0;
  int vx = 0, vy = 0;
};
PointerPlace MakePointerPlace(int x, int y);

struct FrameInput {
  PointerPlace pointer;
  int tier = 0;  // 4: 100 ms have passed, 1: a millisecond has, 0: neither
};

struct ScreenHandlers {
  using Pointer = std::function<void(CAsh&, const PointerPlace&)>;
  using KeyHandler = std::function<void(CAsh&, Key key, u32 flags)>;

  std::function<void(CAsh&)> open;  // enters the screen, which is the current one already
  std::function<void(CAsh&, const FrameInput&)> frame;
  Pointer leftDown, leftUp, leftDoubleClick, rightDown, rightUp;
  std::function<void(CAsh&, unsigned buttons)> mouseMove;
  std::function<void(CAsh&, int delta, const PointerPlace&)> wheel;  // 120 a notch
  KeyHandler keyDown, keyUp;
  std::function<void(CAsh&, char16_t character, u32 flags)> character;
};

// The row of that id, made on first use.
ScreenHandlers& GetScreenHandlers(Screen screenId);

// Makes the screen the current one and enters it. Nothing happens for one whose row has no way in.
void OpenScreen(Screen screen);

// Windows that can lie over every screen and hear of input before it. Each gives null while there is none.
struct GuiRoots {
  using Root = std::function<GuiControl*()>;
  Root saveWindow, objectListsWindow, objectListsDetail;
};
extern GuiRoots guiRoots;

// Everything that happens on the screen goes to one window; the wheel in whole notches when asked.
void RouteToWindow(ScreenHandlers& screen, std::function<GuiControl*()> window, bool wheelInNotches = false);

// Full-screen films that a click or a key ends. The colony news is no such film.
bool IsVideoScreen();
// Screens over which the object lists panel can lie.
bool IsObjectListsScreen();
// Screens on which the function keys lead elsewhere.
bool IsInGameScreen();
