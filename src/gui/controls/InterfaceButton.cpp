#include "gui/controls/InterfaceButton.h"

#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"

namespace {

// Rows of the localised text sheet, each with the word in three looks side by side.
struct TextStrip {
  int number;
  IntRect rect;
};
constexpr TextStrip textStrips[] = {
    {0, {0, 12, 320, 60}},       // Back
    {1, {0, 60, 210, 108}},      // Abstain
    {2, {0, 108, 320, 156}},     // Start
    {3, {0, 156, 320, 204}},     // Return
    {4, {0, 204, 320, 253}},     // Accept
    {5, {0, 253, 320, 304}},     // Cancel
    {6, {0, 304, 320, 352}},     // Revert
    {7, {0, 352, 320, 399}},     // Clear
    {8, {0, 399, 320, 447}},     // Load
    {9, {0, 447, 340, 495}},     // Save
    {10, {0, 496, 210, 544}},    // Turn
    {11, {0, 543, 399, 589}},    // Refit
    {12, {0, 589, 210, 637}},    // Races
    {13, {0, 637, 210, 685}},    // Techs
    {14, {0, 685, 210, 735}},    // Report
    {15, {0, 738, 270, 786}},    // Race Stats
    {17, {0, 834, 256, 882}},    // Exit Game
    {23, {0, 1119, 210, 1167}},  // Design
    {25, {0, 1218, 340, 1266}},  // Begin
    {26, {0, 1266, 320, 1314}},  // End
    {28, {0, 1365, 320, 1412}},  // Return, research
    {29, {0, 1414, 350, 1462}},  // Communicate
    {30, {0, 1463, 210, 1513}},  // Close
    {31, {0, 1514, 310, 1562}},  // Done
    {32, {0, 1564, 399, 1612}},  // Auto
    {33, {0, 1612, 399, 1660}},  // Round
    {34, {0, 1664, 360, 1714}},  // Delete Save
    {35, {0, 1715, 399, 1765}},  // Lock Task Force
    {36, {0, 1766, 399, 1816}},  // Declare War
};

constexpr IntRect standardPlate{1140, 0, 1480, 175}, standardPlateHover{1480, 0, 1820, 175};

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

IntRect GetTextStrip(int number) {
  for (const TextStrip& strip : textStrips)
    if (strip.number == number) return strip.rect;
  return {};
}

// Stands in the button's place for the mouse-button callback, so that a simulated click works like a real one.
class InterfaceButton::ClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    GuiControlCallback* callback = GetInterfaceButtonCallback(*control);  // a button's copies share this object
    if (button != MouseButton::Left || !(skipHitTest || control->HitTest(x, y))) return false;
    if (pressed || doubleClick || !callback || !control->IsMouseDown()) return callback != nullptr;
    if (auto* record = dynamic_cast<MouseButtonEventCallback*>(callback)) record->Event() = Event();
    bool handled = false;
    if (auto* click = dynamic_cast<GenericClickCallback*>(callback)) {
      GenericClickCallback copy = *click;  // it may live in a bag that the handler overwrites
      handled = copy(control, 0);
    } else {
      handled = (*callback)(control, 0);
    }
    if (handled) guiContext.PlaySound("uiNavigationClick");
    return true;
  }
};

InterfaceButton::InterfaceButton() : click_(std::make_shared<ClickCallback>()) {
  SetMouseButtonCallback(click_.get());
}

InterfaceButton::InterfaceButton(const InterfaceButton& other)
    : Window(other), click_(other.click_), callback_(GetOwnCopy(other, other.callback_)) {}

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

void AddButtonText(InterfaceButton& button, const std::string& text, CFontRender* font) {
  button.RemoveChild("imgText");
  const auto label = std::make_shared<ButtonText>(text, font, standardTextColour);
  label->SetHoverColour(0xffffff);
  label->SetClickColour(0x20a5da);
  AddWord(button, label);
}

void SetInterfaceButtonCallback(GuiControl& button, GuiControlCallback* callback) {
  if (auto* own = dynamic_cast<InterfaceButton*>(&button)) own->SetCallback(callback);
}

GuiControlCallback* GetInterfaceButtonCallback(const GuiControl& button) {
  const auto* own = dynamic_cast<const InterfaceButton*>(&button);
  return own ? own->GetCallback() : nullptr;
}

std::shared_ptr<InterfaceButton> InterfaceButtonBuilder::Build(const Properties& properties) {
  const float s = GetUiScale(), k = float(backBufferHeight) / 1080;
  const IntRect strip = GetTextStrip(properties.textStrip);
  const int words = FindLocalizedTexture("misc\\text_buttons.tga");
  const auto button = CreateInterfaceButton(
      words, TextStripRect(strip, 0, properties.width), TextStripRect(strip, 1, properties.width),
      TextStripRect(strip, 2, properties.width), FindTexture("screens/interface/interface_components.tga"),
      standardPlate, standardPlateHover, standardPlateHover, nullptr);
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
  const GenericClickCallback click({}, [handler](GuiControl* control, MouseEvent* event) {
    return handler(control, Vector2{float(event->x), float(event->y)});
  });
  SetInterfaceButtonCallback(button, button.KeepCallback("LClickHandler", click));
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
