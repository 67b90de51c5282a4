#include "race/DiplomacyContext.h"

DiplomacyContext diplomacyContext;
