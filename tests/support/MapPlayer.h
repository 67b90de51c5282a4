// Plays the galaxy map through the program's own window: a new game, then the map with what the player does on it.
#pragma once

#include <functional>

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "support/GamePlayer.h"

inline void OpenMapOfAllRaces() {
  pAsh->InitGameState();
  pAsh->InitNewGame();
  for (u32& enabled : pAsh->raceEnabled) enabled = 1;
  pAsh->qtyStarsIdx = 1;
  pAsh->StartNewGame();
  SetScreen(Screen::GalaxyMap);
  pAsh->GalaxyMapView(-1, -1, false, 1);
}

inline void StartMap(GamePlayer& player, bool skipIntro = true) {
  ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
  player.Run([=] {
    pAsh->preferences->SetBool("Preference_QuestsEnabled", false);
    pAsh->preferences->SetBool("Preference_TutorialsEnabled", false);
    pAsh->preferences->SetBool("Preference_AutoEndTurn", false);
    OpenMapOfAllRaces();
    if (skipIntro) gameState.newGameIntroTimer = 0;
  });
  player.Frames(3);
}

inline void ClickCell(GamePlayer& player, u32 sector, u32 subSector, int button = SDL_BUTTON_LEFT) {
  const Vector2 centre = galaxyMapView::GetSubSectorCentre(sector, subSector);
  player.Click(galaxyMapView::MapToScreen(centre.x, centre.y), button);
}
