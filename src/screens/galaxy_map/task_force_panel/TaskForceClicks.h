// What the pointer does to the entries of the task force panel: select, merge, preview, carry ships about.
#pragma once

#include "gui/Callbacks.h"

namespace galaxyMapView {

class TaskforceClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* selector, u32) override;
  static TaskforceClickCallback instance;
};

class TaskforceHoverCallback : public GuiControlCallback {
 public:
  explicit TaskforceHoverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl* selector, u32) override;
  static TaskforceHoverCallback entering, leaving;

 private:
  bool enters_;
};

class ShipClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* entry, u32) override;
  static ShipClickCallback instance;
};

class ShipHoverCallback : public GuiControlCallback {
 public:
  explicit ShipHoverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl* entry, u32) override;
  static ShipHoverCallback entering, leaving;

 private:
  bool enters_;
};

// The orders menu hangs from the entry of the selected task force and follows it.
class TaskforceScrollingCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl*, u32) override;
  static TaskforceScrollingCallback instance;
};

class ShipScrollingCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl*, u32) override;
  static ShipScrollingCallback instance;
};

// The player drags the panel away from its cell.
class TaskforcePanelMoveCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl*, u32) override;
};

GuiControlCallback* GetTaskforcePanelMoveCallback();

}  // namespace galaxyMapView
