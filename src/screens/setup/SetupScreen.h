// What the setup screens share: their pointer, their texts, their ground and their corner buttons.
#pragma once

#include <string>

#include "screens/common/ScreenDrawing.h"

// One left press is waiting for its release on a setup screen.
extern bool pressArmed;

ScreenPointer GetSetupPointer(CAsh& game, const PointerPlace& place);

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
constexpr IntRect leftCornerButton{113, 700, 263, 768}, rightCornerButton{760, 700, 910, 768};  // as drawn
void DrawCornerButtons(CAsh& game, const ScreenPointer& pointer, const CornerButtonWord& left,
                       const CornerButtonWord& right);
