#pragma once

#include "platform/Maths.h"

// The graphics device: what all drawing shares. It exists from the creation of a window's device (Window.h) to the
// window's end. Without one, drawing does nothing, textures know their size and texts are measured by a simple rule, so
// that rules and control logic run fast in tests. The bodies are in GlDevice.cpp.
namespace platform {

struct Image;

struct Colour {
  float red = 1, green = 1, blue = 1, alpha = 1;

  friend bool operator==(const Colour&, const Colour&) = default;
};

// How what is drawn meets what is there.
enum class Blend {
  Alpha,     // by the alpha drawn
  Additive,  // added, as strongly as the alpha drawn
  None,      // replaces colour and alpha: for pictures that another pass goes on with
};

enum class Culling { None, CounterClockwise, Clockwise };  // which faces are left out, as seen on the screen

bool HasDevice();

// The back buffer in pixels; 0 without a device.
int GetBackBufferWidth();
int GetBackBufferHeight();

// These hold for the current surface, from now on. Meshes follow depth, culling and blending; effect files may say
// otherwise for a pass. Sprites set what they need and put it back.
void Clear(const Colour& colour, bool withDepth = true);
void SetDepth(bool test, bool write);
bool IsDepthTested();
bool IsDepthWritten();
void SetCulling(Culling culling);
void SetBlend(Blend blend);

// The camera that drawing in space shares. It is only kept here; who draws a mesh multiplies it in.
enum class TransformKind { World, View, Projection };
void SetTransform(TransformKind kind, const Matrix& matrix);
const Matrix& GetTransform(TransformKind kind);

// The picture as it stands in the back buffer.
Image CaptureBackBuffer();

// How many draw calls the last whole frame took.
int GetDrawCallCount();

}  // namespace platform
