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

template <typename Value>
bool Mend(Value& value, bool isSound, Value mended) {
  if (!isSound) value = mended;
  return !isSound;
}

}  // namespace

bool MendRaceDetails(RACE& race) {
  bool changed = false;
  for (const auto& [number, first, last] : codeRanges) {
    if (number.Get(race) >= first && number.Get(race) <= last) continue;
    number.Set(race, first);
    changed = true;
  }
  for (const Aptitude& aptitude : aptitudes)
    changed |= Mend(race.*aptitude.value, race.*aptitude.value <= mostAptitude, mostAptitude);
  for (const auto& [figure, most] : limits) changed |= Mend(race.*figure, race.*figure <= most, most);
  for (Relation& relation : race.startingRelations) changed |= Mend(relation, IsRelation(relation), Relation::Unknown);
  for (Ability& ability : race.specialAbilities)
    changed |= Mend(ability, ability <= Ability::Repulsive || ability == Ability::None, Ability::None);
  return changed;
}
