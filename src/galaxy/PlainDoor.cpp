#include "galaxy/PlainDoor.h"

#include "galaxy/DoorSignals.h"

PlainDoor::PlainDoor() {
  DoorSignals& told = GetDoorSignals();
  connections_.Add(told.questDialogueWanted, [this](const QuestPrompt&) { questAsks_ = true; });
  connections_.Add(told.dialogueDismissed, [this] { questAsks_ = false; });
  connections_.Add(told.gameCleared, [this] { questAsks_ = false; });
}
