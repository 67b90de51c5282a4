#include "screens/common/TextBoxCallbacks.h"

#include "engine/ArtCells.h"
#include "gui/GuiContext.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/TextBox.h"

TextboxScroll TextboxScrollCallback;
TextBoxFocus SetTextBoxFocus;

bool TextboxScroll::operator()(GuiControl*, u32) {
  guiContext.PlaySound("uiMouseWheelScroll");
  return true;
}

bool TextBoxFocus::operator()(GuiControl* control, u32) {
  auto& box = dynamic_cast<TextBox&>(*control);
  box.SetFirstVisibleLine(box.GetMinimumFirstLine(), false);
  return true;
}

void AddScrollArrows(TextBox& box, float inset) {
  constexpr float arrowStep = 19;
  const float s = GetUiScale();
  const auto cell = [](ArtCell arrow, ArtState state) { return GetCell(arrow, state); };
  ImageButton* up =
      box.CreateScrollUpButton(-inset * s, -(inset + arrowStep) * s, cell(ArtCell::SmallUp, ArtState::normal),
                               cell(ArtCell::SmallUp, ArtState::hovered), cell(ArtCell::SmallUp, ArtState::pressed));
  ImageButton* down = box.CreateScrollDownButton(-inset * s, -inset * s, cell(ArtCell::SmallDown, ArtState::normal),
                                                 cell(ArtCell::SmallDown, ArtState::hovered),
                                                 cell(ArtCell::SmallDown, ArtState::pressed));
  for (ImageButton* arrow : {up, down}) {
    arrow->SetWidth(arrow->GetWidth() * s);
    arrow->SetHeight(arrow->GetHeight() * s);
  }
}
