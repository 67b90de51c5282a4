// The window of last turn's events: over the galaxy map, and as a screen of its own.
#pragma once

#include <memory>

class Window;

std::shared_ptr<Window> MakeOfficeWindow();
void SetOfficeWindowVisible(bool show);
void FillOfficeSections();  // with the lines that the rules keep
