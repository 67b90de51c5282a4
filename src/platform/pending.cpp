// Declared, not built yet.
#include "platform/AchievementStore.h"

namespace platform {

// AchievementStore
struct AchievementStore::Impl {};
AchievementStore::AchievementStore(std::string) {}
AchievementStore::~AchievementStore() = default;
void AchievementStore::SetEvents(AchievementEvents) {}
void AchievementStore::RunCallbacks() {}
bool AchievementStore::RequestStats() {
  return false;
}
bool AchievementStore::RequestGlobalStats() {
  return false;
}
std::int64_t AchievementStore::GetStat(std::string_view) const {
  return 0;
}
void AchievementStore::SetStat(std::string_view, std::int64_t) {}
bool AchievementStore::IsAchieved(std::string_view) const {
  return false;
}
void AchievementStore::SetAchieved(std::string_view) {}
void AchievementStore::ShowProgress(std::string_view, std::int64_t, std::int64_t) {}
bool AchievementStore::Store() {
  return false;
}

}  // namespace platform
