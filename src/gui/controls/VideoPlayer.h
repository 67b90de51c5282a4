// Shows a running film, again and again.
#pragma once

#include "gui/controls/ImageButton.h"

class VideoClip;

class VideoPlayer : public ImageButton {
 public:
  VideoPlayer();
  ~VideoPlayer() override;

  // Without such a film the control shows nothing.
  void SetVideo(const std::string& path);
  void ClearVideo();
  std::shared_ptr<VideoClip> GetClip() const { return clip_.lock(); }

 protected:
  void UpdateOwn(float seconds) override;

 private:
  std::uintptr_t ListenerKey() const { return reinterpret_cast<std::uintptr_t>(this); }

  std::weak_ptr<VideoClip> clip_;
  std::string path_;
};
