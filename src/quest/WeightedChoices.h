// The lists of choices that scripts write: "a, b{3}, c{0.5}" are names with their weights, 1 where none is given.
#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "foundation/Random.h"

using WeightUpdates = std::map<std::string, double>;
using ChoiceList = std::vector<std::pair<std::string, double>>;
using PickList = WeightedList<std::string>;
using ChoiceIntervals = std::map<RangeKey<double>, std::string>;

// Takes all from the first "{" to the last "}" out of the item, and gives what stood between them.
std::string TakeBraces(std::string& item);

// New weights by name; an item without a weight cancels its choice.
WeightUpdates ParseWeightUpdates(const std::vector<std::string>& items);

// Choices without weight are left out.
ChoiceList ParseWeightedChoices(const std::vector<std::string>& items, const WeightUpdates& updates);

// Makes the weights percentages of the total, which is above 0. None becomes quite nothing.
void NormalizeChoiceWeights(PickList& list, double total);

// The list's percentages end to end, from 0.
ChoiceIntervals BuildChoiceIntervals(const PickList& list);
