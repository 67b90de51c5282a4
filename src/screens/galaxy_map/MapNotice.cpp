#include "screens/galaxy_map/MapNotice.h"

#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

MapNotice::MapNotice(std::string message, float holdSeconds, float fadeIn, float fadeOut)
    : fadeInSeconds(fadeIn), fadeOutSeconds(fadeOut), text(std::move(message)) {
  fade.remaining = fade.duration = fadeIn;
  hold.remaining = hold.duration = holdSeconds;
}

void MapNotice::Update(float seconds) {
  if (fadingIn) {
    fade.Update(seconds);
    fadingIn = fade.remaining > epsilon;
    return;
  }
  hold.Update(seconds);
  if (hold.remaining > epsilon) return;
  const float shown = GetOpacity();
  fade.duration = fadeOutSeconds;
  fade.remaining = fadeOutSeconds * (1 - shown);
  fade.Update(-seconds);
}

float MapNotice::GetOpacity() const {
  return fade.GetProgress();
}

bool MapNotice::IsOver() const {
  return !fadingIn && hold.remaining <= epsilon && (fade.duration <= epsilon || GetOpacity() <= epsilon);
}

}  // namespace galaxyMapView
