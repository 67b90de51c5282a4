// The values of scripts are texts. How they are read from an action's parameters and from the quests' variables, and
// how they compare.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Guid.h"

class ParameterList;

// For std::string, int, unsigned, float, bool and IntRect. Nothing when the parameter is missing or empty, or begins
// with a variable that has no value. A text that is no number reads as 0, and is logged also without report.
template <class T>
std::optional<T> GetParameter(const std::string& name, const ParameterList& parameters, bool report = true,
                              bool resolve = true);
std::optional<GUID> GetGuidParameter(const std::string& name, const ParameterList& parameters, bool report);

std::string GetQuestGlobal(const std::string& name, bool reportMissing);

// True for a race of this game, also a defeated one.
bool ValidateRaceId(int raceId, bool report);
bool ValidateTechnology(int field, int tech);  // reports

// As numbers when the first text is one, else as texts.
bool ValueLessThan(const std::string& a, const std::string& b);
bool ValueEquals(const std::string& a, const std::string& b);
// The criterion is a value, with ">" or "<" in front or without.
bool CompareValues(const std::string& value, const std::string& criterion);

bool HasQuestItemNamed(const std::string& locationKey, const std::string& itemType, const std::string& itemName);

double ReadDouble(const std::string& text);
std::string DoubleToStringTrimmed(double value);

// The pieces between commas, without the blanks that the actions' own lists have behind theirs.
std::vector<std::string> SplitScriptList(const std::string& text);

// Empty, and logged, for a path that leads out of the game's folders.
std::string SafeImagePath(const std::string& path);
