// Branches, loops and variables. The branches themselves are listeners of "OnResult" and "OnIteration".
#include <algorithm>

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Markup.h"
#include "quest/ScriptCalls.h"
#include "quest/WeightedChoices.h"
#include "quest/actions/Handlers.h"

namespace {

const std::string requestPrefix = "request_", requestAnswer = "_TmpReqVal";

bool TakeMark(std::string& text, char mark) {
  if (!text.starts_with(mark)) return false;
  text.erase(0, 1);
  return true;
}

std::string ResolveOperand(const std::string& text) {
  return text.starts_with('$') ? GetQuestGlobal(text, true) : text;
}

bool TestValueEquals(const std::string& a, const std::string& b) {
  return IsNumeric(b) ? ValueEquals(a, b) : a == b;
}

// The criterion is an operand behind "!", ">", ">=", "<", "<=" or nothing.
bool Meets(const std::string& value, std::string criterion) {
  if (value.empty()) return false;
  const bool negated = TakeMark(criterion, '!');
  const bool above = TakeMark(criterion, '>');
  const bool below = !above && TakeMark(criterion, '<');
  const bool orEqual = (above || below) && TakeMark(criterion, '=');
  const std::string operand = ResolveOperand(criterion);
  const bool less = ValueLessThan(value, operand), equal = TestValueEquals(value, operand);
  if (above) return !less && (orEqual || !equal);
  if (below) return orEqual ? less || equal : less && !equal;
  return equal != negated;
}

// Empty when the request fails; a test still owes its result then.
std::string Ask(const ActionCall& call, const std::string& type) {
  Store(requestAnswer, "");
  call.parameters->SetRaw("type", type);
  call.parameters->SetRaw("storeAs", requestAnswer);
  try {
    action_listener::HandleRequest(call);
  } catch (const ActionStopped&) {
    return {};
  }
  return GetQuestGlobal(requestAnswer, false);
}

std::vector<std::string> SplitWithoutBrackets(std::string text) {
  std::erase_if(text, [](char c) { return c == '(' || c == ')' || c == '[' || c == ']'; });
  return Split(text, ',');
}

std::string DrawChoice(const ChoiceList& choices) {
  PickList list;
  double total = 0;
  for (const auto& [name, weight] : choices) {
    list.emplace_back(weight, name);
    total += weight;
  }
  if (!(total > 0)) return {};
  NormalizeChoiceWeights(list, total);
  std::ranges::sort(list);
  const ChoiceIntervals intervals = BuildChoiceIntervals(list);
  const double drawn = std::clamp(RandomFloat(0, 100), 0.0, 100.0);
  const auto chosen = intervals.find({drawn, drawn});
  return chosen == intervals.end() ? std::string() : chosen->second;
}

}  // namespace

namespace action_listener {

void HandleRandomChance(const ActionCall& call) {
  const std::optional<float> percent = call.Expect<float>("percent");
  const std::string id = call.Expect("id").value_or("DEFAULT");
  call.FireResult(id, BoolToString(percent && *percent >= RandomFloat(0, 100)));
}

void HandleRandomPick(const ActionCall& call) {
  const std::string id = call.Need("id"), choices = call.Need("choices");
  const WeightUpdates updates = ParseWeightUpdates(Split(call.Get("updateWeight").value_or(""), ','));
  call.FireResult(id, DrawChoice(ParseWeightedChoices(SplitWithoutBrackets(choices), updates)));
}

void HandleTest(const ActionCall& call) {
  bool passed = true;
  std::string id;
  const ParameterList written = *call.parameters;  // a request adds to them
  for (const auto& [name, text] : written) {
    const std::string criterion = ResolveOperand(text);
    if (criterion.empty()) {
      passed = false;
    } else if (name.find(requestPrefix) != std::string::npos) {
      std::string type = name;
      passed &= Meets(Ask(call, ReplaceAll(type, requestPrefix, "")), criterion);
    } else if (name == "id") {
      id = text;
    } else if (name.starts_with('_')) {
      passed &= Meets(GetQuestGlobal(name, false), criterion);
    }
  }
  call.FireResult(id, BoolToString(passed));
}

void HandleForEach(const ActionCall& call) {
  const std::string list = call.Need("in"), id = call.Need("do");
  for (std::string item : SplitWithoutBrackets(list)) {
    TakeBraces(TrimString(item));
    auto iteration = std::make_shared<ParameterList>();
    iteration->SetRaw("item", item);
    iteration->SetRaw("id", id);
    FireQuestEvent(call.events, "OnIteration", iteration);
  }
}

void HandleGetGlobal(const ActionCall& call) {
  const std::string key = call.Need("key"), id = call.Need("id");
  call.FireResult(id, GetQuestGlobal(key, true));
}

void HandleSetGlobal(const ActionCall& call) {
  const bool bake = call.Get<bool>("bake").value_or(false);
  const std::string key = call.Need("key");
  if (const auto value = GetParameter<std::string>("value", *call.parameters, true, bake)) Store(key, *value);
}

void HandleSum(const ActionCall& call) {
  const std::string storeAs = call.Need("storeAs");
  double sum = 0;
  for (const std::string& text : call.ExpectValues()) {
    if (IsNumeric(text)) {
      sum += ReadDouble(text);
    } else {
      LogScriptError(FormatString("Could not sum the value: '%1%' is not a number", text));
    }
  }
  Store(storeAs, DoubleToStringTrimmed(sum));
}

void HandleLog(const ActionCall& call) {
  if (!pAsh->preferences->GetBool("Log_Quest_Items")) return;
  WriteLog(logs::quests, quorvex_helpers::ReplaceScriptVariables(call.Need("value")), true);
}

}  // namespace action_listener
