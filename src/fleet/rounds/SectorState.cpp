#include "fleet/rounds/SectorState.h"

SectorState sectorState;
