#pragma once

// Tells the quest scripts which task forces are in orbit of which planets.
void FireInOrbitEvents();
