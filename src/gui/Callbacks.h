// The objects through which controls report events. A control calls them with itself and an argument; the result tells
// whether the event was handled.
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "foundation/Attributes.h"
#include "foundation/Ids.h"
#include "foundation/InputCodes.h"

class GuiControl;
struct MessageLink;

class GuiControlCallback : public Attributes {
 public:
  virtual std::uintptr_t GetParam(std::size_t index) const { return index < params_.size() ? params_[index] : 0; }
  virtual void SetParam(std::uintptr_t value, std::size_t index);
  virtual bool operator()(GuiControl* control, u32 argument) = 0;

 private:
  std::vector<std::uintptr_t> params_;
};

// What a control holds of a callback: a copy of its own when it gets one by value, or the address of one that outlives
// it. Copies of the control hold the same.
class HeldCallback : public std::shared_ptr<GuiControlCallback> {
 public:
  HeldCallback(GuiControlCallback* elsewhere = nullptr) : shared_ptr(shared_ptr(), elsewhere) {}
  template <std::derived_from<GuiControlCallback> Callback>
  HeldCallback(const Callback& callback) : shared_ptr(std::make_shared<Callback>(callback)) {}
};

// The event record of a mouse button, filled by the control before each call.
struct MouseEvent {
  int x = 0, y = 0;
  MouseButton button = MouseButton::None;
  bool pressed = false, doubleClick = false;
  bool skipHitTest = false;
};

class MouseButtonEventCallback : public GuiControlCallback, public MouseEvent {
 public:
  MouseEvent& Event() { return *this; }
};

// Key callbacks that want to know the key derive from this; the control fills it before each call.
class KeyEventCallback : public GuiControlCallback {
 public:
  Key key = Key::None;
  bool repeat = false;
};

// One function for any event; without a function every event counts as handled.
class GenericCallback : public GuiControlCallback {
 public:
  using Function = std::function<bool(GuiControl*)>;
  GenericCallback() = default;
  explicit GenericCallback(Function f) : function(std::move(f)) {}
  bool operator()(GuiControl* control, u32 argument) override;

  Function function;
};

// One function for each mouse-button event inside the control, another seven for the same events wherever the pointer
// is, and further callbacks that are called first with the same event.
class GenericClickCallback : public MouseButtonEventCallback {
 public:
  using Handler = std::function<bool(GuiControl*, MouseEvent*)>;
  GenericClickCallback() = default;
  explicit GenericClickCallback(Handler leftDown, Handler leftUp = {}, Handler leftDouble = {}, Handler rightDown = {},
                                Handler rightUp = {}, Handler middleDown = {}, Handler middleUp = {});
  bool operator()(GuiControl* control, u32 argument) override;

  Handler onLeftDown, onMiddleDown, onRightDown, onLeftUp, onMiddleUp, onRightUp, onLeftDouble;
  Handler anyLeftDown, anyMiddleDown, anyRightDown, anyLeftUp, anyMiddleUp, anyRightUp, anyLeftDouble;
  std::vector<GenericClickCallback> chained;
};

// A link inside a text or a list. Calling it opens what the link names.
class TextLinkCallback : public GuiControlCallback {
 public:
  TextLinkCallback() = default;
  explicit TextLinkCallback(std::shared_ptr<MessageLink> target, u32 value = 0)
      : value(value), link(std::move(target)) {}
  bool operator()(GuiControl* control, u32 argument) override;

  u32 value = 0;
  std::shared_ptr<MessageLink> link;
};
