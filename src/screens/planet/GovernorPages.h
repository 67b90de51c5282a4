// What the colony governor may do: for one colony, in the list below its buildings, and for all, in a window of its
// own.
#pragma once

void RegisterGovernorPages();
