// What is seen of an object that is harmed or destroyed. It only fills the particle pool.
#pragma once

#include "foundation/Ids.h"

// Flash, fragments, sparks and wreckage.
void CreateShipExplosion(u32 objectId);

// The burst of a core system that gives way.
void EmitShipSmoke(u32 objectId);
