// The quests in play, their variables, items and journal.
#pragma once

#include <iosfwd>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Ids.h"

class EventManager;
class ParameterList;
struct QuestDialogue;
struct QuestItem;

struct JournalGoal {
  std::string goal, clue;  // the clue may be empty
};

struct JournalEntry {
  std::vector<std::string> summaries;
  std::vector<JournalGoal> goals;
  bool active = true;   // until it is completed
  bool viewed = false;  // the journal has shown it
};

// Holds the scripted quests. Each stands in one stage, whose listeners react to the game's events by running actions.
// An action is an event too ("OnAction"): this class hears those that concern the quests themselves, the action
// listener of the scripts hears the rest.
class QuestManager {
 public:
  explicit QuestManager(std::shared_ptr<EventManager> events);
  ~QuestManager();
  QuestManager(const QuestManager&) = delete;
  QuestManager& operator=(const QuestManager&) = delete;

  // Before a game begins or is loaded: every quest stands at its end, and all that quests have stored is gone.
  void Reset();

  // --- Quest files, read once at start (QuestLoading.cpp). A bad file is logged and left out.

  // False when the archive is damaged: what could be read of it is there. Throws when it is missing.
  bool LoadQuestData(const std::string& archivePath);
  void LoadModQuestData();

  // --- Stages (QuestStages.cpp). What fails throws a std::runtime_error with a whole sentence.

  void SetQuestStage(const std::string& group, const std::string& quest, const std::string& stage);
  std::string GetQuestStage(const std::string& group, const std::string& quest) const;
  void LockQuestStage(const std::string& group, const std::string& quest, bool locked);
  void StartQuest(const std::string& group, const std::string& quest);
  void StartMainQuests();
  int CountActiveQuests(const std::string& group) const;

  // Empty when the stage doesn't exist or has none.
  std::shared_ptr<QuestDialogue> FindStageDialogue(const std::string& group, const std::string& quest,
                                                   const std::string& stage) const;

  // --- Actions (QuestCommands.cpp)

  // Once a frame: runs the actions that were put off.
  void Update();
  void DelayAction(std::shared_ptr<ParameterList> parameters);

  // --- Variables. "$" and "_" in their names don't count.

  void SetGlobal(std::string_view name, const std::string& value);
  std::string GetGlobal(const std::string& name) const;  // "" when missing

  // The same, but a missing one is logged.
  std::string ResolveGlobalText(const std::string& name) const;

  // An action's parameter; one that begins with "$" names a variable. False when it is missing or empty; a required one
  // then throws.
  bool GetQuestParameter(const std::string& name, std::string& value, const ParameterList& parameters,
                         bool required) const;
  bool GetQuestParameterFlag(const std::string& name, bool& value, const ParameterList& parameters,
                             bool required) const;

  // --- Ships and items of quests

  // The group of ships that a quest has put the ship of that GUID in, "" for none.
  std::string GetShipGroup(const std::string& guid) const;
  void SetShipGroup(const std::string& guid, const std::string& group);

  // Appends the ids of the group's ships, 0 for one that is gone.
  void GetShipsOfGroup(const std::string& group, std::vector<u32>& ships) const;

  // An owner has one item of a name.
  void AddQuestItem(const std::string& category, const std::string& ownerKey, const QuestItem& item);
  void RemoveQuestItem(const std::string& category, const std::string& ownerKey, const std::string& name);

  // By owner; null for an unknown category.
  const std::map<std::string, std::vector<QuestItem>>* FindQuestItemType(const std::string& category) const;

  // --- The journal (Journal.cpp)

  const std::map<std::string, JournalEntry>& GetJournal() const;
  JournalEntry GetJournalEntry(const std::string& name) const;
  void MarkJournalEntryViewed(const std::string& name);
  bool HasUnviewedJournalEntries() const;

  // --- Saves (QuestState.cpp). A damaged section leaves the stream in its fail state and the quests as they are.

  void SaveState(std::ostream& out) const;
  void LoadState(std::istream& in, const GameVersion& version);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

// Reads the game's quests and those of the mods, and notes both in "Logs/system.txt" (QuestLoading.cpp). Throws when
// the game's archive is missing or damaged.
void LoadAllQuestData(QuestManager& quests);
