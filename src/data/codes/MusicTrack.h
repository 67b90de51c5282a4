// The pieces of music that a screen can ask for.
#pragma once

#include <optional>

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class MusicTrack : i32 {
  None = -1,
  Theme = 1,
  Ambience,  // two pieces in turn
  Combat,
  Credits,
  NewsStinger,
  NewsBackground,
  Lab,
  LabAmbience,
  FirstCombatAmbience = 10,
  SecondCombatAmbience,
  FirstRaceTheme,  // one for each race slot from here on
};

constexpr MusicTrack ThemeOfRace(int race) {
  return static_cast<MusicTrack>(ToNumber(MusicTrack::FirstRaceTheme) + race);
}

// Nothing for a track that is no race's theme.
constexpr std::optional<int> RaceOfTheme(MusicTrack track) {
  if (track < MusicTrack::FirstRaceTheme || track >= ThemeOfRace(raceSlots)) return std::nullopt;
  return ToNumber(track) - ToNumber(MusicTrack::FirstRaceTheme);
}
