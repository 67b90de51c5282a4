#include "screens/presentation/broadcast/BorrowedControls.h"

#include <algorithm>
#include <cmath>

#include "gui/Window.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

void PlaceControlInFrame(GuiControl* control, SavedControlLayout& record, const FLOATRECT& frame) {
  if (!control || control == record.control) return;
  RestoreControlLayout(record.control, record);
  const float width = control->GetWidth(), height = control->GetHeight();
  record = {int(control->GetPosition().x),
            int(control->GetPosition().y),
            int(width),
            int(height),
            control->IsVisible(),
            control,
            control->GetParent()};
  if (width <= 0 || height <= 0) return control->SetVisible(false);

  const float roomWidth = std::trunc(frame.right - frame.left), roomHeight = std::trunc(frame.bottom - frame.top);
  const float factor = std::min(roomWidth / width, roomHeight / height);
  control->SetPosition(std::trunc(frame.left) + (roomWidth - width * factor) / 2,
                       std::trunc(frame.top) + (roomHeight - height * factor) / 2, true);
  control->SetWidth(width * factor);
  control->SetHeight(height * factor);
  control->SetVisible(true);
  control->SetClipExempt(true);
  control->SetParent(BroadcastWindow.get());
}

void RestoreControlLayout(GuiControl* control, SavedControlLayout& record) {
  if (!control || control != record.control) return;
  control->SetPosition(float(record.x), float(record.y), true);
  control->SetWidth(float(record.width));
  control->SetHeight(float(record.height));
  control->SetVisible(record.visible);
  control->SetParent(record.parent);
  record = {};
}
