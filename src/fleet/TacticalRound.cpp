#include "fleet/TacticalRound.h"

TacticalRound tactical;
