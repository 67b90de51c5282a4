// Entering and leaving the screen, and its input.
#include "screens/diplomacy/talk/TalkScreen.h"

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/Tooltip.h"
#include "screens/common/ClickThrough.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/ScreenPointer.h"
#include "screens/dialogs/OfficeScreen.h"
#include "screens/diplomacy/RelationsScreen.h"

namespace talkView {

namespace {

bool mouseDown = false;
ClickThrough lastChoice;

bool IsOffer() {
  return diplomacyContext.page == TalkPage::PartnersProposal || diplomacyContext.page == TalkPage::CounterOffer;
}

void OpenRelations(CAsh& game) {
  SetScreen(Screen::Relations);
  RelationsView(game, false);
}

void GoOnWithPresentations(CAsh& game) {
  SetScreen(Screen::BetweenPresentations);
  game.PlayNextPresentation();
}

talks::TalkStep Pick(int x, int y) {
  if (talks::IsMapPage(diplomacyContext.page)) {
    if (const auto cell = FindMapCell(x, y)) return talks::PickCell(cell->sector, cell->subSector);
    if (const auto row = FindPlanetRow(x, y)) {
      talks::PickPlanet(u32(*row));
      return talks::TalkStep::GoOn;
    }
  }
  return talks::Choose(FindOptionRow(x, y));
}

}  // namespace

void CloseTransmission(CAsh& game) {
  game.PlayInterfaceSound("dipCloseTransmission");
  game.videoManager->DestroyAllClips();
  game.QueueMusic(MusicTrack::Ambience, true);
  game.tooltip->Reset();
  if (talks::SettleSurrender()) return;
  // A call comes between two turns, and more may be waiting.
  const Screen caller = diplomacyContext.raceInitiated ? Screen::None : previousScreenId;
  if (caller == Screen::Relations) return OpenRelations(game);
  if (caller != Screen::Office) return GoOnWithPresentations(game);
  SetScreen(Screen::Office);
  OfficeView(game);
}

void EndTransmission(CAsh& game) {
  if (!talks::CanCloseTransmission()) return;
  talks::BreakOff();
  CloseTransmission(game);
}

void DiplomacySelection(CAsh& game, int x, int y) {
  using enum talks::TalkStep;
  mouseDown = false;
  const TalkPage page = diplomacyContext.page;
  game.tooltip->Dismiss(game.tooltip->GetText(), 0, standardFade);
  if (ScreenPointer{x, y}.IsWithin(closeButton)) return EndTransmission(game);
  switch (const talks::TalkStep step = Pick(x, y)) {
    case Close:
      return CloseTransmission(game);
    case EnvoyAppears:
      StartPartnerVideo(game);
      break;
    case AskOwnSurrender:
    case AskDemandedSurrender:
      ShowSurrenderPrompt(game, step == AskDemandedSurrender);
      break;
    case AskGiveSystem:
    case AskDemandSystem:
      ShowGiveSystemPrompt(game, step == AskDemandSystem, *FindMapCell(x, y));
      break;
    case GoOn:
      break;
  }
  if (diplomacyContext.page != page) lastChoice.Note();
  BuildDiplomacyGalaxyMap(game);
}

}  // namespace talkView

void DiplomacyView(CAsh& game, int race, bool raceInitiated) {
  using namespace talkView;
  if (!talks::CanTalkTo(race)) return raceInitiated ? GoOnWithPresentations(game) : OpenRelations(game);
  constexpr float tooltipWidth = 350;
  BeginScreen(game, previousScreenId != currentScreenId);
  game.tooltip->maximumWidth = tooltipWidth * GetUiScale();
  mouseDown = false;
  talks::Open(race, raceInitiated);
  BuildGround(game);
  BuildDiplomacyGalaxyMap(game);
  CreatePartnerClips(game);
  game.ResetFrameClock();
}

bool OpenPendingTransmission(CAsh& game) {
  const std::optional<int> caller = talks::TakePendingCall();
  if (!caller) return false;
  SetScreen(Screen::Diplomacy);
  DiplomacyView(game, *caller, true);
  return true;
}

void RegisterDiplomacyScreen() {
  using namespace talkView;
  ScreenHandlers& handlers = GetScreenHandlers(Screen::Diplomacy);
  handlers.frame = [](CAsh& game, const FrameInput& input) {
    const ScreenPointer pointer = GetUncoveredPointer(game, input.pointer, mouseDown);
    DiplomacyTime(game, pointer);
  };
  // "Agree" stands where "Continue..." did, and nobody has read yet what he would agree to. Whoever goes on clicking
  // still hasn't.
  handlers.leftDown = [](CAsh&, const PointerPlace&) {
    mouseDown = !IsOffer() || !lastChoice.SwallowsClick();
    if (!mouseDown) lastChoice.Note();
  };
  // Elsewhere the second press of a double click chooses nothing, for it would meet the next page.
  handlers.leftDoubleClick = [down = handlers.leftDown](CAsh& game, const PointerPlace& place) {
    if (IsOffer()) down(game, place);
  };
  // The press that ended a film before the call doesn't answer it.
  handlers.leftUp = [](CAsh& game, const PointerPlace& place) {
    if (mouseDown) DiplomacySelection(game, place.vx, place.vy);
  };
  handlers.keyDown = [](CAsh& game, Key key, u32 flags) {
    if (key == Key::Escape && !IsKeyRepeat(flags)) EndTransmission(game);
  };
}
