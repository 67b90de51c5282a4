// The player's race on one screen: its two names and its first special ability can be changed, the rest is shown.
// No menu leads here; the pages of the race window have taken its place.
#pragma once

void RegisterCustomizeRaceScreen();
