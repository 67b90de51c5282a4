#include <algorithm>
#include <stdexcept>

#include "foundation/Log.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "quest/QuestManagerImpl.h"

namespace {

constexpr GameVersion oldestJournal{0, 0, 1, 1}, oldestViewedFlag{1, 0, 1, 111};

struct SavedQuest {
  std::string group, quest, stage;
  bool locked = false;
};

// --- One pair of functions for each kind of value in the section

void Write(std::ostream& out, const std::string& text) {
  WriteString(out, text);
}
void Write(std::ostream& out, bool flag) {
  WriteValue(out, flag);
}
void Write(std::ostream& out, const QuestItem& item) {
  Write(out, item.name);
  Write(out, item.description);
}
void Write(std::ostream& out, const SavedQuest& quest) {
  Write(out, quest.group);
  Write(out, quest.quest);
  Write(out, quest.stage);
  Write(out, quest.locked);
}
void Write(std::ostream& out, const JournalGoal& goal) {
  Write(out, goal.goal);
  Write(out, goal.clue);
}

template <class T>
void Write(std::ostream& out, const std::vector<T>& list) {
  WriteValue(out, u32(list.size()));
  for (const T& value : list) Write(out, value);
}

void Write(std::ostream& out, const JournalEntry& entry) {
  Write(out, entry.summaries);
  Write(out, entry.active);
  Write(out, entry.viewed);
  Write(out, entry.goals);
}

template <class T>
void Write(std::ostream& out, const std::map<std::string, T>& map) {
  WriteValue(out, u32(map.size()));
  for (const auto& [key, value] : map) {
    Write(out, key);
    Write(out, value);
  }
}

// Reads the section; every reader is false after the first failed read.
struct Reader {
  std::istream& in;
  const GameVersion& version;

  bool Read(std::string& text) const { return ReadString(in, text); }
  bool Read(bool& flag) const { return ReadValue(in, flag); }
  bool Read(QuestItem& item) const { return Read(item.name) && Read(item.description); }
  bool Read(JournalGoal& goal) const { return Read(goal.goal) && Read(goal.clue); }
  bool Read(SavedQuest& quest) const {
    return Read(quest.group) && Read(quest.quest) && Read(quest.stage) && Read(quest.locked);
  }
  bool Read(JournalEntry& entry) const {
    return Read(entry.summaries) && Read(entry.active) && (version < oldestViewedFlag || Read(entry.viewed)) &&
           Read(entry.goals);
  }

  template <class T>
  bool Read(std::vector<T>& list) const {
    u32 count = 0;
    if (!ReadValue(in, count)) return false;
    for (; count > 0; --count) {
      if (!Read(list.emplace_back())) return false;
    }
    return true;
  }

  template <class T>
  bool Read(std::map<std::string, T>& map) const {
    u32 count = 0;
    if (!ReadValue(in, count)) return false;
    for (; count > 0; --count) {
      std::string key;
      if (!Read(key) || !Read(map[key])) return false;
    }
    return true;
  }
};

}  // namespace

void QuestManager::SaveState(std::ostream& out) const {
  std::vector<SavedQuest> quests;
  for (const auto& [groupId, group] : impl_->groups) {
    for (const auto& [questId, quest] : group)
      quests.push_back({groupId, questId, quest->currentStageId, quest->locked});
  }
  // Loading registers their listeners in the order of the file.
  std::ranges::stable_sort(quests, {}, [&order = impl_->listening](const SavedQuest& saved) {
    return std::ranges::find(order, std::pair(saved.group, saved.quest)) - order.begin();
  });
  Write(out, quests);
  Write(out, impl_->groupEnabled);
  Write(out, impl_->variables);
  Write(out, impl_->shipGroups);
  Write(out, impl_->items);
  Write(out, impl_->journal);
}

void QuestManager::LoadState(std::istream& in, const GameVersion& version) {
  std::vector<SavedQuest> quests;
  decltype(impl_->groupEnabled) groupEnabled;
  decltype(impl_->variables) variables;
  decltype(impl_->shipGroups) shipGroups;
  decltype(impl_->items) items;
  decltype(impl_->journal) journal;
  const Reader reader{in, version};
  if (!reader.Read(quests) || !reader.Read(groupEnabled) || !reader.Read(variables) || !reader.Read(shipGroups) ||
      !reader.Read(items)) {
    return;
  }
  if (quorvex_helpers::CompareVersions(version, oldestJournal) && !reader.Read(journal)) return;

  Reset();
  for (const SavedQuest& saved : quests) {
    try {
      Quest& quest = impl_->FindQuest(saved.group, saved.quest);
      quest.locked = saved.locked;
      impl_->RestoreStage(quest, saved.stage);
    } catch (const std::runtime_error& error) {
      WriteLog(logs::quests,
               FormatString("Error Setting quest stage %3% for QuestGroup:'%1%' QuestID:'%2%'. %4%", saved.group,
                            saved.quest, saved.stage, error.what()),
               true);
    }
  }
  impl_->groupEnabled = std::move(groupEnabled);
  impl_->variables = std::move(variables);
  impl_->shipGroups = std::move(shipGroups);
  impl_->items = std::move(items);
  impl_->journal = std::move(journal);
  impl_->RestoreListenerSwitches();
  impl_->AnnounceJournal();
}
