#pragma once

// The race is down to its last colony, or has another matter of life and death.
bool FearsForLastColony(int race);
