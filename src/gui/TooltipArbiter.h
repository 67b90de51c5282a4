// Decides which control's hover text is shown: of all that lie under the pointer the front one, children before
// parents.
#pragma once

class GuiControl;

class TooltipArbiter {
 public:
  // Called by every control with a text under the pointer, once an update, in drawing order.
  static void Offer(GuiControl& control);

  // The control hides or dies, or has nothing to say any more.
  static void Forget(const GuiControl& control);
  static void Clear();  // at the end: windows that last as long as the process go after the hover text
};
