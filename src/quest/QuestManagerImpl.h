// What the quest manager holds, for the files that make it up.
#pragma once

#include <deque>
#include <functional>

#include "quest/DialogueFiles.h"
#include "quest/QuestData.h"
#include "quest/QuestEventListener.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"

struct QuestManager::Impl {
  Impl(QuestManager& manager, std::shared_ptr<EventManager> eventManager);
  ~Impl();

  // Hears every action and runs those that concern the quests themselves.
  class ActionEventHandler : public QuestEventListener {
   public:
    explicit ActionEventHandler(Impl& impl) : impl_(impl) {}
    bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events) override;

   private:
    Impl& impl_;
  };

  // --- Stages (QuestStages.cpp)

  Quest& FindQuest(const std::string& group, const std::string& quest) const;  // throws
  bool IsGroupEnabled(const std::string& group) const;
  void ChangeStage(Quest& quest, const std::string& stageId);
  void LeaveStage(Quest& quest);
  void RegisterListeners(const Quest& quest, QuestStage& stage);
  void RunSetup(const Quest& quest, const QuestStage& stage);

  // Puts a quest back to where a save found it; what the stage once did is not done again.
  void RestoreStage(Quest& quest, const std::string& stageId);
  // Saves don't tell which listeners are switched off, but the stages' setups do. They may name variables.
  void RestoreListenerSwitches();
  void EndAllQuests();

  // --- Actions (QuestCommands.cpp)

  std::string ReadParameter(const ParameterList& parameters, const std::string& name) const;  // required
  void SetGroupEnabled(const ParameterList& parameters);
  void SetStage(const ParameterList& parameters);
  void LockStage(const ParameterList& parameters);
  void InvalidateListener(const ParameterList& parameters);

  // --- The journal's actions (Journal.cpp). They announce what they change with their own parameters.

  std::string ReadJournalText(const ParameterList& parameters, const std::string& name, bool required = true) const;
  bool AddSummary(const ParameterList& parameters);
  bool SetGoal(const ParameterList& parameters);
  bool CompleteEntry(const ParameterList& parameters);
  bool ClearGoals(const ParameterList& parameters);
  bool RemoveGoal(const ParameterList& parameters);
  void AnnounceJournal();

  QuestManager& owner;
  std::shared_ptr<EventManager> events;
  std::shared_ptr<ActionEventHandler> actionHandler;

  DialogueFiles dialogueFiles;
  QuestGroups groups;
  // Those that stand in a stage, by group and id, as they entered it. In this order they hear an event.
  std::vector<std::pair<std::string, std::string>> listening;

  std::map<std::string, bool> groupEnabled;  // a group without an entry is enabled
  std::deque<std::shared_ptr<ParameterList>> delayedActions;
  std::map<std::string, std::string> variables;                                // by normalised name
  std::map<std::string, std::string> shipGroups;                               // by GUID
  std::map<std::string, std::map<std::string, std::vector<QuestItem>>> items;  // by category, then owner
  std::map<std::string, JournalEntry> journal;
};
