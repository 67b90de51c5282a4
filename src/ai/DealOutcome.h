// What comes of an answer between two computer races.
#pragma once

#include <utility>

#include "data/codes/DiplomaticOption.h"
#include "data/codes/Reply.h"
#include "data/codes/Technology.h"
#include "foundation/Ids.h"

class CRace;

// An answer between two computer races, which CAsh::Diplomacy carries out.
struct DiplomacyDeal {
  Reply replyLine;
  i32 colony, race, tributePercent, system;
  DiplomaticOption optionType;
  Technology tech;
  std::pair<u32, u32> location;
};

// What a race does that agreed to a demand about a third one: peace, an embargo or its end, war, no more alliance or
// help.
void FollowThirdRaceDemand(DiplomaticOption optionType, int race, int thirdRace);
