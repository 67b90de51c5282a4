#include "race/RaceDetails.h"

#include <algorithm>
#include <cstring>
#include <istream>
#include <ostream>

#include "data/races/Aptitudes.h"
#include "data/races/RaceLimits.h"
#include "data/races/RaceNumber.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"

namespace {

// The saved values in the order of the file; advancedRace, the last one, is younger than the others.
template <class Record, class Visitor>
void VisitValues(Record& race, Visitor visit) {
  auto& levels = race.startingBuildingLevels;
  visit(race.starClass);
  visit(race.planetType);
  visit(race.planetSize);
  visit(race.positionFromTheSun);
  visit(race.resourceLevel);
  visit(race.numberOfPlanetsInSystem);
  for (auto& relation : race.startingRelations) visit(relation);
  visit(race.morale);
  visit(race.farmingAptitude);
  visit(race.industryAptitude);
  visit(race.researchAptitude);
  visit(race.governmentType);
  visit(race.groundCombat);
  visit(race.boardingCombat);
  visit(race.finance);
  visit(race.treasury);
  visit(race.auxStartValue);
  visit(race.startingPollution);
  visit(race.startingPopulation);
  visit(race.populationGrowthRate);
  visit(race.shipAttack);
  visit(race.shipDefense);
  visit(race.startingTechLevel);
  visit(race.tradeAptitude);
  visit(levels[0]);
  visit(race.additionalColonies);
  visit(race.workforce);
  visit(race.farmers);
  visit(race.workers);
  visit(race.scientists);
  for (int i = 1; i < 6; ++i) visit(levels[i]);
  visit(race.groundTroops);
  visit(race.philosophy);
  visit(race.temperament);
  visit(race.behaviour);
  for (auto& ability : race.specialAbilities) visit(ability);
  visit(race.missileBase);
  visit(race.beamDefense);
  visit(race.barracks);
  visit(race.stargate);
  visit(race.station);
  visit(race.shipyard);
}

bool IsLike(const RACE& race, const RACE& other) {
  return race.name == other.name && race.specialAbilities == other.specialAbilities &&
         std::ranges::all_of(aptitudes,
                             [&](const Aptitude& aptitude) { return race.*aptitude.value == other.*aptitude.value; });
}

// A race as files before 0.0.4.52 have it. What they lack stays as the template has it.
constexpr std::size_t oldRecordSize = 708;

struct OldValue {
  int offset;
  RaceNumber field;
  u32 factor;
};

constexpr OldValue oldValues[] = {
    {256, &RACE::starClass, 1},
    {260, &RACE::planetType, 1},
    {264, &RACE::planetSize, 1},
    {268, &RACE::positionFromTheSun, 1},
    {272, &RACE::resourceLevel, 1},
    {276, &RACE::numberOfPlanetsInSystem, 1},
    {376, &RACE::morale, 10},
    {380, &RACE::farmingAptitude, 10},
    {384, &RACE::industryAptitude, 10},
    {388, &RACE::researchAptitude, 10},
    {392, &RACE::governmentType, 1},
    {396, &RACE::groundCombat, 10},
    {400, &RACE::boardingCombat, 1},
    {408, &RACE::finance, 10},
    {416, &RACE::auxStartValue, 1},
    {428, &RACE::startingPollution, 1},
    {436, &RACE::startingPopulation, 1},
    {440, &RACE::populationGrowthRate, 1},
    {452, &RACE::shipAttack, 10},
    {456, &RACE::shipDefense, 10},
    {472, &RACE::startingTechLevel, 1},
    {488, &RACE::tradeAptitude, 10},
    {644, &RACE::additionalColonies, 1},
    {648, &RACE::workforce, 1},
    {652, &RACE::farmers, 1},
    {656, &RACE::workers, 1},
    {660, &RACE::scientists, 1},
    {684, &RACE::groundTroops, 1},
    {692, &RACE::philosophy, 1},
    {696, &RACE::temperament, 1},
    {700, &RACE::behaviour, 1},
};

void ReadOldRecord(const char* record, RACE& race) {
  const auto valueAt = [&](int offset) {
    u32 value = 0;
    std::memcpy(&value, record + offset, sizeof value);
    return value;
  };
  race.governmentName = ReadTextBytes(record, 64);
  race.homeWorldName = ReadTextBytes(record + 192, 64);
  for (const OldValue& value : oldValues) value.field.Set(race, valueAt(value.offset) * value.factor);
  for (int i = 0; i < raceSlots; ++i) race.startingRelations[i] = Relation(valueAt(284 + 4 * i));
  race.treasury = i32(valueAt(412));
  race.startingBuildingLevels[0] = valueAt(536);
  for (int i = 1; i < 6; ++i) race.startingBuildingLevels[i] = valueAt(660 + 4 * i);
  race.specialAbilities[0] = Ability(valueAt(704));
}

}  // namespace

void CopyRaceDetails(RACE& target, const RACE& source) {
  target = source;
}

void DropForeignDescription(int race) {
  const RaceTemplate* standard = FindStandardTemplate(GetRaceTemplates(), race);
  if (standard && !IsLike(raceDefinitions[race], *standard->race)) raceDefinitions[race].description.clear();
}

void SaveRaceDetails(std::ostream& out) {
  for (const RACE& race : raceDefinitions) {
    for (const std::string* text : {&race.governmentName, &race.name, &race.namePlural, &race.homeWorldName}) {
      WriteString(out, *text);
    }
    VisitValues(race, [&](const auto& value) { WriteValue(out, value); });
    WriteValue(out, race.advancedRace);
  }
}

void LoadRaceDetails(std::istream& in, const GameVersion& version, const void* oldBlock) {
  for (int slot = 0; slot < raceSlots; ++slot) {
    RACE& race = raceDefinitions[slot];
    if (const RaceTemplate* standard = FindStandardTemplate(GetRaceTemplates(), slot))
      CopyRaceDetails(race, *standard->race);
    if (version < GameVersion{0, 0, 4, 52}) {
      if (oldBlock) ReadOldRecord(static_cast<const char*>(oldBlock) + oldRecordSize * slot, race);
      MendRaceDetails(race);
      continue;
    }
    for (std::string* text : {&race.governmentName, &race.name, &race.namePlural, &race.homeWorldName}) {
      ReadString(in, *text);
    }
    VisitValues(race, [&](auto& value) { ReadValue(in, value); });
    if (version >= GameVersion{1, 0, 0, 80}) ReadValue(in, race.advancedRace);
    MendRaceDetails(race);
  }
}
