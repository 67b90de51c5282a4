#include "screens/setup/SetupScreen.h"

#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/files/LocaleManager.h"
#include "engine/DrawFrame.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "screens/dialogs/saves/SaveGameInterface.h"

bool pressArmed = false;

bool IsPointerOverWindow(CAsh& game, int x, int y) {
  if (game.modalDialogue->GetWindow().IsVisible()) return true;
  if (game.saveGameInterface && game.saveGameInterface->IsVisible()) return true;
  const auto managed = ManagedInterface::Instance();
  return managed->IsVisible() && managed->HitTest(x, y);
}

SetupPointer GetSetupPointer(CAsh& game, const PointerPlace& place) {
  const bool covered = game.modalDialogue->GetWindow().IsVisible() || ManagedInterface::Instance()->IsVisible();
  return covered ? SetupPointer{} : SetupPointer{place.vx, place.vy, pressArmed};
}

void DrawSetupSprite(CAsh& game, RenderBatch& batch, const SetupSprite& sprite) {
  const TexturePtr texture = game.textureManager->GetTexturePtr(sprite.texture);
  const std::optional<IntRect> source = sprite.source == IntRect{} ? std::nullopt : std::optional(sprite.source);
  const std::optional<Vector2> mirror = sprite.mirrored ? std::optional(Vector2{1, 0}) : std::nullopt;
  batch.AddSprite(sprite.x, sprite.y, texture,
                  {.source = source,
                   .scale = Vector2{sprite.scale, sprite.scale},
                   .colour = sprite.colour,
                   .toScreen = true,
                   .layer = sprite.layer,
                   .mirror = mirror});
}

void DrawSetupText(CAsh& game, const std::string& text, float x, float y, u32 colour, float size, bool bold,
                   int layer) {
  const float scaled = ScaleToScreenHeight(size, static_cast<float>(backBufferHeight), std::nullopt, 30.0f);
  const Vector2 place = VirtualToScreen(x, y, backBufferWidth, backBufferHeight, false);
  game.renderBatch->AddTextLine(game.GetFont(std::trunc(scaled), {.bold = bold}), text, RoundNearestInt(place.x),
                                RoundNearestInt(place.y), colour, 255, layer);
}

void BuildSetupGround(CAsh& game) {
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
  const Vector2 cover{static_cast<float>(backBufferWidth) / 1920, static_cast<float>(backBufferHeight) / 1200};
  game.backgroundBatch->AddSprite(0, 0, game.textureManager->GetTexturePtr("screens\\NebulaeBkg.tga"),
                                  {.source = IntRect{0, 0, 1920, 1200}, .scale = cover});
  DrawSetupSprite(game, *game.backgroundBatch, {"screens\\DisplayBKG.TGA", {}, 0, 0, 0.5f, 10});
}

static void DrawCornerButton(CAsh& game, const SetupPointer& pointer, const IntRect& hit, float x, float y,
                             bool mirrored, const CornerButtonWord& word) {
  constexpr float plateScale = 0.4740765f;
  const ArtState look = pointer.GetLook(hit);
  const ArtState plate = look == ArtState::normal ? ArtState::normal : ArtState::hovered;
  DrawSetupSprite(game, *game.renderBatch,
                  {GetSheetFile(ArtSheet::interface_components),
                   GetCell(ArtCell::LongButton, plate),
                   x,
                   y,
                   plateScale,
                   10,
                   {1, 1, 1, 1},
                   mirrored});
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 none{0, 0}, shift = *locale.GetPosition(word.localeKey, &none);
  const std::string sheet = locale.GetLocalizedPath(GetSheetFile(ArtSheet::text_buttons));
  DrawSetupSprite(game, *game.renderBatch,
                  {sheet, GetWordCell(word.word, look), x + word.dx + shift.x, y + word.dy + shift.y,
                   word.scale * locale.GetScale(word.localeKey), 20});
}

void DrawCornerButtons(CAsh& game, const SetupPointer& pointer, const CornerButtonWord& left,
                       const CornerButtonWord& right) {
  DrawCornerButton(game, pointer, leftCornerButton, 0, 685, true, left);
  DrawCornerButton(game, pointer, rightCornerButton, 753, 685, false, right);
}

bool ShowHoverText(CAsh& game, const std::string& text, bool isThere, std::optional<float> width) {
  if (isThere) {
    game.tooltip->Show(text, {}, 0.5f, 0.25f, true, width);
  } else {
    game.tooltip->Dismiss(text, 0, 0.25f);
  }
  return isThere;
}

void DrawScreenOverlays(CAsh& game, const Vector2& dialogueShift) {
  const auto seconds = static_cast<float>(frameSeconds);
  RenderBatch& batch = *game.renderBatch;
  const int pageLayer = currentScreenId == Screen::ShipDesign ? 800 : 200;  // above the firing arcs there
  ManagedInterface::Instance()->Render(game.dirDraw.get(), 0, batch, pageLayer);
  const FLOATRECT screen{0, 0, static_cast<float>(backBufferWidth), static_cast<float>(backBufferHeight)};
  MessageOverlay& message = *game.GetMessageOverlay();
  message.Update(seconds);
  const auto width = static_cast<float>(message.font->MeasureText(message.text));
  message.Draw(batch, &screen, (screen.right - width) / 2, screen.bottom * 0.95f);
  game.modalDialogue->Update(seconds);
  game.modalDialogue->Draw(batch, dialogueShift.x, dialogueShift.y);
  game.tooltip->Draw(batch, -11);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(batch);
}

void FinishSetupFrame(CAsh& game, bool keepGround, const Vector2& dialogueShift) {
  DrawScreenOverlays(game, dialogueShift);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()}, keepGround ? game.backgroundBatch.get() : nullptr);
}
