#include "screens/diplomacy/council/CouncilVoteWindow.h"

#include "app/CAsh.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"

namespace {

struct Box {
  float x, y, width, height;
};

template <class Control>
std::shared_ptr<Control> Add(Window& parent, std::shared_ptr<Control> control, const char* name, const Box& box) {
  control->SetName(name);
  control->SetWidth(box.width);
  control->SetHeight(box.height);
  control->SetPosition(box.x, box.y);
  parent.AddChild(control);
  return control;
}

void SetGround(GuiControl& control, u32 colour, float opacity) {
  control.SetBackgroundColour(colour, true);
  control.SetBackgroundOpacity(opacity);
}

std::shared_ptr<Label> MakeCentredLabel(const char* text, CFontRender* font, u32 colour) {
  auto label = std::make_shared<Label>(text, font, colour);
  label->SetHAlign(Alignment::Centre);
  label->SetVAlign(Alignment::Centre);
  return label;
}

void AddPanel(CAsh& game, Window& window, const char* name, const Box& box, const char* text, bool hasInfluence) {
  const auto panel = Add(window, std::make_shared<Window>(), name, box);
  SetGround(*panel, 0x323232, 40);
  panel->SetBorderSize(1);
  panel->SetBorderColour(0xffffff);
  if (hasInfluence) {
    CFontRender* font = game.GetFont(11, {});
    Add(*panel, std::make_shared<Label>("", font, 0x3282c8), "InfluenceLabel",
        {box.width / 2, 152, 0, GetLineHeight(font)});
  }
  const auto idle = Add(*panel, MakeCentredLabel(text, game.GetFont(20, {.bold = true}), 0xcc9966), "IdleText",
                        {0, 0, box.width, box.height});
  idle->SetOpacity(90);
  SetGround(*idle, 0x333366, 50);
}

void AddConfirmPrompt(CAsh& game, Window& window) {
  constexpr float width = 400, height = 100;
  const auto prompt = Add(window, std::make_shared<Window>(), "ConfirmPrompt",
                          {(window.GetWidth() - width) / 2, (window.GetHeight() - height) / 2, width, height});
  SetGround(*prompt, 0xc86464, 95);
  prompt->SetMobile(true);
  Add(*prompt, MakeCentredLabel("", game.GetFont(11, {}), 0xc8c8c8), "PromptText", {0, 0, width, height / 1.5f});
  CFontRender* font = game.GetFont(14, {});
  const float line = GetLineHeight(font);
  const auto addAnswer = [&](const char* word, float x, Alignment alignment) {
    const auto answer = Add(*prompt, std::make_shared<Label>(word, font, 0x969696), word,
                            {x, height - 1.5f * line, width / 2 - 10, line});
    answer->SetHoverColour(0x82c896);
    answer->SetClickColour(0xc8c8c8);
    answer->SetHAlign(alignment);
  };
  addAnswer("Yes", 0, Alignment::Right);
  addAnswer("No", width / 2 + 10, Alignment::Left);
  prompt->SetVisible(false);
}

}  // namespace

void InitCouncilVoteWindow(CAsh& game) {
  const auto width = float(backBufferWidth), height = float(backBufferHeight);
  const auto middle = float(backBufferWidth / 2), third = float(backBufferHeight / 3);
  const float panel = middle - 100;
  CouncilVoteWindow = std::make_shared<Window>();
  Window& window = *CouncilVoteWindow;
  window.SetWidth(width);
  window.SetHeight(height);
  SetGround(window, 0x461e00, 100);

  const Box undecided{middle - panel - 20, height - height / 3 + 20, 2 * panel + 40, 76};
  AddPanel(game, window, "Power1Window", {middle - panel, third + 20, panel, third}, "Choose this race", true);
  AddPanel(game, window, "Power2Window", {middle, third + 20, panel, third}, "Choose this race", true);
  AddPanel(game, window, "Power3Window", {middle - panel / 2, 20, panel, third}, "Choose yourself", true);
  AddPanel(game, window, "UndecidedWindow", undecided, "Abstain", false);
  const float stripTop = undecided.y + undecided.height;
  SetGround(*Add(window, MakeCentredLabel("", game.GetFont(12, {}), 0xffffff), "DialogueLabel",
                 {0, stripTop, width, height - stripTop}),
            0xf4f4f4, 20);
  AddConfirmPrompt(game, window);
  SetGround(*Add(window, std::make_shared<Window>(), "Overlay", {0, 0, width, height}), 0, 0);
}
