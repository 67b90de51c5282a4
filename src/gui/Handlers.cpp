#include "gui/Handlers.h"

#include "gui/controls/InterfaceButton.h"

void SetClick(GuiControl* control, std::function<bool(GuiControl*)> click) {
  if (!control) return;
  const GenericClickCallback release(
      {}, [click = std::move(click)](GuiControl* clicked, MouseEvent*) { return click(clicked); });
  if (auto* button = dynamic_cast<InterfaceButton*>(control)) {
    button->SetCallback(button->KeepCallback("LClickHandler", release));
  } else {
    control->SetMouseButtonCallback(control->KeepCallback("__click__", release));
  }
}

static GenericCallback* Keep(GuiControl& control, const char* name, ControlHandler handler) {
  return control.KeepCallback(name, GenericCallback([handler = std::move(handler)](GuiControl* caller) {
                                handler(caller);
                                return true;
                              }));
}

void SetChange(GuiControl* control, ControlHandler change) {
  if (control) control->SetValueChangedCallback(Keep(*control, "__change__", std::move(change)));
}

void SetUpdate(GuiControl* control, ControlHandler update) {
  if (control) control->SetUpdateCallback(Keep(*control, "__update__", std::move(update)));
}

void SetHover(GuiControl* control, ControlHandler hover) {
  if (control) control->SetHoverCallback(Keep(*control, "__hover__", std::move(hover)));
}
