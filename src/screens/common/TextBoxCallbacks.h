// How the game's message lists scroll.
#pragma once

#include "gui/Callbacks.h"

class TextBox;

// The sound of scrolling.
class TextboxScroll : public GuiControlCallback {
 public:
  bool operator()(GuiControl* control, u32 argument) override;
};
extern TextboxScroll TextboxScrollCallback;

// A list that gets another size begins at its start again.
class TextBoxFocus : public GuiControlCallback {
 public:
  bool operator()(GuiControl* control, u32 argument) override;
};
extern TextBoxFocus SetTextBoxFocus;

// The two arrows at its lower right corner, so many virtual pixels inside.
void AddScrollArrows(TextBox& box, float inset = 5);
