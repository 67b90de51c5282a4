#include "screens/dialogs/QuestWindows.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Notices.h"
#include "screens/lists/panels/ObjectLists.h"

namespace action_listener {
namespace {

class ActionListenerCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue&, int, int button) override { pAsh->actionListener->AnswerDialogue(button); }
};

bool HasInnerWindow(ModalDialogue& dialogue) {
  return dialogue.GetWindow().FindChild("InnerWindow") != nullptr;
}

}  // namespace
}  // namespace action_listener

namespace {

constexpr float rowSeconds = 1.0f / 30;

float MoveToEdge(JournalRequest::Edge edge, float position, float room) {
  using enum JournalRequest::Edge;
  return edge == Stay ? position : edge == Near ? 0 : room;
}

}  // namespace

void ShowQuestDialogue(const QuestPrompt& prompt) {
  static action_listener::ActionListenerCallback answer;
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  const auto& [first, second, third] = prompt.buttons;
  const ModalDialogue::Question question{.title = prompt.title,
                                         .text = prompt.text,
                                         .buttons = {first, second, third},
                                         .callback = &answer,
                                         .enterButton = prompt.enterButton,
                                         .image = prompt.image,
                                         .revealInterval = rowSeconds};
  if (action_listener::HasInnerWindow(dialogue)) {
    // Its next update builds and shows the window; to show it here would bring back the last question.
    dialogue.Queue(question);
    return;
  }
  dialogue.Ask(question);
}

void CloseModalDialogue() {
  pAsh->modalDialogue->Show(false, dialogueFade);
}

void OpenJournal(const JournalRequest& request) {
  GuiControl* window = guiRoots.objectListsWindow ? guiRoots.objectListsWindow() : nullptr;
  if (!window) return;
  if (!window->IsVisible()) objectListsView::TogglePanel(objectListsView::journalTab);
  if (!request.entry.empty()) objectListsView::SelectJournalEntry(request.entry);
  const Vector2 at = window->GetPosition();
  window->SetPosition(MoveToEdge(request.horizontal, at.x, float(backBufferWidth) - window->GetWidth()),
                      MoveToEdge(request.vertical, at.y, float(backBufferHeight) - window->GetHeight()), true);
}
