#include "screens/common/ScreenFrame.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/DrawFrame.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"

void BeginScreen(CAsh& game, bool fade) {
  if (fade) game.screenFade->FadeIn(standardFade);
  game.tooltip->BeginScreen();
  game.videoManager->DestroyAllClips();
  game.QueueMusic(MusicTrack::Ambience, true);
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
}

void DrawScreenOverlays(CAsh& game, const Vector2& dialogueShift) {
  const auto seconds = float(frameSeconds);
  RenderBatch& batch = *game.renderBatch;
  const int pageLayer = currentScreenId == Screen::ShipDesign ? 800 : 200;  // above the firing arcs there
  ManagedInterface::Instance()->Render(game.dirDraw.get(), 0, batch, pageLayer);
  const FLOATRECT screen{0, 0, float(backBufferWidth), float(backBufferHeight)};
  MessageOverlay& message = *game.GetMessageOverlay();
  message.Update(seconds);
  if (currentScreenId == Screen::ShipDesign) {
    message.DrawCentred(batch);  // its buttons fill the lower edge
  } else {
    const auto width = float(message.font->MeasureText(message.text));
    // Beneath the lowest boxes of a new game there is just room for it, without the usual margin.
    const bool isNewGame = currentScreenId == Screen::NewGame;
    message.Draw(batch, isNewGame ? nullptr : &screen, (screen.right - width) / 2,
                 screen.bottom * (isNewGame ? 0.97f : 0.95f));
  }
  game.modalDialogue->Update(seconds);
  game.modalDialogue->Draw(batch, dialogueShift.x, dialogueShift.y);
  game.tooltip->Draw(batch, -11);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(batch);
}

void FinishScreenFrame(CAsh& game, bool keepGround, const Vector2& dialogueShift) {
  DrawScreenOverlays(game, dialogueShift);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()}, keepGround ? game.backgroundBatch.get() : nullptr);
}

void CallOnLeaving(Screen screen, void (*action)(CAsh&)) {
  InitAppSignals().screenChanging.Connect(&GetScreenHandlers(screen), [=](Screen next, Screen current) {
    if (current == screen && next != screen && pAsh && pAsh->textureManager) action(*pAsh);
  });
}

void OpenGalaxyMap(CAsh& game) {
  SetScreen(Screen::GalaxyMap);
  game.GalaxyMapView(-1, -1, false, 1);
}
