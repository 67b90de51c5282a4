#include "foundation/GameSettings.h"

#include "foundation/Files.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"

namespace {

using Map = std::map<std::string, std::string, std::less<>>;

bool ReadSettingsFile(std::string_view path, Map& settings) {
  std::string text;
  if (path.empty() || !ReadWholeFile(path, text)) return false;
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  for (const std::string& line : Split(text, '\n')) {
    const std::size_t equals = line.find('=');
    if (equals == std::string::npos) continue;
    const std::string key = ToUpperCopy(TrimmedString(std::string_view(line).substr(0, equals)));
    if (key.empty() || key[0] == ';' || key[0] == '#' || key[0] == '[') continue;
    settings[key] = TrimmedString(std::string_view(line).substr(equals + 1));
  }
  return true;
}

template <class T>
T& ReadSettingInto(const GameSettings& store, std::string_view key, T& value) {
  ReadNumber(store.GetString(key), value);
  return value;
}

}  // namespace

bool GameSettings::Load(std::string_view path, std::string_view defaultPath, bool merge) {
  if (!defaultPath.empty() && !FileExists(path)) {
    std::string defaults;
    if (ReadWholeFile(defaultPath, defaults)) ReplaceFile(path, defaults);
  }
  if (!merge) {
    user_.clear();
    defaults_.clear();
    changed_ = false;
  }
  const bool readUser = ReadSettingsFile(path, user_);
  const bool readDefaults = ReadSettingsFile(defaultPath, defaults_);
  return readUser || readDefaults;
}

bool GameSettings::Save(std::string_view path) {
  if (!changed_) return true;
  std::string text;
  for (const auto& [key, value] : user_) {
    std::string line = FormatString("%1%=%2%", key, value);
    ReplaceAll(ReplaceAll(line, "\r", " "), "\n", " ");
    text.append(line) += '\n';
  }
  if (!ReplaceFile(path, text)) return false;
  changed_ = false;
  return true;
}

std::string GameSettings::GetString(std::string_view key) const {
  const std::string upper = ToUpperCopy(key);
  for (const Map* map : {&user_, &defaults_}) {
    if (const auto found = map->find(upper); found != map->end()) return found->second;
  }
  return {};
}

bool GameSettings::GetBool(std::string_view key) const {
  std::wstring wide = Utf8ToWide(ToUpperCopy(GetString(key)));
  const std::string value = WideToUtf8(TrimTrailingWhitespace(TrimLeftWide(wide)));
  return !value.empty() && value != "FALSE" && value != "0";
}

void GameSettings::GetInt(std::string_view key, int& value) const {
  ReadNumber(GetString(key), value);
}
void GameSettings::GetFloat(std::string_view key, float& value) const {
  ReadNumber(GetString(key), value);
}

void GameSettings::SetString(std::string_view key, std::string_view text) {
  const auto [entry, isNew] = user_.try_emplace(ToUpperCopy(key), text);
  if (!isNew && entry->second == text) return;
  entry->second = text;
  changed_ = true;
  InitAppSignals().settingChanged.Emit(std::string(key));
}

void GameSettings::SetBool(std::string_view key, bool value) {
  SetString(key, value ? "TRUE" : "FALSE");
}

std::string& GetSettingInto(const GameSettings& store, std::string_view key, std::string& value) {
  if (std::string text = store.GetString(key); !text.empty()) value = std::move(text);
  return value;
}
float& GetSettingInto(const GameSettings& store, std::string_view key, float& value) {
  return ReadSettingInto(store, key, value);
}
int& GetSettingInto(const GameSettings& store, std::string_view key, int& value) {
  return ReadSettingInto(store, key, value);
}
unsigned& GetSettingInto(const GameSettings& store, std::string_view key, unsigned& value) {
  return ReadSettingInto(store, key, value);
}
