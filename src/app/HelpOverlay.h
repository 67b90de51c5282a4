// The help that F1 lays over a screen.
#pragma once

// The help of the screen that is shown, and away with it again.
void ToggleHelpOverlay();
