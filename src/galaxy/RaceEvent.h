// How the rules and the screens tell scripts what happened.
#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

// A name and a value; one without a value is left out.
using EventValue = std::pair<const char*, std::optional<std::string>>;
using EventValues = std::vector<EventValue>;

// Delivers a quest event with these parameters. A script's mistake is logged and the turn goes on.
void FireRaceEvent(const char* event, std::span<const EventValue> values = {});
inline void FireRaceEvent(const char* event, std::initializer_list<EventValue> values) {
  FireRaceEvent(event, std::span(values));
}
