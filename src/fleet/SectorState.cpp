#include "fleet/SectorState.h"

SectorState sectorState;
