// How the rules and the screens tell scripts what happened.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

// Names and values; those without a value are left out.
using EventValues = std::vector<std::pair<const char*, std::optional<std::string>>>;

// Delivers a quest event with these parameters. A script's mistake is logged and the turn goes on.
void FireRaceEvent(const char* event, const EventValues& values = {});
