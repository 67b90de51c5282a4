// The dialogues of the quests' stages, and their answers.
#include <utility>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "quest/QuestData.h"
#include "quest/QuestManager.h"
#include "quest/ScriptCalls.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/Notices.h"

namespace {

std::string GetButtonText(const QuestDialogueOption& option) {
  const int textId = StringToInt(option.textId);
  if (const auto row = ToCode(textId, DialogueOption::Yes, DialogueOption::ThirdOption))
    return dialogueOptionText[*row];
  LogScriptError(FormatString("Invalid textId '%1%'", option.textId));
  return {};
}

QuestPrompt MakePrompt(const QuestDialogue& dialogue) {
  QuestPrompt prompt{dialogue.title, dialogue.text, SafeImagePath(dialogue.image), {}, {}};
  for (std::size_t i = 0; i < prompt.buttons.size() && i < dialogue.options.size(); ++i) {
    prompt.buttons[i] = GetButtonText(*dialogue.options[i]);
    if (StringToInt(dialogue.options[i]->textId) == ToNumber(DialogueOption::GotIt)) prompt.enterButton = int(i);
  }
  // The window takes every click and key, so one without any button would be the end of the game.
  if (std::ranges::all_of(prompt.buttons, &std::string::empty)) throw ActionStopped();
  return prompt;
}

}  // namespace

void action_listener::HandleShowDialogue(const ActionCall& call) {
  if (GetDoor().IsDialogueWindowTaken() && !call.listener.isAnswering) {
    pAsh->questManager->DelayAction(call.parameters);
    return;
  }
  const std::string group = call.Need("questGroup"), quest = call.Need("questId"), stage = call.Need("stageId");
  const std::shared_ptr<QuestDialogue> dialogue = pAsh->questManager->FindStageDialogue(group, quest, stage);
  if (!dialogue) {
    StopAction(FormatString("No dialogue in stage '%3%' of QuestGroup:'%1%' QuestID:'%2%'", group, quest, stage));
  }
  const QuestPrompt prompt = MakePrompt(*dialogue);
  call.listener.currentDialogue = dialogue;
  // A second dialogue of the same answer waits, or the first would be answered with its actions.
  call.listener.isAnswering = false;
  GetDoorSignals().questDialogueWanted.Emit(prompt);
}

void action_listener::HandleCloseModal(const ActionCall&) {
  GetDoorSignals().dialogueDismissed.Emit();
}

void QuorvexActionListener::AnswerDialogue(int button) {
  const std::shared_ptr<QuestDialogue> dialogue = GetCurrentDialogue();
  if (!dialogue || button < 0 || std::size_t(button) >= dialogue->options.size()) return;
  struct Answering {
    bool& flag;
    ~Answering() { flag = false; }
  } const answering{isAnswering = true};
  LetAllQuestsAct();
  for (const auto& action : dialogue->options[std::size_t(button)]->actions) {
    FireAction(*pAsh->eventManager, std::make_shared<ParameterList>(*action->parameters));
  }
}
