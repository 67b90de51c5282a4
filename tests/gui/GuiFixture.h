// A player at the controls of one window: moves the pointer, clicks, and lets frames pass.
#pragma once

#include <gtest/gtest.h>

#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/layouts/LayoutManager.h"

class GuiTest : public testing::Test {
 protected:
  GuiTest() {
    backBufferWidth = 1024;
    backBufferHeight = 768;
    cursorX = cursorY = 0;
    guiContext = {};
    static const bool loaded = [] {
      LayoutManager::Instance().LoadFile("../tests/gui/layouts.xml");
      return true;
    }();
    (void)loaded;
  }
  ~GuiTest() override { guiContext = {}; }

  static void Frame(GuiControl& root, double seconds = 0.02) {
    ++frameNumber;
    frameSeconds = seconds;
    root.Update(float(seconds));
  }
  static bool Move(GuiControl& root, int x, int y) {
    cursorX = x;
    cursorY = y;
    return root.OnMouseMove(x, y);
  }
  static bool Press(GuiControl& root, int x, int y) {
    Move(root, x, y);
    guiContext.leftButtonHeld = true;
    return root.OnLeftButton(x, y, true, false);
  }
  static bool Release(GuiControl& root, int x, int y) {
    Move(root, x, y);
    guiContext.leftButtonHeld = false;
    return root.OnLeftButton(x, y, false, false);
  }
  static bool Click(GuiControl& root, int x, int y) {
    Press(root, x, y);
    return Release(root, x, y);
  }
  static bool ClickOn(GuiControl& root, const GuiControl& target) {
    const Vector2 place = target.GetAbsolutePosition();
    return Click(root, int(place.x + target.GetWidth() / 2), int(place.y + target.GetHeight() / 2));
  }

  template <class Control, class... Arguments>
  static std::shared_ptr<Control> Add(GuiControl& parent, float x, float y, float width, float height,
                                      Arguments&&... arguments) {
    const auto control = std::make_shared<Control>(std::forward<Arguments>(arguments)...);
    control->SetPosition(x, y);
    control->SetWidth(width);
    control->SetHeight(height);
    parent.AddChild(control);
    return control;
  }
  static std::shared_ptr<Window> MakeRoot(float width = 1024, float height = 768) {
    const auto root = std::make_shared<Window>();
    root->SetWidth(width);
    root->SetHeight(height);
    return root;
  }
};
