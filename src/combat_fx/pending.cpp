// Neutral stand-ins for what this folder still lacks.
#include "combat_fx/Destruction.h"

void CreateShipExplosion(u32) {}
