#include "gui/controls/TextBox.h"

#include <algorithm>
#include <cmath>

#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/FrameTime.h"
#include "gui/Handlers.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"

// --- A line

std::shared_ptr<MessageLink> TextLine::GetLink() const {
  return link_ ? link_->link : nullptr;
}

bool TextLine::ReactToButton(const MouseEvent& event, bool inside) {
  if (!HasLink() || event.button != MouseButton::Left || !inside) return false;
  if (event.pressed || event.doubleClick) return true;
  if (!mouseDown_) return false;
  const auto link = link_;
  const auto self = weak_from_this().lock();
  if (GuiControlCallback* told = GetParent() ? GetParent()->GetTextLinkCallback() : nullptr) (*told)(this, 1);
  return (*link)(this, 1);
}

void TextLine::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const int look = !HasLink() ? 0 : state == State::Hover ? 1 : state == State::Click ? 2 : 0;
  const Vector2 place = GetAbsolutePosition();
  float y = place.y;
  for (int row = shownFrom_; row < shownTo_; ++row) {
    DrawMarkupLine(draw, GetFont(), rows_[std::size_t(row)], place.x, y, colours_[look], alpha * textOpacity_ / 100,
                   layer, GetFontShadowDistance());
    y += lineHeight_;
  }
}

// --- The box

TextBox::TextBox() = default;
TextBox::~TextBox() = default;

TextBox::TextBox(const TextBox& other)
    : GuiControl(other),
      lineHeight_(other.lineHeight_),
      margins_(other.margins_),
      textOpacity_(other.textOpacity_),
      emptyText_(other.emptyText_),
      revealInterval_(other.revealInterval_) {
  std::copy(std::begin(other.styles_), std::end(other.styles_), styles_);
  std::copy(std::begin(other.bandColours_), std::end(other.bandColours_), bandColours_);
  std::copy(std::begin(other.bandOpacities_), std::end(other.bandOpacities_), bandOpacities_);
  children_.clear();
  for (const auto& [source, own, step] :
       {std::tuple{other.upButton_, &upButton_, -1}, std::tuple{other.downButton_, &downButton_, 1}})
    if (source)
      CreateArrow(*own, step, source->GetPosition().x, source->GetPosition().y, source->GetRect(),
                  source->GetHoverRect(), source->GetClickRect());
}

void TextBox::SetStyle(int id, int state, CFontRender* font, u32 colour, bool) {
  if (state >= 0 && state < 3) styles_[state][id] = {font, colour};
}

void TextBox::SetLineHeight(float pixels) {
  lineHeight_ = std::max(pixels, 1.0f);
  LayoutLines();
}

void TextBox::SetMargins(const FLOATRECT& margins) {
  margins_ = {std::floor(margins.left), std::floor(margins.top), std::floor(margins.right), std::floor(margins.bottom)};
  LayoutLines();
}

void TextBox::SetTextOpacity(float percent) {
  textOpacity_ = percent;
  for (const auto& line : lines_)
    if (!line->opacityLocked_) line->textOpacity_ = percent;
}

void TextBox::SetWidth(float width) {
  const bool changed = width != width_;
  GuiControl::SetWidth(width);
  if (changed) LayoutLines();
}

void TextBox::SetHeight(float height) {
  if (height == height_) return;
  height_ = height;
  LayoutLines();
  Call(Resize);
  LayoutChanged();
}

void TextBox::SetAllowTruncation(bool allow, bool force) {
  GuiControl::SetAllowTruncation(allow && (force || !lines_.empty()), force);
}

// --- Lines

