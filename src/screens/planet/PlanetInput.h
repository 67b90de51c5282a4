// Clicks and keys of the planet screen.
#pragma once

void RegisterPlanetScreen();
