#include "quest/QuestManager.h"

#include <algorithm>
#include <stdexcept>

#include "app/CAsh.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "quest/QuestManagerImpl.h"
#include "quest/ScriptCalls.h"

namespace {

constexpr std::size_t longestValue = 65536;

// Whose variables the texts of the game show.
const void* variableOwner = nullptr;

std::string NormalizeName(std::string_view name) {
  std::string normal = TrimmedString(name);
  std::erase_if(normal, [](char c) { return c == '$' || c == '_'; });
  return normal;
}

}  // namespace

QuestManager::Impl::Impl(QuestManager& manager, std::shared_ptr<EventManager> eventManager)
    : owner(manager), events(std::move(eventManager)), actionHandler(std::make_shared<ActionEventHandler>(*this)) {
  actionHandler->eventName = "OnAction";
  events->Register(actionHandler);
  variableOwner = this;
  scriptVariableValue = [this](const std::string& name) { return owner.GetGlobal(name); };
}

QuestManager::Impl::~Impl() {
  if (variableOwner == this) scriptVariableValue = nullptr;
  EndAllQuests();
  events->Unregister(actionHandler);
  events->Update();
}

QuestManager::QuestManager(std::shared_ptr<EventManager> events)
    : impl_(std::make_unique<Impl>(*this, std::move(events))) {}

QuestManager::~QuestManager() = default;

void QuestManager::Reset() {
  LetAllQuestsAct();
  impl_->groupEnabled.clear();
  impl_->EndAllQuests();
  impl_->delayedActions.clear();
  impl_->variables.clear();
  impl_->items.clear();
  impl_->journal.clear();
  impl_->shipGroups.clear();
  impl_->events->Update();
  impl_->AnnounceJournal();
}

void QuestManager::SetGlobal(std::string_view name, const std::string& value) {
  if (name.empty()) return;
  // A script that doubles a text again and again would soon fill the memory.
  if (value.size() > longestValue)
    return LogScriptError(FormatString("The value of '%1%' is too long, and the old one stays", name));
  impl_->variables[NormalizeName(name)] = value;
}

std::string QuestManager::GetGlobal(const std::string& name) const {
  const auto found = impl_->variables.find(NormalizeName(name));
  return found == impl_->variables.end() ? std::string() : found->second;
}

std::string QuestManager::ResolveGlobalText(const std::string& name) const {
  const std::string value = GetGlobal(name);
  if (value.empty()) LogScriptError(FormatString("Expected global variable %1% could not be found", name));
  return value;
}

bool QuestManager::GetQuestParameter(const std::string& name, std::string& value, const ParameterList& parameters,
                                     bool required) const {
  const std::string* given = parameters.Find(name);
  if (!given || given->empty()) {
    if (required) throw std::runtime_error(FormatString("Missing or invalid parameter '%1%'", name));
    return false;
  }
  const std::string text = given->starts_with('$') ? GetGlobal(*given) : *given;
  if (text.empty()) {
    if (required) throw std::runtime_error(FormatString("Missing or invalid global '%1%'", *given));
    return false;
  }
  value = text;
  return true;
}

bool QuestManager::GetQuestParameterFlag(const std::string& name, bool& value, const ParameterList& parameters,
                                         bool required) const {
  std::string text;
  if (!GetQuestParameter(name, text, parameters, required)) return false;
  value = StringToBool(text);
  return true;
}

std::string QuestManager::GetShipGroup(const std::string& guid) const {
  const auto found = impl_->shipGroups.find(guid);
  return found == impl_->shipGroups.end() ? std::string() : found->second;
}

void QuestManager::SetShipGroup(const std::string& guid, const std::string& group) {
  if (group.empty()) {
    impl_->shipGroups.erase(guid);
  } else {
    impl_->shipGroups[guid] = group;
  }
}

void QuestManager::GetShipsOfGroup(const std::string& group, std::vector<u32>& ships) const {
  for (const auto& [key, name] : impl_->shipGroups) {
    if (name != group) continue;
    GUID guid;
    ships.push_back(StringToGuid(key, guid) ? quorvex_helpers::FindObjectByGuid(guid) : 0);
  }
}

void QuestManager::AddQuestItem(const std::string& category, const std::string& ownerKey, const QuestItem& item) {
  std::vector<QuestItem>& list = impl_->items[category][ownerKey];
  const auto isSame = [&item](const QuestItem& known) { return known.name == item.name; };
  if (std::none_of(list.begin(), list.end(), isSame)) list.push_back(item);
}

void QuestManager::RemoveQuestItem(const std::string& category, const std::string& ownerKey, const std::string& name) {
  const auto owners = impl_->items.find(category);
  if (owners == impl_->items.end() || !owners->second.contains(ownerKey)) return;
  std::erase_if(owners->second[ownerKey], [&name](const QuestItem& item) { return item.name == name; });
}

const std::map<std::string, std::vector<QuestItem>>* QuestManager::FindQuestItemType(
    const std::string& category) const {
  const auto found = impl_->items.find(category);
  return found == impl_->items.end() ? nullptr : &found->second;
}