std::shared_ptr<TextLine> TextBox::AddLine(const std::string& text, int styleId, bool useStyleColours, u32 colour,
                                           u32 hoverColour, u32 pressedColour, std::shared_ptr<TextLinkCallback> link) {
  const auto line = std::make_shared<TextLine>();
  line->text_ = TrimmedString(text);
  line->link_ = std::move(link);
  line->textOpacity_ = textOpacity_;
  const u32 own[3]{colour, hoverColour, pressedColour};
  CFontRender* font = nullptr;
  for (int state = 0; state < 3; ++state) {
    const auto style = styles_[state].find(styleId);
    const bool known = style != styles_[state].end();
    line->colours_[state] = !useStyleColours ? own[state]
                            : known          ? style->second.colour.value_or(GetColour())
                                             : GetColour();
    if (state == 0 && known) font = style->second.font;
  }
  line->SetFont(font ? font : GetFont());
  line->SetFontShadowDistance(GetFontShadowDistance().x, GetFontShadowDistance().y);
  WrapLine(*line);

  const bool atEnd = firstVisibleLine_ >= lineCount_ - 1, filledBefore = lineCount_ >= GetRoom();
  lines_.push_back(line);
  AddChild(line);
  line->firstRow_ = lineCount_;
  lineCount_ += int(line->rows_.size());
  // While the box fills, everything is shown; later the reader's place stays.
  if (!filledBefore && atEnd) firstVisibleLine_ = GetMinimumFirstLine();
  PlaceLines();
  if (const auto added = lineAdded_) added(this, line.get());
  return line;
}

void TextBox::Clear() {
  for (const auto& line : lines_) RemoveChildByPointer(line.get());
  lines_.clear();
  firstVisibleLine_ = lineCount_ = 0;
  revealTime_ = 0;
}

void TextBox::KeepNewestLines(std::size_t count) {
  if (lines_.size() <= count) return;
  if (count == 0) return Clear();
  const auto kept = lines_.end() - std::ptrdiff_t(count);
  const int droppedRows = (*kept)->firstRow_;
  for (auto line = lines_.begin(); line != kept; ++line) RemoveChildByPointer(line->get());
  lines_.erase(lines_.begin(), kept);
  for (const auto& line : lines_) line->firstRow_ -= droppedRows;
  lineCount_ -= droppedRows;
  firstVisibleLine_ = std::max(firstVisibleLine_ - droppedRows, GetMinimumFirstLine());
  PlaceLines();
}

int TextBox::GetMinimumFirstLine() const {
  return std::max(0, std::min(GetRoom(), lineCount_) - 1);
}

int TextBox::GetRoom() const {
  return std::max(1, int(std::floor((height_ - margins_.top - margins_.bottom) / lineHeight_ + 0.001f)));
}

void TextBox::WrapLine(TextLine& line) {
  CFontRender* font = line.GetFont();
  const int width = std::max(1, int(width_ - margins_.left - margins_.right));
  line.rows_ = quorvex_helpers::LayoutMarkupText(
      line.text_, [font](const std::string& row) { return int(MeasureWidth(font, row)); }, width);
  if (line.rows_.empty()) line.rows_.emplace_back();
}

void TextBox::LayoutLines() {
  const bool atEnd = lineCount_ > 0 && firstVisibleLine_ == lineCount_ - 1;
  lineCount_ = 0;
  for (const auto& line : lines_) {
    WrapLine(*line);
    line->firstRow_ = lineCount_;
    lineCount_ += int(line->rows_.size());
  }
  const int first = GetMinimumFirstLine(), last = std::max(0, lineCount_ - 1);
  firstVisibleLine_ = atEnd && firstVisibleLine_ > first ? last : std::clamp(firstVisibleLine_, first, last);
  PlaceLines();
}

void TextBox::PlaceLines() {
  const int room = GetRoom(), top = std::max(0, firstVisibleLine_ - room + 1);
  int bottom = firstVisibleLine_ + 1;
  if (revealInterval_ > 0) bottom = std::min(bottom, int(revealTime_ / revealInterval_));
  for (const auto& line : lines_) {
    const int rows = int(line->rows_.size());
    line->shownFrom_ = std::clamp(top - line->firstRow_, 0, rows);
    line->shownTo_ = std::clamp(bottom - line->firstRow_, line->shownFrom_, rows);
    line->lineHeight_ = lineHeight_;
    line->SetPosition(margins_.left, margins_.top + float(line->firstRow_ + line->shownFrom_ - top) * lineHeight_,
                      true);
    line->width_ = std::max(0.0f, width_ - margins_.left - margins_.right);
    line->height_ = float(line->shownTo_ - line->shownFrom_) * lineHeight_;
  }
}

