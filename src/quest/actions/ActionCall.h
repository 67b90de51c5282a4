// One action on its way through its handler.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/codes/Technology.h"
#include "foundation/Events.h"
#include "foundation/Text.h"
#include "quest/actions/ScriptValues.h"

class CRace;
class QuorvexActionListener;

// Ends a handler whose script has made a mistake. The mistake has been logged.
struct ActionStopped {};

// Logs what is wrong and ends the handler.
[[noreturn]] void StopAction(const std::string& message);

// What a handler is given. It reads and checks all its parameters first and acts then: whatever begins with "Need" or
// "Check" ends the handler when the value is missing or bad, so that a bad action changes nothing.
struct ActionCall {
  std::shared_ptr<ParameterList> parameters;
  EventManager& events;
  QuorvexActionListener& listener;

  // Optional: silent when it is missing.
  template <class T = std::string>
  std::optional<T> Get(const std::string& name) const {
    return GetParameter<T>(name, *parameters, false);
  }
  // Logged when it is missing, but the handler goes on.
  template <class T = std::string>
  std::optional<T> Expect(const std::string& name) const {
    return GetParameter<T>(name, *parameters, true);
  }
  template <class T = std::string>
  T Need(const std::string& name) const {
    if (std::optional<T> value = Expect<T>(name)) return *value;
    throw ActionStopped();
  }

  // The parameters whose names contain "value", in the order of their names.
  std::vector<std::string> ExpectValues() const;

  CRace& NeedRace(const std::string& name = "race") const;
  u32 NeedPlanet() const;             // "planetId"
  SubSector NeedCell() const;         // "sector", "subSector"
  Technology NeedTechnology() const;  // "techField", "techId"

  // "OnResult" reaches every quest; the id tells whose question it answers.
  void FireResult(const std::string& id, const std::string& result) const;
};

// --- One check for each kind of number that leads into a table

CRace& CheckRace(int race);
u32 CheckPlanet(i64 planetId);
u32 CheckStar(i64 starId);
SubSector CheckCell(int sector, int subSector);
int CheckPlanetPosition(int position);
ResearchField CheckResearchField(int field);
Technology CheckTechnology(int field, int tech);
int CheckRange(const std::string& name, int value, int lowest, int highest);

template <Code C>
C CheckCode(const std::string& name, int value, C first, C last) {
  return C(CheckRange(name, value, int(first), int(last)));
}

// Sets a variable of the quests. An empty name stores nothing.
void Store(const std::string& name, const std::string& value);
