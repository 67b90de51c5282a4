#include "gui/Handlers.h"

#include "gui/controls/InterfaceButton.h"

void SetClick(GuiControl* control, std::function<bool(GuiControl*)> click) {
  if (!control) return;
  const GenericClickCallback release(
      {}, [click = std::move(click)](GuiControl* clicked, MouseEvent*) { return click(clicked); });
  if (auto* button = dynamic_cast<InterfaceButton*>(control)) {
    button->SetCallback(release);
  } else {
    control->SetMouseButtonCallback(release);
  }
}

static GenericCallback Handling(ControlHandler handler) {
  return GenericCallback([handler = std::move(handler)](GuiControl* control) {
    handler(control);
    return true;
  });
}

void SetChange(GuiControl* control, ControlHandler change) {
  if (control) control->SetValueChangedCallback(Handling(std::move(change)));
}

void SetUpdate(GuiControl* control, ControlHandler update) {
  if (control) control->SetUpdateCallback(Handling(std::move(update)));
}

void SetHover(GuiControl* control, ControlHandler hover) {
  if (control) control->SetHoverCallback(Handling(std::move(hover)));
}
