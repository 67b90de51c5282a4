// Plays the short sounds, by file or by cue, and keeps the volumes and mute flags of the five channels: 0 master, 1
// music, 2 effects, 3 films, 4 interface. They are percentages, stored with the player's settings; the master scales
// the others.
#pragma once

#include <map>
#include <string>

#include "foundation/Ids.h"

class CAsh;
class GameSettings;

class SoundManager {
 public:
  // Applies the stored volumes. The game object outlives the manager.
  explicit SoundManager(CAsh& game);

  int GetVolume(u32 channel, bool raw) const;  // raw leaves out mute and master
  bool IsMuted(u32 channel) const;
  void SetVolume(u32 channel, int percent);
  void SetMute(u32 channel, bool muted);

  // The sound's handle, 0 when nothing plays. A sound that is still playing starts again.
  int PlaySample(const std::string& path, u32 channel);
  int PlaySound(const GameSettings& cues, const std::string& cue, u32 channel);
  void StopSample(const std::string& path);
  void StopSound(const GameSettings& cues, const std::string& cue);

  int LoadSound(const std::string& path);  // 0 on failure; doesn't remember the sound
  void PreloadSoundDirectory(const std::string& folder);

 private:
  static constexpr u32 channelCount = 5;

  void Apply(u32 channel);

  CAsh& game;
  std::map<std::string, int> samples;
  int volumes[channelCount] = {};
  bool muted[channelCount] = {};
};
