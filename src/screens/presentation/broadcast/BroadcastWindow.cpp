#include "screens/presentation/broadcast/BroadcastWindow.h"

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"

namespace {

constexpr float filmWidth = 1920, filmHeight = 1080;

FLOATRECT PlaceFromCentre(float x, float y, float width, float height) {
  const float left = filmWidth / 2 + x, top = filmHeight / 2 + y;
  return ScaleRect({left, top, left + width, top + height}, BroadcastLayoutScale);
}

std::shared_ptr<Label> MakeCaptionStrip(CAsh& game, const Window& window) {
  CFontRender* font = game.GetFont(ScaleToScreenHeight(12, float(backBufferHeight), 12, 30), {.bold = true});
  auto strip = std::make_shared<Label>("", font, 0xffffff);
  strip->SetName("DialogueLabel");
  strip->SetBackgroundColour(0x002800, true);
  strip->SetBackgroundOpacity(70);
  strip->SetWidth(window.GetWidth());
  strip->SetHeight(GetLineHeight(font) * 2.5f);
  strip->SetPosition(0, window.GetHeight() - strip->GetHeight() - 35 * GetUiScale());
  strip->SetHAlign(Alignment::Centre);
  strip->SetVAlign(Alignment::Centre);
  return strip;
}

}  // namespace

void InitBroadcastWindow(CAsh& game) {
  const auto width = float(backBufferWidth), height = float(backBufferHeight);
  BroadcastLayoutScale = std::min(height / filmHeight, width / filmWidth);
  BroadcastLayoutRects = {.techPanelRect = PlaceFromCentre(-61, -70, 800, 280),
                          .newsMainFrame = PlaceFromCentre(-58, -480, 600, 450),
                          .newsSubFrame = PlaceFromCentre(425, 10, 415, 395)};

  BroadcastWindow = std::make_shared<Window>();
  Window& window = *BroadcastWindow;
  window.SetWidth(filmWidth * BroadcastLayoutScale);
  window.SetHeight(filmHeight * BroadcastLayoutScale);
  window.SetPosition((width - window.GetWidth()) / 2, (height - window.GetHeight()) / 2);
  window.SetBackgroundColour(0x0101ff);
  window.SetBackgroundOpacity(0);
  window.AddChild(MakeCaptionStrip(game, window));
}
