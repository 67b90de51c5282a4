// What the setup screens share: their ground, their corner buttons, texts and sprites in the virtual 1024 x 768 space.
#pragma once

#include <optional>
#include <string>

#include "engine/ArtCells.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"

class CAsh;
class RenderBatch;
struct PointerPlace;

// The pointer as a screen's own controls see it: away while a window lies over them.
struct SetupPointer {
  int x = 0, y = 0;
  bool isPressed = false;  // a press on this screen waits for its release

  bool IsOver(const IntRect& rect) const {  // strictly between the edges
    return x > rect.left && x < rect.right && y > rect.top && y < rect.bottom;
  }
  bool IsWithin(const IntRect& rect) const {  // edges included
    return x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom;
  }
  ArtState GetLook(const IntRect& rect) const {
    if (!IsOver(rect)) return ArtState::normal;
    return isPressed ? ArtState::pressed : ArtState::hovered;
  }
};

// One left press is waiting for its release on a setup screen.
extern bool pressArmed;

SetupPointer GetSetupPointer(CAsh& game, const PointerPlace& place);

struct SetupSprite {
  std::string texture;
  IntRect source;
  float x = 0, y = 0, scale = 1;
  int layer = 10;
  Colour colour{1, 1, 1, 1};
  bool mirrored = false;
};
void DrawSetupSprite(CAsh& game, RenderBatch& batch, const SetupSprite& sprite);

constexpr u32 setupTextColour = 0xc4dbff, setupHoverColour = 0xa4c0ff;

// At the font size of the setup screens.
void DrawSetupText(CAsh& game, const std::string& text, float x, float y, u32 colour, float size, bool bold = false,
                   int layer = 30);

// The nebula and the display frame, into an emptied background batch.
void BuildSetupGround(CAsh& game);

// The buttons in the lower corners. A language may move and scale their words.
struct CornerButtonWord {
  ArtWord word;
  const char* localeKey;
  float dx, dy;  // of the word on the plate
  float scale = 0.478125f;
};
constexpr IntRect leftCornerButton{113, 700, 280, 768}, rightCornerButton{743, 700, 913, 768};
void DrawCornerButtons(CAsh& game, const SetupPointer& pointer, const CornerButtonWord& left,
                       const CornerButtonWord& right);

// A text that is shown while the pointer is there. True when it is.
bool ShowHoverText(CAsh& game, const std::string& text, bool isThere, std::optional<float> width = {});

// Managed pages, message, dialogue, tooltip and fade over the screen. A dialogue may stand away from the middle.
void DrawScreenOverlays(CAsh& game, const Vector2& dialogueShift = {0, 0});
// With these the picture is shown. A ground that was built once stays for the next frame.
void FinishSetupFrame(CAsh& game, bool keepGround, const Vector2& dialogueShift = {0, 0});
// The save window and the managed pages take the pointer.
bool IsPointerOverWindow(CAsh& game, int x, int y);
