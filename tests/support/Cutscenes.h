// Films between the turns are switched by a hidden check box of the preferences window.
#pragma once

#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "screens/dialogs/InGameWindows.h"

inline void SetCutscenesShown(bool shown) {
  dynamic_cast<CheckBox&>(*processWindows.gameMenuWindow->FindChild("ShowCutscenesCheckBox")).SetChecked(shown, true);
}
