#pragma once

#include "data/codes/DiplomaticOption.h"

// The line of `proposals` with which a race brings the option up, the fallback when its block is empty.
int PickReplyVariant(DiplomaticOption option, int fallback);
