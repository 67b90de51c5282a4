// Small routines that several script actions share.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "data/codes/Climate.h"
#include "foundation/Ids.h"

class ParameterList;

// To "Logs/questLog.txt", after a parameter was found missing or invalid.
void DumpParameterList(const ParameterList& parameters);

// The ships join the task force of the first one, as far as it has room; task forces left without ships go.
void GatherShips(const std::vector<u32>& ships);

// Names the ships' task forces on the screens. A ship without one changes nothing.
void SetDisplayNames(const std::vector<u32>& ships, const std::string& name);

// Values by race. The highest and the lowest are the first such entry; an empty map has none.
using RaceValues = std::map<int, int>;
RaceValues MakeRaceValues(const std::vector<std::string>& races, const std::function<bool(int)>& isValidRace);
RaceValues::const_iterator FindHighest(const RaceValues& values);
RaceValues::const_iterator FindLowest(const RaceValues& values);
int SumValues(const RaceValues& values);

// Conditions on an id; a candidate must meet all, tested in order.
using Condition = std::function<bool(u32)>;
bool MeetsAll(const std::vector<Condition>& conditions, u32 id);

Condition IsShipOfAnotherRace(int race);
Condition IsNoHomeworld();
Condition IsNoGasGiant();
Condition IsOfClimate(Climate climate);
