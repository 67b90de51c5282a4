// A new game on the galaxy map, without a window: the player's mouse and keys go the way of the program's own input.
#pragma once

#include <string>

#include "app/Input.h"
#include "foundation/Screen.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapHandlers.h"
#include "screens/galaxy_map/MapState.h"
#include "support/GameFixture.h"

class MapFixture : public GameFixture {
 protected:
  MapFixture() {
    RegisterGalaxyMap();
    backBufferWidth = 1280;
    backBufferHeight = 720;
    StartNewGalaxy();
    game->InitGalaxyMap();
    previousScreenId = Screen::NewGame;
    currentScreenId = Screen::GalaxyMap;
    game->GalaxyMapView(-1, -1, true, 1);
    gameState.newGameIntroTimer = 0;
    galaxyMapView::ResetCamera();
    Frames(30);
  }
  ~MapFixture() override {
    currentScreenId = previousScreenId = Screen::BeforeFirstFrame;
    backBufferWidth = 1024;
    backBufferHeight = 768;
  }

  void Frames(int count = 1, double seconds = 0.016) {
    for (; count > 0 && currentScreenId == Screen::GalaxyMap; --count) {
      frameSeconds = seconds;
      currentTick += u32(seconds * 1000);
      ++frameNumber;
      game->GalaxyMapTime(keyTable);
    }
  }

  void MoveTo(IntPoint pixel, bool leftHeld = false) {
    previousCursorX = cursorX;
    previousCursorY = cursorY;
    cursorX = pixel.x;
    cursorY = pixel.y;
    OnMouseMove(leftHeld);
    Frames();
  }
  void Click(IntPoint pixel) {
    MoveTo(pixel);
    OnLButtonDown(pixel.x, pixel.y);
    Frames();
    OnLButtonUp(pixel.x, pixel.y);
    Frames();
  }
  // Sends the selected task force.
  void RightDrag(IntPoint from, IntPoint to) {
    MoveTo(from);
    OnRButtonDown(from.x, from.y);
    Frames();
    MoveTo(to);
    OnRButtonUp(to.x, to.y);
    Frames();
  }
  void Tap(Key key) {
    OnKeyDown(key, 0);
    Frames();
    OnKeyUp(key, 0);
    Frames();
  }

  static IntPoint PixelOf(const SubSector& cell) {
    const Vector2 centre = galaxyMapView::GetSubSectorCentre(cell.sector, cell.subSector);
    return galaxyMapView::MapToScreen(centre.x, centre.y);
  }
  static IntPoint PixelOf(const GuiControl& control) {
    IntRect rect;
    control.GetScreenRect(rect);
    return {(rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2};
  }
  SubSector Shown() const { return {game->currentSector, game->currentSubSector}; }
};
