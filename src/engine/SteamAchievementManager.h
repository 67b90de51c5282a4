// The player's achievements and lifetime statistics. Game code only sets an achievement or counts a statistic up; the
// manager carries the values to and from the achievement store, tells it of progress toward the big collections, and
// gives the four achievements for research at the end of a turn.
#pragma once

#include <map>
#include <string>

#include "foundation/Ids.h"
#include "platform/AchievementStore.h"

class SteamAchievementManager {
 public:
  // The one of the game. Its values lie in the player's folder.
  static SteamAchievementManager& Instance();

  explicit SteamAchievementManager(const std::string& path);
  ~SteamAchievementManager();
  SteamAchievementManager(const SteamAchievementManager&) = delete;
  SteamAchievementManager& operator=(const SteamAchievementManager&) = delete;

  // Once a frame: takes what the store answers and writes what has changed.
  void Update();

  bool SetAchievement(const std::string& name);  // true when it is stored
  void IncrementStat(const std::string& name);
  i64 GetStat(const std::string& name) const;

 private:
  void OnStatsReceived(platform::StoreResult result);
  void OnStatsStored(platform::StoreResult result);
  void OnTurnEnded();
  void ReadStats();

  platform::AchievementStore store;
  std::map<std::string, i64> statistics;
  bool statsReceived = false, changed = false;
};
