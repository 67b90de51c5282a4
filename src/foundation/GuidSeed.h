#pragma once

#include <string_view>

// From then on NewGuid gives the same row for the same text. For tests: the quests walk their ships in the order of
// their GUIDs. Who loads a game needs another text than the one who made it.
void SeedGuids(std::string_view text);
