#include "engine/SteamAchievementManager.h"

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"

namespace {

constexpr const char* statisticNames[] = {
    "stat_gameLaunched",
    "stat_overallShipsDestroyed",
    "stat_overallShipsBuilt",
    "stat_overallShipsScrapped",
    "stat_overallPlanetsColonized",
    "stat_overallMaxedTechLevels",
    "stat_overallMillionCreditsGivenInTribute",
    "stat_overallMillionCreditsReceivedInTribute",
    "stat_overallYearsPlayed",
    "stat_overallSystemsExplored",
    "stat_overallPlanetsSurveyed",
    "stat_overallPlanetsInvaded",
    "stat_overallDevudoShipsDestroyed",
    "stat_overallRuzoruvShipsDestroyed",
    "stat_overallDuduvoShipsDestroyed",
    "stat_overallHarkanShipsDestroyed",
    "stat_overallHumanShipsDestroyed",
    "stat_overallKamzakShipsDestroyed",
    "stat_overallRezidivShipsDestroyed",
    "stat_overallVudazizShipsDestroyed",
    "stat_overallLezgoonShipsDestroyed",
    "stat_overallDoveviShipsDestroyed",
    "stat_overallRivozadShipsDestroyed",
};

// Every step on the way to the maximum is told to the store, which gives the achievement there.
struct Collection {
  const char *statistic, *achievement;
  i64 first, step, maximum;
};
constexpr Collection collections[] = {
    {"stat_overallShipsBuilt", "ach_starkApprentice", 25, 25, 100},
    {"stat_overallPlanetsColonized", "ach_livingstonIPresume", 25, 25, 100},
    {"stat_overallShipsScrapped", "ach_remnantRecycler", 25, 25, 100},
    {"stat_overallShipsScrapped", "ach_junkyardCentral", 100, 100, 500},
    {"stat_overallShipsBuilt", "ach_shipyardGuru", 250, 250, 1000},
    {"stat_overallPlanetsColonized", "ach_GalactusIsFull", 250, 250, 1000},
    {"stat_overallYearsPlayed", "ach_allCantinasKnowYou", 250, 250, 1000},
    {"stat_overallYearsPlayed", "ach_spawningSpaceLegs", 1000, 1000, 10000},
    {"stat_overallYearsPlayed", "ach_vetGalaxyHopper", 10000, 10000, 100000},
};

struct ResearchAchievement {
  int technologies;  // at the highest level
  const char* achievement;
};
constexpr ResearchAchievement researchAchievements[] = {
    {1, "ach_itAssociate"}, {10, "ach_spaceMechanic"}, {40, "ach_techHead"}, {80, "ach_madProfessor"}};

void LogStore(std::string_view text) {
  WriteLog(logs::achievements, text, true);
}

}  // namespace

SteamAchievementManager& SteamAchievementManager::Instance() {
  static SteamAchievementManager manager(CombinePath(GetUserDataFolder(), "achievements.txt"));
  return manager;
}

SteamAchievementManager::SteamAchievementManager(const std::string& path) : store(path) {
  for (const char* name : statisticNames) statistics[name] = 0;
  platform::AchievementEvents events;
  events.onStatsReceived = [this](platform::StoreResult result) { OnStatsReceived(result); };
  events.onStatsStored = [this](platform::StoreResult result) { OnStatsStored(result); };
  events.onAchievementStored = [] { LogStore("Achivements stored"); };
  // Nothing shows the figures of all players, so only their arrival is noted.
  events.onGlobalStatsReceived = [](platform::StoreResult result) {
    LogStore(result == platform::StoreResult::Ok
                 ? std::string("Received global stats and achievements")
                 : FormatString("RequestGlobalStats - failed: %1%", ToString(int(result))));
  };
  store.SetEvents(std::move(events));
  if (store.RequestStats()) store.RequestGlobalStats();
  InitAppSignals().turnEnded.Connect(this, [this](unsigned) { OnTurnEnded(); });
}

SteamAchievementManager::~SteamAchievementManager() {
  InitAppSignals().turnEnded.Disconnect(this);
}

void SteamAchievementManager::Update() {
  store.RunCallbacks();
  if (!changed || !statsReceived) return;
  changed = false;
  for (const auto& [name, value] : statistics) store.SetStat(name, value);
  store.Store();
}

bool SteamAchievementManager::SetAchievement(const std::string& name) {
  if (store.IsAchieved(name)) return true;
  store.SetAchieved(name);
  return store.Store();
}

void SteamAchievementManager::IncrementStat(const std::string& name) {
  auto found = statistics.find(name);
  if (found == statistics.end()) {
    LogStore(FormatString("Stat %1% could not be found to increment", name));
    return;
  }
  i64 value = ++found->second;
  changed = true;
  for (const Collection& c : collections) {
    if (name == c.statistic && value >= c.first && value <= c.maximum && value % c.step == 0) {
      store.ShowProgress(c.achievement, value, c.maximum);
    }
  }
}

i64 SteamAchievementManager::GetStat(const std::string& name) const {
  auto found = statistics.find(name);
  return found == statistics.end() ? 0 : found->second;
}

void SteamAchievementManager::OnStatsReceived(platform::StoreResult result) {
  if (result != platform::StoreResult::Ok) {
    LogStore(FormatString("RequestStats - failed: %1%", ToString(int(result))));
    return;
  }
  LogStore("Received stats and achievements");
  ReadStats();
  if (statsReceived) return;
  statsReceived = true;
  IncrementStat("stat_gameLaunched");
}

void SteamAchievementManager::OnStatsStored(platform::StoreResult result) {
  if (result == platform::StoreResult::Ok) {
    LogStore("StatsStored");
  } else if (result == platform::StoreResult::InvalidValue) {
    LogStore("StoreStats - some failed to validate");
    ReadStats();
  } else {
    LogStore(FormatString("StatsStored - failed: %1%", ToString(int(result))));
  }
}

void SteamAchievementManager::ReadStats() {
  for (auto& [name, value] : statistics) value = store.GetStat(name);
}

void SteamAchievementManager::OnTurnEnded() {
  constexpr int highestLevel = 10;
  if (!pAsh || !pAsh->races[pAsh->playerRaceId]) return;
  int count = 0;
  for (const ResearchField field : allResearchFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      count += GetTechRecord({field, tech}).level[pAsh->playerRaceId] >= highestLevel;
    }
  }
  for (const ResearchAchievement& a : researchAchievements) {
    if (count >= a.technologies) SetAchievement(a.achievement);
  }
}
