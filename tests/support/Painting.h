// Played tests without the time that pictures cost. Everything is still laid out and handed to the device.
#pragma once

#include <epoxy/gl.h>

#include "support/GamePlayer.h"

// Painting is what takes the time, and most frames nobody looks at. On the game's thread.
inline void SetPainting(bool on) {
  static const auto draw = epoxy_glDrawElements;
  static const auto drawFrom = epoxy_glDrawElementsBaseVertex;
  static const auto copy = epoxy_glBlitFramebuffer;
  static const auto clear = epoxy_glClear;
  epoxy_glDrawElements = on ? draw : [](GLenum, GLsizei, GLenum, const void*) {};
  epoxy_glDrawElementsBaseVertex = on ? drawFrom : [](GLenum, GLsizei, GLenum, const void*, GLint) {};
  epoxy_glBlitFramebuffer =
      on ? copy : [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {};
  epoxy_glClear = on ? clear : [](GLbitfield) {};
}

inline void StopPainting() {
  SetPainting(false);
}

// Like Look, in a game that paints nothing else.
inline void PaintPicture(GamePlayer& player, const std::string& picture) {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return;
  player.Frames(40);
  player.Run([] { SetPainting(true); });
  player.Screenshot(picture);
  player.Run(StopPainting);
}
