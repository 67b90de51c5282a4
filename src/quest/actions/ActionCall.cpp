#include "quest/actions/ActionCall.h"

#include "app/CAsh.h"
#include "galaxy/Places.h"
#include "quest/QuestManager.h"
#include "quest/ScriptCalls.h"
#include "race/RaceNames.h"

namespace {

i64 CheckBetween(const std::string& name, i64 value, i64 lowest, i64 highest) {
  if (value >= lowest && value <= highest) return value;
  StopAction(FormatString("Invalid %1% '%2%', expected %3% to %4%", name, ToString(value), ToString(lowest),
                          ToString(highest)));
}

}  // namespace

void StopAction(const std::string& message) {
  LogScriptError(message);
  throw ActionStopped();
}

std::vector<std::string> ActionCall::ExpectValues() const {
  std::vector<std::string> values;
  for (const auto& [name, text] : *parameters) {
    if (name.find("value") == std::string::npos) continue;
    if (std::optional<std::string> value = Expect(name)) values.push_back(std::move(*value));
  }
  return values;
}

CRace& ActionCall::NeedRace(const std::string& name) const {
  return CheckRace(quorvex_helpers::ParseRaceParameter(Need(name)));
}

u32 ActionCall::NeedPlanet() const {
  return CheckPlanet(Need<int>("planetId"));
}

SubSector ActionCall::NeedCell() const {
  const int sector = Need<int>("sector");
  return CheckCell(sector, Need<int>("subSector"));
}

Technology ActionCall::NeedTechnology() const {
  const int field = Need<int>("techField");
  return CheckTechnology(field, Need<int>("techId"));
}

void ActionCall::FireResult(const std::string& id, const std::string& result) const {
  auto answer = std::make_shared<ParameterList>();
  answer->SetRaw("id", id);
  answer->SetRaw("result", result);
  FireQuestEvent(events, "OnResult", answer);
}

CRace& CheckRace(int race) {
  if (!ValidateRaceId(race, true)) throw ActionStopped();
  return *pAsh->races[race];
}

u32 CheckPlanet(i64 planetId) {
  return u32(CheckBetween("planetId", planetId, 1, pAsh->planetCount));
}

u32 CheckStar(i64 starId) {
  return u32(CheckBetween("starId", starId, 1, pAsh->starCount));
}

SubSector CheckCell(int sector, int subSector) {
  if (GetCellIndex(u32(sector), u32(subSector)) < 0) {
    StopAction(FormatString("Invalid sector '%1%' or subSector '%2%'", ToString(sector), ToString(subSector)));
  }
  return {u32(sector), u32(subSector)};
}

int CheckPlanetPosition(int position) {
  constexpr int lastPosition = 42;  // those behind the ninth are always empty
  return CheckRange("planetPosition", position, 1, lastPosition);
}

ResearchField CheckResearchField(int field) {
  return CheckCode("techField", field, allResearchFields.front(), allResearchFields.back());
}

Technology CheckTechnology(int field, int tech) {
  if (!ValidateTechnology(field, tech)) throw ActionStopped();
  return {ResearchField(field), tech};
}

int CheckRange(const std::string& name, int value, int lowest, int highest) {
  return int(CheckBetween(name, value, lowest, highest));
}

void Store(const std::string& name, const std::string& value) {
  pAsh->questManager->SetGlobal(name, value);
}
