// Painting is what takes the time in a played test.
#pragma once

#include <epoxy/gl.h>

#include <cstdlib>

// On the game's thread. Everything is still laid out and handed to the device.
inline void StopPainting() {
  epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
  epoxy_glDrawElementsBaseVertex = [](GLenum, GLsizei, GLenum, const void*, GLint) {};
}

inline void PaintOnlyForScreenshots() {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) StopPainting();
}
