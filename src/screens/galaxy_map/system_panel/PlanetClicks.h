// What the pointer does to the rows and the star of the system panel.
#pragma once

#include "gui/Callbacks.h"

namespace galaxyMapView {

// Marks the row under the pointer with a bracket at each end.
class PlanetMouseOverCallback : public GuiControlCallback {
 public:
  explicit PlanetMouseOverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl* row, u32) override;
  static PlanetMouseOverCallback entering, leaving;

 private:
  bool enters_;
};

// Gives the order that waits for a planet, or opens the planet's own screen.
class PlanetMouseClickCb : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* row, u32) override;
  static PlanetMouseClickCb instance;
};

class StarMouseClickCb : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override;
  static StarMouseClickCb instance;
};

class StarHoverCallback : public GuiControlCallback {
 public:
  explicit StarHoverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl*, u32) override;
  static StarHoverCallback entering, leaving;

 private:
  bool enters_;
};

// One batch of troops between a planet and a ship there.
class TroopManagementClickCallback : public MouseButtonEventCallback {
 public:
  explicit TroopManagementClickCallback(bool unloads) : unloads_(unloads) {}
  bool operator()(GuiControl* arrow, u32) override;
  static TroopManagementClickCallback unload, load;

 private:
  bool unloads_;
};

}  // namespace galaxyMapView
