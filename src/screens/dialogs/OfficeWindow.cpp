// The window of last turn's events, and what the turn does with it.
#include "screens/dialogs/OfficeWindow.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "galaxy/RaceEvent.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/Accordion.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TextBox.h"
#include "race/news/TurnMessages.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/TextBoxCallbacks.h"
#include "screens/common/WindowScreen.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

namespace {

constexpr struct {
  MessageCategory category;
  OfficeText title;
} sections[] = {{MessageCategory::Generic, OfficeText::GalaxyNews},
                {MessageCategory::Diplomacy, OfficeText::DiplomacyNews},
                {MessageCategory::Colony, OfficeText::ColonyNews},
                {MessageCategory::Discovery, OfficeText::DiscoveryNews},
                {MessageCategory::Military, OfficeText::MilitaryNews}};

// By the priority of a message
constexpr struct {
  MessagePriority priority;
  u32 colour;
} lineColours[] = {{MessagePriority::Urgent, 0x1b1bda},
                   {MessagePriority::Notable, 0x4ac1db},
                   {MessagePriority::Usual, 0x84b2be},
                   {MessagePriority::Low, 0x59767e}};
constexpr u32 hoveredLine = 0xc8ff90, pressedLine = 0x909090;

CFontRender* GetSmallFont(float size, bool bold) {
  return guiContext.GetFont(ScaleToScreenHeight(size, float(backBufferHeight)), {.bold = bold});
}

// --- Callbacks

class CloseOfficeView : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (pressed || doubleClick) return true;
    SetOfficeWindowVisible(false);
    if (currentScreenId == Screen::Office) OpenGalaxyMap(*pAsh);
    guiContext.PlaySound("uiNavigationClick");
    return true;
  }
};
CloseOfficeView CloseOfficeViewCallback;

// Stores the state of a check box as a setting of the player.
class StoreSetting : public GuiControlCallback {
 public:
  explicit StoreSetting(const char* key) : key_(key) {}
  bool operator()(GuiControl* control, u32) override {
    pAsh->preferences->SetBool(key_, dynamic_cast<CheckBox&>(*control).IsChecked());
    return true;
  }
  const char* GetKey() const { return key_; }

 private:
  const char* key_;
};
StoreSetting OfficeViewDisplayOnNextTurnCallback("Preference_DisplayLTEOnNextTurn");
StoreSetting OfficeViewDisplayLowPriorityCallback("Preference_DisplayLowPriorityTurnMsg");

class OfficeWindowKeyPressed : public KeyEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (key != Key::Enter && key != Key::Escape && key != Key::Space) return false;
    OpenGalaxyMap(*pAsh);
    return true;
  }
};
OfficeWindowKeyPressed officeWindowKeyPressed;

// --- Building

std::shared_ptr<TextBox> MakeSection(float s) {
  const auto box = std::make_shared<TextBox>();
  CFontRender* font = GetSmallFont(9, false);
  box->SetFont(font);
  box->SetLineHeight(GetLineHeight(font));
  box->SetMargins({30 * s, 0, 30 * s, 0});
  box->SetEmptyText(officeText[OfficeText::NothingToReport]);
  for (const auto& [priority, colour] : lineColours) {
    box->SetStyle(ToNumber(priority), 0, font, colour);
    box->SetStyle(ToNumber(priority), 1, font, hoveredLine);
    box->SetStyle(ToNumber(priority), 2, font, pressedLine);
  }
  box->SetBandColours(0x5f2d13, 0x5f2d13);
  box->SetBandOpacities(70, 90);
  AddScrollArrows(*box);
  box->SetWheelCallback(&TextboxScrollCallback);
  box->SetValueChangedCallback(&TextboxScrollCallback);
  box->SetResizeCallback(&SetTextBoxFocus);
  return box;
}

void AddSections(Window& window, float s) {
  const auto list =
      std::make_shared<Accordion>(float(int(window.GetWidth() - 100 * s)), float(int(window.GetHeight() - 100 * s)),
                                  FindTexture(GetSheetFile(ArtSheet::win_components)));
  list->SetName("Accordion");
  list->SetHAnchor(Anchor::Centre);
  list->SetVAnchor(Anchor::Centre);
  const IntRect leftEnd = GetCell(ArtCell::SectionHeadLeft), rightEnd = GetCell(ArtCell::SectionHeadRight);
  list->SetHeaderImage(GetCell(ArtCell::SectionHead), &leftEnd, &rightEnd, GetSmallFont(10, true), 0xd8d8d8);
  for (const auto& [category, title] : sections)
    list->AddSection(MakeSection(s), messageCategoryNames[category], officeText[title]);
  window.AddChild(list);
  list->CollapseAll();
}

