#include "gui/TooltipArbiter.h"

#include <optional>
#include <string>

#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/GuiControl.h"
#include "gui/Tooltip.h"

namespace {

const GuiControl* owner = nullptr;      // front one of the last frame
const GuiControl* candidate = nullptr;  // front one so far in this frame
u32 candidateFrame = 0;
std::string shownText;
float shownFade = 0;

void DismissShown() {
  if (shownText.empty()) return;
  if (const auto tooltip = guiContext.tooltip.lock()) tooltip->Dismiss(shownText, 0, shownFade);
  shownText.clear();
}

}  // namespace

void TooltipArbiter::Offer(GuiControl& control) {
  if (guiContext.isBehindDialogue && guiContext.isBehindDialogue(control)) return Forget(control);
  if (candidateFrame != frameNumber) {
    candidateFrame = frameNumber;
    owner = candidate;
    candidate = nullptr;
  }
  candidate = &control;
  if (owner != &control) return;
  const ControlTooltip& wanted = *control.CurrentTooltip();
  if (shownText != wanted.text) DismissShown();
  const auto tooltip = guiContext.tooltip.lock();
  if (!tooltip) return;
  shownText = wanted.text;
  shownFade = wanted.fade;
  tooltip->Show(wanted.text, wanted.key, wanted.delay, wanted.fade, wanted.follow, wanted.maximumWidth, wanted.offset);
}

void TooltipArbiter::Clear() {
  owner = candidate = nullptr;
  DismissShown();
}

void TooltipArbiter::Forget(const GuiControl& control) {
  if (candidate == &control) candidate = nullptr;
  if (owner != &control) return;
  owner = nullptr;
  DismissShown();
}
