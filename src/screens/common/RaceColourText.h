// A race's colour for the marks in a text.
#pragma once

#include <string>

std::string GetRaceColourText(int race);
