#pragma once

#include <SDL_events.h>

#include <functional>

#include "platform/Message.h"

namespace platform {

// Where the back buffer's picture lies in the window, so that positions can be told in its pixels.
struct PictureArea {
  float left = 0, top = 0, scale = 1;  // in window units; units a pixel
};

// Turns an event of the system into messages, in their order, and keeps the keyboard's state. Events that mean nothing
// to the game give none.
void TranslateEvent(const SDL_Event& event, const PictureArea& area,
                    const std::function<void(const Message&)>& deliver);

}  // namespace platform
