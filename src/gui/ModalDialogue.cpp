#include "gui/ModalDialogue.h"

#include <algorithm>

#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TextBox.h"
#include "gui/layouts/LayoutManager.h"

namespace {
constexpr u32 dialogueLayer = 4000000000u;  // above all windows, below the tooltip
}  // namespace

// Takes every event while it is visible.
class ModalDialogue::DialogueWindow : public Window {
 public:
  explicit DialogueWindow(const ModalDialogue& dialogue) : dialogue_(dialogue) {}
  bool OnLeftButton(int x, int y, bool pressed, bool doubleClick) override {
    return Window::OnLeftButton(x, y, pressed, doubleClick) || IsVisible();
  }
  bool OnRightButton(int x, int y, bool pressed, bool doubleClick) override {
    return Window::OnRightButton(x, y, pressed, doubleClick) || IsVisible();
  }
  // The help marks around the dialogue explain themselves under the pointer.
  bool OnMouseMove(int x, int y) override {
    if (dialogue_.owner_ && dialogue_.owner_->IsVisible()) dialogue_.owner_->OnMouseMove(x, y);
    return Window::OnMouseMove(x, y) || IsVisible();
  }
  bool OnMouseWheel(int delta, const Vector2* point) override {
    return Window::OnMouseWheel(delta, point) || IsVisible();
  }
  // With Shift, Enter ends a turn. A key that was meant for the screen doesn't answer what has only begun to appear.
  bool OnKeyDown(Key key, u32 flags) override {
    if (!IsVisible()) return false;
    if (IsFadeDone() && !isShiftDown) HandleOwnKey(key == Key::Space ? Key::Escape : key, IsKeyRepeat(flags), true);
    return true;
  }
  bool OnKeyUp(Key, u32) override { return IsVisible(); }
  bool OnChar(char16_t, u32) override { return IsVisible(); }

 private:
  const ModalDialogue& dialogue_;
};

ModalDialogue::GenericCallback& ModalDialogue::GenericCallback::Instance() {
  static GenericCallback instance;
  return instance;
}

void ModalDialogue::GenericCallback::operator()(ModalDialogue& dialogue, int id, int button) {
  if (const auto copy = function) copy(dialogue, id, button);
}

ModalDialogue::GenericCloseModalCallback& ModalDialogue::GenericCloseModalCallback::Instance() {
  static GenericCloseModalCallback instance;
  return instance;
}

void ModalDialogue::GenericCloseModalCallback::operator()(ModalDialogue& dialogue, int, int) {
  dialogue.Show(false, dialogueFade);
  if (ManagedInterface* owner = dialogue.GetOwner()) owner->Hide(standardFade);
}

ModalDialogue::ModalDialogue() : window_(std::make_unique<DialogueWindow>(*this)) {
  window_->SetVisible(false);
  window_->SetBackgroundOpacity(0);
  window_->SetOverflow(Overflow::Visible);
}

ModalDialogue::~ModalDialogue() = default;

Window& ModalDialogue::GetWindow() {
  return *window_;
}

bool ModalDialogue::IsOpen() const {
  const GuiControl* inner = window_->FindChild("InnerWindow");
  return inner && inner->IsVisible() && window_->IsVisible();
}

bool ModalDialogue::Covers(const GuiControl& control) const {
  return window_->IsVisible() && !IsBelow(control, *window_) && !(owner_ && IsBelow(control, *owner_));
}

// --- Building

void ModalDialogue::Setup(const Question& question) {
  bin_.insert(bin_.end(), window_->GetChildren().begin(), window_->GetChildren().end());
  window_->RemoveAllChildren();
  window_->SetWidth(float(backBufferWidth));
  window_->SetHeight(float(backBufferHeight));
  if (!owner_) owner_ = std::make_shared<ManagedInterface>();
  ++serial_;
  id_ = question.id;
  callback_ = question.callback;
  answered_ = false;
  completion_ = nullptr;
  const std::shared_ptr<Window> layout = LayoutManager::Instance().CreateLayout(window_.get(), "ModalDialogue", false);
  if (!layout) return;
  window_->AddChild(layout);
  FillContent(question);
}

