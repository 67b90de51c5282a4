#include "screens/common/WindowScreen.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/lists/panels/ObjectLists.h"

float GetArtScale() {
  return float(backBufferHeight) / 1080;
}

void ScaleControl(GuiControl& control, float factor) {
  control.SetWidth(control.GetWidth() * factor);
  control.SetHeight(control.GetHeight() * factor);
}

std::shared_ptr<ImageButton> MakePicture(int texture, const IntRect& source, float scale) {
  auto picture = std::make_shared<ImageButton>(source, source, source, texture);
  ScaleControl(*picture, scale);
  picture->SetClipExempt(true);
  return picture;
}

std::shared_ptr<Window> MakeScreenWindow() {
  auto window = std::make_shared<Window>();
  window->SetWidth(std::min(float(backBufferWidth), 1024 * GetUiScale()));
  window->SetHeight(float(backBufferHeight));
  window->SetPosition((float(backBufferWidth) - window->GetWidth()) / 2, 0);
  window->SetBackgroundOpacity(0);
  return window;
}

GuiControl& AddScreenTitle(Window& window, ArtCell word, const char* localeKey, const Vector2& place) {
  const int sheet = FindTexture(GetSheetFile(ArtSheet::interface_components));
  const auto plate = MakePicture(sheet, GetCell(ArtCell::TitlePlate), GetArtScale() * 0.75f);
  plate->SetHAnchor(Anchor::Centre);
  plate->SetInteractive(false);
  window.AddChild(plate);

  const float s = GetUiScale();
  const auto title =
      MakePicture(FindLocalizedTexture(GetSheetFile(ArtSheet::text_buttons)), GetCell(word), s * 0.6375f);
  const Vector2 shift = *LocaleManager::Instance().GetPosition(localeKey, &place);
  title->SetHAnchor(Anchor::Centre);
  title->SetPosition(shift.x * s, shift.y * s);
  title->SetInteractive(false);
  window.AddChild(title);
  return *plate;
}

GuiControl& AddReturnButton(Window& window, const char* localeKey, GuiControlCallback* callback) {
  constexpr float plateScale = 0.66667f, wordScale = 0.478125f;
  constexpr Vector2 wordPlace{37, 35};
  const LocaleManager& locale = LocaleManager::Instance();
  const auto button =
      CreateWordButton(ArtWord::Return, localeKey, ArtSheet::interface_components, ArtCell::LongButton, callback);
  ScaleControl(*button, GetArtScale() * plateScale);
  if (GuiControl* word = button->FindChild("imgText")) {
    const float s = GetUiScale();
    const Vector2 shift = GetLocaleShift(localeKey);
    ScaleControl(*word, s * locale.GetScale(localeKey) * wordScale);
    word->SetHAnchor(Anchor::Left);
    word->SetVAnchor(Anchor::Top);
    word->SetPosition((shift.x + wordPlace.x) * s, (shift.y + wordPlace.y) * s);
  }
  button->SetName("Return");
  button->SetHAnchor(Anchor::Right);
  button->SetVAnchor(Anchor::Bottom);
  window.AddChild(button);
  return *button;
}

void DrawWindowScreen(CAsh& game, std::initializer_list<Window*> windows) {
  RenderBatch& batch = *game.renderBatch;
  for (Window* window : windows) {
    window->Update(float(frameSeconds));
    window->Render(game.dirDraw.get(), 0, batch, 0);
  }
  objectListsView::DrawPanels(batch, objectListsView::listsLayer);
  FinishScreenFrame(game, true);
}
