// Last turn's events as a screen of its own, before the nebula.
#include "screens/dialogs/OfficeScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "gui/FadeTimes.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Window.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/lists/panels/ObjectLists.h"

namespace {

void OfficeTime(CAsh& game, const FrameInput&) {
  const auto seconds = float(frameSeconds);
  RenderBatch& batch = *game.renderBatch;
  AddNebula(game, 0.5f);
  AddLattice(game);
  if (const auto& window = processWindows.officeWindow) {
    window->OnMouseMove(cursorX, cursorY);
    window->Update(seconds);
    window->Render(game.dirDraw.get(), 0, batch, 10);
  }
  objectListsView::DrawPanels(batch, objectListsView::listsLayer);
  MessageOverlay* message = game.GetMessageOverlay();
  message->Update(seconds);
  message->DrawCentred(batch);
  game.modalDialogue->Update(seconds);
  game.modalDialogue->Draw(batch, 0, 0);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(batch);
  DrawFrame({game.backgroundBatch.get(), &batch});
}

}  // namespace

void OfficeView(CAsh& game) {
  if (previousScreenId != currentScreenId) game.screenFade->FadeIn(standardFade);
  game.videoManager->DestroyAllClips();
  if (gameState.turn != firstYear) game.QueueMusic(MusicTrack::Ambience, true);
  if (const auto& window = processWindows.officeWindow) {
    window->SetVisible(true);
    window->SetPosition(window->GetPosition().x, 0);
  }
  FireRaceEvent("OnOfficeView");
  game.ResetFrameClock();
}

void RegisterOfficeScreen() {
  ScreenHandlers& office = GetScreenHandlers(Screen::Office);
  RouteToWindow(
      office, [] { return static_cast<GuiControl*>(processWindows.officeWindow.get()); }, true);
  office.open = OfficeView;
  office.frame = OfficeTime;
}
