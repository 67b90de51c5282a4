// Volume and mute of the five sound channels, heard and stored at once.
#include <array>
#include <cmath>

#include "app/CAsh.h"
#include "data/TextTables.h"
#include "engine/SoundManager.h"
#include "foundation/Text.h"
#include "gui/CheckBox.h"
#include "gui/Slider.h"
#include "gui/TabControl.h"
#include "screens/dialogs/OptionsMenu.h"
#include "screens/dialogs/PageTools.h"

namespace managed_interface {

namespace {

constexpr u32 channels = 5;
constexpr const char* volumeCues[channels] = {nullptr, nullptr, "uiSfxVolumeChange", "uiCinematicVolumeChange",
                                              "uiUIVolumeChange"};

struct ChannelState {
  int volume = 0;
  bool muted = false;
};
std::array<ChannelState, channels> audioSnapshot;  // as the player found them

void OnVolumeSliderChanged(u32 channel, float value) {
  SoundManager& sound = *pAsh->soundManager;
  const int volume = static_cast<int>(std::floor(value + 0.5f));
  if (volume == sound.GetVolume(channel, true)) return;
  sound.SetVolume(channel, volume);
  if (volumeCues[channel]) sound.PlaySound(*pAsh->soundSettings, volumeCues[channel], channel);
}

void BuildChannel(const GuiControl& page, u32 channel) {
  const std::string number = ToString(channel);
  const ChannelState& state = audioSnapshot[channel];
  constexpr int firstName = 17;
  SetText(&page, "lblName" + number, optionsText[firstName + static_cast<int>(channel)]);
  if (auto* slider = FindIn<Slider>(&page, "sldVolume" + number)) {
    slider->SetValue(static_cast<float>(state.volume));
    SetChange(slider, "__valChangedCb__", [channel](GuiControl* control) {
      OnVolumeSliderChanged(channel, static_cast<Slider*>(control)->GetValue());
    });
  }
  if (auto* mute = FindIn<CheckBox>(&page, "chkMute" + number)) {
    mute->SetChecked(state.muted, true);
    SetChange(mute, "__checkChangedCb__", [channel](GuiControl* control) {
      pAsh->soundManager->SetMute(channel, static_cast<CheckBox*>(control)->IsChecked());
    });
  }
}

}  // namespace

bool ConfigureAudioOptions(TabControl& tabs) {
  const GuiControl* page = FindTabPage(&tabs, 2, optionsText[2]);
  if (!page || !pAsh->soundManager) return true;
  SetText(page, "lblVolume", optionsText[15]);
  SetText(page, "lblMute", optionsText[16]);
  for (u32 channel = 0; channel < channels; ++channel) {
    audioSnapshot[channel] = {pAsh->soundManager->GetVolume(channel, true), pAsh->soundManager->IsMuted(channel)};
    BuildChannel(*page, channel);
  }
  return true;
}

bool RestoreAudioSnapshot() {
  if (!pAsh->soundManager) return true;
  for (u32 channel = 0; channel < channels; ++channel) {
    pAsh->soundManager->SetVolume(channel, audioSnapshot[channel].volume);
    pAsh->soundManager->SetMute(channel, audioSnapshot[channel].muted);
  }
  return true;
}

}  // namespace managed_interface
