// How the rules and the screens tell scripts what happened.
#pragma once

#include <initializer_list>
#include <string>
#include <utility>

// Delivers a quest event with these parameters. A script's mistake is logged and the turn goes on.
void FireRaceEvent(const char* event, std::initializer_list<std::pair<const char*, std::string>> parameters);
