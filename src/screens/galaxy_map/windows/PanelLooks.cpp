#include "screens/galaxy_map/windows/PanelLooks.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/FontRender.h"
#include "gui/Decorations.h"
#include "gui/Drawing.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

int GetPanelTexture() {
  return FindTexture("screens/interface/win_components.tga");
}

int GetButtonTexture() {
  return FindLocalizedTexture("misc\\game_buttons.tga");
}

CFontRender* GetPanelFont(float size) {
  return pAsh->GetFont(size, {});
}

CFontRender* GetPanelTextFont(float size) {
  return pAsh->GetFont(size, {.scaleToScreen = true});
}

void SetPanelColours(GuiControl& control) {
  control.SetBackgroundColour(panelColour, true);
  control.SetBackgroundOpacity(panelOpacity);
  control.SetBorderColour(panelBorderColour);
}

void CopyPanelLook(const GuiControl& from, GuiControl& to) {
  to.SetBackgroundColour(from.GetBackgroundColour(), true);
  to.SetBackgroundOpacity(from.GetBackgroundOpacity());
  to.SetBorderColour(from.GetBorderColour());
  to.SetBorderSize(from.GetBorderSize());
}

static Window* FindStrip(const char* name) {
  const Window* panel = view.taskForcePanelWindow.get();
  return panel ? static_cast<Window*>(panel->FindChild(name, false)) : nullptr;
}

Window* FindTaskForceStrip() {
  return FindStrip("TFInfo");
}

Window* FindShipStrip() {
  return FindStrip("ShipInfo");
}

std::shared_ptr<Label> AddLabel(CFontRender* font, int x, int y, const std::string& text, u32 colour,
                                GuiControl& parent, Alignment vAlign, Alignment hAlign) {
  auto label = std::make_shared<Label>(text, font, colour);
  label->SetPosition(float(x), float(y));
  parent.AddChild(label);
  label->SetWidth(MeasureWidth(font, text));
  label->SetHeight(GetLineHeight(font));
  label->SetVAlign(vAlign);
  label->SetHAlign(hAlign);
  return label;
}

}  // namespace galaxyMapView
