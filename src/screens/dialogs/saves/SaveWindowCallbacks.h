// What the controls of the save window are connected with. The buttons, the keys and the name field are answered in
// SaveWindowActions.cpp, the slots and the switch of the autosaves in SaveWindowSlots.cpp.
#pragma once

#include "gui/Callbacks.h"

class SaveGameInterface;

namespace sginterface {

class ButtonAction : public MouseButtonEventCallback {
 public:
  explicit ButtonAction(void (*action)(SaveGameInterface&)) : action_(action) {}
  bool operator()(GuiControl* control, u32 argument) override;

 private:
  void (*action_)(SaveGameInterface&);
};
extern ButtonAction CloseClickCallback, SaveClickCallback, LoadClickCallback, DeleteClickCallback;

class SlotClick : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32 argument) override;
};
extern SlotClick SlotClickCallback;

// No key goes past the window.
class InterfaceKeyDown : public KeyEventCallback {
 public:
  bool operator()(GuiControl* control, u32 argument) override;
};
extern InterfaceKeyDown InterfaceKeyDownCallback;

}  // namespace sginterface

// Enter in the name field is a click on "Save".
bool SubmitFileName(GuiControl* nameField, bool committed);

bool OnShowAutosavesToggled(GuiControl* toggle);
