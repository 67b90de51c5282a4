#include "screens/dialogs/LegendOptionsWindow.h"

#include <optional>

#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/GameSettings.h"
#include "gui/Drawing.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/SavedSettingCallbacks.h"

namespace {

struct LegendRow {
  LegendText text;
  float y;
  const char *boxName, *setting;
  std::optional<LegendTooltip> tooltip;
};
constexpr LegendRow legendRows[] = {
    {LegendText::StarNames, 40, "ShowStarNamesCheckBox", "Legend_StarNames", LegendTooltip::StarNames},
    {LegendText::ShipNames, 60, "ShowShipNamesCheckBox", "Legend_ShipNames", {}},
    {LegendText::TerritoryMap, 60, "ShowTerritoryMapCheckBox", "Legend_TerritoryMap", LegendTooltip::TerritoryMap},
    {LegendText::ScannerMap, 80, "ShowScanRangeMapCheckBox", "Legend_ScanMap", LegendTooltip::ScannerMap},
    {LegendText::ResupplyMap, 100, "ShowResupplyRangeMapCheckBox", "Legend_ResupplyMap", LegendTooltip::ResupplyMap},
    {LegendText::CommunicationMap, 120, "ShowComRangeMapCheckBox", "Legend_ComMap", LegendTooltip::CommunicationMap},
    {LegendText::Grid, 140, "ShowGridCheckBox", "Legend_Grid", LegendTooltip::Grid},
    {LegendText::MajorTradeRoutes, 160, "ShowMajorTradeCheckBox", "Legend_MajorTrade", LegendTooltip::MajorTradeRoutes},
    {LegendText::MinorTradeRoutes, 180, "ShowMinorTradeCheckBox", "Legend_MinorTrade", LegendTooltip::MinorTradeRoutes},
    {LegendText::LocalTradeRoutes, 200, "ShowLocalTradeCheckBox", "Legend_LocalTrade",
     LegendTooltip::LocalTradeRoutes}};

// Keys are left to the map.
class GalaxyMapLegendWindowKeyPressed : public KeyEventCallback {
 public:
  bool operator()(GuiControl*, u32) override { return false; }
} keyPressed;

class CloseButtonClick : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    const bool release = button == MouseButton::Left && !pressed && !doubleClick;
    if (release && control->GetParent()) control->GetParent()->SetVisible(false);
    return true;
  }
} closeClick;

void ConfigureWindow(Window& window) {
  constexpr IntRect dragArea{15, 24, 825, 564};
  window.SetVisible(false);
  window.SetKeyDownCallback(&keyPressed);
  window.SetWidth(200);
  window.SetHeight(150);
  window.SetPosition(dragArea.right - window.GetWidth(), dragArea.bottom - window.GetHeight());
  window.SetBackgroundColour(0x2b1e17, true);
  window.SetBackgroundOpacity(95);
  window.SetBorderColour(0x754e35);
  window.SetBorderSize(2);
  window.SetDragArea(dragArea);
  window.SetMobile(true);
  window.SetAllowTruncation(true, false);  // to the map: expanded
}

const CheckBox& AddRow(Window& window, const LegendRow& row, int sheet, const GameSettings& settings) {
  constexpr IntRect off = GetCell(ArtCell::LegendCheckBox), on = GetCell(ArtCell::LegendCheckBox, ArtState::pressed);
  constexpr float labelX = 30, boxScale = 0.57f;
  const auto label = std::make_shared<Label>(legendText[row.text], guiContext.GetFont(10, {}), standardTextColour);
  label->SizeToText();
  label->SetPosition(labelX, row.y);
  window.AddChild(label);

  const auto box = std::make_shared<CheckBox>(sheet, off, off, off, on, on, on);
  box->SetWidth(box->GetWidth() * boxScale);
  box->SetHeight(box->GetHeight() * boxScale);
  box->SetPosition(labelX - 20, row.y + 3);
  box->SetName(row.boxName);
  BindToSavedSetting(*box, row.setting);
  box->SetChecked(settings.GetBool(row.setting), true);
  if (row.tooltip) box->SetTooltip(galaxyMapLegendHoverText[*row.tooltip], "", {}, hoverDelay, standardFade);
  window.AddChild(box);

  if (row.text == LegendText::ShipNames) {  // only the settings file chooses them
    label->SetName("ShowShipNamesLabel");
    label->SetVisible(false);
    box->SetVisible(false);
  }
  return *box;
}

void AddLegendCloseButton(Window& window, int sheet) {
  constexpr ArtCell cell = ArtCell::TinyClose;
  const auto button = std::make_shared<ImageButton>(GetCell(cell), GetCell(cell, ArtState::hovered),
                                                    GetCell(cell, ArtState::pressed), sheet);
  button->SetPosition(window.GetWidth() - 20, 5);
  button->SetName("Close Button");
  button->SetMouseButtonCallback(&closeClick);
  window.AddChild(button);
}

}  // namespace

std::shared_ptr<Window> MakeLegendOptionsWindow(const GameSettings& settings) {
  const auto window = std::make_shared<Window>();
  const int sheet = FindTexture(GetSheetFile(ArtSheet::lex));
  ConfigureWindow(*window);
  float bottom = 0;
  for (const LegendRow& row : legendRows) {
    const CheckBox& box = AddRow(*window, row, sheet, settings);
    bottom = box.GetPosition().y + box.GetHeight();
  }
  window->SetHeight(bottom + 20);
  AddLegendCloseButton(*window, sheet);
  window->SetWidth(window->GetContentBounds().right + 10);
  return window;
}
