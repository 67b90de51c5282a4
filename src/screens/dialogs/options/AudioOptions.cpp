// Volume and mute of the five sound channels, heard and stored at once.
#include <cmath>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/SoundManager.h"
#include "foundation/Text.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Slider.h"
#include "gui/controls/TabControl.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/options/OptionsMenu.h"

namespace managed_interface {

namespace {

constexpr auto volumeCues = ListAllCodes<BySoundChannel<const char*>>(nullptr, nullptr, "uiSfxVolumeChange",
                                                                      "uiCinematicVolumeChange", "uiUIVolumeChange");
constexpr auto channelNames = ListAllCodes<BySoundChannel<OptionsText>>(
    OptionsText::Master, OptionsText::Music, OptionsText::Effects, OptionsText::Cinematics, OptionsText::Interface);

struct ChannelState {
  int volume = 0;
  bool muted = false;
};
BySoundChannel<ChannelState> AudioSnapshot;  // as the player found them

void OnVolumeSliderChanged(SoundChannel channel, float value) {
  SoundManager& sound = *pAsh->soundManager;
  const int volume = int(std::floor(value + 0.5f));
  if (volume == sound.GetVolume(channel, true)) return;
  sound.SetVolume(channel, volume);
  if (volumeCues[channel]) sound.PlaySound(*pAsh->soundSettings, volumeCues[channel], channel);
}

void OnMuteChanged(SoundChannel channel, bool muted) {
  pAsh->soundManager->SetMute(channel, muted);
}

void BuildChannel(const GuiControl& page, SoundChannel channel) {
  const std::string number = ToString(ToNumber(channel));
  const ChannelState& state = AudioSnapshot[channel];
  SetText(&page, "lblName" + number, optionsText[channelNames[channel]]);
  if (auto* slider = FindIn<Slider>(&page, "sldVolume" + number)) {
    slider->SetValue(float(state.volume));
    SetChange(slider, [channel](GuiControl* control) {
      OnVolumeSliderChanged(channel, static_cast<Slider*>(control)->GetValue());
    });
  }
  if (auto* mute = FindIn<CheckBox>(&page, "chkMute" + number)) {
    mute->SetChecked(state.muted, true);
    SetChange(mute,
              [channel](GuiControl* control) { OnMuteChanged(channel, static_cast<CheckBox*>(control)->IsChecked()); });
  }
}

}  // namespace

bool ConfigureAudioOptions(TabControl& tabs) {
  const GuiControl* page = FindTabPage(&tabs, 2, optionsText[OptionsText::Audio]);
  if (!page || !pAsh->soundManager) return true;
  SetText(page, "lblVolume", optionsText[OptionsText::Volume]);
  SetText(page, "lblMute", optionsText[OptionsText::Mute]);
  for (const SoundChannel channel : allSoundChannels) {
    AudioSnapshot[channel] = {pAsh->soundManager->GetVolume(channel, true), pAsh->soundManager->IsMuted(channel)};
    BuildChannel(*page, channel);
  }
  return true;
}

bool RestoreAudioSnapshot() {
  if (!pAsh->soundManager) return true;
  for (const SoundChannel channel : allSoundChannels) {
    pAsh->soundManager->SetVolume(channel, AudioSnapshot[channel].volume);
    pAsh->soundManager->SetMute(channel, AudioSnapshot[channel].muted);
  }
  return true;
}

}  // namespace managed_interface
