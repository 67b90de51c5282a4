// What the player's clicks mean in the council.
#include <cstdlib>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Screen.h"
#include "game/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

// Where the click fell that led through the last line. Whoever clicks through them in the middle of the hall ends on an
// envoy who has just appeared there, and is not to vote for him with the next click.
IntPoint lastLineClick;

bool IsOnLastLineClick() {
  constexpr int unsteadiness = 10;  // pixels
  return std::abs(cursorX - lastLineClick.x) <= unsteadiness && std::abs(cursorY - lastLineClick.y) <= unsteadiness;
}

// A click anywhere: the next line, and after the last one the way out.
class MainMouseButtonCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (pressed || doubleClick || screen.CouncilClosing || !screen.session) return false;
    const bool goesOn = screen.session->ShowNextLine();
    if (goesOn) lastLineClick = {cursorX, cursorY};
    if (goesOn || !screen.session->IsSessionComplete()) return true;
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
    if (pressed || doubleClick || !screen.session || !screen.session->IsPlayersTurn() || IsOnLastLineClick())
      return false;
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
  game.modalDialogue->Setup(
      {.title = MakeMajorityTitle(),
       .text = MakeAcceptLeaderQuestion(),
       .buttons = {dialogueOptionText[DialogueOption::Yes], dialogueOptionText[DialogueOption::No]},
       .callback = &promptClick});
  game.modalDialogue->Show(true, dialogueFade);
}

}  // namespace galacticAllianceView
