// Plays the short sounds, by file or by cue, and keeps the volumes and mute flags of the channels. They are
// percentages, stored with the player's settings.
#pragma once

#include <map>
#include <string>

#include "engine/SoundChannel.h"
#include "foundation/Ids.h"

class CAsh;
class GameSettings;

class SoundManager {
 public:
  // Applies the stored volumes. The game object outlives the manager.
  explicit SoundManager(CAsh& game);

  int GetVolume(SoundChannel channel, bool raw) const;  // raw leaves out mute and master
  bool IsMuted(SoundChannel channel) const;
  void SetVolume(SoundChannel channel, int percent);
  void SetMute(SoundChannel channel, bool muted);

  // The sound's handle, 0 when nothing plays. A sound that is still playing starts again.
  int PlaySample(const std::string& path, SoundChannel channel);
  int PlaySound(const GameSettings& cues, const std::string& cue, SoundChannel channel);
  void StopSample(const std::string& path);
  void StopSound(const GameSettings& cues, const std::string& cue);

  int LoadSound(const std::string& path);  // 0 on failure; doesn't remember the sound
  void PreloadSoundDirectory(const std::string& folder);

 private:
  void Apply(SoundChannel channel);

  CAsh& game;
  std::map<std::string, int> samples;
  BySoundChannel<int> volumes = {};
  BySoundChannel<bool> muted = {};
};