void TextBox::SetFirstVisibleLine(int row, bool notify) {
  if (row == firstVisibleLine_ || row < GetMinimumFirstLine() || row > std::max(0, lineCount_ - 1)) return;
  firstVisibleLine_ = row;
  PlaceLines();
  if (notify) Call(ValueChanged);
}

// --- Scrolling

ImageButton* TextBox::CreateArrow(std::shared_ptr<ImageButton>& arrow, int step, float x, float y,
                                  const IntRect& normal, const IntRect& hover, const IntRect& pressed) {
  if (arrow) RemoveChildByPointer(arrow.get());
  arrow = std::make_shared<ImageButton>(normal, hover, pressed, FindLocalizedTexture("misc\\game_buttons.tga"));
  arrow->SetHAnchor(Anchor::Right);
  arrow->SetVAnchor(Anchor::Bottom);
  arrow->SetPosition(x, y);
  SetClick(arrow.get(), [this, step](GuiControl* button) {
    if (button->IsMouseDown()) SetFirstVisibleLine(firstVisibleLine_ + step, true);
    return true;
  });
  AddChild(arrow);
  return arrow.get();
}

ImageButton* TextBox::CreateScrollUpButton(float x, float y, const IntRect& normal, const IntRect& hover,
                                           const IntRect& pressed) {
  return CreateArrow(upButton_, -1, x, y, normal, hover, pressed);
}

ImageButton* TextBox::CreateScrollDownButton(float x, float y, const IntRect& normal, const IntRect& hover,
                                             const IntRect& pressed) {
  return CreateArrow(downButton_, 1, x, y, normal, hover, pressed);
}

bool TextBox::HandleOwnWheel(int delta) {
  const int row = std::clamp(firstVisibleLine_ - WheelSteps(delta), GetMinimumFirstLine(), std::max(0, lineCount_ - 1));
  const bool moved = row != firstVisibleLine_;
  SetFirstVisibleLine(row, true);
  // One sound, not two: whoever hears of the value needs no wheel event.
  return (!HasCallback(ValueChanged) && GuiControl::HandleOwnWheel(delta)) || moved || lineCount_ > GetRoom();
}

// --- Each frame

void TextBox::UpdateOwn(float) {
  if (upButton_) upButton_->SetVisible(GetAllowTruncation() && firstVisibleLine_ > GetMinimumFirstLine());
  if (downButton_) downButton_->SetVisible(GetAllowTruncation() && firstVisibleLine_ < lineCount_ - 1);
  if (revealInterval_ <= 0 || revealTime_ > revealInterval_ * float(lineCount_ + 1)) return;
  revealTime_ += TakeFrameSeconds(*this);
  PlaceLines();
}

bool TextBox::IsChildShown(const GuiControl& child) const {
  return &child == upButton_.get() || &child == downButton_.get() || child.GetHeight() > 0;
}

void TextBox::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) {
  const FLOATRECT rect = GetAbsoluteRect();
  if (lines_.empty() && !emptyText_.empty()) {
    const auto style = styles_[0].find(1);
    const bool known = style != styles_[0].end();
    DrawMarkupLine(draw, known && style->second.font ? style->second.font : GetFont(), emptyText_,
                   rect.left + margins_.left, rect.top + margins_.top,
                   known ? style->second.colour.value_or(GetColour()) : GetColour(), alpha, layer,
                   GetFontShadowDistance());
  }
  if (bandOpacities_[0] <= 0 && bandOpacities_[1] <= 0) return;
  for (std::size_t i = 0; i < lines_.size(); ++i) {
    const TextLine& line = *lines_[i];
    const float top = rect.top + line.GetPosition().y;
    draw.Fill({rect.left, top, rect.right, top + line.GetHeight()}, bandColours_[i % 2],
              alpha * bandOpacities_[i % 2] / 100, OffsetLayer(layer, -1));
  }
}
