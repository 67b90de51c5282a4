#include "game/RaceEvent.h"

#include <memory>

#include "app/CAsh.h"
#include "foundation/Events.h"

void FireRaceEvent(const char* event, std::initializer_list<std::pair<const char*, std::string>> parameters) {
  if (!pAsh || !pAsh->eventManager) return;
  std::shared_ptr<ParameterList> list;
  MakeParameterList(list);
  for (const auto& [name, value] : parameters) list->SetRaw(name, value);
  FireQuestEvent(*pAsh->eventManager, event, list);
}
