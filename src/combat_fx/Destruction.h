// What is seen of an object that is destroyed: flash, fragments, sparks and debris. It only fills the particle pool.
#pragma once

#include "foundation/Ids.h"

void CreateShipExplosion(u32 objectId);
