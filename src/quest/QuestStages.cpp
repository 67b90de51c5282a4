#include <algorithm>
#include <stdexcept>

#include "app/CAsh.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "quest/QuestManagerImpl.h"
#include "quest/ScriptCalls.h"

namespace {

const std::string endStage = "end", startStage = "start";

int GetPlayerRace() {
  return pAsh ? GetPlayerId() : -1;
}

// Runs the step; what it throws begins with the sentence that says what was being done.
template <class Step>
auto Explain(std::string_view what, const std::string& group, const std::string& quest, const std::string& stage,
             const Step& step) {
  try {
    return step();
  } catch (const std::exception& error) {
    throw std::runtime_error(FormatString(what, group, quest, stage) + error.what());
  }
}

}  // namespace

Quest& QuestManager::Impl::FindQuest(const std::string& group, const std::string& quest) const {
  const auto foundGroup = groups.find(group);
  if (foundGroup == groups.end()) throw std::runtime_error("Quest group not found");
  const auto foundQuest = foundGroup->second.find(quest);
  if (foundQuest == foundGroup->second.end()) throw std::runtime_error("Quest not found");
  return *foundQuest->second;
}

bool QuestManager::Impl::IsGroupEnabled(const std::string& group) const {
  const auto found = groupEnabled.find(group);
  return found == groupEnabled.end() || found->second;
}

void QuestManager::Impl::ChangeStage(Quest& quest, const std::string& stageId) {
  if (quest.locked || stageId == quest.currentStageId) return;
  if (std::count(quest.disabledRaces.begin(), quest.disabledRaces.end(), GetPlayerRace()) > 0) return;
  LeaveStage(quest);
  if (stageId == endStage) {
    quest.currentStageId = endStage;
    return;
  }
  const auto found = quest.stages.find(stageId);
  if (found == quest.stages.end()) {
    throw std::runtime_error(FormatString(
        "Error while setting quest stage '%1%' - Quest '%2%' - stage '%1%' could not be found", stageId, quest.id));
  }
  const std::shared_ptr<QuestStage> stage = found->second;
  quest.currentStageId = stageId;
  RegisterListeners(quest, *stage);
  RunSetup(quest, *stage);
}

void QuestManager::Impl::LeaveStage(Quest& quest) {
  std::erase(listening, std::pair(quest.groupId, quest.id));
  const auto stage = quest.stages.find(quest.currentStageId);
  if (stage == quest.stages.end()) return;
  for (const auto& listener : stage->second->listeners) events->Unregister(listener);
}

void QuestManager::Impl::RegisterListeners(const Quest& quest, QuestStage& stage) {
  std::erase(listening, std::pair(quest.groupId, quest.id));
  listening.emplace_back(quest.groupId, quest.id);
  for (const auto& listener : stage.listeners) {
    listener->disabled = false;
    events->Register(listener);
  }
}

void QuestManager::Impl::RunSetup(const Quest& quest, const QuestStage& stage) {
  // Handlers write into the list that they are given.
  for (const auto& action : stage.setupActions)
    FireAction(*events, std::make_shared<ParameterList>(*action->parameters));
  if (!stage.dialogue) return;
  std::shared_ptr<ParameterList> parameters;
  MakeParameterList(parameters);
  parameters->SetRaw("name", "ShowDialogue");
  parameters->SetRaw("questGroup", quest.groupId);
  parameters->SetRaw("questId", quest.id);
  parameters->SetRaw("stageId", stage.id);
  parameters->origin = GetQuestPath(quest.groupId, quest.id);
  FireAction(*events, parameters);
}

void QuestManager::Impl::RestoreListenerSwitches() {
  for (const auto& [groupId, group] : groups) {
    for (const auto& [questId, quest] : group) {
      const auto stage = quest->stages.find(quest->currentStageId);
      if (stage == quest->stages.end()) continue;
      for (const auto& action : stage->second->setupActions) {
        if (action->name != "InvalidateListener") continue;
        const auto parameters = std::make_shared<ParameterList>(*action->parameters);
        parameters->erase("delayed");
        FireAction(*events, parameters);
      }
    }
  }
}

void QuestManager::Impl::RestoreStage(Quest& quest, const std::string& stageId) {
  if (!stageId.empty() && stageId != endStage) {
    const auto stage = quest.stages.find(stageId);
    if (stage == quest.stages.end()) {
      throw std::runtime_error(FormatString("Quest '%1%' - stage '%2%' could not be found", quest.id, stageId));
    }
    RegisterListeners(quest, *stage->second);
  }
  quest.currentStageId = stageId;
}

void QuestManager::Impl::EndAllQuests() {
  for (auto& [groupId, group] : groups) {
    for (auto& [questId, quest] : group) {
      quest->locked = false;
      // A quest that the next game's race may not play must not go on either.
      LeaveStage(*quest);
      quest->currentStageId = endStage;
    }
  }
}

void QuestManager::SetQuestStage(const std::string& group, const std::string& quest, const std::string& stage) {
  if (!impl_->IsGroupEnabled(group)) return;
  Explain("Error Setting quest stage %3% for QuestGroup:'%1%' QuestID:'%2%'. ", group, quest, stage,
          [&] { impl_->ChangeStage(impl_->FindQuest(group, quest), stage); });
}

std::string QuestManager::GetQuestStage(const std::string& group, const std::string& quest) const {
  return Explain("Error Getting quest stage for QuestGroup:'%1%' QuestID:'%2%'. ", group, quest, "",
                 [&] { return impl_->FindQuest(group, quest).currentStageId; });
}

void QuestManager::LockQuestStage(const std::string& group, const std::string& quest, bool locked) {
  if (!impl_->IsGroupEnabled(group)) return;
  Explain("Error Locking QuestGroup:'%1%' QuestID:'%2%'. ", group, quest, "",
          [&] { impl_->FindQuest(group, quest).locked = locked; });
}

void QuestManager::StartQuest(const std::string& group, const std::string& quest) {
  SetQuestStage(group, quest, startStage);
}

void QuestManager::StartMainQuests() {
  for (const auto& [id, group] : impl_->groups) {
    if (!group.contains("MainInit")) continue;
    try {
      StartQuest(id, "MainInit");
    } catch (const std::exception& error) {
      LogScriptError(error.what());  // the other groups begin all the same
    }
  }
}

int QuestManager::CountActiveQuests(const std::string& group) const {
  const auto found = impl_->groups.find(group);
  if (found == impl_->groups.end()) return 0;
  const auto isActive = [](const auto& quest) { return quest.second->currentStageId != endStage; };
  return int(std::count_if(found->second.begin(), found->second.end(), isActive));
}

std::shared_ptr<QuestDialogue> QuestManager::FindStageDialogue(const std::string& group, const std::string& quest,
                                                               const std::string& stage) const {
  const auto foundGroup = impl_->groups.find(group);
  if (foundGroup == impl_->groups.end()) return nullptr;
  const auto foundQuest = foundGroup->second.find(quest);
  if (foundQuest == foundGroup->second.end()) return nullptr;
  const auto foundStage = foundQuest->second->stages.find(stage);
  return foundStage == foundQuest->second->stages.end() ? nullptr : foundStage->second->dialogue;
}
