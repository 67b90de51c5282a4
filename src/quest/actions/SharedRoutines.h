// Small routines that several script actions share.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "data/codes/Climate.h"
#include "foundation/Ids.h"
#include "foundation/Random.h"

class ParameterList;

// To "Logs/questLog.txt", after a parameter was found missing or invalid.
void DumpParameterList(const ParameterList& parameters);

// The ships of the first one's owner join its task force, as far as that has room; task forces left without ships go.
// The result counts those that stay outside.
std::size_t GatherShips(const std::vector<u32>& ships);

// Names the ships' task forces on the screens. A ship without one changes nothing.
void SetDisplayNames(const std::vector<u32>& ships, const std::string& name);

// Whether a planet is its owner's capital, and whose capitals a star system has.
bool IsCapital(u32 planetId);
std::vector<int> FindCapitalOwners(u32 starId);

// Of a list that isn't empty.
template <class T>
T PickAtRandom(const std::vector<T>& list) {
  return list[list.size() > 1 ? std::size_t(RandomInt(0, int(list.size()) - 1)) : 0];
}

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
