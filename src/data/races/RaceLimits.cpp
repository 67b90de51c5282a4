#include "data/races/RaceLimits.h"

#include <algorithm>

#include "data/races/Aptitudes.h"
#include "data/races/RaceNumber.h"

namespace {

struct Range {
  RaceNumber number;
  u32 first, last;
};

constexpr Range codeRanges[] = {
    {&RACE::philosophy, 0, ToNumber(Philosophy::Technologist)},
    {&RACE::temperament, 0, ToNumber(Temperament::Aggressive)},
    {&RACE::behaviour, 0, ToNumber(Behaviour::Social)},
    {&RACE::governmentType, 0, ToNumber(Government::Unification)},
    {&RACE::planetType, ToNumber(Climate::Terran), ToNumber(Climate::Desert)},
    {&RACE::starClass, ToNumber(StarType::O), ToNumber(StarType::NeutronStar)},
    {&RACE::planetSize, 1, 4},
    {&RACE::resourceLevel, 0, 3},
    {&RACE::populationGrowthRate, 0, 2},
};

struct Limit {
  u32 RACE::*figure;
  u32 most;
};

// Generous, for mods: ten times and more of what the game's own races have.
constexpr u32 mostAptitude = 1000, mostPeople = 100000000;
constexpr Limit limits[] = {
    {&RACE::startingPopulation, mostPeople},
    {&RACE::groundTroops, mostPeople},
    {&RACE::startingPollution, 9999999},
    {&RACE::startingTechLevel, highestSavedLevel},
    {&RACE::workforce, 100},
    {&RACE::farmers, 100},
    {&RACE::workers, 100},
    {&RACE::scientists, 100},
};

}  // namespace

void MendRaceDetails(RACE& race) {
  for (const auto& [number, first, last] : codeRanges) {
    if (number.Get(race) < first || number.Get(race) > last) number.Set(race, first);
  }
  for (const Aptitude& aptitude : aptitudes) race.*aptitude.value = std::min(race.*aptitude.value, mostAptitude);
  for (const auto& [figure, most] : limits) race.*figure = std::min(race.*figure, most);
  for (Relation& relation : race.startingRelations) {
    if (!IsRelation(relation)) relation = Relation::Unknown;
  }
  for (Ability& ability : race.specialAbilities) {
    if (ability > Ability::Repulsive) ability = Ability::None;
  }
}
