// Answers to the questions that the map asks in message boxes.
#pragma once

#include <functional>

#include "gui/ModalDialogue.h"

namespace galaxyMapView {

// Whether the task force with the dialogue's id is to be scrapped.
class ScrapFleetCb : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int taskForceId, int button) override;
  static ScrapFleetCb instance;
};

// Whether a colony of a race that is no enemy is to be bombarded.
class BombardPlanetModalCallBack : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override;
  static BombardPlanetModalCallBack instance;

  std::function<void()> bombard;
};

}  // namespace galaxyMapView
