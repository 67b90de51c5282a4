#include "screens/galaxy_map/windows/SavablePanels.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"

namespace galaxyMapView {

namespace {

const SavablePanelKeys& GetKeys(const GuiControl& control) {
  return *reinterpret_cast<const SavablePanelKeys*>(control.GetUserValue(0));
}

// The header was let go.
class SavablePanel_PressedChangedCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* header, u32) override {
    const GuiControl* panel = header->GetParent();
    if (header->IsPressed() || !panel) return true;
    const SavablePanelKeys& keys = GetKeys(*header);
    pAsh->preferences->SetString(keys.x, ToStringTrimmed(panel->GetPosition().x));
    pAsh->preferences->SetString(keys.y, ToStringTrimmed(panel->GetPosition().y));
    return true;
  }
} savePlace;

class SavablePanel_LockChangedCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* panel, u32) override {
    pAsh->preferences->SetBool(GetKeys(*panel).locked, static_cast<Window*>(panel)->IsLocked());
    const auto* announce = reinterpret_cast<const std::uintptr_t*>(GetParam(0));
    if (announce && *announce) guiContext.PlaySound("uiPanelLock");
    return true;
  }
} saveLock;

}  // namespace

void MakePanelSavable(Window& panel, const SavablePanelKeys& keys) {
  const auto address = reinterpret_cast<std::uintptr_t>(&keys);
  panel.SetUserValue(address, 0);
  panel.SetLockChangedCallback(&saveLock);
  panel.SetDragArea({0, 0, backBufferWidth, backBufferHeight});
  if (const auto& header = panel.GetHeader()) {
    header->SetUserValue(address, 0);
    header->SetPressedChangedCallback(&savePlace);
  }
  panel.CreateLockButton()->SetTooltip(galaxyMapTooltips[MapTooltip::LockPanel], "", {}, hoverDelay, standardFade);
}

SavedPanelPlace ReadPanelPlace(const SavablePanelKeys& keys, float defaultX, float defaultY) {
  const GameSettings& settings = *pAsh->preferences;
  SavedPanelPlace place{defaultX, defaultY, settings.GetBool(keys.locked)};
  settings.GetFloat(keys.x, place.x);
  settings.GetFloat(keys.y, place.y);
  return place;
}

}  // namespace galaxyMapView
