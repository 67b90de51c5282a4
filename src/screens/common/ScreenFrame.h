// How a screen begins, how each of its frames ends, and how it is left.
#pragma once

#include "foundation/Geometry.h"
#include "foundation/ScreenId.h"

class CAsh;

// Out of the black, without the films and hover texts of the screen before. Both batches are empty then.
void BeginScreen(CAsh& game, bool fade);

// Managed pages, message, dialogue, tooltip and fade over the screen. A dialogue may stand away from the middle.
void DrawScreenOverlays(CAsh& game, const Vector2& dialogueShift = {0, 0});
// With these the picture is shown. A ground that was built once stays for the next frame.
void FinishScreenFrame(CAsh& game, bool keepGround, const Vector2& dialogueShift = {0, 0});

// However the screen is left, also by a function key or a script. One action for each screen.
void CallOnLeaving(Screen screen, void (*action)(CAsh&));
// Back to the map as the player left it.
void OpenGalaxyMap(CAsh& game);
