#include "galaxy/RaceEvent.h"

#include <memory>

#include "app/CAsh.h"
#include "foundation/Events.h"

void FireRaceEvent(const char* event, std::span<const EventValue> values) {
  if (!pAsh || !pAsh->eventManager || pAsh->eventManager->GetListeners(event).listeners.empty()) return;
  std::shared_ptr<ParameterList> list;
  MakeParameterList(list);
  for (const auto& [name, value] : values) {
    if (value) list->SetRaw(name, *value);
  }
  FireQuestEvent(*pAsh->eventManager, event, list);
}
