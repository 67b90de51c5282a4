#include "screens/galaxy_map/windows/LegendWindow.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "gui/Decorations.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/SavablePanels.h"

namespace galaxyMapView {

namespace {

Window* GetLegend() {
  return processWindows.legendWindow.get();
}

class LegendWindowClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* header, u32) override {
    const bool own = static_cast<Window*>(header)->IsHovered() && !header->FindChild("Title Label")->HitTest(x, y);
    if (!own || button != MouseButton::Left || !doubleClick || !GetLegend()) return false;
    SetLegendExpanded(!GetLegend()->GetAllowTruncation());
    return true;
  }
} legendHeaderClick;

void BuildLegendHeader() {
  Window& window = *GetLegend();
  if (window.GetHeader()) return;
  constexpr u32 background = 0x2b1e17, border = 0x754e35, title = 0xffc6a4;
  const auto header = std::make_shared<Window>();
  header->SetBackgroundColour(background, true);
  header->SetBackgroundOpacity(95);
  header->SetBorderColour(border);
  header->SetBorderSize(2);
  header->SetHeight(30);
  header->SetWidth(window.GetWidth());
  window.SetHeader(header);
  MakePanelSavable(window, legendWindowKeys);
  const auto label = std::make_shared<Label>(legendText[LegendText::Title],
                                             pAsh->GetFont(12, {.bold = true, .scaleToScreen = true}), title);
  label->SetName("Title Label");
  label->SetPosition(40, -5);
  label->SetVAnchor(Anchor::Bottom);
  label->SizeToText();
  header->AddChild(label);
  header->SetMouseButtonCallback(&legendHeaderClick);
  AddCornerDecorations(window, {.top = true, .bottom = true, .band = true, .mirrored = true});
  AddCornerDecorations(*header, {.top = true, .band = true, .mirrored = true});
}

bool Covers(const GuiControl& bar, const Window& window) {
  const Vector2 corner = window.GetAbsolutePosition();
  return bar.HitTest(std::floor(corner.x + 0.5f), std::floor(corner.y + 0.5f)) ||
         bar.HitTest(corner.x + window.GetWidth(), corner.y + window.GetHeight());
}

}  // namespace

class LegendCloseBtnCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    const GuiControl* window = control->GetParent();
    const bool release = button == MouseButton::Left && !pressed && !doubleClick;
    if (release && window && window->GetAllowTruncation()) SetLegendExpanded(false);
    return true;
  }
};

void ConnectLegendCloseButton() {
  static LegendCloseBtnCallback click;
  GuiControl* button = GetLegend() ? GetLegend()->FindChild("Close Button") : nullptr;
  if (!button) return;
  button->SetMouseButtonCallback(&click);
  button->SetVisible(false);
}

void SetLegendExpanded(bool expand) {
  pAsh->preferences->SetBool(legendExpandedSetting, expand);
  Window* window = GetLegend();
  if (!window) return;
  const bool expanded = window->GetAllowTruncation();
  const auto playCue = [](const char* cue) {
    if (!view.newGameFirstView) guiContext.PlaySound(cue);
  };
  if (expand) {
    if (!expanded) playCue("gmLegendExpand");
    for (const auto& child : window->GetChildren()) {
      const bool kept =
          child->GetName() == "Close Button" || child->GetName().find("ShowShipNames") != std::string::npos;
      if (!kept) child->SetVisible(true);
    }
    window->SetHeight(view.legendWindowHeight);
  } else if (expanded) {
    playCue("gmLegendContract");
    for (const auto& child : window->GetChildren()) {
      if (child != window->GetHeader()) child->SetVisible(false);
    }
    view.legendWindowHeight = window->GetHeight();
    if (window->GetHeader()) window->SetHeight(window->GetHeader()->GetHeight());
  }
  window->SetAllowTruncation(expand, false);
  window->Update(0);
}

void RestoreLegendWindow() {
  Window* window = GetLegend();
  if (!window) return;
  view.legendWindowHeight = window->GetHeight();
  const float right = float(backBufferWidth) - window->GetWidth();
  const float bottom = float(backBufferHeight) - window->GetHeight();
  const SavedPanelPlace place = ReadPanelPlace(legendWindowKeys, right, 0);
  BuildLegendHeader();
  window->SetPosition(std::min(std::max(0.0f, place.x), right), std::min(std::max(0.0f, place.y), bottom));
  window->SetLocked(place.locked, false);
  SetLegendExpanded(pAsh->preferences->GetBool(legendExpandedSetting));
}

void PlaceLegendWindow() {
  Window* window = GetLegend();
  if (!window || window->GetAllowTruncation()) return;
  const float x = window->GetPosition().x;
  const Window& top = *view.topBarWindow;
  if (Covers(top, *window)) window->SetPosition(x, top.GetPosition().y + top.GetHeight());
  const GuiControl* container = view.buttonBarWindow->FindChild("Container");
  if (container && Covers(*container, *window)) {
    window->SetPosition(x, container->GetAbsolutePosition().y - window->GetHeight());
  }
}

}  // namespace galaxyMapView
