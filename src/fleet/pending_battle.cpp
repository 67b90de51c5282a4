// Neutral stand-ins for what this folder still lacks.
#include "fleet/Fighters.h"

[[gnu::weak]] void LandSquadron(u32) {}
