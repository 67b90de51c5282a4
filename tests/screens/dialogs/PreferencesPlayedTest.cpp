// The preferences window, which nothing in the game opens, worked with the mouse on the map.
#include "engine/SoundManager.h"
#include "gui/ModalDialogue.h"
#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Slider.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PreferencesWindow.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "support/MapPlayer.h"

namespace {

void DragSliders(GamePlayer& player, const Window& window) {
  const struct {
    const char *name, *key;
    SoundChannel channel;
  } rows[] = {{"Music Slider", "Preference_MusicVolume", SoundChannel::Music},
              {"SFX Slider", "Preference_SFXVolume", SoundChannel::Effects},
              {"Cinematics Slider", "Preference_CinematicVolume", SoundChannel::Films},
              {"UI Slider", "Preference_UiVolume", SoundChannel::Interface}};
  for (const auto& row : rows) {
    const auto& slider = dynamic_cast<Slider&>(*window.FindChild(row.name));
    IntRect rect;
    slider.GetScreenRect(rect);
    player.MoveTo(rect.left + 10, rect.top + 5);
    player.Frames(2);
    player.Press();
    player.Frames(2);
    player.MoveTo(rect.left + 77, rect.top + 5);
    player.Frames(2);
    const int percent = int(slider.GetValue());
    EXPECT_GT(percent, 20) << row.name;
    EXPECT_EQ(pAsh->soundManager->GetVolume(row.channel, true), percent) << row.name;
    EXPECT_EQ(pAsh->preferences->GetString(row.key), std::to_string(percent)) << row.name;
    player.Release();
    player.Frames(2);
    EXPECT_EQ(pAsh->preferences->GetString(row.key), FloatToStringTrimmed(slider.GetValue())) << row.name;
  }
}

void ToggleCutscenes(GamePlayer& player, const Window& window) {
  auto& box = dynamic_cast<CheckBox&>(*window.FindChild("ShowCutscenesCheckBox"));
  EXPECT_TRUE(box.IsChecked() && !box.IsVisible());
  box.SetVisible(true);
  for (const char* stored : {"FALSE", "TRUE"}) {
    player.Click(&box);
    EXPECT_EQ(pAsh->preferences->GetString("Preference_ShowCutscenes"), stored);
    EXPECT_EQ(AreCutscenesShown(), stored == std::string("TRUE"));
  }
  box.SetVisible(false);
}

}  // namespace

TEST(PreferencesWindow, SetsVolumesAndLeadsToSavingAndLeaving) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = "preferences" + std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      Window& window = *processWindows.gameMenuWindow;
      EXPECT_FALSE(window.IsVisible());
      const auto open = [&] { player.Run([&] { window.SetVisible(true); }); };
      open();
      DragSliders(player, window);
      ToggleCutscenes(player, window);
      Look(player, name);
      for (const char* button : {"CloseBtn", "Close Button"}) {
        open();
        ASSERT_TRUE(player.Click(window.FindChild(button)));
        EXPECT_FALSE(window.IsVisible()) << button;
      }
      for (const char* button : {"SaveBtn", "LoadBtn"}) {
        open();
        player.Click(window.FindChild(button));
        player.Frames(20);
        ASSERT_TRUE(pAsh->saveGameInterface->IsVisible()) << button;
        player.Tap(SDLK_ESCAPE);
        ASSERT_TRUE(player.WaitFor([] { return !pAsh->saveGameInterface->IsVisible(); }, 100));
      }
      open();
      player.Click(window.FindChild("ExitBtn"));
      EXPECT_TRUE(IsModalDialogueShown());
    });
    EXPECT_EQ(code, 0);
  }
}
