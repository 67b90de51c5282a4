#include "screens/common/RaceColourText.h"

#include "foundation/Text.h"
#include "race/RaceNames.h"

Colour GetRaceTextColour(int race) {
  constexpr Colour darkRed = {192 / 255.0f, 0, 0, 1}, paleRed = {1, 96 / 255.0f, 96 / 255.0f, 1};
  const Colour colour = quorvex_helpers::GetRaceColour(race);
  return colour == darkRed ? paleRed : colour;
}

std::string GetRaceColourText(int race) {
  const Colour colour = GetRaceTextColour(race);
  return ToHexString(ColourToArgb(colour.r, colour.g, colour.b, colour.a));
}
