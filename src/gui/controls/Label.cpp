#include "gui/controls/Label.h"

#include <algorithm>

#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"

std::weak_ptr<Label> activeEditLabel;

Label::Label(const std::string& text, CFontRender* font, u32 colour, bool toggle, bool)
    : text_(text), colours_{colour, colour, colour, 0x808080}, toggle_(toggle) {
  SetFont(font);
  GuiControl::SetColour(colour);
  SizeToText();
}

Label::Label(const Label& other) = default;
Label::~Label() = default;

// --- Text and looks

void Label::SetText(const std::string& text, bool autoSize) {
  if (text != text_) {
    const auto self = weak_from_this().lock();
    if (const TextChangedHandler changed = textChanged_) changed(this, text_, text);
    text_ = text;
  }
  if (autoSize) SizeToText();
}

void Label::SizeToText() {
  SetWidth(MeasureWidth(GetFont(), text_) + margins_.left + margins_.right);
  SetHeight(GetLineHeight(GetFont()) + margins_.top + margins_.bottom);
}

void Label::SetColour(u32 colour) {
  GuiControl::SetColour(colour);
  colours_[0] = colours_[1] = colours_[2] = colour;
}

std::string Label::FitToWidth(CFontRender* font, const std::string& text) const {
  const float room = width_ - margins_.left - margins_.right;
  if (!GetAllowTruncation() || MeasureWidth(font, text) <= room) return text;
  std::wstring rest = Utf8ToWide(text);
  while (!rest.empty() && MeasureWidth(font, WideToUtf8(rest) + "...") > room) rest.pop_back();
  return WideToUtf8(rest) + "...";
}

// While the player types, the end of the text counts.
std::string Label::FitEndToWidth(CFontRender* font, const std::string& text) const {
  const float room = width_ - margins_.left - margins_.right;
  std::wstring rest = Utf8ToWide(text);
  while (GetAllowTruncation() && rest.size() > 1 && MeasureWidth(font, WideToUtf8(rest)) > room) rest.erase(0, 1);
  return WideToUtf8(rest);
}

void Label::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const bool editing = IsFocused();
  const bool faint = text_.empty() && editable_ && !editing;
  const std::string shown = faint ? emptyText_ : text_;
  if (shown.empty() && !editing) return;

  CFontRender* font = GetFont();
  std::string text = editing ? FitEndToWidth(font, shown + "_") : FitToWidth(font, shown);
  const FLOATRECT rect = GetAbsoluteRect();
  const float width = MeasureWidth(font, text), height = GetLineHeight(font);
  float x = rect.left + margins_.left, y = rect.top + margins_.top;
  if (hAlign_ == Alignment::Right) x = rect.right - margins_.right - width;
  if (hAlign_ == Alignment::Centre) x = (rect.left + margins_.left + rect.right - margins_.right - width) / 2;
  if (vAlign_ == Alignment::Bottom) y = rect.bottom - margins_.bottom - height;
  if (vAlign_ == Alignment::Centre) y = (rect.top + margins_.top + rect.bottom - margins_.bottom - height) / 2;
  if (editing) {
    caretTime_ += frameSeconds;
    if (int(caretTime_ * 2) % 2 != 0) text.pop_back();  // the caret keeps its room while it can't be seen
  }
  draw.Text(font, text, x + textOffset_.x, y + textOffset_.y, colours_[int(state)], faint ? alpha / 2 : alpha, layer,
            GetFontShadowDistance());
}

// --- Pressing

bool Label::ReactToButton(const MouseEvent& event, bool inside) {
  if (event.button != MouseButton::Left || !inside || (!GetMouseButtonCallback() && !toggle_ && !editable_))
    return false;
  if (event.pressed || event.doubleClick) {
    if (toggle_ && event.doubleClick) mouseDown_ = false;  // its release is no second click
    if (editable_) {
      BeginEdit();
    } else if (!toggle_) {
      pressed_ = true;
    }
    return true;
  }
  if (!mouseDown_) return false;
  if (toggle_) pressed_ = !pressed_;
  return true;
}

void Label::LetGo() {
  GuiControl::LetGo();
  if (!toggle_ && !IsFocused()) pressed_ = false;
}

void Label::SetPressed(bool pressed) {
  if (editable_ && pressed) {
    BeginEdit();
    return;
  }
  if (!pressed && IsFocused()) activeEditLabel.reset();
  pressed_ = pressed;
}

// --- Editing

void Label::BeginEdit() {
  const auto self = std::static_pointer_cast<Label>(weak_from_this().lock());
  if (!self || IsFocused()) return;
  if (const auto other = activeEditLabel.lock()) other->EndEdit(false, false);
  textBeforeEdit_ = text_;
  pressed_ = true;
  caretTime_ = 0;
  highSurrogate_ = 0;
  activeEditLabel = self;
}

void Label::RevertEdit() {
  if (IsFocused()) EndEdit(true, false);
}

void Label::EndEdit(bool reverted, bool committed) {
  if (endingEdit_ || !IsFocused()) return;
  const auto self = weak_from_this().lock();
  struct Ending {
    explicit Ending(Label& label) : label(label) { label.endingEdit_ = true; }
    ~Ending() {
      label.endingEdit_ = false;
      label.pressed_ = false;
      if (label.IsFocused()) activeEditLabel.reset();
    }
    Label& label;
  } ending(*this);
  if (reverted) SetText(textBeforeEdit_, false);
  if (const EditEndedHandler ended = editEnded_) ended(this, reverted, committed);
}

void Label::TypeUnit(char16_t unit) {
  std::wstring text = Utf8ToWide(text_);
  if (unit == 8) {
    if (!text.empty()) text.pop_back();
  } else if (unit < 32 || unit == 127) {
    return;
  } else if (unit >= 0xd800 && unit < 0xdc00) {
    highSurrogate_ = unit;
    return;
  } else {
    if (maxLength_ > 0 && text.size() >= maxLength_) return;
    if (unit >= 0xdc00 && unit < 0xe000) {
      if (!highSurrogate_) return;
      text += wchar_t(0x10000 + ((highSurrogate_ - 0xd800) << 10) + (unit - 0xdc00));
    } else {
      text += wchar_t(unit);
    }
  }
  highSurrogate_ = 0;
  caretTime_ = 0;
  SetText(WideToUtf8(text), false);
}

void Label::PressEditKey(Key key) {
  if (key == Key::Enter) EndEdit(false, true);
  if (key == Key::Escape) EndEdit(true, false);
}

void EndEditElsewhere(int x, int y) {
  const auto label = activeEditLabel.lock();
  if (label && !label->HitTest(x, y)) label->EndEdit(false, false);
}

void RevertEditBelow(const GuiControl& ancestor) {
  const auto label = activeEditLabel.lock();
  if (label && IsBelow(*label, ancestor)) label->RevertEdit();
}

void DropEditBelow(const GuiControl& ancestor) {
  const auto label = activeEditLabel.lock();
  if (!label || !IsBelow(*label, ancestor)) return;
  label->pressed_ = false;
  activeEditLabel.reset();
}
