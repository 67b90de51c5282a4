// What the player is to see next: the first thing that is due, in a fixed order. Whatever shows it asks again when it
// ends; when nothing is left he lands on the galaxy map. Each item is marked as shown before it begins.
#include "screens/presentation/ColonyNews.h"

#include "app/CAsh.h"
#include "data/files/VideoPaths.h"
#include "engine/RenderBatch.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "screens/dialogs/PreferencesWindow.h"
#include "screens/diplomacy/council/CouncilScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/presentation/broadcast/BroadcastScreen.h"
#include "screens/setup/MainMenu.h"

namespace {

bool OpenEncounter(CAsh& game) {
  for (const u32 race : GetRaceList()) {
    if (gameState.encounterVideoState[race] != FilmState::Due) continue;
    gameState.encounterVideoState[race] = FilmState::Shown;
    if (!game.preferences->GetBool("Preference_EncounterCutscenes")) continue;
    SetScreen(Screen::EncounterVideo);
    VideoView(game, GetRaceVideoPath(int(race), "encounter.ogv"));
    return true;
  }
  return false;
}

bool OpenDiscovery(CAsh& game) {
  if (gameState.discoveryVideoState != FilmState::Due) return false;
  gameState.discoveryVideoState = FilmState::Shown;
  SetScreen(Screen::DiscoveryVideo);
  VideoView(game, quorvex_helpers::GetVideoPath("Discovery.ogv"));
  return true;
}

bool OpenEnding(CAsh& game, bool cutscenes) {
  if (!IsFilmDue(gameState.endingKind)) return false;
  struct Ending {
    const char* film;
    bool hasConclusion;
  };
  constexpr Ending endings[] = {{"Final_Defeat.ogv", false},
                                {"RivozadWin.ogv", false},
                                {"RezidivWin.ogv", false},
                                {"HumanWin.ogv", true},
                                {"AlienWin.ogv", true}};
  if (gameState.endingKind == EndingKind::HumanWin && game.IsClassicScenario())
    gameState.endingKind = EndingKind::AlienWin;
  const Ending& ending = endings[ToNumber(gameState.endingKind) - ToNumber(EndingKind::FinalDefeat)];
  gameState.endingKind = EndingKind::Done;
  if (!cutscenes) return false;
  SetScreen(Screen::EndingVideo);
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
  } else if (currentScreenId != Screen::MainMenu) {
    LeaveVideo(game, Screen::MainMenu);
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
  if (IsFilmDue(gameState.endingKind)) {
    // Nothing delays the end.
    gameState.discoveryVideoState = FilmState::None;
    std::fill(std::begin(gameState.encounterVideoState), std::end(gameState.encounterVideoState), FilmState::None);
    for (u32 id = 1; id <= planetCount; ++id) FindPlanet(id)->colonisedThisTurn = 0;
  }
  const bool cutscenes = AreCutscenesShown();
  if (cutscenes && (OpenEncounter(*this) || OpenDiscovery(*this) || OpenColonyNews(*this))) return;
  const bool isOver = gameState.gameOver || IsGameDecided();
  if (OpenPendingTransmission(*this) || (!isOver && OpenCouncilIfDue(*this))) return;
  if (gameState.lastTurnEventsPending) ShowLastTurnEvents();
  // The menu's credits are no part of the game that was left, whose news may still wait.
  const bool onlyCredits = gameState.creditsPending && !gameState.gameOver;
  if (!onlyCredits && OpenBroadcastIfDue(*this)) return;
  if (OpenEnding(*this, cutscenes) || OpenCredits(*this)) return;
  SetScreen(Screen::GalaxyMap);
  GalaxyMapView(-1, -1, true, 1);
}
