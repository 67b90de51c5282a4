// Settings: named texts from a file of the player's, over the defaults that the game ships.
#pragma once

#include <map>
#include <string>
#include <string_view>

// Whether the missions and the tutorial are on.
constexpr const char* questsKey = "Preference_QuestsEnabled";
constexpr const char* tutorialsKey = "Preference_TutorialsEnabled";

// One store. Letter case of the keys does not matter. A missing setting is the empty text, and an empty one counts as
// not set.
class GameSettings {
 public:
  // Copies the default file to the player's place when he has none. With merge the file's keys are added to what is
  // there. True when at least one of the two files could be read.
  bool Load(std::string_view path, std::string_view defaultPath, bool merge);

  // Writes only when something has changed. False when it could not be written; the next call tries again.
  bool Save(std::string_view path);

  std::string GetString(std::string_view key) const;

  // False for "", "FALSE" and "0".
  bool GetBool(std::string_view key) const;

  // A missing setting, or one that is no number, leaves the variable as it is.
  void GetInt(std::string_view key, int& value) const;
  void GetFloat(std::string_view key, float& value) const;

  // Emits settingChanged when the value changes.
  void SetString(std::string_view key, std::string_view text);
  void SetBool(std::string_view key, bool value);

 private:
  using Map = std::map<std::string, std::string, std::less<>>;

  Map user_, defaults_;
  bool changed_ = false;
};

// A setting that is set replaces the caller's default. The result is the same variable.
std::string& GetSettingInto(const GameSettings& store, std::string_view key, std::string& value);
float& GetSettingInto(const GameSettings& store, std::string_view key, float& value);
int& GetSettingInto(const GameSettings& store, std::string_view key, int& value);
unsigned& GetSettingInto(const GameSettings& store, std::string_view key, unsigned& value);
