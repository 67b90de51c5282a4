// The actions by which scripts steer quests, stages and the journal; all others lie in actions/.
#include <algorithm>
#include <stdexcept>

#include "foundation/Text.h"
#include "quest/QuestManagerImpl.h"
#include "quest/ScriptCalls.h"

std::string QuestManager::Impl::ReadParameter(const ParameterList& parameters, const std::string& name) const {
  std::string value;
  owner.GetQuestParameter(name, value, parameters, true);
  return value;
}

void QuestManager::Impl::SetGroupEnabled(const ParameterList& parameters) {
  const bool enabled = StringToBool(ReadParameter(parameters, "enabled"));
  groupEnabled[ReadParameter(parameters, "questGroup")] = enabled;
}

void QuestManager::Impl::SetStage(const ParameterList& parameters) {
  const std::string group = ReadParameter(parameters, "questGroup"), quest = ReadParameter(parameters, "questId");
  owner.SetQuestStage(group, quest, ReadParameter(parameters, "stageId"));
}

void QuestManager::Impl::LockStage(const ParameterList& parameters) {
  const std::string group = ReadParameter(parameters, "questGroup"), quest = ReadParameter(parameters, "questId");
  const bool locked = StringToBool(ReadParameter(parameters, "enabled"));
  try {
    owner.LockQuestStage(group, quest, locked);
  } catch (const std::exception& error) {
    LogScriptError(error.what());
  }
}

void QuestManager::Impl::InvalidateListener(const ParameterList& parameters) {
  const std::string id = ReadParameter(parameters, "listenerId");
  const bool disabled = StringToBool(ReadParameter(parameters, "value"));
  const EventRecord& record = events->GetListeners(ReadParameter(parameters, "event"));
  // The stage before may have had a listener of that id, which is still there until the next frame.
  const auto isMeant = [&](const auto& one) {
    return one->listenerId == id && !std::ranges::count(record.waiting, one);
  };
  const auto found = std::ranges::find_if(record.listeners, isMeant);
  if (found != record.listeners.end()) (*found)->disabled = disabled;
}

bool QuestManager::Impl::ActionEventHandler::OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) {
  using Handler = std::function<void(Impl&, const ParameterList&)>;
  static const std::map<std::string, Handler> handlers = {
      {"SetQuestGroupEnabled", &Impl::SetGroupEnabled},
      {"SetQuestStage", &Impl::SetStage},
      {"LockQuestStage", &Impl::LockStage},
      {"InvalidateListener", &Impl::InvalidateListener},
  };
  using JournalHandler = bool (Impl::*)(const ParameterList&);
  static const std::map<std::string, JournalHandler> journalHandlers = {
      {"AddJournalSummary", &Impl::AddSummary},       {"SetJournalGoal", &Impl::SetGoal},
      {"CompleteJournalEntry", &Impl::CompleteEntry}, {"ClearJournalGoals", &Impl::ClearGoals},
      {"RemoveJournalGoal", &Impl::RemoveGoal},
  };

  const std::string* name = parameters->Find("name");
  if (!name) throw std::runtime_error("Error executing action '' - could not find the 'name' attribute.");
  const auto handler = handlers.find(*name);
  const auto journalHandler = journalHandlers.find(*name);
  if (handler == handlers.end() && journalHandler == journalHandlers.end()) return false;

  const std::string* delayed = parameters->Find("delayed");
  if (delayed && StringToBool(*delayed)) {
    parameters->SetRaw("delayed", "false");
    impl_.delayedActions.push_back(parameters);
  } else if (handler != handlers.end()) {
    handler->second(impl_, *parameters);
  } else if ((impl_.*journalHandler->second)(*parameters)) {
    FireQuestEvent(*impl_.events, "OnJournalUpdated", parameters);
  }
  return true;
}

void QuestManager::DelayAction(std::shared_ptr<ParameterList> parameters) {
  impl_->delayedActions.push_back(std::move(parameters));
}

void QuestManager::Update() {
  // What these put off waits for the next frame.
  for (std::size_t count = impl_->delayedActions.size(); count > 0 && !impl_->delayedActions.empty(); --count) {
    std::shared_ptr<ParameterList> parameters = std::move(impl_->delayedActions.front());
    impl_->delayedActions.pop_front();
    FireAction(*impl_->events, parameters);
  }
}
