#include "screens/sector/SectorState.h"

SectorState sectorState;
