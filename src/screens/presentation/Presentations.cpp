// What the player is to see next: the first thing that is due, in a fixed order. Whatever shows it asks again when it
// ends; when nothing is left he lands on the galaxy map. Each item is marked as shown before it begins.
#include "screens/presentation/Presentations.h"

#include "app/CAsh.h"
#include "data/VideoPaths.h"
#include "engine/RenderBatch.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "game/GameState.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "screens/diplomacy/Transmissions.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/setup/MainMenu.h"

namespace {

constexpr int noEnding = 0, endingShown = 6;

bool IsEndingDue() {
  return gameState.endingKind > noEnding && gameState.endingKind < endingShown;
}

bool OpenEncounter(CAsh& game) {
  for (u32 i = 0; i < game.raceCount; ++i) {
    const u32 race = game.raceIdList[i];
    if (gameState.encounterVideoState[race] != 1) continue;
    gameState.encounterVideoState[race] = 2;
    if (!game.preferences->GetBool("Preference_EncounterCutscenes")) continue;
    SetScreen(970);
    VideoView(game, GetRaceVideoPath(static_cast<int>(race), "encounter.ogv"));
    return true;
  }
  return false;
}

bool OpenDiscovery(CAsh& game) {
  if (gameState.discoveryVideoState != 1) return false;
  gameState.discoveryVideoState = 2;
  SetScreen(971);
  VideoView(game, quorvex_helpers::GetVideoPath("Discovery.ogv"));
  return true;
}

bool OpenEnding(CAsh& game, bool cutscenes) {
  if (!IsEndingDue()) return false;
  struct Ending {
    const char* film;
    bool hasConclusion;
  };
  constexpr Ending endings[] = {{"Final_Defeat.ogv", false},
                                {"RivozadWin.ogv", false},
                                {"RezidivWin.ogv", false},
                                {"HumanWin.ogv", true},
                                {"AlienWin.ogv", true}};
  constexpr int humanWin = 4, alienWin = 5;
  if (gameState.endingKind == humanWin && game.galaxyScenarioIdx == 0) gameState.endingKind = alienWin;
  const Ending& ending = endings[gameState.endingKind - 1];
  gameState.endingKind = endingShown;
  if (!cutscenes) return false;
  SetScreen(975);
  VideoView(game, quorvex_helpers::GetVideoPath(ending.film),
            ending.hasConclusion ? std::optional<int>(ManagedInterface::PlayerWinConclusion) : std::nullopt);
  return true;
}

// After a defeat the game ends on the main menu.
bool OpenCredits(CAsh& game) {
  if (!gameState.creditsPending) return false;
  if (!gameState.gameOver) {
    gameState.creditsPending = false;
    PlayCredits(game);
  } else if (currentScreenId != 1) {
    LeaveVideo(game, 1);
    game.modalDialogue->Show(false, 0);
    MenuView(game);
  }
  return true;
}

}  // namespace

void CAsh::PlayNextPresentation() {
  if (!screenFade) return;  // a game without a window
  backgroundBatch->Clear();
  renderBatch->Clear();
  if (IsEndingDue()) {
    // Nothing delays the end.
    gameState.discoveryVideoState = 0;
    std::fill(std::begin(gameState.encounterVideoState), std::end(gameState.encounterVideoState), 0);
    for (u32 id = 1; id <= planetCount; ++id) FindPlanet(id)->colonisedThisTurn = 0;
  }
  const bool cutscenes = preferences->GetBool("Preference_ShowCutscenes");
  if (cutscenes && (OpenEncounter(*this) || OpenDiscovery(*this) || OpenColonyNews(*this))) return;
  if (OpenPendingTransmission(*this) || OpenCouncilIfDue(*this)) return;
  if (gameState.lastTurnEventsPending) ShowLastTurnEvents();
  if (OpenBroadcastIfDue(*this) || OpenEnding(*this, cutscenes) || OpenCredits(*this)) return;
  SetScreen(18);
  GalaxyMapView(-1, -1, true, 1);
}
