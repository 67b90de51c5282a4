#include "quest/QuestEventListener.h"

#include <algorithm>

#include "foundation/Markup.h"
#include "quest/QuestData.h"
#include "quest/ScriptCalls.h"

namespace {

// "!" negates the test, "$" names a quest variable.
bool MatchesValue(std::string required, const std::string& value) {
  if (required.empty()) return value.empty();
  const bool negated = required[0] == '!';
  if (negated) required.erase(0, 1);
  if (required.starts_with('$')) required = scriptVariableValue ? scriptVariableValue(required) : std::string();
  return (value == required) != negated;
}

// Values that begin with "#" take the event's parameter of that name.
std::shared_ptr<ParameterList> FillIn(const ParameterList& action, const ParameterList& event) {
  auto filled = std::make_shared<ParameterList>(action);
  for (auto& [name, value] : *filled) {
    if (!value.starts_with('#')) continue;
    if (const std::string* given = event.Find(value.substr(1))) value = *given;
  }
  return filled;
}

}  // namespace

bool QuestEventListener::Matches(const ParameterList& parameters) const {
  return std::all_of(requiredParameters->begin(), requiredParameters->end(), [&parameters](const auto& required) {
    const std::string* value = parameters.Find(required.first);
    return value && MatchesValue(required.second, *value);
  });
}

bool QuestEventListener::OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events) {
  if (!Matches(*parameters)) return false;
  for (const auto& action : actions) FireAction(events, FillIn(*action->parameters, *parameters));
  return true;
}
