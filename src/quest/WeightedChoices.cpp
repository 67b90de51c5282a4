#include "quest/WeightedChoices.h"

#include <algorithm>
#include <optional>

#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"

namespace {

std::optional<float> TakeWeight(std::string& item) {
  const std::string group = TakeBraces(item);
  float weight = 0;
  return IsNumeric(group) && ReadNumber(group, weight) ? std::optional(weight) : std::nullopt;
}

}  // namespace

std::string TakeBraces(std::string& item) {
  const std::size_t first = item.find('{'), last = item.rfind('}');
  if (first == std::string::npos || last == std::string::npos || last < first + 2) return {};
  std::string inside = item.substr(first + 1, last - first - 1);
  item.erase(first, last + 1 - first);
  return inside;
}

WeightUpdates ParseWeightUpdates(const std::vector<std::string>& items) {
  WeightUpdates updates;
  for (const std::string& text : items) {
    std::string item = quorvex_helpers::ReplaceScriptVariables(TrimmedString(text));
    const double weight = TakeWeight(item).value_or(0);
    updates[item] = weight;
  }
  return updates;
}

ChoiceList ParseWeightedChoices(const std::vector<std::string>& items, const WeightUpdates& updates) {
  ChoiceList choices;
  for (std::string item : items) {
    double weight = TakeWeight(item).value_or(1);
    TrimString(item);
    if (const auto update = updates.find(item); update != updates.end()) weight = update->second;
    if (weight > FloatEpsilon) choices.emplace_back(item, weight);
  }
  return choices;
}

void NormalizeChoiceWeights(PickList& list, double total) {
  for (auto& [weight, name] : list) weight = std::max<double>(weight / total * 100, FloatEpsilon);
}

ChoiceIntervals BuildChoiceIntervals(const PickList& list) {
  ChoiceIntervals intervals;
  double bound = 0;
  for (const auto& [weight, name] : list) {
    const double upper = bound + std::max<double>(weight, FloatEpsilon);
    intervals[{bound, upper}] = name;
    bound = upper;
  }
  return intervals;
}
