// What the player's clicks mean in the council.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "game/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

// A click anywhere: the next line, and after the last one the way out.
class MainMouseButtonCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (pressed || doubleClick || screen.CouncilClosing || !screen.session) return false;
    if (screen.session->ShowNextLine() || !screen.session->IsSessionComplete()) return true;
    if (IsFilmDue(gameState.endingKind)) {
      screen.CouncilClosing = true;
    } else {
      LeaveCouncil(*pAsh);
    }
    return true;
  }
};

class PadMouseButtonCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* figure, u32) override {
    if (pressed || doubleClick || !screen.session || !screen.session->IsPlayersTurn()) return false;
    screen.session->VoteFor(screen.pads[figure->GetUserValue(0)].race);
    return true;
  }
};

class AbstainClickCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (screen.session) screen.session->Abstain();
    return true;
  }
};

class CompromisePromptClickCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    dialogue.Show(false, dialogueFade);
    if (screen.session) screen.session->AnswerLeaderQuestion(button == 0);
  }
};

MainMouseButtonCallback mainClick;
PadMouseButtonCallback padClick;
AbstainClickCallback abstainClick;
CompromisePromptClickCallback promptClick;

}  // namespace

GuiControlCallback* GetMainMouseButtonCallback() {
  return &mainClick;
}
GuiControlCallback* GetPadMouseButtonCallback() {
  return &padClick;
}
GuiControlCallback* GetAbstainClickCallback() {
  return &abstainClick;
}

void AskAboutLeader(CAsh& game) {
  game.modalDialogue->Setup(MakeMajorityTitle(), MakeAcceptLeaderQuestion(), 0, "", &promptClick,
                            dialogueOptionText[DialogueOption::Yes], dialogueOptionText[DialogueOption::No]);
  game.modalDialogue->Show(true, dialogueFade);
}

}  // namespace galacticAllianceView
