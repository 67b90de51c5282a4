// A race's colour for letters. Dark red ones would be lost on the windows' dark blue, so they are paler.
#pragma once

#include <string>

#include "foundation/Colour.h"

Colour GetRaceTextColour(int race);
std::string GetRaceColourText(int race);  // for the marks in a text
