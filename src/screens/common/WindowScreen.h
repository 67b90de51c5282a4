// What the screens made of toolkit windows have in common: how they begin, their title and return button, their frame.
#pragma once

#include <initializer_list>
#include <memory>

#include "engine/ArtCells.h"

class CAsh;
class GuiControl;
class GuiControlCallback;
class ImageButton;
class Window;
struct Vector2;

float GetArtScale();  // pixels a texel of the 1920 x 1080 pictures

void ScaleControl(GuiControl& control, float factor);

// A picture that looks the same in every state and isn't cut at its parent's edges.
std::shared_ptr<ImageButton> MakePicture(int texture, const IntRect& source, float scale);

// The transparent window in the middle of the screen that holds everything, no wider than 4:3.
std::shared_ptr<Window> MakeScreenWindow();

// The plate and the word on it, which a language may move. Hands back the plate.
GuiControl& AddScreenTitle(Window& window, ArtCell word, const char* localeKey, const Vector2& place);

// In the lower right corner. The language may move, widen and scale its word.
GuiControl& AddReturnButton(Window& window, const char* localeKey, GuiControlCallback* callback);

// The windows over the ground that was drawn on entry, with the messages, dialogues and hover texts over them.
void DrawWindowScreen(CAsh& game, std::initializer_list<Window*> windows);
