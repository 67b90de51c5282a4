// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"

void CAsh::LoadGameTextures() {}
