#include "galaxy/SectorState.h"

SectorState sectorState;
