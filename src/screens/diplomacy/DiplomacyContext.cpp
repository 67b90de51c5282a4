#include "screens/diplomacy/DiplomacyContext.h"

DiplomacyContext diplomacyContext;
