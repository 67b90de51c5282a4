// Films: Theora pictures with a sound file beside them. A clip copies each new picture into a texture of the surface
// table and keeps its sound within a tenth of a second of the picture. The manager makes clips, moves them on each
// frame and holds them; screens hold them weakly.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Ids.h"

class AudioSample;

namespace platform {
class VideoDecoder;
}

class VideoClip {
 public:
  using Listener = std::function<void(VideoClip*)>;

  explicit VideoClip(const std::string& path);
  ~VideoClip();
  VideoClip(const VideoClip&) = delete;
  VideoClip& operator=(const VideoClip&) = delete;

  const std::string& GetName() const { return name; }
  u32 GetSurface() const { return surface; }  // 0 until the first picture
  int GetWidth() const;
  int GetHeight() const;

  bool IsDone() const;  // also true for a film that cannot be shown
  bool IsPaused() const;
  bool IsPlayingWithSound() const;
  float GetPosition() const;  // seconds
  float GetDuration() const;  // seconds
  float GetProgress() const;  // percent

  void Play(bool loop);
  void Pause();
  void Seek(float seconds);
  void SeekPercent(float percent);

  // Called once, when the clip ends its life. One listener for each key.
  void AddListener(std::uintptr_t key, Listener listener) { listeners[key] = std::move(listener); }
  void RemoveListener(std::uintptr_t key) { listeners.erase(key); }

 private:
  friend class VideoManager;

  void End();
  void Update(float seconds);
  void SyncAudio();
  void UpdateFrame();
  void SetVolume(float percent);

  std::shared_ptr<platform::VideoDecoder> decoder;  // null once the clip has ended
  std::string name;
  std::shared_ptr<AudioSample> sound;  // null for a silent film
  u32 surface = 0;
  std::map<std::uintptr_t, Listener> listeners;
};

class VideoManager {
 public:
  VideoManager() = default;
  ~VideoManager();
  VideoManager(const VideoManager&) = delete;
  VideoManager& operator=(const VideoManager&) = delete;

  // Empty when the file is missing. A running clip of that name ends.
  std::shared_ptr<VideoClip> CreateClip(const std::string& path);
  void DestroyClip(const std::string& path);
  void DestroyAllClips();

  void Update(float seconds);
  void SetVolume(float percent);
  bool IsAnySoundPlaying() const;

 private:
  void ApplyVolume();

  std::vector<std::shared_ptr<VideoClip>> clips;
  float volume = 100;
};
