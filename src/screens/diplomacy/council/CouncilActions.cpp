// What the player's clicks mean in the council.
#include <utility>

#include "app/CAsh.h"
#include "app/Input.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "screens/common/ClickThrough.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

// Whoever clicks through the lines clicks once too often, and hits what has just appeared under the pointer: an envoy
// or a button. That click chooses nothing; the next one is meant.
bool WasMeantForLines() {
  if (!IsPointerStillAt(std::exchange(screen.lastLineClick, {}))) return false;
  LoseClick();
  return true;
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
    if (pressed || doubleClick || !figure->IsMouseDown() || !screen.session || !screen.session->IsPlayersTurn())
      return false;
    if (!WasMeantForLines()) screen.session->VoteFor(screen.pads[figure->GetUserValue(0)].race);
    return true;
  }
};

class AbstainClickCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (screen.session && !WasMeantForLines()) screen.session->Abstain();
    return true;
  }
};

class CompromisePromptClickCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    if (WasMeantForLines()) return;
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
