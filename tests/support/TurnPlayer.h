// Gets a played test through what is shown between two turns.
#pragma once

#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapState.h"
#include "support/GamePlayer.h"

inline bool PressTurnButton(GamePlayer& player) {
  return player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn"));
}

inline void SkipBroadcast(GamePlayer& player) {
  for (int step = 0; step < 50 && currentScreenId == Screen::News; ++step) player.Tap(SDLK_ESCAPE);
}

// Until the map shows a later year than that. Broadcasts and films are skipped.
inline bool WaitForNextYear(GamePlayer& player, u32 year, int frames = 600) {
  return player.WaitFor(
      [&] {
        for (const Screen screen : {Screen::News, Screen::ColonyNews, Screen::EncounterVideo, Screen::DiscoveryVideo})
          if (currentScreenId == screen) player.Tap(SDLK_SPACE);
        return gameState.turn > year && currentScreenId == Screen::GalaxyMap;
      },
      frames);
}
