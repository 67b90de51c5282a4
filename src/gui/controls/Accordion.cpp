#include "gui/controls/Accordion.h"

#include <algorithm>
#include <cmath>

#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"

Accordion::Accordion(float width, float height, int texture) : texture_(texture) {
  width_ = width;
  height_ = height;
}

void Accordion::AddSection(const std::shared_ptr<GuiControl>& child, const std::string& key, const std::string& title) {
  if (!child) return;
  child->SetWidth(width_);
  sections_.push_back({child, title, TrimmedString(key)});
  GuiControl::AddChild(child);
  PlaceSections();
}

GuiControl* Accordion::FindSection(const std::string& key) const {
  const std::string wanted = TrimmedString(key);
  for (const Section& section : sections_)
    if (section.key == wanted) return section.child.get();
  return nullptr;
}

void Accordion::SetHeaderImage(const IntRect& middle, const IntRect* leftEnd, const IntRect* rightEnd,
                               CFontRender* font, u32 colour) {
  middle_ = middle;
  leftEnd_ = leftEnd ? *leftEnd : middle;
  rightEnd_ = rightEnd ? *rightEnd : middle;
  SetFont(font);
  titleColour_ = colour;
}

float Accordion::GetHeaderHeight() const {
  return float(middle_.bottom - middle_.top) * GetUiScale();
}

void Accordion::PlaceSections() {
  const float header = GetHeaderHeight();
  int open = 0;
  for (const Section& section : sections_) open += section.child->GetAllowTruncation();
  const float share = open > 0 ? std::max(0.0f, (height_ - header * float(sections_.size())) / float(open)) : 0;
  headerTops_.clear();
  float y = 0;
  for (const Section& section : sections_) {
    headerTops_.push_back(y);
    y += header;
    section.child->SetPosition(0, y);
    if (!section.child->GetAllowTruncation()) continue;
    if (section.child->GetHeight() != share) section.child->SetHeight(share);
    y += share;
  }
}

int Accordion::HeaderAt(int x, int y) const {
  if (!HitTest(x, y)) return -1;
  const float local = ScreenToLocal(x, y).y;
  for (std::size_t i = 0; i < headerTops_.size(); ++i)
    if (local >= headerTops_[i] && local < headerTops_[i] + GetHeaderHeight()) return int(i);
  return -1;
}

bool Accordion::ReactToButton(const MouseEvent& event, bool) {
  if (event.button != MouseButton::Left) return false;
  const int header = HeaderAt(event.x, event.y);
  if (event.pressed || event.doubleClick) {
    pressedHeader_ = header;
  } else if (header >= 0 && header == pressedHeader_) {
    ClickHeader(header);
  }
  return header >= 0;
}

void Accordion::LetGo() {
  GuiControl::LetGo();
  pressedHeader_ = -1;
}

void Accordion::ClickHeader(int index) {
  guiContext.PlaySound("uiAccordionExpand");
  if (index == current_) {
    CollapseAll();
    return;
  }
  for (const Section& section : sections_) section.child->SetAllowTruncation(false, true);
  sections_[std::size_t(index)].child->SetAllowTruncation(true, true);
  current_ = index;
  PlaceSections();
}

void Accordion::CollapseAll() {
  for (const Section& section : sections_) section.child->SetAllowTruncation(true, false);
  current_ = -1;
  PlaceSections();
}

void Accordion::UpdateOwn(float) {
  PlaceSections();
}

void Accordion::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) {
  const float s = GetUiScale(), header = GetHeaderHeight();
  const auto across = [s](const IntRect& rect) { return float(rect.right - rect.left) * s; };
  const Vector2 place = GetAbsolutePosition();
  const int hovered = HeaderAt(cursorX, cursorY);
  for (std::size_t i = 0; i < sections_.size() && i < headerTops_.size(); ++i) {
    const float top = place.y + headerTops_[i], bottom = top + header, right = place.x + width_;
    const u32 tint = int(i) == hovered ? 0xffffff : 0xd0d0d0;
    const float middleLeft = place.x + across(leftEnd_), middleRight = right - across(rightEnd_);
    draw.Picture(texture_, leftEnd_, {place.x, top, middleLeft, bottom}, tint, alpha, layer);
    for (float x = middleLeft; x < middleRight && across(middle_) > 0; x += across(middle_)) {
      const float end = std::min(x + across(middle_), middleRight);
      IntRect piece = middle_;
      piece.right = std::min(piece.right, piece.left + int(std::ceil((end - x) / s)));
      draw.Picture(texture_, piece, {x, top, end, bottom}, tint, alpha, layer);
    }
    draw.Picture(texture_, rightEnd_, {middleRight, top, right, bottom}, tint, alpha, layer);
    draw.Text(GetFont(), sections_[i].title, place.x + 20 * s, top + (header - GetLineHeight(GetFont())) / 2,
              titleColour_, alpha, layer, GetFontShadowDistance());
  }
}
