#include "gui/Callbacks.h"

#include "foundation/MessageLink.h"
#include "gui/GuiContext.h"
#include "gui/GuiControl.h"

void GuiControlCallback::SetParam(std::uintptr_t value, std::size_t index) {
  if (index >= params_.size()) params_.resize(index + 1);
  params_[index] = value;
}

bool GenericCallback::operator()(GuiControl* control, u32) {
  const Function copy = function;
  return copy ? copy(control) : true;
}

GenericClickCallback::GenericClickCallback(Handler leftDown, Handler leftUp, Handler leftDouble, Handler rightDown,
                                           Handler rightUp, Handler middleDown, Handler middleUp)
    : onLeftDown(std::move(leftDown)),
      onMiddleDown(std::move(middleDown)),
      onRightDown(std::move(rightDown)),
      onLeftUp(std::move(leftUp)),
      onMiddleUp(std::move(middleUp)),
      onRightUp(std::move(rightUp)),
      onLeftDouble(std::move(leftDouble)) {}

bool GenericClickCallback::operator()(GuiControl* control, u32 argument) {
  for (GenericClickCallback& callback : chained) {
    callback.Event() = Event();
    callback(control, argument);
  }
  const bool inside = skipHitTest || control->HitTest(x, y, false, false);

  struct Pair {
    const Handler* any;
    const Handler* within;
  };
  Pair pair{};
  switch (button) {
    case MouseButton::Left:
      pair = doubleClick ? Pair{&anyLeftDouble, &onLeftDouble}
             : pressed   ? Pair{&anyLeftDown, &onLeftDown}
                         : Pair{&anyLeftUp, &onLeftUp};
      break;
    case MouseButton::Right:
      pair = pressed ? Pair{&anyRightDown, &onRightDown} : Pair{&anyRightUp, &onRightUp};
      break;
    case MouseButton::Middle:
      pair = pressed ? Pair{&anyMiddleDown, &onMiddleDown} : Pair{&anyMiddleUp, &onMiddleUp};
      break;
    default:
      return true;
  }
  // Copies: a handler may replace itself or the whole callback, and click something that has the same one.
  const Handler any = *pair.any, within = *pair.within;
  MouseEvent event = Event();
  if (any) any(control, &event);
  return inside && within ? within(control, &event) : inside;
}

bool TextLinkCallback::operator()(GuiControl*, u32) {
  if (!link || !guiContext.followLink) return false;
  const std::shared_ptr<MessageLink> target = link;
  guiContext.followLink(*target);
  return true;
}
