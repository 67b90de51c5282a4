#include "screens/galaxy_map/MapHandlers.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"

void RegisterGalaxyMap() {
  ScreenHandlers& map = GetScreenHandlers(Screen::GalaxyMap);
  map.open = [](CAsh& game) { game.GalaxyMapView(-1, -1, true, 1); };
  map.frame = [](CAsh& game, const FrameInput&) { game.GalaxyMapTime(keyTable); };
  map.leftDown = [](CAsh& game, const PointerPlace& p) { game.GalaxyMapLSelectionDown(p.x, p.y); };
  map.leftUp = [](CAsh& game, const PointerPlace& p) { game.GalaxyMapLSelectionUp(p.x, p.y); };
  map.leftDoubleClick = [](CAsh& game, const PointerPlace& p) { game.GalaxyMapLDblClick(p.x, p.y); };
  map.rightDown = [](CAsh& game, const PointerPlace& p) { game.GalaxyMapRSelectionDown(p.x, p.y); };
  map.rightUp = [](CAsh& game, const PointerPlace& p) { game.GalaxyMapRSelectionUp(p.x, p.y); };
  map.mouseMove = [](CAsh& game, unsigned buttons) { game.GalaxyMapMouseMove(buttons); };
  map.wheel = [](CAsh& game, int delta, const PointerPlace& p) { game.GalaxyMapMouseWheel(delta, IntPoint{p.x, p.y}); };
  map.keyDown = [](CAsh& game, Key key, u32 flags) { game.GalaxyMapKeyEvent(key, flags, true); };
  map.keyUp = [](CAsh& game, Key key, u32 flags) { game.GalaxyMapKeyEvent(key, flags, false); };
  map.character = [](CAsh& game, char16_t character, u32 flags) { game.GalaxyMapOnChar(character, flags); };
}
