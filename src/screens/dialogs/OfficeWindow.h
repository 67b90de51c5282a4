// The window of last turn's events: over the galaxy map, and as a screen of its own.
#pragma once

#include <memory>

class CAsh;
class Window;

std::shared_ptr<Window> MakeOfficeWindow();

void OfficeView(CAsh& game);  // enters the screen, which is the current one already
void RegisterOfficeScreen();
