// What the player's clicks mean in the council.
#include <cstdlib>

#include "app/CAsh.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

bool IsOnLastLineClick() {
  constexpr int unsteadiness = 10;  // pixels
  const IntPoint& last = screen.lastLineClick;
  return std::abs(cursorX - last.x) <= unsteadiness && std::abs(cursorY - last.y) <= unsteadiness;
}

// A click anywhere: the next line, and after the last one the way out.
class MainMouseButtonCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (pressed || doubleClick || screen.CouncilClosing || !screen.session) return false;
    const bool goesOn = screen.session->ShowNextLine();
    if (goesOn) screen.lastLineClick = {cursorX, cursorY};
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
    if (IsOnLastLineClick()) {
      screen.lastLineClick = {};  // a second click here is meant
    } else if (screen.session) {
      screen.session->Abstain();
    }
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
  game.modalDialogue->Ask({.title = MakeMajorityTitle(),
                           .text = MakeAcceptLeaderQuestion(),
                           .buttons = ModalDialogue::YesOrNo(),
                           .callback = &promptClick});
}

}  // namespace galacticAllianceView
