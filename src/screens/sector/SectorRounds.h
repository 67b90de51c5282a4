// The tactical rounds while the sector screen shows them.
#pragma once

// False while they fly by, true when they wait for the player or for something that is being shown.
bool RunSectorRounds();
