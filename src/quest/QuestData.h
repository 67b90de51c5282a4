// What the quest files say: groups of quests, their stages, and what happens in a stage.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Events.h"

class QuestEventListener;

// One step of a script. Its parameters are all attributes of its element, the name among them.
class Action {
 public:
  std::shared_ptr<ParameterList> parameters = std::make_shared<ParameterList>();
  std::string name;
};

using ActionList = std::vector<std::shared_ptr<Action>>;

struct QuestDialogueOption {
  std::string textId;  // number of the button's word
  ActionList actions;  // run when it is chosen
};

struct QuestDialogue {
  std::string title, image, text;
  std::vector<std::shared_ptr<QuestDialogueOption>> options;  // one to three
};

struct QuestStage {
  std::string id;
  std::vector<std::shared_ptr<QuestEventListener>> listeners;  // hear events while the quest stands here
  ActionList setupActions;                                     // run when the stage is entered
  std::shared_ptr<QuestDialogue> dialogue;                     // shown then; may be empty
};

struct Quest {
  std::string id, groupId;
  std::string currentStageId;  // empty before the first stage, "end" when it is finished
  std::map<std::string, std::shared_ptr<QuestStage>> stages;
  std::vector<int> disabledRaces;  // it never moves while the player leads one of them
  bool locked = false;             // nor while it is locked
};

// How the log names a quest.
inline std::string GetQuestPath(const std::string& group, const std::string& quest) {
  return group + "/" + quest;
}

using QuestGroup = std::map<std::string, std::shared_ptr<Quest>>;
using QuestGroups = std::map<std::string, QuestGroup>;
