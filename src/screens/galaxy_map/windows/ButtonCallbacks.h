// What the buttons of the map and of the game menu do.
#pragma once

#include "gui/Callbacks.h"

namespace galaxyMapView {

class ButtonAction : public MouseButtonEventCallback {
 public:
  explicit ButtonAction(void (*action)()) : action_(action) {}
  bool operator()(GuiControl*, u32) override {
    action_();
    return true;
  }

 private:
  void (*action_)();
};

extern ButtonAction TurnClickCallback, RelationsClickCallback, TechClickCallback, DesignClickCallback;
extern ButtonAction StatsClickCallback, LastTurnEventsClickCallback, GameButton_ClickCallback;
extern ButtonAction LoadGameClickCallback, SaveGameClickCallback, ExitClickCallback;

void ShowGameMenu();

// For controls that only keep clicks away from the map.
class ReturnTrueOnClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override { return true; }
  static ReturnTrueOnClickCallback instance;
};

}  // namespace galaxyMapView
