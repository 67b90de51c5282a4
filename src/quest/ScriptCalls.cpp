#include "quest/ScriptCalls.h"

#include <algorithm>
#include <exception>
#include <set>
#include <vector>

#include "foundation/Events.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"

namespace {

constexpr std::size_t deepestAction = 64, longestChain = 100000;

std::vector<std::shared_ptr<ParameterList>> runningActions;  // the outermost first
std::size_t chainLength = 0;                                 // how many the outermost has set off so far, with itself

// Refusing only the deepest action would not do: a script that calls itself twice would still run 2^64 times.
bool isGivenUp = false;

struct RunningAction {
  explicit RunningAction(std::shared_ptr<ParameterList> parameters) { runningActions.push_back(std::move(parameters)); }
  ~RunningAction() {
    runningActions.pop_back();
    if (!runningActions.empty()) return;
    isGivenUp = false;
    chainLength = 0;
  }
};

// The quests that get no actions for the rest of the year. The rules may set off a script a thousand times in a turn,
// and each time it would run as deep as it can.
struct {
  u32 year = 0;
  std::set<std::string> quests;
} silenced;

bool IsSilenced(const std::string& quest) {
  return silenced.year == gameState.turn && silenced.quests.contains(quest);
}

// The one with the most actions in the chain: others may only have heard of what it does.
void SilenceCulprit() {
  const auto countActions = [](const std::shared_ptr<ParameterList>& of) {
    return std::ranges::count(runningActions, of->origin, [](const auto& action) { return action->origin; });
  };
  if (silenced.year != gameState.turn) silenced = {gameState.turn, {}};
  silenced.quests.insert((*std::ranges::max_element(runningActions, {}, countActions))->origin);
}

}  // namespace

void FireAction(EventManager& events, std::shared_ptr<ParameterList> parameters) {
  if (isGivenUp || IsSilenced(parameters->origin)) return;
  const RunningAction running(parameters);
  if (runningActions.size() > deepestAction || ++chainLength > longestChain) {
    isGivenUp = true;
    SilenceCulprit();
    LogScriptError("Action dropped: actions fire each other without end");
    return;
  }
  try {
    DeliverEvent(events.GetListeners("OnAction"), parameters, events);
  } catch (const std::exception& error) {
    LogScriptError(error.what());
  }
}

void LetAllQuestsAct() {
  silenced.quests.clear();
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
