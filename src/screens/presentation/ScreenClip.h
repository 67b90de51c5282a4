// The film of a screen. The screen is black until the first picture and fades in then. A film that gives no picture in
// time is tried once more from the smaller ones; after that it counts as missing, as a missing one counts as over, and
// the screen fades in without it.
#pragma once

#include <memory>
#include <string>

class CAsh;
class VideoClip;

class ScreenClip {
 public:
  explicit ScreenClip(float secondsWithoutPicture) : patience_(secondsWithoutPicture) {}

  void Start(CAsh& game, const std::string& path, bool loop);  // in place of the one before
  void Show(CAsh& game);  // each frame: moves the films on, and puts the picture into the screen's ground

  bool IsMissing() const { return started_ && clip_.expired(); }
  bool IsOver() const;  // false before the first start

 private:
  void Open(CAsh& game, const std::string& path);
  void Watch(CAsh& game);

  float patience_, waited_ = 0;
  std::weak_ptr<VideoClip> clip_;
  std::string path_;
  bool started_ = false, loop_ = false, triedAgain_ = false, fadeStarted_ = false;
};
