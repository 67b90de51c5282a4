#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace platform {

// The results that the store's notices carry.
enum class StoreResult : int { Ok = 1, Failed = 2, InvalidValue = 8 };

// What the store answers, each from inside RunCallbacks only. Each may be empty.
struct AchievementEvents {
  std::function<void(StoreResult)> onStatsReceived = {};        // after RequestStats
  std::function<void(StoreResult)> onGlobalStatsReceived = {};  // after RequestGlobalStats
  std::function<void(StoreResult)> onStatsStored = {};          // after Store
  std::function<void()> onAchievementStored = {};  // after Store, for each achievement that is new in the file
};

// The player's achievements and lifetime statistics, kept in a file in his folder. Changes lie in memory until Store.
// There are no other players here, so the global statistics are the player's own.
class AchievementStore {
 public:
  explicit AchievementStore(std::string path);
  ~AchievementStore();
  AchievementStore(const AchievementStore&) = delete;
  AchievementStore& operator=(const AchievementStore&) = delete;

  void SetEvents(AchievementEvents events);
  // Delivers the notices that have come up since the last call.
  void RunCallbacks();

  bool RequestStats();
  bool RequestGlobalStats();

  // Values are 0 and achievements not achieved until they are set.
  std::int64_t GetStat(std::string_view name) const;
  void SetStat(std::string_view name, std::int64_t value);
  bool IsAchieved(std::string_view name) const;
  void SetAchieved(std::string_view name);
  // Tells how far the player is on the way to an achievement. At the maximum it is achieved.
  void ShowProgress(std::string_view name, std::int64_t value, std::int64_t maximum);

  // Writes the file so that a failure leaves the old one whole. False when it could not be written. A file that was
  // damaged is kept beside the new one, with ".damaged" at its end.
  bool Store();

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