// A title is one line in one colour: the first that its markup gives to a text.
static void ShowTitle(Label& label, const std::string& title) {
  std::string text;
  const auto unlimited = [](const std::string&) { return 0; };
  for (const std::string& line : quorvex_helpers::LayoutMarkupText(title, unlimited, backBufferWidth)) {
    if (!text.empty()) text += ' ';
    for (const ColouredPiece& piece : SplitMarkupLine(line, label.GetColour())) {
      if (text.empty() && !piece.text.empty()) label.SetColour(piece.colour);
      text += piece.text;
    }
  }
  label.SetText(text);
  label.SetInteractive(false);
}

void ModalDialogue::FillContent(const Question& question) {
  auto* inner = dynamic_cast<Window*>(window_->FindChild("InnerWindow"));
  if (!inner) return;
  if (auto* label = dynamic_cast<Label*>(inner->FindChild("lblTitle"))) ShowTitle(*label, question.title);
  ShowPicture(*inner, question);
  if (auto* box = dynamic_cast<TextBox*>(inner->FindChild("TextBox"))) {
    const float before = box->GetHeight();
    box->AddText(question.text);
    const FLOATRECT margins{5, 5, 5, 5};
    const float wanted = box->GetContentHeight() + margins.top + margins.bottom;
    const float most = 0.8f * float(backBufferHeight) - (inner->GetHeight() - before);
    box->SetHeight(std::max(before, std::min(wanted, most)));
    box->SetRevealInterval(question.revealInterval);
    box->SetFirstVisibleLine(box->GetMinimumFirstLine(), false);
    inner->SetHeight(inner->GetHeight() + box->GetHeight() - before);
  }
  PlaceButtons(*inner, question);
}

// Above the text, as wide as it at most. A dialogue whose picture is missing does without.
void ModalDialogue::ShowPicture(Window& inner, const Question& question) {
  auto* picture = dynamic_cast<ImageButton*>(inner.FindChild("Image"));
  GuiControl* text = inner.FindChild("TextBox");
  if (!picture || !text) return;
  const std::string localized = LocaleManager::Instance().GetLocalizedPath(question.image);
  const std::string path = FileExists(localized) ? localized : question.image;
  const bool shown = !question.image.empty() && FileExists(GetModdedPath(path, true));
  picture->SetVisible(shown);
  if (!shown) return;
  const IntRect rect = question.imageRect.value_or(GetWholeTexture(path));
  picture->SetTexture(FindLocalizedTexture(question.image));
  picture->SetAllRects(rect);
  constexpr std::size_t longText = 300;  // needs the room more than the picture does
  const float s = GetUiScale(), tallest = (question.text.size() > longText ? 110.f : 220.f) * s, gap = 10 * s;
  const auto width = float(std::max(1, rect.right - rect.left)), height = float(std::max(1, rect.bottom - rect.top));
  const float scale = std::min({s, text->GetWidth() / width, tallest / height});
  picture->SetWidth(width * scale);
  picture->SetHeight(height * scale);
  picture->SetPosition((inner.GetWidth() - picture->GetWidth()) / 2, text->GetPosition().y);
  text->SetPosition(text->GetPosition().x, text->GetPosition().y + picture->GetHeight() + gap);
  inner.SetHeight(inner.GetHeight() + picture->GetHeight() + gap);
}

