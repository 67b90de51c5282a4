// Reads any text as a quest file, starts its quests in a running game and lets them hear the events that they wait for.
// Whatever they have done, the game must still load from its save.
#include <stdexcept>

#include "FuzzedGame.h"
#include "app/CAsh.h"
#include "data/files/ResourceArchive.h"
#include "foundation/Events.h"
#include "game/saves/SaveGame.h"
#include "quest/DialogueFiles.h"
#include "quest/QuestEventListener.h"
#include "quest/QuestFile.h"
#include "quest/QuestManager.h"

namespace {

// A quest that fails says so with an exception, which the game logs.
template <typename Step>
void Try(Step step) {
  try {
    step();
  } catch (const std::runtime_error&) {
  }
}

void Install(std::vector<char> text) {
  ResourceArchive archive;
  archive.AddEntry("trial.xml", text);
  const std::string path = WriteTrialFile("trial.har", "");
  archive.Save(path);
  pAsh->questManager.reset();
  pAsh->questManager = std::make_shared<QuestManager>(pAsh->eventManager);
  pAsh->questManager->LoadQuestData(path);
}

void RunStages(const Quest& quest) {
  for (const auto& [id, stage] : quest.stages) {
    Try([&] { pAsh->questManager->SetQuestStage(quest.groupId, quest.id, stage->id); });
    for (const auto& listener : stage->listeners) {
      FireQuestEvent(*pAsh->eventManager, listener->eventName, listener->requiredParameters);
    }
    pAsh->questManager->Update();
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
  static const std::string sound = MakeGameAtWar();
  const std::vector<char> text(data, data + size);
  DialogueFiles dialogues;
  QuestGroups groups;
  Try([&] { ReadQuestEntry("trial.xml", text, dialogues, groups); });
  if (groups.empty()) return 0;
  Install(text);
  for (const auto& [id, group] : groups) {
    for (const auto& [name, quest] : group) RunStages(*quest);
  }
  RestoreGame(StoreGame("", false));
  RestoreGame(sound);
  return 0;
}
