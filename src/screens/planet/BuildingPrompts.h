// The small "x" of a building: it takes a rush back, cancels the work, or pulls the building down, and asks first where
// something would be lost.
#pragma once

#include <functional>

#include "gui/ModalDialogue.h"

class ColonyBuilding;

namespace planetview_helpers {

// Does on "YES" what the last question was about.
class CancelBuildingModalCallBack : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int id, int button) override;
  std::function<void()> action;
};

// Only closes.
class InfoBuildingModalCallBack : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int id, int button) override;
};

}  // namespace planetview_helpers

// False when there was nothing to do.
bool PromptCancelOrDestroyBuilding(ColonyBuilding& building);
