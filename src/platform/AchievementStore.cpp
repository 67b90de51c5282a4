#include "platform/AchievementStore.h"

#include <charconv>
#include <filesystem>
#include <set>
#include <utility>
#include <vector>

#include "platform/Paths.h"

namespace platform {
namespace {

// Names with blanks or line breaks would not come back from the file, so there is nothing under them.
bool IsName(std::string_view name) {
  return !name.empty() && name.find_first_of(" \r\n") == std::string_view::npos;
}

}  // namespace

// The file has a line for each thing that isn't 0: "stat NAME VALUE" or "achievement NAME".
struct AchievementStore::Impl {
  std::string path;
  AchievementEvents events;
  std::vector<std::function<void()>> notices;
  std::map<std::string, std::int64_t, std::less<>> stats;
  std::set<std::string, std::less<>> achievements, storedAchievements;
  bool isReadable = true;  // or missing
  bool isDamaged = false;

  void Read();
  bool ReadLine(std::string_view line);
  std::string Write() const;
};

bool AchievementStore::Impl::ReadLine(std::string_view line) {
  const std::size_t afterKind = line.find(' ');
  if (afterKind == std::string_view::npos) return false;
  const std::string_view kind = line.substr(0, afterKind), rest = line.substr(afterKind + 1);
  const std::size_t afterName = rest.find(' ');
  const std::string name(rest.substr(0, afterName));
  if (name.empty()) return false;
  if (kind == "achievement" && afterName == std::string_view::npos) return achievements.insert(name).second;
  if (kind != "stat" || afterName == std::string_view::npos) return false;
  std::int64_t value = 0;
  const auto [end, error] = std::from_chars(rest.data() + afterName + 1, rest.data() + rest.size(), value);
  if (error != std::errc() || end != rest.data() + rest.size()) return false;
  stats[name] = value;
  return true;
}

void AchievementStore::Impl::Read() {
  std::string text;
  std::error_code error;
  if (!ReadWholeFile(path, text)) {
    isReadable = !std::filesystem::exists(ResolvePath(path), error) && !error;
    return;
  }
  // A broken line costs only itself.
  for (std::size_t begin = 0; begin < text.size();) {
    const std::size_t end = text.find('\n', begin);
    if (!ReadLine(std::string_view(text).substr(begin, end - begin)) || end == std::string::npos) isDamaged = true;
    if (end == std::string::npos) break;
    begin = end + 1;
  }
  storedAchievements = achievements;
}

std::string AchievementStore::Impl::Write() const {
  std::string text;
  for (const auto& [name, value] : stats)
    if (value != 0) text += "stat " + name + " " + std::to_string(value) + "\n";
  for (const std::string& name : achievements) text += "achievement " + name + "\n";
  return text;
}

AchievementStore::AchievementStore(std::string path) : impl_(std::make_unique<Impl>()) {
  impl_->path = std::move(path);
  impl_->Read();
}

AchievementStore::~AchievementStore() = default;

void AchievementStore::SetEvents(AchievementEvents events) {
  impl_->events = std::move(events);
}

void AchievementStore::RunCallbacks() {
  // A notice may ask for more; that comes with the next call.
  for (const auto& notice : std::exchange(impl_->notices, {})) notice();
}

bool AchievementStore::RequestStats() {
  const StoreResult result = impl_->isReadable ? StoreResult::Ok : StoreResult::Failed;
  impl_->notices.push_back([this, result] {
    if (impl_->events.onStatsReceived) impl_->events.onStatsReceived(result);
  });
  return true;
}

bool AchievementStore::RequestGlobalStats() {
  const StoreResult result = impl_->isReadable ? StoreResult::Ok : StoreResult::Failed;
  impl_->notices.push_back([this, result] {
    if (impl_->events.onGlobalStatsReceived) impl_->events.onGlobalStatsReceived(result);
  });
  return true;
}

std::int64_t AchievementStore::GetStat(std::string_view name) const {
  const auto found = impl_->stats.find(name);
  return found == impl_->stats.end() ? 0 : found->second;
}

void AchievementStore::SetStat(std::string_view name, std::int64_t value) {
  if (IsName(name)) impl_->stats[std::string(name)] = value;
}

bool AchievementStore::IsAchieved(std::string_view name) const {
  return impl_->achievements.contains(name);
}

void AchievementStore::SetAchieved(std::string_view name) {
  if (IsName(name)) impl_->achievements.emplace(name);
}

void AchievementStore::ShowProgress(std::string_view name, std::int64_t value, std::int64_t maximum) {
  if (value >= maximum) SetAchieved(name);
}

bool AchievementStore::Store() {
  std::error_code error;
  const std::string resolved = ResolvePath(impl_->path);
  if (impl_->isDamaged && std::filesystem::copy_file(resolved, resolved + ".damaged",
                                                     std::filesystem::copy_options::overwrite_existing, error))
    impl_->isDamaged = false;
  // What could not be read must not be replaced by what little is known now.
  const bool isStored = impl_->isReadable && !impl_->isDamaged && ReplaceFile(impl_->path, impl_->Write());
  const StoreResult result = isStored ? StoreResult::Ok : StoreResult::Failed;
  impl_->notices.push_back([this, result] {
    if (impl_->events.onStatsStored) impl_->events.onStatsStored(result);
  });
  if (!isStored) return false;
  for (const std::string& name : impl_->achievements) {
    if (!impl_->storedAchievements.insert(name).second) continue;
    impl_->notices.push_back([this] {
      if (impl_->events.onAchievementStored) impl_->events.onAchievementStored();
    });
  }
  return true;
}

}  // namespace platform
