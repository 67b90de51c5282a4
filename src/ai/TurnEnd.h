// What the computer players' room adds to the end of a turn.
#pragma once

// The learner hears what the source knows, when they share intelligence.
void ShareIntelligence(int learner, int source);

// Tells the quest scripts which task forces are in orbit of which planets.
void FireInOrbitEvents();
