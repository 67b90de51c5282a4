// Random draws. Two generators drive the game's rules, and each rule names the one it means; a third one serves sparks,
// particles and other looks, so that drawing never changes the game.
#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "foundation/Ids.h"

// --- The simple generator

// 0 to 32767.
int GameRand();
void SeedGameRand(u32 seed);

// A draw from 0 to count - 1 for ShuffleWithRand.
std::size_t DrawShuffleIndex(std::size_t count);

// The shuffle of ship orders.
template <class T>
void ShuffleWithRand(std::vector<T>& list) {
  for (std::size_t i = 1; i < list.size(); ++i) std::swap(list[i], list[DrawShuffleIndex(i + 1)]);
}

// --- The shared generator

// A Mersenne twister, seeded from the system at program start.
class Twister {
 public:
  using result_type = u32;

  Twister();
  ~Twister();
  static constexpr u32 min() { return 0; }
  static constexpr u32 max() { return 0xffffffff; }
  void seed(u32 value);
  u32 operator()();

 private:
  struct Engine;
  std::unique_ptr<Engine> engine_;
};

extern Twister gameTwister;
extern Twister looksTwister;

// Both ends included.
int RandomInt(int a, int b, Twister& twister = gameTwister);

// Never the upper end.
double RandomFloat(double a, double b, Twister& twister = gameTwister);
double RandomPercent(Twister& twister = gameTwister);

// --- Weighted choice

template <class T>
using WeightedList = std::vector<std::pair<double, T>>;

// The weights as percentages of their total. Entries without weight keep a tiny share; empty when the total is not
// above 0.
std::vector<double> GetWeightShares(std::vector<double> weights);

// Index of the drawn weight.
std::optional<std::size_t> PickWeightIndex(const std::vector<double>& weights);

template <class T>
std::vector<double> GetWeights(const WeightedList<T>& list) {
  std::vector<double> weights;
  for (const auto& entry : list) weights.push_back(entry.first);
  return weights;
}

// False, with the item untouched, when there is nothing to choose.
template <class T>
bool WeightedRandomPick(const WeightedList<T>& list, T& item) {
  const std::optional<std::size_t> index = PickWeightIndex(GetWeights(list));
  if (index) item = list[*index].second;
  return index.has_value();
}

// The chance that a draw gives the item.
template <class T>
double WeightedChancePercent(const WeightedList<T>& list, const std::type_identity_t<T>& item) {
  const std::vector<double> shares = GetWeightShares(GetWeights(list));
  double sum = 0;
  for (std::size_t i = 0; i < shares.size(); ++i) {
    if (list[i].second == item) sum += shares[i];
  }
  return sum;
}

// Whether no other item weighs more. Ties count as top.
template <class T>
bool IsTopWeighted(const WeightedList<T>& list, const std::type_identity_t<T>& item) {
  const auto weightOf = [&list](const T& wanted) {
    double sum = 0;
    for (const auto& [weight, candidate] : list) sum += candidate == wanted ? weight : 0;
    return sum;
  };
  const double own = weightOf(item);
  return std::all_of(list.begin(), list.end(), [&](const auto& entry) { return weightOf(entry.second) <= own; });
}

// Map key for the half-open range from lower to upper. A point p is looked up as (p, p).
template <class T>
struct RangeKey {
  T lower, upper;
  friend bool operator<(const RangeKey& a, const RangeKey& b) { return a.lower < b.lower && a.upper <= b.lower; }
};

// --- Frequencies of random events

struct RandomEventLevel {
  std::string name;
  int index;
  double value;
};

const std::vector<RandomEventLevel>& RandomEventLevels();

namespace quorvex_helpers {

// By name, in any letter case; the first level for an unknown one.
const RandomEventLevel& FindPriorityLevel(std::string_view name);

}  // namespace quorvex_helpers
