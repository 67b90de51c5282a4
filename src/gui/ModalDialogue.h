// The message box of the game. While it is visible it takes every click and key; each question gets one answer.
// Where there is only one button, Enter, Space and Escape press it.
#pragma once

#include <array>
#include <deque>

#include "data/rows/NewsRows.h"
#include "gui/Window.h"

class ManagedInterface;
class RenderBatch;

class ModalDialogue {
 public:
  // Told which button was chosen, 0 the first. Not owned.
  class Callback {
   public:
    virtual ~Callback() = default;
    virtual void operator()(ModalDialogue&, int /*id*/, int /*button*/) {}
  };

  // One function for all who need just that; each user replaces it before he asks.
  class GenericCallback : public Callback {
   public:
    static GenericCallback& Instance();
    void operator()(ModalDialogue& dialogue, int id, int button) override;
    std::function<void(ModalDialogue&, int, int)> function;
  };

  // Closes the dialogue and its help page.
  class GenericCloseModalCallback : public Callback {
   public:
    static GenericCloseModalCallback& Instance();
    void operator()(ModalDialogue& dialogue, int id, int button) override;
  };

  struct Question {
    std::string title = {}, text = {};
    std::array<std::string, 3> buttons = {};  // an empty text: no button
    Callback* callback = nullptr;
    int id = 0;                             // for the callback
    std::optional<int> enterButton = {};    // of several buttons, the one that Enter presses
    std::string image = {};                 // above the text
    std::optional<IntRect> imageRect = {};  // texels; none: the whole picture
    float revealInterval = -1;              // above 0 the rows of the text appear one by one
  };

  ModalDialogue();
  ~ModalDialogue();

  // Builds the window; Show shows it, and Ask does both.
  void Setup(const Question& question);
  void Ask(const Question& question);
  static std::array<std::string, 3> YesOrNo();  // the buttons
  // The function runs once, when the fade has ended.
  void Show(bool show, float fade, std::function<void()> completion = {});
  // Opened by Update as soon as no other dialogue waits for its answer.
  void Queue(Question question) { queue_.push_back(std::move(question)); }
  bool IsOpen() const;
  // What lies behind an open dialogue still counts as hovered, but has nothing to say.
  bool Covers(const GuiControl& control) const;
  bool IsWaiting() const { return !queue_.empty() || (IsOpen() && !answered_); }
  Window& GetWindow();
  ManagedInterface* GetOwner() const { return owner_.get(); }
  void ShowHelpOverlay(bool show, HelpTopic page = {});

  void Update(float seconds);
  void Draw(RenderBatch& batch, float x, float y);

 private:
  class DialogueWindow;

  void FillContent(const Question& question);
  void ShowPicture(Window& inner, const Question& question);
  void PlaceButtons(Window& inner, const Question& question);
  void Answer(int button, u32 serial);
  void EndFade(u32 serial);

  std::unique_ptr<DialogueWindow> window_;
  std::shared_ptr<ManagedInterface> owner_;  // for help pages
  std::deque<Question> queue_;
  GuiControl::ControlList bin_;  // the last dialogue's controls, which may still be speaking
  int id_ = 0;
  Callback* callback_ = nullptr;
  bool answered_ = true;
  u32 serial_ = 0;      // of the dialogue shown
  u32 fadeSerial_ = 0;  // of the last Show
  std::function<void()> completion_;
};
