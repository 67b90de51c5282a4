#include "race/diplomacy/DiplomacyContext.h"

DiplomacyContext diplomacyContext;
