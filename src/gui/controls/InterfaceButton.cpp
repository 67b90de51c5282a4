#include "gui/controls/InterfaceButton.h"

#include "data/files/LocaleManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"

namespace {

// Rows of the localised text sheet, by word, each with the word in three looks side by side.
struct TextStrip {
  int number;
  IntRect rect;
  float width;  // of its word
};
constexpr TextStrip textStrips[] = {
#define ART_WORD(word, strip, left, top, right, bottom, text, width) {strip, {left, top, right, bottom}, width},
#include "engine/ArtCells.def"
};

// Empty for a free strip.
IntRect GetTextStrip(int number) {
  for (const TextStrip& strip : textStrips)
    if (strip.number == number) return strip.rect;
  return {};
}

// The word shows the state of the button that it lies on.
class ButtonWord : public ImageButton {
 public:
  using ImageButton::ImageButton;
  State GetState() const override { return GetParent() ? GetParent()->GetState() : State::Normal; }
};

class ButtonText : public Label {
 public:
  using Label::Label;
  State GetState() const override { return GetParent() ? GetParent()->GetState() : State::Normal; }
};

void AddWord(InterfaceButton& button, const std::shared_ptr<GuiControl>& word) {
  word->SetName("imgText");
  word->SetHAnchor(Anchor::Centre);
  word->SetVAnchor(Anchor::Centre);
  word->SetInteractive(false);
  word->SetClipExempt(true);
  button.AddChild(word);
}

}  // namespace

// Stands in the button's place for the mouse-button callback, so that a simulated click works like a real one.
class InterfaceButton::ClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    const HeldCallback callback = GetInterfaceButtonCallback(*control);  // the handler may put another in its place
    if (button != MouseButton::Left || !(skipHitTest || control->HitTest(x, y))) return false;
    if (pressed || doubleClick || !callback || !control->IsMouseDown()) return callback != nullptr;
    if (auto* record = dynamic_cast<MouseButtonEventCallback*>(callback.get())) record->Event() = Event();
    if ((*callback)(control, 0)) guiContext.PlaySound("uiNavigationClick");
    return true;
  }
};

InterfaceButton::InterfaceButton() {
  SetMouseButtonCallback(ClickCallback());
}

std::shared_ptr<InterfaceButton> CreateInterfaceButton(int wordTexture, const IntRect& word, const IntRect& wordHover,
                                                       const IntRect& wordPressed, int plateTexture,
                                                       const IntRect& plate, const IntRect& plateHover,
                                                       const IntRect& platePressed, GuiControlCallback* callback) {
  const auto button = std::make_shared<InterfaceButton>();
  button->SetWidth(float(plate.right - plate.left));
  button->SetHeight(float(plate.bottom - plate.top));
  SetControlBackgroundImage(*button, plateTexture, plate, plate, &plateHover, &platePressed, true);
  button->SetCallback(callback);
  if (word.right > word.left) AddWord(*button, std::make_shared<ButtonWord>(word, wordHover, wordPressed, wordTexture));
  return button;
}

static std::shared_ptr<InterfaceButton> CutWordButton(const IntRect& strip, int width, ArtSheet sheet, ArtCell plate,
                                                      GuiControlCallback* callback) {
  const IntRect hovered = GetCell(plate, ArtState::hovered);
  return CreateInterfaceButton(FindLocalizedTexture(GetSheetFile(ArtSheet::text_buttons)),
                               TextStripRect(strip, 0, width), TextStripRect(strip, 1, width),
                               TextStripRect(strip, 2, width), FindTexture(GetSheetFile(sheet)), GetCell(plate),
                               hovered, hovered, callback);
}

std::shared_ptr<InterfaceButton> CreateWordButton(ArtWord word, const std::string& widthKey, ArtSheet sheet,
                                                  ArtCell plate, GuiControlCallback* callback) {
  const TextStrip& strip = textStrips[int(word)];
  const float width = LocaleManager::Instance().GetWidth(widthKey, strip.width);
  return CutWordButton(strip.rect, RoundNearestInt(width), sheet, plate, callback);
}

void AddButtonText(InterfaceButton& button, const std::string& text, CFontRender* font) {
  button.RemoveChild("imgText");
  const auto label = std::make_shared<ButtonText>(text, font, standardTextColour);
  label->SetHoverColour(0xffffff);
  label->SetClickColour(0x20a5da);
  AddWord(button, label);
}

void SetInterfaceButtonCallback(GuiControl& button, HeldCallback callback) {
  if (auto* own = dynamic_cast<InterfaceButton*>(&button)) own->SetCallback(std::move(callback));
}

HeldCallback GetInterfaceButtonCallback(const GuiControl& button) {
  const auto* own = dynamic_cast<const InterfaceButton*>(&button);
  return own ? own->GetCallback() : nullptr;
}

std::shared_ptr<InterfaceButton> InterfaceButtonBuilder::Build(const Properties& properties) {
  const float s = GetUiScale(), k = float(backBufferHeight) / 1080;
  const auto button = CutWordButton(GetTextStrip(properties.textStrip), properties.width,
                                    ArtSheet::interface_components, ArtCell::ShortButton, nullptr);
  button->SetWidth(button->GetWidth() * properties.buttonScale * k);
  button->SetHeight(button->GetHeight() * properties.buttonScale * k);
  if (GuiControl* word = button->FindChild("imgText")) {
    const float scale = properties.textScale * properties.buttonScale * s;
    word->SetWidth(word->GetWidth() * scale);
    word->SetHeight(word->GetHeight() * scale);
    word->SetPosition(properties.offsetX * s, properties.offsetY * s);
  }
  SetClickHandler(properties, *button);
  return button;
}

void InterfaceButtonBuilder::SetClickHandler(const Properties& properties, GuiControl& button) {
  const ClickHandler handler = properties.clickHandler;
  if (!handler) return;
  SetInterfaceButtonCallback(button, GenericClickCallback({}, [handler](GuiControl* control, MouseEvent* event) {
                               return handler(control, Vector2{float(event->x), float(event->y)});
                             }));
}

// A button that is off keeps its picture and word, half as strong.
void InterfaceButtonBuilder::Disable(GuiControl& button) {
  if (!button.IsEnabled()) return;
  GuiControl* word = button.FindChild("imgText");
  button.GetAttributes().Set("__opacity__", float(button.GetOpacity()));
  if (word) button.GetAttributes().Set("__wordOpacity__", float(word->GetOpacity()));
  button.SetOpacity(button.GetOpacity() / 2);
  if (word) word->SetOpacity(word->GetOpacity() / 2);
  button.SetEnabled(false);
}

void InterfaceButtonBuilder::Enable(GuiControl& button) {
  if (button.IsEnabled()) return;
  GuiControl* word = button.FindChild("imgText");
  if (const float* opacity = button.GetAttributes().Get<float>("__opacity__")) button.SetOpacity(*opacity);
  const float* wordOpacity = button.GetAttributes().Get<float>("__wordOpacity__");
  if (word && wordOpacity) word->SetOpacity(*wordOpacity);
  button.SetEnabled(true);
}