// The visible ones in one row in the middle.
void ModalDialogue::PlaceButtons(Window& inner, const Question& question) {
  const float gap = 10 * GetUiScale();
  std::vector<InterfaceButton*> shown;
  float whole = -gap;
  for (int i = 0; i < 3; ++i) {
    auto* button = dynamic_cast<InterfaceButton*>(inner.FindChild("btnButton" + ToString(i)));
    if (!button) continue;
    const std::string text = TrimmedString(question.buttons[i]);
    button->SetVisible(!text.empty());
    if (text.empty()) continue;
    AddButtonText(*button, text, guiContext.GetFont(11));
    SetClick(button, [this, i, serial = serial_](GuiControl*) {
      Answer(i, serial);
      return true;
    });
    shown.push_back(button);
    whole += button->GetWidth() + gap;
  }
  const bool isOnly = shown.size() == 1;
  window_->SetCancelButton(isOnly ? shown.front() : nullptr);
  window_->SetAcceptButton(isOnly                 ? shown.front()
                           : question.enterButton ? inner.FindChild("btnButton" + ToString(*question.enterButton))
                                                  : nullptr);
  float x = (inner.GetWidth() - whole) / 2;
  for (InterfaceButton* button : shown) {
    button->SetHAnchor(Anchor::Left);
    button->SetPosition(x, button->GetPosition().y);
    x += button->GetWidth() + gap;
  }
}

// --- Answering

void ModalDialogue::Answer(int button, u32 serial) {
  if (answered_ || serial != serial_ || window_->IsFadingOut()) return;
  answered_ = true;
  if (callback_) (*callback_)(*this, id_, button);
  // A dialogue that its callback leaves open can be asked again.
  if (serial == serial_ && queue_.empty() && window_->IsVisible() && !window_->IsFadingOut()) answered_ = false;
}

void ModalDialogue::Ask(const Question& question) {
  Setup(question);
  Show(true, dialogueFade);
}

std::array<std::string, 3> ModalDialogue::YesOrNo() {
  return {dialogueOptionText[DialogueOption::Yes], dialogueOptionText[DialogueOption::No]};
}

void ModalDialogue::Show(bool show, float fade, std::function<void()> completion) {
  if (const auto tooltip = guiContext.tooltip.lock()) tooltip->Reset();
  if (guiContext.hideDetailWindows) guiContext.hideDetailWindows();
  completion_ = std::move(completion);
  const u32 serial = ++fadeSerial_;
  if (!show && !window_->IsVisible()) {
    EndFade(serial);
    return;
  }
  window_->SetFadeInHook({});
  window_->SetFadeOutHook({});
  if (show) {
    window_->SetBackgroundColour(0, true);
    window_->SetBackgroundOpacity(50);
    const bool appears = !window_->IsVisible();
    window_->SetVisible(true);
    if (appears) window_->FadeOut(0);
    window_->SetFadeInHook([this, serial](GuiControl*) { EndFade(serial); });
    window_->FadeIn(fade);
    if (fade <= 0) EndFade(serial);
    return;
  }
  const auto hide = [this, serial](GuiControl*) {
    window_->SetVisible(false);
    EndFade(serial);
  };
  if (fade <= 0) {
    hide(nullptr);
  } else {
    window_->SetFadeOutHook(hide);
    window_->FadeOut(fade);
  }
}

void ModalDialogue::EndFade(u32 serial) {
  if (serial != fadeSerial_) return;
  std::function<void()> completion;
  completion.swap(completion_);
  if (completion) completion();
}

void ModalDialogue::ShowHelpOverlay(bool show, HelpTopic page) {
  if (!owner_) return;
  if (!show) {
    owner_->Hide(standardFade);
    return;
  }
  owner_->GetAttributes().Set("__helpScreen__", int(page));
  owner_->Show(ManagedInterface::HelpOverlay, standardFade);
  window_->SetBackgroundOpacity(0);  // the help page darkens the screen already
}

// --- Each frame

void ModalDialogue::Update(float seconds) {
  const GuiControl::ControlList old = std::move(bin_);
  bin_.clear();
  window_->Update(seconds);
  if (owner_) owner_->Update(seconds);
  if (queue_.empty() || (IsOpen() && !answered_)) return;
  const Question next = std::move(queue_.front());
  queue_.pop_front();
  Ask(next);
}

void ModalDialogue::Draw(RenderBatch& batch, float x, float y) {
  if (owner_) owner_->Render(guiContext.surfaces, 0, batch, dialogueLayer - 1000);
  if (GuiControl* inner = window_->FindChild("InnerWindow")) inner->SetPosition(x, y);
  window_->Render(guiContext.surfaces, 0, batch, dialogueLayer);
}
