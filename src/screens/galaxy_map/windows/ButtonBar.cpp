#include "screens/galaxy_map/windows/ButtonBar.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/SharedTextures.h"
#include "foundation/GameSettings.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/ButtonCallbacks.h"
#include "screens/galaxy_map/windows/LegendWindow.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

namespace galaxyMapView {

namespace {

struct BarButton {
  const char* name;
  ArtCell cell;
  ArtWord word;
  const char* localeKey;
  MapButtonTooltip tooltip;
  ButtonAction* callback;
  Vector2 wordPlace;
};
const BarButton barButtons[] = {{"Turn",
                                 ArtCell::TurnButton,
                                 ArtWord::Turn,
                                 "galMap_turnButtonText",
                                 MapButtonTooltip::EndTurn,
                                 &TurnClickCallback,
                                 {18, 25}},
                                {"Races",
                                 ArtCell::RacesButton,
                                 ArtWord::Races,
                                 "galMap_racesButtonText",
                                 MapButtonTooltip::Relations,
                                 &RelationsClickCallback,
                                 {}},
                                {"Techs",
                                 ArtCell::TechsButton,
                                 ArtWord::Techs,
                                 "galMap_techButtonText",
                                 MapButtonTooltip::Research,
                                 &TechClickCallback,
                                 {}},
                                {"Design",
                                 ArtCell::DesignButton,
                                 ArtWord::Design,
                                 "galMap_designButtonText",
                                 MapButtonTooltip::ShipDesign,
                                 &DesignClickCallback,
                                 {}}};

float PlaceScale() {
  return float(backBufferHeight) / 768;
}

void PlaceWord(GuiControl& button, const BarButton& row) {
  GuiControl* word = button.FindChild("imgText");
  if (!word) return;
  const Vector2 place = *LocaleManager::Instance().GetPosition(row.localeKey, &row.wordPlace);
  word->SetPosition(place.x * PlaceScale(), place.y * PlaceScale());
}

// The language may cut the word to another width; without one the whole strip shows.
IntRect GetWord(const BarButton& row, ArtState state) {
  const IntRect cell = GetWordCell(row.word, state);
  const float width = LocaleManager::Instance().GetWidth(row.localeKey, float(cell.right - cell.left));
  constexpr int strip = 210;
  return {cell.left, cell.top, cell.left + (RoundNearestInt(width) > 0 ? RoundNearestInt(width) : strip), cell.bottom};
}

std::shared_ptr<GuiControl> MakeBarButton(const BarButton& row, std::size_t index) {
  const float art = float(backBufferHeight) / 1080;
  const bool turn = index == 0;
  const ArtState pressed = turn ? ArtState::pressed : ArtState::hovered;
  const auto button = CreateInterfaceButton(
      int(sharedTextures.textButtonsTexture), GetWord(row, ArtState::normal), GetWord(row, ArtState::hovered),
      GetWord(row, ArtState::pressed), view.interfaceComponentsTexture, GetCell(row.cell),
      GetCell(row.cell, ArtState::hovered), GetCell(row.cell, pressed), row.callback);
  button->SetWidth(button->GetWidth() * art);
  button->SetHeight(button->GetHeight() * art);
  button->SetHAnchor(Anchor::Right);
  button->SetVAnchor(Anchor::Centre);
  button->SetName(row.name);
  button->SetTooltip(galaxyMapTooltipText[row.tooltip], "", {}, hoverDelay, standardFade);
  if (GuiControl* word = button->FindChild("imgText")) {
    const float own = index < 2 ? LocaleManager::Instance().GetScale(row.localeKey) : 1;
    const float size = PlaceScale() * 0.6375f * (turn ? 1 : 0.5f) * own;
    if (turn) {  // its word is placed from the corner, the others lie in the middle
      word->SetHAnchor(Anchor::Left);
      word->SetVAnchor(Anchor::Top);
    }
    word->SetWidth(word->GetWidth() * size);
    word->SetHeight(word->GetHeight() * size);
  }
  PlaceWord(*button, row);
  return button;
}

void AddLegendToggle() {
  const float s = PlaceScale();
  view.legendToggleButton =
      std::make_shared<ImageButton>(GetCell(ArtCell::LegendToggle), GetCell(ArtCell::LegendToggle, ArtState::hovered),
                                    GetCell(ArtCell::LegendToggle, ArtState::pressed), view.interfaceComponentsTexture,
                                    0xffffff, 0xffffff, 0xffffff, true);
  ImageButton& toggle = *view.legendToggleButton;
  toggle.SetHAnchor(Anchor::Right);
  SetClick(&toggle, [](GuiControl*) { return ShowLegendLayer(); });
  SetUpdate(&toggle, [](GuiControl*) { SyncLegendToggle(); });
  toggle.SetTooltip(legendText[LegendText::Title], "GAL_MAP_LEGEND", {}, hoverDelay, standardFade);
  toggle.SetPressed(pAsh->preferences->GetBool(legendExpandedSetting));
  toggle.SetLayerOffset(2);
  toggle.SetWidth(32 * s);
  toggle.SetHeight(32 * s);
  toggle.SetPosition(-15 * s, 15 * s);
  view.buttonBarWindow->AddChild(view.legendToggleButton);
}

}  // namespace

void BuildButtonBar() {
  Window& bar = *view.buttonBarWindow;
  if (!bar.GetChildren().empty()) {
    if (GuiControl* turn = bar.FindChild("Turn")) PlaceWord(*turn, barButtons[0]);
    return;
  }
  const float s = PlaceScale(), art = float(backBufferHeight) / 1080;
  bar.SetWidth(1024 * s);

  const IntRect plate = GetCell(ArtCell::ButtonBar);
  const auto container = std::make_shared<ImageButton>(plate, plate, plate, view.interfaceComponentsTexture);
  container->SetName("Container");
  container->SetWidth(container->GetWidth() * art);
  container->SetHeight(container->GetHeight() * art);
  container->SetHAnchor(Anchor::Right);
  container->SetVAnchor(Anchor::Centre);
  container->SetMouseButtonCallback(&ReturnTrueOnClickCallback::instance);
  bar.AddChild(container);

  std::shared_ptr<GuiControl> buttons[std::size(barButtons)];
  for (std::size_t i = 0; i < std::size(barButtons); ++i) {
    buttons[i] = MakeBarButton(barButtons[i], i);
    bar.AddChild(buttons[i]);
  }
  const auto& [turn, races, techs, design] = buttons;
  const float smallHeights = races->GetHeight() + techs->GetHeight() + design->GetHeight() + 10 * s;
  bar.SetHeight(std::max({smallHeights, turn->GetHeight(), container->GetHeight()}));
  const float column = -55 * s - turn->GetWidth() - 5 * s;
  turn->SetPosition(-55 * s, 0);
  races->SetPosition(column, -races->GetHeight());
  techs->SetPosition(column, races->GetPosition().y + races->GetHeight());
  design->SetPosition(column, techs->GetPosition().y + techs->GetHeight());

  bar.SetPosition((float(backBufferWidth) - bar.GetWidth()) / 2, float(backBufferHeight) - bar.GetHeight());
  view.buttonBarFullWidth = bar.GetWidth();
  bar.SetWidth(bar.GetWidth() - 10 * s);
  AddLegendToggle();
}

// The bar ends where the system panel begins.
void ComposeButtonBar() {
  Window &bar = *view.buttonBarWindow, &panel = *view.SystemPanel;
  const float full = view.buttonBarFullWidth - 10 * float(backBufferHeight) / 768;
  const float left = panel.GetPosition().x, right = float(backBufferWidth) - left;
  const bool free = !panel.IsVisible() || 2 * panel.GetWidth() < right;
  bar.SetWidth(free ? full : std::max(std::min(left - bar.GetPosition().x, full), 0.0f));
  DrawInItsLayer(&bar);
}

// --- The legend's switch

bool ShowLegendLayer() {
  const auto host = pAsh->GetGalaxyMapInterface();
  if (!host) return true;
  const auto layer = host->GetLayer(view.managedInterfaceLayer);
  const bool expanded = !(layer && layer->IsVisible() && !layer->IsFadingOut());
  if (expanded) {
    view.managedInterfaceLayer =
        host->ShowInLayer(ManagedInterface::MapLegend, view.managedInterfaceLayer, view.managedInterfaceLayerNew);
    view.managedInterfaceLayerNew = false;
    SetActiveControl(host->GetLayer(view.managedInterfaceLayer).get());
  } else {
    layer->Hide(standardFade);
  }
  pAsh->preferences->SetBool(legendExpandedSetting, expanded);
  return true;
}

void SyncLegendToggle() {
  const auto host = pAsh->GetGalaxyMapInterface();
  const auto layer = host ? host->GetLayer(view.managedInterfaceLayer) : nullptr;
  if (view.legendToggleButton) view.legendToggleButton->SetPressed(layer && layer->IsVisible());
}

}  // namespace galaxyMapView
