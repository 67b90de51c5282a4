#include "screens/common/RaceColourText.h"

#include "foundation/Colour.h"
#include "foundation/Text.h"
#include "race/RaceNames.h"

std::string GetRaceColourText(int race) {
  const Colour colour = quorvex_helpers::GetRaceColour(race);
  return ToHexString(ColourToArgb(colour.r, colour.g, colour.b, colour.a));
}
