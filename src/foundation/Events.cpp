#include "foundation/Events.h"

#include <algorithm>
#include <exception>

#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

constexpr int deepestEvent = 100;
int eventDepth = 0;

struct EventScope {
  EventScope() { ++eventDepth; }
  ~EventScope() { --eventDepth; }
};

char ToUpperAscii(char c) {
  return c >= 'a' && c <= 'z' ? char(c - 32) : c;
}

bool Contains(const EventListeners& list, const std::shared_ptr<ParameterizedEventListener>& listener) {
  return std::find(list.begin(), list.end(), listener) != list.end();
}

}  // namespace

void ParameterList::SetRaw(std::string_view name, std::string_view value) {
  insert_or_assign(std::string(name), std::string(value));
}

const std::string* ParameterList::Find(std::string_view name) const {
  const auto found = find(name);
  return found == end() ? nullptr : &found->second;
}

void MakeParameterList(std::shared_ptr<ParameterList>& parameters) {
  parameters = std::make_shared<ParameterList>();
}

ParameterizedEventListener::ParameterizedEventListener() : requiredParameters(std::make_shared<ParameterList>()) {}
ParameterizedEventListener::~ParameterizedEventListener() = default;
bool ParameterizedEventListener::OnEvent(std::shared_ptr<ParameterList>&, EventManager&) {
  return false;
}

EventRecord& EventManager::GetListeners(std::string_view eventName) {
  const auto found = records_.find(eventName);
  return found != records_.end()
             ? found->second
             : records_.emplace(eventName, EventRecord{std::string(eventName), {}, {}}).first->second;
}

bool EventManager::Before::operator()(std::string_view a, std::string_view b) const {
  if (a.size() != b.size()) return a.size() < b.size();
  if (a == b) return false;  // as nearly all are written
  return std::ranges::lexicographical_compare(a, b, {}, ToUpperAscii, ToUpperAscii);
}

void EventManager::Register(const std::shared_ptr<ParameterizedEventListener>& listener) {
  EventRecord& record = GetListeners(listener->eventName);
  std::erase(record.listeners, listener);
  std::erase(record.waiting, listener);
  record.listeners.push_back(listener);
}

void EventManager::Unregister(const std::shared_ptr<ParameterizedEventListener>& listener) {
  GetListeners(listener->eventName).waiting.push_back(listener);
}

void EventManager::Update() {
  for (auto& [name, record] : records_) PurgeListeners(record);
}

void PurgeListeners(EventRecord& record) {
  const EventListeners waiting = std::exchange(record.waiting, {});
  std::erase_if(record.listeners, [&waiting](const auto& listener) { return Contains(waiting, listener); });
}

void FireEvent(EventRecord& record, std::shared_ptr<ParameterList>& parameters, EventManager& events) {
  if (eventDepth >= deepestEvent) {
    WriteLog(logs::quests, FormatString("Event %1% dropped: events fire each other without end", record.name), true);
    return;
  }
  const EventScope scope;
  DeliverEvent(record, parameters, events);
}

void DeliverEvent(EventRecord& record, std::shared_ptr<ParameterList>& parameters, EventManager& events) {
  std::stable_sort(record.listeners.begin(), record.listeners.end(),
                   [](const auto& a, const auto& b) { return a->priority < b->priority; });
  // A listener's actions may register and unregister others.
  const EventListeners listeners = record.listeners, waiting = record.waiting;
  for (const auto& listener : listeners) {
    if (!listener->disabled && !Contains(waiting, listener)) listener->OnEvent(parameters, events);
  }
}

bool FireQuestEvent(EventManager& events, std::string_view eventName, std::shared_ptr<ParameterList>& parameters) {
  try {
    FireEvent(events.GetListeners(eventName), parameters, events);
    return true;
  } catch (const std::exception& error) {
    WriteLog(logs::quests, error.what(), true);
  } catch (...) {
    WriteLog(logs::quests, FormatString("Unknown error in event %1%", eventName), true);
  }
  return false;
}
