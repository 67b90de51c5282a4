#include "foundation/Random.h"

#include <cmath>
#include <numeric>
#include <random>

#include "foundation/Numbers.h"
#include "foundation/Text.h"

struct Twister::Engine {
  std::mt19937 generator{std::random_device{}()};
};

Twister gameTwister;
Twister looksTwister;

namespace {

u32 simpleState = 1;

}  // namespace

int GameRand() {
  simpleState = simpleState * 1103515245u + 12345u;
  return int(simpleState >> 16 & 32767);
}

void SeedGameRand(u32 seed) {
  simpleState = seed;
}

std::size_t DrawShuffleIndex(std::size_t count) {
  std::size_t draw = std::size_t(GameRand());
  if (count > 32767) draw = draw * 32768 + std::size_t(GameRand());
  return draw % count;
}

Twister::Twister() : engine_(std::make_unique<Engine>()) {}
Twister::~Twister() = default;
void Twister::seed(u32 value) {
  engine_->generator.seed(value);
}
u32 Twister::operator()() {
  return u32(engine_->generator());
}

int RandomInt(int a, int b, Twister& twister) {
  if (a == b) return a;
  const auto [low, high] = std::minmax<i64>({a, b});  // a list: its result holds the values
  const u64 count = u64(high - low + 1), all = u64{1} << 32;
  u64 value = 0;
  // Draws above the last full round would make the small results likelier.
  do value = twister();
  while (value >= all - all % count);
  return int(low + i64(value % count));
}

double RandomFloat(double a, double b, Twister& twister) {
  const auto [low, high] = std::minmax(a, b);
  const double value = low + (high - low) * twister() / 4294967297.0;
  return value < high ? value : std::nextafter(high, low);
}

double RandomPercent(Twister& twister) {
  return RandomFloat(0, 100, twister);
}

std::vector<double> GetWeightShares(std::vector<double> weights) {
  const double total = std::accumulate(weights.begin(), weights.end(), 0.0);
  if (!(total > 0)) return {};
  for (double& weight : weights) weight = std::max<double>(weight / total * 100, FloatEpsilon);
  return weights;
}

std::optional<std::size_t> PickWeightIndex(const std::vector<double>& weights) {
  const std::vector<double> shares = GetWeightShares(weights);
  if (shares.empty()) return std::nullopt;
  std::vector<std::size_t> order(shares.size());
  std::iota(order.begin(), order.end(), std::size_t{0});
  std::stable_sort(order.begin(), order.end(),
                   [&shares](std::size_t a, std::size_t b) { return shares[a] < shares[b]; });
  const double draw = RandomPercent();
  double upper = 0;
  for (const std::size_t index : order) {
    upper += shares[index];
    if (draw < upper) return index;
  }
  return order.back();
}

const std::vector<RandomEventLevel>& RandomEventLevels() {
  static const std::vector<RandomEventLevel> levels = {
      {"NEVER", 0, 0.0}, {"LOW", 1, 2.0}, {"MEDIUM", 2, 4.0}, {"HIGH", 3, 8.0}, {"CONSTANT", 4, 100.0}};
  return levels;
}

const RandomEventLevel& quorvex_helpers::FindPriorityLevel(std::string_view name) {
  const std::string wanted = ToUpperCopy(name);
  for (const RandomEventLevel& level : RandomEventLevels()) {
    if (level.name == wanted) return level;
  }
  return RandomEventLevels().front();
}
