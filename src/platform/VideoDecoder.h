#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace platform {

struct VideoFrame {
  int number = 0;                    // counted from 0 at the film's beginning
  std::vector<std::uint8_t> pixels;  // rows from the top down, red, green, blue, 255
};

// Plays an Ogg Theora film, without its sound: that is a SoundStream of the same file or of one beside it, which the
// caller keeps in step by the position. The film's time runs only through Update. Frames are decoded ahead on a thread
// of its own; the ones that come too late are left out. It needs no graphics device.
class VideoDecoder {
 public:
  // Empty when the file is missing or holds no film.
  static std::shared_ptr<VideoDecoder> Open(std::string_view path);
  ~VideoDecoder();
  VideoDecoder(const VideoDecoder&) = delete;
  VideoDecoder& operator=(const VideoDecoder&) = delete;

  int GetWidth() const;
  int GetHeight() const;
  float GetDuration() const;  // seconds
  float GetPosition() const;

  // A new film stands paused at its beginning.
  void Play();
  void Pause();
  void Stop();  // pauses and goes back to the beginning
  void Seek(float seconds);
  void SetRestart(bool restart);  // begins again at its end instead of being done
  bool GetRestart() const;
  bool IsPaused() const;
  bool IsDone() const;  // played to its end

  void Update(float elapsedSeconds);

  // The frame that is due now, once it is decoded; null when it has been taken already. It stays valid until PopFrame,
  // which gives it back.
  const VideoFrame* GetNextFrame();
  void PopFrame();

  struct Impl;
  explicit VideoDecoder(std::unique_ptr<Impl> impl);

 private:
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
