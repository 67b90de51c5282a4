// The values that the setup screens work on. They reach the game when the player starts it, opens the opponents or the
// race page; leaving the screens drops them.
#pragma once

#include <array>
#include <string>

#include "data/Records.h"

class CAsh;

// The six settings of a galaxy, in the order of the new game screen.
enum class GalaxySetting { Stars, Anomalies, Scenario, PlanetsPerSystem, HabitablePlanets, SpecialPlanets, count };
constexpr int galaxySettingCount = int(GalaxySetting::count);

struct OpponentSetup {
  int race = 0;
  bool takesPart = true;
  std::string governmentName, homeWorldName;
  // Philosophy, temperament, behaviour and the relation to the player's race: indexes into their text tables.
  std::array<int, 4> values{};
};

struct SetupGrid {
  CodeArray<GalaxySetting, int, galaxySettingCount> galaxy{};
  std::array<OpponentSetup, raceSlots - 1> opponents;
};
extern SetupGrid setupGrid;

void FillNewGameGrid(const CAsh& game);
void FillOpponentsGrid(const CAsh& game);
void CommitGalaxySettings(CAsh& game);
void ApplyOpponentSettings(CAsh& game);

// The text of a setting's value.
std::string GetGalaxySettingText(GalaxySetting setting, int value);
// One step down or up. False at the limit.
bool StepGalaxySetting(GalaxySetting setting, bool up);

// The text of one of an opponent's four values; the highest value is one less than the count.
std::string GetOpponentValueText(int field, int value);
int GetOpponentValueCount(int field);

constexpr int missionRaces[] = {rezidivRace, rivozadRace};  // the missions can't do without them

// The sides that the missions need take part, and the game begins as their story does.
void RequireMissionRaces(CAsh& game);

bool IsSwitchedOn(const CAsh& game, const char* key);
