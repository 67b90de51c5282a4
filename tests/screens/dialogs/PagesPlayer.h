// Opens managed pages in the running program and uses them as the player does.
#pragma once

#include "foundation/Text.h"
#include "gui/ManagedInterface.h"
#include "support/MapPlayer.h"

// A player without a past, with a screen of that size.
inline std::string MakePlayer(const std::string& name, int width = 1024, int height = 768) {
  const std::string player = name + ToString(width) + "x" + ToString(height);
  PreparePlayer(player, width, height);
  return player;
}

inline ManagedInterface& Pages() {
  return *ManagedInterface::Instance();
}

inline GuiControl* FindShown(const std::string& name) {
  GuiControl* found = nullptr;
  VisitControlTree(&Pages(), [&](GuiControl* control) {
    if (control->IsVisible() && control->GetName() == name) found = control;
    return control->IsVisible();
  });
  return found;
}

inline void ClickControl(GamePlayer& player, const std::string& name) {
  ASSERT_TRUE(player.Click(FindShown(name))) << name;
}

inline void OpenPage(GamePlayer& player, int id) {
  player.Run([id] { Pages().Show(id, 0); });
  player.Frames(5);
  ASSERT_TRUE(Pages().IsShowing(id, false));
}
