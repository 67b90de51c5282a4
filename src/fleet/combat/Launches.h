// Craft that leave a ship in battle: missiles that carry a shot, and squadrons of fighters.
#pragma once

// The rest of a launch that nobody watches.
void FinishFighterLaunch();
