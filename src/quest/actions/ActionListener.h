// Where the scripts' actions reach the game.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "quest/QuestEventListener.h"

struct QuestDialogue;

// Hears every action and runs its handler, now or, when it is delayed, in the next frame. The actions that concern the
// quests themselves it leaves to the quest manager. The game object has one, with or without a window.
class QuorvexActionListener : public QuestEventListener {
 public:
  QuorvexActionListener();

  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events) override;

  // The one that was shown last, open or not.
  std::shared_ptr<QuestDialogue> GetCurrentDialogue() const { return currentDialogue; }

  // Runs the actions of the current dialogue's answer, 0 the first (DialogueActions.cpp).
  void AnswerDialogue(int button);

  std::shared_ptr<QuestDialogue> currentDialogue;
  bool isAnswering = false;  // an answer's actions run, and may put another dialogue in the place of theirs
};

namespace action_listener {

// For whoever checks scripts.
std::vector<std::string> ListActionNames();
std::vector<std::string> ListRequestTypes();  // Requests.cpp

}  // namespace action_listener
