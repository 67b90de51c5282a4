#pragma once

#include "data/codes/DiplomaticOption.h"
#include "foundation/Ids.h"

class CRace;

// The line of `proposals` with which a race brings the option up, the fallback when its block is empty.
int PickReplyVariant(DiplomaticOption option, int fallback);

// A race gives away worlds and money only to one with more votes in the council.
bool HasFewerVotes(const CRace& race, int otherRace);
// The system is worth no more than the race's average colony, and lies nearer to another one of the race than its
// systems do on average.
bool CanSpareSystem(const CRace& race, u32 systemId, int receiver);
