// The quests in play and their variables.
#pragma once

#include <iosfwd>
#include <string>

#include "foundation/Ids.h"

class QuestManager {
 public:
  // Before a game begins or is loaded: every quest stands at its end.
  void Reset();
  void StartQuest(const std::string& group, const std::string& quest);
  void StartMainQuests();

  void SaveState(std::ostream& out) const;
  void LoadState(std::istream& in, const GameVersion& version);

  void Update();  // once a frame: whatever waits for nothing more happens

  int CountActiveQuests(const std::string& group) const;
  // The group of ships that a quest has put the ship of that GUID in, "" for none.
  std::string GetShipGroup(const std::string& guid) const;
  void SetShipGroup(const std::string& guid, const std::string& group);
  std::string GetGlobal(const std::string& name) const;  // "" when missing
  void SetGlobal(const std::string& name, const std::string& value);
};
