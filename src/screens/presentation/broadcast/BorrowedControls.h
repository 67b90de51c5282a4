// Controls of other screens are lent to the broadcast's picture frames, and get their layout back afterwards.
#pragma once

#include "foundation/Geometry.h"

class GuiControl;

struct SavedControlLayout {
  int x = 0, y = 0, width = 0, height = 0;
  bool visible = false;
  GuiControl* control = nullptr;  // null: nothing is on loan
  GuiControl* parent = nullptr;
};

// As large as fits, in the middle of a frame of the broadcast window. The control stays among its owner's children, so
// the borrower has to draw it. One without a size is hidden.
void PlaceControlInFrame(GuiControl* control, SavedControlLayout& record, const FLOATRECT& frame);

// Does nothing unless the record holds this control.
void RestoreControlLayout(GuiControl* control, SavedControlLayout& record);