// A box with its text at the foot of the window. Gives the text.
void AddSwitch(Window& window, float s, StoreSetting& setting, OfficeText text, bool atRight) {
  const IntRect off = GetCell(ArtCell::CheckBox), on = GetCell(ArtCell::CheckBox, ArtState::pressed);
  const auto box = std::make_shared<CheckBox>(FindTexture(GetSheetFile(ArtSheet::lex)), off, off, off, on, on, on);
  const auto label = std::make_shared<Label>(officeText[text], GetSmallFont(9, false), 0xc0c0c0);
  ScaleControl(*box, 0.5f * s);
  box->SetChecked(pAsh->preferences->GetBool(setting.GetKey()), true);
  box->SetValueChangedCallback(&setting);
  label->SetInteractive(false);
  for (GuiControl* control : {static_cast<GuiControl*>(box.get()), static_cast<GuiControl*>(label.get())}) {
    control->SetHAnchor(atRight ? Anchor::Right : Anchor::Left);
    control->SetVAnchor(Anchor::Bottom);
  }
  const float x = atRight ? -(label->GetWidth() + 60 * s) : 60 * s, y = -30 * s;
  box->SetPosition(x, y);
  label->SetPosition(x + (atRight ? label->GetWidth() : box->GetWidth()) + 5 * s, y + s);
  window.AddChild(box);
  window.AddChild(label);
}

void AddCloseButton(Window& window, float s, float k) {
  constexpr IntRect normal{0, 0, 195, 25}, hovered{0, 25, 195, 50}, held{0, 50, 195, 75};
  const auto button =
      std::make_shared<ImageButton>(normal, hovered, held, FindTexture("screens/interface/LastTurnEventsButton.png"));
  button->SetName("CloseButton");
  ScaleControl(*button, k);
  button->SetHAnchor(Anchor::Centre);
  button->SetVAnchor(Anchor::Bottom);
  button->SetPosition(0, -5.5f * s);
  button->SetMouseButtonCallback(&CloseOfficeViewCallback);
  window.AddChild(button);
}

Accordion* GetSections() {
  const auto& window = processWindows.officeWindow;
  return window ? dynamic_cast<Accordion*>(window->FindChild("Accordion")) : nullptr;
}

TextBox* GetSection(MessageCategory category) {
  const Accordion* list = GetSections();
  return list ? dynamic_cast<TextBox*>(list->FindSection(messageCategoryNames[category])) : nullptr;
}

}  // namespace

std::shared_ptr<Window> MakeOfficeWindow() {
  const float s = GetUiScale(), k = float(backBufferHeight) / 1080;
  const auto window = std::make_shared<Window>();
  window->SetWidth(800 * k);
  window->SetHeight(715 * k);
  window->SetPosition((float(backBufferWidth) - window->GetWidth()) / 2, 0);
  constexpr IntRect picture{0, 0, 800, 715};
  SetControlBackgroundImage(*window, FindTexture("screens/interface/LastTurnEvents.png"), picture, {}, nullptr, nullptr,
                            true);
  window->SetKeyDownCallback(&officeWindowKeyPressed);
  window->SetOverflow(Overflow::Visible);
  window->SetVisible(false);
  AddSections(*window, s);
  AddSwitch(*window, s, OfficeViewDisplayOnNextTurnCallback, OfficeText::ShowOnTurn, false);
  AddSwitch(*window, s, OfficeViewDisplayLowPriorityCallback, OfficeText::LowPriorityMessages, true);
  AddCloseButton(*window, s, k);
  return window;
}

// --- What the turn and the screens do with it

void SetOfficeWindowVisible(bool show) {
  if (!processWindows.officeWindow) return;
  if (show) galaxyMapView::SetActiveControl(processWindows.officeWindow.get());
  if (processWindows.officeWindowOpen == show) return;
  processWindows.officeWindowOpen = show;
  FireRaceEvent(show ? "OnOfficeView" : "OnOfficeViewClosed");
}

void FillOfficeSections() {
  for (const MessageCategory category : allMessageCategories) {
    TextBox* section = GetSection(category);
    if (!section) continue;
    section->Clear();
    for (const auto& [text, priority, link] : officeLines[category]) {
      section->AddLine(text, int(priority), true, 0, 0, 0, link ? std::make_shared<TextLinkCallback>(link) : nullptr);
    }
  }
  if (Accordion* list = GetSections()) list->CollapseAll();
}
