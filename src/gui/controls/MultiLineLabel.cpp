#include "gui/controls/MultiLineLabel.h"

#include "foundation/Markup.h"
#include "gui/Drawing.h"
#include "gui/controls/Label.h"

MultiLineLabel::MultiLineLabel(const std::string& text, CFontRender* font, u32 colour) {
  SetFont(font);
  SetColour(colour);
  if (!text.empty()) SetText(text);
}

void MultiLineLabel::SetText(const std::string& text) {
  text_ = text;
  RemoveAllChildren();
  CFontRender* font = GetFont();
  const auto measure = [font](const std::string& line) { return int(MeasureWidth(font, line)); };
  const int width = width_ > 0 ? int(width_) : backBufferWidth;
  float y = 0;
  for (const std::string& line : quorvex_helpers::LayoutMarkupText(text, measure, width)) {
    AddLine(line, y);
    y += GetLineHeight(font);
  }
}

void MultiLineLabel::AddLine(const std::string& line, float y) {
  const std::vector<ColouredPiece> pieces = SplitMarkupLine(line, GetColour());
  float rest = width_;
  for (const ColouredPiece& piece : pieces) rest -= MeasureWidth(GetFont(), piece.text);
  float x = width_ <= 0 ? 0 : hAlign_ == Alignment::Right ? rest : hAlign_ == Alignment::Centre ? rest / 2 : 0;
  if (pieces.empty()) x = 0;
  for (const ColouredPiece& piece : pieces) {
    const auto label = std::make_shared<Label>(piece.text, GetFont(), piece.colour);
    label->SetFontShadowDistance(GetFontShadowDistance().x, GetFontShadowDistance().y);
    label->SetInteractive(false);
    label->SetPosition(x, y);
    x += label->GetWidth();
    AddChild(label);
  }
}
