#include "screens/presentation/broadcast/NewsStudio.h"

#include <cmath>
#include <utility>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/broadcast/BorrowedControls.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

namespace {

SavedControlLayout newsMainLayout, newsSubLayout;

// The game object keeps it under that name, until the next picture takes the place.
GuiControl* CreateNewsPicture(CAsh& game, const std::string& path, IntRect rect, const std::string& name) {
  if (rect.right <= rect.left || rect.bottom <= rect.top) rect = GetWholeTexture(path);
  const auto picture = std::make_shared<ImageButton>(rect, rect, rect, FindTexture(path));
  game.attributes.Set(name, picture);
  return picture.get();
}

GuiControl* FindDisplay(CAsh& game, NewsContent content, const std::string& path, const IntRect& rect,
                        const std::string& name) {
  if (path.empty()) return nullptr;
  if (content == NewsContent::Statistics) return statsView::GetStatsWindow().FindChild(path, false);
  return CreateNewsPicture(game, path, rect, name);
}

// A row as the text's layout gives it, with its colour marks.
class NewsTextRow : public Label {
 public:
  NewsTextRow(const std::string& row, CFontRender* font)
      : Label(quorvex_helpers::ApplyMarkup(row), font, colour), row_(row) {}

 protected:
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) override {
    const Vector2 place = GetAbsolutePosition();
    DrawMarkupLine(draw, GetFont(), row_, place.x, place.y, colour, alpha, layer, GetFontShadowDistance());
  }

 private:
  static constexpr u32 colour = 0xc0c0c0;
  std::string row_;
};

GuiControl& GetTextStrip() {
  constexpr const char* name = "wndNewsTextRows";
  if (GuiControl* strip = BroadcastWindow->FindChild(name)) return *strip;
  const auto strip = std::make_shared<Window>();
  strip->SetName(name);
  strip->SetBackgroundColour(0x001900, true);
  strip->SetBackgroundOpacity(70);
  strip->SetHAnchor(Anchor::Centre);
  strip->SetVAnchor(Anchor::Bottom);
  strip->SetClipExempt(true);
  BroadcastWindow->AddChild(strip);
  return *strip;
}

std::shared_ptr<Window> MakeTextRows(const std::string& text) {
  const float s = BroadcastLayoutScale;
  CFontRender* font = pAsh->GetFont(ScaleToScreenHeight(12, std::trunc(s * 1080), 12, 30), {.bold = true});
  const auto measure = [font](const std::string& piece) { return int(MeasureWidth(font, piece)); };
  auto rows = std::make_shared<Window>();
  rows->SetName("InnerWindow");
  rows->SetHAnchor(Anchor::Centre);
  rows->SetVAnchor(Anchor::Centre);
  float y = 0;
  for (const std::string& row :
       quorvex_helpers::LayoutMarkupText(text, measure, int(BroadcastWindow->GetWidth() - 100 * s))) {
    const auto label = std::make_shared<NewsTextRow>(row, font);
    label->SetPosition(0, y);
    label->SetHAnchor(Anchor::Centre);
    rows->AddChild(label);
    rows->SetWidth(std::max(rows->GetWidth(), label->GetWidth()));
    rows->SetHeight(y + label->GetHeight());
    y += label->GetHeight() + 5 * s;
  }
  return rows;
}

}  // namespace

void ShowNewsPictures(CAsh& game, const NewsItem& item) {
  GuiControl *sub = newsSubLayout.control, *main = newsMainLayout.control;
  if (!sub) sub = FindDisplay(game, item.contentKind, item.subDisplayPath, item.subDisplayRect, "__NewsSubWindow__");
  if (!main)
    main = FindDisplay(game, item.contentKind, item.mainDisplayPath, item.mainDisplayRect, "__NewsMainWindow__");
  PlaceControlInFrame(sub, newsSubLayout, BroadcastLayoutRects.newsSubFrame);
  PlaceControlInFrame(main, newsMainLayout, BroadcastLayoutRects.newsMainFrame);
}

void ReturnNewsPictures() {
  RestoreControlLayout(newsMainLayout.control, newsMainLayout);
  RestoreControlLayout(newsSubLayout.control, newsSubLayout);
}

void DrawNewsPictures(CAsh& game) {
  const Vector2 window = BroadcastWindow->GetPosition();
  for (const auto& [picture, frame] : {std::pair{newsMainLayout.control, BroadcastLayoutRects.newsMainFrame},
                                       std::pair{newsSubLayout.control, BroadcastLayoutRects.newsSubFrame}}) {
    if (!picture) continue;
    // The film shows the station's sign there, which would be seen through charts and emblems.
    game.renderBatch->AddRectangle(window.x + frame.left, window.y + frame.top, window.x + frame.right,
                                   window.y + frame.bottom, {.fill = {0.02f, 0.04f, 0.08f, 1}});
    picture->Update(float(frameSeconds));
    picture->Render(game.dirDraw.get(), 0, *game.renderBatch, 0);
  }
}

void ShowNewsTextLine(const std::string& text) {
  const float s = BroadcastLayoutScale;
  GuiControl& strip = GetTextStrip();
  strip.RemoveAllChildren();
  strip.SetVisible(!text.empty());
  const std::shared_ptr<Window> rows = MakeTextRows(text);
  strip.SetWidth(BroadcastWindow->GetWidth());
  strip.SetHeight(rows->GetHeight() + 20 * s);
  strip.SetPosition(0, -15 * s, true);
  strip.AddChild(rows);
}
