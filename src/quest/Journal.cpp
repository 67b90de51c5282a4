#include <algorithm>

#include "foundation/Markup.h"
#include "quest/QuestManagerImpl.h"

// A variable may hold the name of another one.
std::string QuestManager::Impl::ReadJournalText(const ParameterList& parameters, const std::string& name,
                                                bool required) const {
  std::string text;
  owner.GetQuestParameter(name, text, parameters, required);
  return text.starts_with('$') ? owner.ResolveGlobalText(text) : text;
}

bool QuestManager::Impl::AddSummary(const ParameterList& parameters) {
  bool bake = false, allowDuplicate = true;
  owner.GetQuestParameterFlag("bake", bake, parameters, false);
  owner.GetQuestParameterFlag("allowDuplicate", allowDuplicate, parameters, false);
  const std::string name = ReadJournalText(parameters, "entry");
  std::string value = ReadJournalText(parameters, "value");
  if (bake) value = quorvex_helpers::ReplaceScriptVariables(value);
  const auto entry = journal.find(name);
  if (!allowDuplicate && entry != journal.end()) {
    const std::vector<std::string>& known = entry->second.summaries;
    if (std::find(known.begin(), known.end(), value) != known.end()) return false;
  }
  journal[name].summaries.push_back(value);
  return true;
}

bool QuestManager::Impl::SetGoal(const ParameterList& parameters) {
  const std::string name = ReadJournalText(parameters, "entry"), goal = ReadJournalText(parameters, "goal");
  journal[name].goals.push_back({goal, ReadJournalText(parameters, "clue", false)});
  return true;
}

bool QuestManager::Impl::CompleteEntry(const ParameterList& parameters) {
  journal[ReadJournalText(parameters, "entry")].active = false;
  return true;
}

bool QuestManager::Impl::ClearGoals(const ParameterList& parameters) {
  journal[ReadJournalText(parameters, "entry")].goals.clear();
  return true;
}

bool QuestManager::Impl::RemoveGoal(const ParameterList& parameters) {
  const std::string name = ReadJournalText(parameters, "entry"), goal = ReadJournalText(parameters, "goal");
  const auto entry = journal.find(name);
  if (entry == journal.end()) return false;
  std::vector<JournalGoal>& goals = entry->second.goals;
  const auto found =
      std::find_if(goals.begin(), goals.end(), [&goal](const auto& known) { return known.goal == goal; });
  if (found == goals.end()) return false;
  goals.erase(found);
  return true;
}

void QuestManager::Impl::AnnounceJournal() {
  std::shared_ptr<ParameterList> parameters;
  MakeParameterList(parameters);
  FireQuestEvent(*events, "OnJournalUpdated", parameters);
}

const std::map<std::string, JournalEntry>& QuestManager::GetJournal() const {
  return impl_->journal;
}

JournalEntry QuestManager::GetJournalEntry(const std::string& name) const {
  const auto entry = impl_->journal.find(name);
  return entry == impl_->journal.end() ? JournalEntry() : entry->second;
}

void QuestManager::MarkJournalEntryViewed(const std::string& name) {
  const auto entry = impl_->journal.find(name);
  if (entry != impl_->journal.end()) entry->second.viewed = true;
}

bool QuestManager::HasUnviewedJournalEntries() const {
  return std::any_of(impl_->journal.begin(), impl_->journal.end(),
                     [](const auto& entry) { return !entry.second.viewed; });
}
