#include "engine/SoundManager.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/files/ModManager.h"
#include "engine/SoundDevice.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"

namespace {

constexpr auto volumeKeys = ListAllCodes<BySoundChannel<const char*>>(
    "Preference_MasterVolume", "Preference_MusicVolume", "Preference_SFXVolume", "Preference_CinematicVolume",
    "Preference_UiVolume");

std::string MuteKey(SoundChannel channel) {
  return std::string(volumeKeys[channel]) + "_mute";
}

std::string CuePath(const GameSettings& cues, const std::string& cue) {
  std::string path = cues.GetString(cue);
  return TrimString(path);
}

}  // namespace

SoundManager::SoundManager(CAsh& game) : game(game) {
  for (const SoundChannel channel : allSoundChannels) {
    int percent = 100;
    game.preferences->GetInt(volumeKeys[channel], percent);
    SetVolume(channel, percent);
    SetMute(channel, game.preferences->GetBool(MuteKey(channel)));
  }
}

int SoundManager::GetVolume(SoundChannel channel, bool raw) const {
  if (raw) return volumes[channel];
  if (muted[channel]) return 0;
  if (channel == SoundChannel::Master) return volumes[channel];
  return RoundNearestInt(float(volumes[channel]) * float(GetVolume(SoundChannel::Master, false)) * 0.01f);
}

bool SoundManager::IsMuted(SoundChannel channel) const {
  return muted[channel];
}

void SoundManager::SetVolume(SoundChannel channel, int percent) {
  volumes[channel] = std::clamp(percent, 0, 100);
  game.preferences->SetString(volumeKeys[channel], ToString(volumes[channel]));
  Apply(channel);
}

void SoundManager::SetMute(SoundChannel channel, bool isMuted) {
  muted[channel] = isMuted;
  game.preferences->SetBool(MuteKey(channel), isMuted);
  Apply(channel);
}

// Effects and the interface take their volume when they play; music and films are playing already.
void SoundManager::Apply(SoundChannel channel) {
  if (channel == SoundChannel::Master || channel == SoundChannel::Music)
    game.SetMusicVolume(GetVolume(SoundChannel::Music, false), false);
  if ((channel == SoundChannel::Master || channel == SoundChannel::Films) && game.GetVideoManager()) {
    game.GetVideoManager()->SetVolume(float(GetVolume(SoundChannel::Films, false)));
  }
}

int SoundManager::LoadSound(const std::string& path) {
  if (path.empty()) return 0;
  std::string file = GetModdedPath(path, false);
  int handle = game.soundDevice->LoadBuffer(file);
  if (handle == 0) WriteLog(logs::files, FormatString("Failed to load sound file: '%1%'", file), true);
  return handle;
}

int SoundManager::PlaySample(const std::string& path, SoundChannel channel) {
  if (path.empty()) return 0;
  // Without an output every try fails alike, and the log tells of each sound once.
  if (!game.soundDevice->IsOpen() && samples.contains(path)) return 0;
  int& handle = samples[path];
  if (handle == 0) handle = LoadSound(path);
  if (handle == 0) {
    WriteLog(logs::files, FormatString("Failed to play sound: '%1%'", path), true);
    return 0;
  }
  int volume = GetVolume(channel, false);
  if (volume > 0) game.soundDevice->PlayBuffer(handle, u32(volume));
  return handle;
}

int SoundManager::PlaySound(const GameSettings& cues, const std::string& cue, SoundChannel channel) {
  return PlaySample(CuePath(cues, cue), channel);
}

void SoundManager::StopSample(const std::string& path) {
  if (auto found = samples.find(path); found != samples.end()) game.soundDevice->StopBuffer(found->second);
}

void SoundManager::StopSound(const GameSettings& cues, const std::string& cue) {
  StopSample(CuePath(cues, cue));
}

void SoundManager::PreloadSoundDirectory(const std::string& folder) {
  std::vector<std::string> files;
  ListFilesRecursive(files, folder, "wav", true);
  for (const std::string& file : files) {
    int& handle = samples[file];
    if (handle == 0) handle = LoadSound(file);
  }
  WriteLog(logs::system, "SoundManager::PreloadSoundDirectory() complete", true);
}

void CAsh::PlayInterfaceSound(const std::string& cue) {
  if (soundManager) soundManager->PlaySound(*soundSettings, cue, SoundChannel::Interface);
}
