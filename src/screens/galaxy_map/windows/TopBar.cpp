#include "screens/galaxy_map/windows/TopBar.h"

#include <cmath>
#include <limits>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/FontRender.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Upkeep.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/FadeTimes.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/money/RaceMoney.h"
#include "screens/common/CommandPointsTooltip.h"
#include "screens/common/TreasuryTooltip.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/ButtonCallbacks.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"

namespace galaxyMapView {

namespace {

constexpr u32 barTextColour = 0xffdbc4, badColour = 0x0000ff, goodColour = 0x00ff00;
constexpr float artShare = 0.6375f;
constexpr float anyWidth = std::numeric_limits<float>::max();

std::weak_ptr<Window> commandPointsPanel, treasuryPanel;  // in the bar

struct Scales {
  float s = float(backBufferHeight) / 768;   // places
  float t = float(backBufferHeight) / 1080;  // pictures
};

CFontRender* GetBarFont(float size) {
  return pAsh->GetFont(size, {.scaleToScreen = true});
}

std::shared_ptr<ImageButton> MakeIcon(ArtCell cell, int texture, float scale) {
  const IntRect rect = GetCell(cell);
  auto icon = std::make_shared<ImageButton>(rect, rect, rect, texture);
  icon->SetWidth(icon->GetWidth() * scale);
  icon->SetHeight(icon->GetHeight() * scale);
  icon->SetClipExempt(true);
  return icon;
}

void AddYear(const Scales& scale) {
  const auto year =
      AddLabel(GetBarFont(11), 10, 0, FormatString("%1% %2%", GxyTitles[GalaxyTitle::Year], ToString(gameState.turn)),
               barTextColour, *view.topBarWindow, Alignment::Centre, Alignment::Centre);
  year->SetHeight(21 * scale.s);
  year->SetPosition(60 * scale.s, 6 * scale.s);
  year->SetWidth(85 * scale.s);
  year->SetClipExempt(true);
  year->SetTooltip(FormatString("%1% %2%", GxyTitles[GalaxyTitle::Turn], ToString(int(gameState.turn) - 2150)), "", {},
                   hoverDelay, standardFade);
}

// Gives the place behind the panel.
float AddCommandPoints(const Scales& scale, float x, float y) {
  auto panel = std::make_shared<Window>();
  panel->SetPosition(x, y);
  panel->SetHeight(21 * scale.s);
  panel->SetClipExempt(true);
  const IntRect cell = GetCell(ArtCell::CommandPoints);
  const float iconScale = panel->GetHeight() / float(cell.bottom - cell.top);
  const auto icon = MakeIcon(ArtCell::CommandPoints, FindTexture("screens\\diplomacy.tga"), iconScale);
  panel->AddChild(icon);

  const auto points = std::make_shared<Label>("8888", GetBarFont(9));  // room for four digits
  points->SizeToText();
  points->SetVAlign(Alignment::Centre);
  points->SetHAlign(Alignment::Centre);
  points->SetVAnchor(Anchor::Centre);
  points->SetName("lblPts");
  points->SetPosition(icon->GetWidth() + 2 * scale.s, 0);
  points->SetClipExempt(true);
  panel->AddChild(points);
  panel->SetWidth(panel->GetContentBounds().right);
  panel->SetGeneralFlag(false);
  commandPointsPanel = panel;
  UpdateCommandPoints();
  view.topBarWindow->AddChild(panel);
  return x + panel->GetWidth();
}

void AddTreasury(const Scales& scale, float x, float y) {
  const auto frame = std::make_shared<Window>();
  frame->SetWidth(210 * scale.s);
  frame->SetHeight(21 * scale.s);
  frame->SetPosition(x, y);
  frame->SetClipExempt(true);
  const auto inner = std::make_shared<Window>();
  inner->SetHAnchor(Anchor::Centre);
  inner->SetVAnchor(Anchor::Centre);
  inner->SetClipExempt(true);
  inner->SetHeight(frame->GetHeight());
  frame->AddChild(inner);

  const auto coin = MakeIcon(ArtCell::Coin, view.interfaceComponentsTexture, scale.s / 2);
  coin->SetVAnchor(Anchor::Centre);
  inner->AddChild(coin);
  const auto text = AddLabel(GetBarFont(9), int(coin->GetWidth() + 5 * scale.s), 0, "", barTextColour, *inner,
                             Alignment::Centre, Alignment::Centre);
  text->SetInteractive(false);
  text->SetName("Text");
  text->SetVAnchor(Anchor::Centre);
  text->SetClipExempt(true);
  const auto income = std::make_shared<Label>("", pAsh->GetFont(8, {.scaleToScreen = true}), badColour);
  income->SetVAlign(Alignment::Centre);
  income->SetHAlign(Alignment::Centre);
  income->SetVAnchor(text->GetVAnchor());
  income->SetName("NetIncome");
  inner->AddChild(income);
  treasuryPanel = inner;
  UpdateTreasury();
  inner->SetGeneralFlag(false);
  view.topBarWindow->AddChild(frame);
}

void AddButtons(const Scales& scale) {
  struct Row {
    ArtCell cell;
    MapTooltip tooltip;
    GuiControlCallback* callback;
  };
  const Row rows[] = {{ArtCell::EventsButton, MapTooltip::LastTurnEvents, &LastTurnEventsClickCallback},
                      {ArtCell::StatisticsButton, MapTooltip::Statistics, &StatsClickCallback},
                      {ArtCell::GameButton, MapTooltip::GameOptions, &GameButton_ClickCallback}};
  float x = -60 * scale.s;
  for (const Row& row : rows) {
    const auto button =
        CreateInterfaceButton(-1, {}, {}, {}, view.interfaceComponentsTexture, GetCell(row.cell),
                              GetCell(row.cell, ArtState::hovered), GetCell(row.cell, ArtState::pressed), row.callback);
    const float size = scale.t * artShare * 0.75f;
    button->SetHeight(button->GetHeight() * size);
    button->SetWidth(button->GetWidth() * size);
    button->SetVAnchor(Anchor::Centre);
    button->SetHAnchor(Anchor::Right);
    button->SetTooltip(galaxyMapTooltips[row.tooltip], "", {}, hoverDelay, standardFade);
    button->SetPosition(x, 0);
    x -= button->GetWidth() + 5 * scale.s;
    if (row.cell == ArtCell::EventsButton) view.lastTurnEventsButton = button;
    view.topBarWindow->AddChild(button);
  }
}

}  // namespace

void BuildTopBar() {
  MakeMapWindows();
  const Scales scale;
  Window& bar = *view.topBarWindow;
  bar.RemoveAllChildren();
  const IntRect plate = GetCell(ArtCell::TopBar);
  const int plateWidth = plate.right - plate.left, plateHeight = plate.bottom - plate.top;
  SetControlBackgroundImage(bar, FindTexture("screens\\diplomacy.tga"), plate, {0, 0, plateWidth, plateHeight}, nullptr,
                            nullptr, true);
  bar.SetWidth(scale.t * float(plateWidth) * artShare + view.guiScale * 80);
  bar.SetHeight(scale.t * float(plateHeight) * artShare * 0.75f);
  bar.SetPosition((float(backBufferWidth) - bar.GetWidth()) / 2, 0);

  AddYear(scale);
  float x = 150 * scale.s;
  const float y = 6 * scale.s;
  if (gameState.commandPointsEnabled) x = AddCommandPoints(scale, x, y);
  AddTreasury(scale, x, y);
  AddButtons(scale);
}

void UpdateTreasury() {
  const CallStackMarker marker("galaxyMapView::UpdateTreasury", "galaxyMap_view");
  const int player = GetPlayerId();
  const CRace* race = FindRace(player);
  const auto panel = treasuryPanel.lock();
  if (!panel || !race) return;
  auto* text = dynamic_cast<Label*>(panel->FindChild("Text"));
  auto* income = dynamic_cast<Label*>(panel->FindChild("NetIncome"));
  if (!text || !income) return;
  constexpr int treasuryFormat = 11;
  const i64 shown = i64{race->treasury} - race->GetTotalExpenses();
  const i64 net = i64{quorvex_helpers::GetRaceIncome(player)} - quorvex_helpers::GetPlayerExpenses(player);
  const auto amount = [](i64 value) { return quorvex_helpers::FormatNumber(treasuryFormat, double(value)); };
  income->SetColour(net < 0 ? badColour : goodColour);
  income->SetText(FormatString("(%1%)", SignPrefix(double(net)) + amount(std::abs(net))));
  text->SetText(amount(shown));
  income->SetHeight(text->GetHeight());
  income->SetPosition(text->GetPosition().x + text->GetWidth() + 5 * Scales().s, text->GetPosition().y);
  panel->SetWidth(panel->GetContentBounds().right);
}

void UpdateTreasuryTooltip() {
  const auto panel = treasuryPanel.lock();
  if (!panel || !panel->GetParent()) return;
  panel->GetParent()->SetTooltip(planetview_helpers::GetTreasuryTooltip(), "__treasuryTooltip", anyWidth, 0.1f,
                                 standardFade);
}

void UpdateCommandPoints() {
  const auto panel = commandPointsPanel.lock();
  if (!panel) return;
  const CommandPointCollector* collector = pAsh->commandPointCollector.get();
  panel->SetVisible(gameState.commandPointsEnabled && collector);
  if (!panel->IsVisible()) return;
  const int player = GetPlayerId();
  const int available = collector->GetCommandPointCapacity(player) - collector->GetCommandPointsUsed(player);
  auto* points = dynamic_cast<Label*>(panel->FindChild("lblPts"));
  if (!points) return;
  // The breakdown goes over all designs and ships, too much for every frame.
  if (points->GetText() != ToString(available) || panel->IsMouseOver()) {
    panel->SetTooltip(GetCommandPointsTooltip(player), "", anyWidth, 0.1f, standardFade);
  }
  points->SetText(ToString(available), false);
  points->SetColour(available < 0 ? badColour : barTextColour);
}

// --- In a frame

// It stays lit while its window is open.
static void UpdateEventsButton() {
  GuiControl* button = view.lastTurnEventsButton.get();
  if (!button) return;
  const bool over = button->IsMouseOver();
  if (over && !button->IsPressed()) return;
  const ArtState look = over                              ? ArtState::hovered
                        : processWindows.officeWindowOpen ? ArtState::pressed
                                                          : ArtState::normal;
  SetBackgroundNormalRect(*button, GetCell(ArtCell::EventsButton, look));
}

void ComposeTopBar(int layer) {
  UpdateEventsButton();
  Draw(view.topBarWindow.get(), layer);
}

}  // namespace galaxyMapView
