#include "quest/ScriptCalls.h"

#include <exception>
#include <vector>

#include "foundation/Events.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

constexpr std::size_t deepestAction = 64;

std::vector<std::shared_ptr<ParameterList>> runningActions;  // the outermost first

// Refusing only the deepest action would not do: a script that calls itself twice would still run 2^64 times.
bool isGivenUp = false;

struct RunningAction {
  explicit RunningAction(std::shared_ptr<ParameterList> parameters) { runningActions.push_back(std::move(parameters)); }
  ~RunningAction() {
    runningActions.pop_back();
    if (runningActions.empty()) isGivenUp = false;
  }
};

}  // namespace

void FireAction(EventManager& events, std::shared_ptr<ParameterList> parameters) {
  if (isGivenUp) return;
  const RunningAction running(parameters);
  if (runningActions.size() > deepestAction) {
    isGivenUp = true;
    LogScriptError("Action dropped: actions fire each other without end");
    return;
  }
  try {
    DeliverEvent(events.GetListeners("OnAction"), parameters, events);
  } catch (const std::exception& error) {
    LogScriptError(error.what());
  }
}

void LogScriptError(std::string_view message) {
  std::string line(message);
  if (!runningActions.empty()) {
    const ParameterList& action = *runningActions.back();
    const std::string* name = action.Find("name");
    line += FormatString(" (action '%1%' of quest '%2%')", name ? *name : std::string(), action.origin);
  }
  WriteLog(logs::quests, line, true);
}
