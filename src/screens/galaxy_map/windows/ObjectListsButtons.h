// The small buttons beside the top bar: the next idle task force, the lists of colonies, fleets and planets, and the
// journal. Each stays down while its list is shown.
#pragma once

#include <memory>
#include <vector>

#include "foundation/Timers.h"
#include "gui/Callbacks.h"

class ImageButton;

class ObjectListsButton {
 public:
  void Update();  // once a frame

  int tab = 0;
  ImageButton* control = nullptr;  // of objectListsButtonWindow
  bool blinking = false;
  CountdownTimer blinkTimer;
  std::function<bool()> isShown;  // its list; empty: it has none
};

extern std::vector<ObjectListsButton> objectListsButtons;

// Makes them anew, for the size of the back buffer.
void BuildObjectListsButtons();
void ResetObjectListsButtons();
void UpdateObjectListsButtons();

namespace galaxyMapView {

void ComposeListsButtons();  // in a frame

}  // namespace galaxyMapView
