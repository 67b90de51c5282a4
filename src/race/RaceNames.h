// Names, colours, pictures and descriptions of races and owners.
#pragma once

#include <string>

#include "data/codes/RaceTraits.h"
#include "foundation/Colour.h"
#include "foundation/Ids.h"

struct RaceColour {
  u8 red, green, blue;
};
extern const RaceColour RaceColourTable[13];
extern const u8 RaceColourRows[12][12];  // by colour scheme, then owner

namespace quorvex_helpers {

std::string GetRaceName(int race);
std::string GetRacePluralName(int race);
std::string GetGovernmentName(int race);
Colour GetRaceColour(int race);
std::string GetCouncilAnimPath(int race);

std::string RaceIdToScriptValue(int race);  // "raceChosen" for the player's race
int ParseRaceParameter(const std::string& text);

std::string GetAptitudeLevelName(int value);
std::string GetMoraleText(int morale);
std::string GetRaceBonusDescription(StoryBonus bonus);
std::string DescribeGovernmentType(Government type);
std::string DescribeRaceTraits(Ability ability);

}  // namespace quorvex_helpers
