#include "app/ScreenTable.h"

#include <algorithm>
#include <map>

#include "app/CAsh.h"
#include "fleet/combat/CombatDirector.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "gui/GuiControl.h"

PointerPlace MakePointerPlace(int x, int y) {
  const IntPoint virtualPoint = quorvex_helpers::ScreenToVirtualInt(x, y, false, backBufferWidth, backBufferHeight);
  return {x, y, virtualPoint.x, virtualPoint.y};
}

GuiRoots guiRoots;

ScreenHandlers& GetScreenHandlers(Screen screenId) {
  static std::map<Screen, ScreenHandlers> screens;
  return screens[screenId];
}

void OpenScreen(Screen screen) {
  const auto open = GetScreenHandlers(screen).open;  // a copy: entering may fill the row anew
  if (!open) return;
  SetScreen(screen);
  if (pAsh) open(*pAsh);
}

void RouteToWindow(ScreenHandlers& screen, std::function<GuiControl*()> window, bool wheelInNotches) {
  const auto button = [window](bool pressed, bool doubleClick) {
    return [=](CAsh&, const PointerPlace& p) {
      if (GuiControl* control = window()) control->OnLeftButton(p.x, p.y, pressed, doubleClick);
    };
  };
  screen.leftDown = button(true, false);
  screen.leftUp = button(false, false);
  screen.leftDoubleClick = button(false, true);
  screen.mouseMove = [window](CAsh&, unsigned) {
    if (GuiControl* control = window()) control->OnMouseMove(cursorX, cursorY);
  };
  screen.wheel = [window, wheelInNotches](CAsh&, int delta, const PointerPlace& p) {
    const Vector2 point{float(p.x), float(p.y)};
    if (GuiControl* control = window()) control->OnMouseWheel(wheelInNotches ? delta / 120 : delta, &point);
  };
  screen.keyDown = [window](CAsh&, Key key, u32 flags) {
    if (GuiControl* control = window()) control->OnKeyDown(key, flags);
  };
  screen.keyUp = [window](CAsh&, Key key, u32 flags) {
    if (GuiControl* control = window()) control->OnKeyUp(key, flags);
  };
}

static bool IsOneOf(std::initializer_list<Screen> screens) {
  return std::find(screens.begin(), screens.end(), currentScreenId) != screens.end();
}

bool IsVideoScreen() {
  return IsOneOf({Screen::EncounterVideo, Screen::DiscoveryVideo, Screen::SpareVideoA, Screen::SpareVideoB,
                  Screen::EndingVideo, Screen::HomeworldVideo, Screen::IntroVideo, Screen::Credits, Screen::FirstLogo,
                  Screen::SecondLogo});
}

bool IsObjectListsScreen() {
  return !CombatDirector::IsCombatPromptActive(true) &&
         IsOneOf({Screen::Sector, Screen::Research, Screen::Discovery, Screen::Office, Screen::ShipDesign,
                  Screen::Statistics, Screen::Planet, Screen::Relations, Screen::RaceReport, Screen::Diplomacy});
}

bool IsInGameScreen() {
  return IsOneOf({Screen::Research, Screen::Discovery, Screen::Office, Screen::ShipDesign, Screen::GalaxyMap,
                  Screen::Statistics, Screen::Planet, Screen::Relations, Screen::RaceReport}) ||
         (currentScreenId == Screen::Sector && pAsh && pAsh->IsOwnView());
}
