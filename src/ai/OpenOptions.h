// What one race can sensibly say to another right now.
#pragma once

#include <vector>

#include "race/diplomacy/DialogOption.h"

void BuildDialogOptionList(int proposer, int addressee, bool canCommunicate, std::vector<AiDialogOption>& out);
// False when a third race's state no longer fits the proposal about it that waits for the addressee.
bool IsThirdRaceOptionSensible(int proposer, int addressee, DiplomaticOption optionType);
