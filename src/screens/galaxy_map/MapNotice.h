// One short message over the map that fades in, stays and fades out.
#pragma once

#include <string>

#include "foundation/Timers.h"

namespace galaxyMapView {

struct MapNotice {
  MapNotice(std::string text, float holdSeconds, float fadeInSeconds, float fadeOutSeconds);
  void Update(float seconds);
  float GetOpacity() const;  // 0 to 1
  bool IsOver() const;

  bool fadingIn = true;
  float fadeInSeconds, fadeOutSeconds;
  CountdownTimer fade, hold;
  std::string text;
};

}  // namespace galaxyMapView
