// Neutral stand-ins for what this folder still lacks.
#include "race/CRace.h"

i32 CRace::GetTechLevel(int, int) const {
  return 0;
}
