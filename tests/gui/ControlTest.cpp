#include "gui/GuiControl.h"

#include <set>

#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "foundation/Text.h"
#include "gui/GuiFixture.h"
#include "gui/Handlers.h"
#include "gui/TabStops.h"
#include "gui/Tooltip.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/Slider.h"
#include "gui/controls/TextBox.h"

using ControlTest = GuiTest;

TEST_F(ControlTest, AnchorsPlaceAControlInItsParent) {
  const auto root = MakeRoot(100, 50);
  const auto child = Add<GuiControl>(*root, -10, -5, 20, 10);
  struct {
    Anchor hAnchor, vAnchor;
    Vector2 placed;
  } cases[] = {{Anchor::Left, Anchor::Top, {-10, -5}},
               {Anchor::Right, Anchor::Bottom, {70, 35}},
               {Anchor::Centre, Anchor::Centre, {30, 15}},
               {Anchor(99), Anchor(99), {-10, -5}}};
  for (const auto& c : cases) {
    child->SetHAnchor(c.hAnchor);
    child->SetVAnchor(c.vAnchor);
    EXPECT_EQ(child->GetPlacedPosition(), c.placed) << int(c.hAnchor);
  }
}

TEST_F(ControlTest, AMoveIsToldBeforeItHappensAndTinyOnesAreNone) {
  GuiControl control;
  control.SetPosition(10, 20);
  int calls = 0;
  Vector2 delta, before;
  struct Moved : GuiControlCallback {
    std::function<void(GuiControl*, Moved&)> f;
    bool operator()(GuiControl* c, u32) override { return f(c, *this), true; }
  } moved;
  moved.f = [&](GuiControl* c, Moved& callback) {
    ++calls;
    delta = *callback.Get<Vector2>("delta");
    before = c->GetPosition();
  };
  control.SetMovedCallback(&moved);
  control.SetPosition(10, 20.0000001f);
  EXPECT_EQ(calls, 0);
  control.SetPosition(10.5f, 20);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(delta, (Vector2{0.5f, 0}));
  EXPECT_EQ(before, (Vector2{10, 20}));
}

TEST_F(ControlTest, AFadeMovesOnceAFrameAndEndsWithTheHooksOfWhatItHides) {
  const auto root = MakeRoot();
  const auto page = Add<GuiControl>(*root, 0, 0, 10, 10);
  std::string order;
  root->SetFadeOutHook([&](GuiControl*) { order += "window "; });
  page->SetFadeOutHook([&](GuiControl*) { order += "page "; });
  root->FadeOut(0.5f);
  Frame(*root, 0.25);
  root->Update(0.25f);
  EXPECT_TRUE(root->IsFadingOut());
  EXPECT_NEAR(root->GetFadeFactor(), 0.5f, 0.001f);
  Frame(*root, 0.25);
  EXPECT_EQ(order, "window page ");
  Frame(*root, 0.25);
  EXPECT_EQ(order, "window page ");
}

TEST_F(ControlTest, FadingInRightAfterAZeroFadeOutRunsNoHook) {
  const auto root = MakeRoot();
  bool ran = false;
  root->SetFadeOutHook([&](GuiControl*) { ran = true; });
  root->FadeOut(0);
  root->FadeIn(0.25f);
  Frame(*root, 0.05);
  EXPECT_FALSE(ran);
  EXPECT_GT(root->GetFadeFactor(), 0);
  EXPECT_LT(root->GetFadeFactor(), 1);
}

TEST_F(ControlTest, AHandlerMayRebuildItsPanelAndReplaceItself) {
  const auto root = MakeRoot();
  const auto panel = Add<Window>(*root, 0, 0, 200, 200);
  const auto fill = [&](const std::string& name) {
    panel->RemoveAllChildren();
    const auto button = Add<ImageButton>(*panel, 0, 0, 50, 50, IntRect{0, 0, 50, 50}, IntRect{}, IntRect{}, -1);
    button->SetName(name);
    return button.get();
  };
  std::string found, clicked;
  GuiControl* first = fill("old");
  const GenericClickCallback rebuild({}, [&](GuiControl* control, MouseEvent*) {
    GuiControl* next = fill("new");
    const GenericClickCallback second({}, [&](GuiControl* c, MouseEvent*) {
      clicked = c->GetName();
      return true;
    });
    next->SetMouseButtonCallback(second);
    found = panel->FindChild("new") ? "new" : "none";
    clicked = control->GetName();
    return true;
  });
  first->SetMouseButtonCallback(rebuild);
  Click(*root, 10, 10);
  EXPECT_EQ(found, "new");
  EXPECT_EQ(clicked, "old");
  Click(*root, 10, 10);
  EXPECT_EQ(clicked, "new");
}

TEST_F(ControlTest, PressingOneButtonAndReleasingAnotherClicksNeither) {
  const auto root = MakeRoot();
  int clicks = 0;
  GenericClickCallback click({}, [&](GuiControl*, MouseEvent*) { return ++clicks, true; });
  const auto make = [&](float x) {
    const auto button =
        CreateInterfaceButton(-1, {}, {}, {}, -1, {0, 0, 50, 20}, {0, 0, 50, 20}, {0, 0, 50, 20}, &click);
    button->SetPosition(x, 0);
    root->AddChild(button);
    return button;
  };
  const auto a = make(0), b = make(100);
  Press(*root, 10, 10);
  Release(*root, 110, 10);
  EXPECT_EQ(clicks, 0);
  EXPECT_FALSE(a->IsMouseDown());
  ClickOn(*root, *b);
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(b->Click());
  EXPECT_EQ(clicks, 2);
}

TEST_F(ControlTest, ASliderEndsItsHoldWhereverTheButtonIsLetGo) {
  const auto root = MakeRoot(), other = MakeRoot(10, 10);
  const auto slider = Add<Slider>(*root, 0, 0, 100, 10, IntRect{0, 0, 10, 10}, IntRect{0, 0, 10, 10}, -1, 0.0f, 100.0f,
                                  100.0f, 10.0f, 0.0f);
  std::vector<bool> held;
  GenericCallback changed([&](GuiControl* c) { return held.push_back(c->IsPressed()), true; });
  slider->SetPressedChangedCallback(&changed);
  Press(*root, 25, 5);
  EXPECT_EQ(slider->GetValue(), 25);
  cursorX = 80;
  Frame(*root);
  EXPECT_EQ(slider->GetValue(), 80);
  Release(*other, 5, 5);
  Frame(*root);
  EXPECT_EQ(held, (std::vector<bool>{true, false}));
}

TEST_F(ControlTest, RadioBoxesKeepOneTicked) {
  const auto root = MakeRoot();
  const IntRect cell{0, 0, 20, 20};
  const auto make = [&](float x) {
    const auto box = Add<CheckBox>(*root, x, 0, 20, 20, -1, cell, cell, cell, cell, cell, cell);
    box->SetSetName("row");
    return box;
  };
  const auto a = make(0), b = make(50);
  ClickOn(*root, *a);
  ClickOn(*root, *a);
  EXPECT_TRUE(a->IsChecked());
  ClickOn(*root, *b);
  EXPECT_FALSE(a->IsChecked());
  EXPECT_TRUE(b->IsChecked());
}

TEST_F(ControlTest, AClickElsewhereEndsTheEditBeforeItIsDelivered) {
  const auto root = MakeRoot();
  const auto label = Add<Label>(*root, 0, 0, 100, 20, "old");
  label->SetEditable(true);
  std::string order;
  label->SetEditEndedHandler([&](Label* l, bool reverted, bool committed) {
    order += "ended " + l->GetText() + (reverted ? " reverted " : " kept ") + (committed ? "committed " : "");
    return true;
  });
  const auto accept = Add<ImageButton>(*root, 200, 0, 50, 20, IntRect{0, 0, 50, 20}, IntRect{}, IntRect{}, -1);
  GenericClickCallback click([&](GuiControl*, MouseEvent*) { return order += "accept", true; });
  accept->SetMouseButtonCallback(&click);

  ClickOn(*root, *label);
  EXPECT_TRUE(label->IsFocused());
  for (const char16_t unit : std::u16string(u"\b\b\bN\u00fcx\U0001F680\u0001")) root->OnChar(unit, 0);
  EXPECT_EQ(label->GetText(), "Nüx🚀");
  ClickOn(*root, *accept);
  EXPECT_EQ(order, "ended Nüx🚀 kept accept");

  ClickOn(*root, *label);
  root->OnChar(u'z', 0);
  EXPECT_TRUE(root->OnKeyDown(Key::Escape, 0));
  EXPECT_EQ(label->GetText(), "Nüx🚀");
  EXPECT_FALSE(label->IsFocused());
}

TEST_F(ControlTest, ANameThatIsTypedStandsStillWhileItsCaretBlinks) {
  CFontRender font(FontDescription{});
  const auto root = MakeRoot();
  const auto label = Add<Label>(*root, 0, 0, 100, 20, "A name that is wider than its entry", &font);
  label->SetHAlign(Alignment::Centre);
  label->SetAllowTruncation(true);
  label->SetEditable(true);
  label->BeginEdit();
  std::set<std::pair<int, std::string>> drawn;
  for (int i = 0; i < 4; ++i) {
    Frame(*root, 0.5);
    RenderBatch batch(backBufferWidth, backBufferHeight, nullptr);
    root->Render(nullptr, 0, batch, 0);
    const auto& line = batch.layers.rbegin()->second.textLines.at(0);
    drawn.emplace(line.x, line.text);
  }
  ASSERT_EQ(drawn.size(), 2u);
  EXPECT_EQ(drawn.rbegin()->first, drawn.begin()->first);
  EXPECT_EQ(drawn.rbegin()->second, drawn.begin()->second + "_");
}

TEST_F(ControlTest, ATextBoxScrollsBetweenItsFirstScreenAndItsLastRow) {
  TextBox box;
  box.SetMargins({0, 0, 0, 0});
  box.SetLineHeight(10);
  box.SetWidth(500);
  box.SetHeight(30);
  for (int i = 0; i < 10; ++i) box.AddText("row");
  EXPECT_EQ(box.GetMinimumFirstLine(), 2);
  EXPECT_EQ(box.GetLineCount(), 10);
  box.SetFirstVisibleLine(9, false);
  EXPECT_EQ(box.GetFirstVisibleLine(), 9);
  box.SetFirstVisibleLine(1, false);
  box.SetFirstVisibleLine(10, false);
  EXPECT_EQ(box.GetFirstVisibleLine(), 9);

  const TextBox copy(box);
  EXPECT_EQ(copy.GetLineCount(), 0);
}

TEST_F(ControlTest, ACopiedControlStillCallsWhenItsSourceIsGone) {
  const auto root = MakeRoot();
  auto source = std::make_shared<ImageButton>(IntRect{0, 0, 20, 20}, IntRect{}, IntRect{}, -1);
  int clicks = 0;
  source->SetMouseButtonCallback(GenericClickCallback([&](GuiControl*, MouseEvent*) { return ++clicks, true; }));
  const auto copy = std::make_shared<ImageButton>(*source);
  source.reset();
  root->AddChild(copy);
  Press(*root, 5, 5);
  EXPECT_EQ(clicks, 1);

  // The same for a callback of any kind, and for a button's own.
  struct CountMoves : GenericCallback {
    int* moves;
    bool operator()(GuiControl*, u32) override { return ++*moves, true; }
  } count;
  int moves = 0;
  count.moves = &moves;
  auto button = Add<InterfaceButton>(*root, 100, 100, 20, 20);
  button->SetMoveInsideCallback(count);
  SetClick(button.get(), [&](GuiControl*) { return ++clicks, true; });
  const auto copied = std::make_shared<InterfaceButton>(*button);
  root->RemoveChildByPointer(button.get());
  button.reset();
  root->AddChild(copied);
  Click(*root, 105, 105);
  EXPECT_EQ(clicks, 2);
  EXPECT_GT(moves, 0);
}

TEST_F(ControlTest, WindowsLeaveOutWhatTheyClip) {
  const auto root = MakeRoot(), window = Add<Window>(*root, 0, 0, 100, 100);
  const auto child = Add<ImageButton>(*window, 52, 0, 50, 20, IntRect{0, 0, 50, 20}, IntRect{}, IntRect{}, -1);
  int clicks = 0;
  GenericClickCallback click([&](GuiControl*, MouseEvent*) { return ++clicks, true; });
  child->SetMouseButtonCallback(&click);
  Press(*root, 60, 5);
  EXPECT_EQ(clicks, 0);
  child->SetClipExempt(true);
  Press(*root, 60, 5);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, AMobileWindowFollowsThePointerInsideItsArea) {
  const auto root = MakeRoot(), window = Add<Window>(*root, 100, 100, 200, 100);
  window->SetBackgroundOpacity(50);
  window->SetMobile(true);
  Press(*root, 110, 110);
  Frame(*root);
  cursorX = 160, cursorY = 120;
  Frame(*root);
  EXPECT_EQ(window->GetPosition(), (Vector2{150, 110}));
  cursorX = 2000;
  Frame(*root);
  EXPECT_EQ(window->GetPosition().x, 1024 - 200);
  Release(*root, 1000, 110);
  window->SetLocked(true, 0);
  window->SetWidth(100);  // the corner at the right stays
  EXPECT_EQ(window->GetPosition().x, 1024 - 100);
}

TEST_F(ControlTest, ATooltipGoesWhenItsControlIsDisabledOrClosedUnderThePointer) {
  const auto tooltip = std::make_shared<Tooltip>();
  guiContext.tooltip = tooltip;
  const auto root = MakeRoot(), control = Add<Window>(*root, 10, 10, 50, 50);
  control->SetTooltip("Hint", "", {}, 0, 0);
  Move(*root, 20, 20);
  const auto isShown = [&] {
    for (int i = 0; i < 3; ++i) Frame(*root), tooltip->Update(0.02f);
    return tooltip->IsShown();
  };
  for (const bool enabled : {true, false, true}) {
    control->SetEnabled(enabled);
    EXPECT_EQ(isShown(), enabled);
  }
  control->SetVisible(false);
  EXPECT_FALSE(isShown());
}

TEST_F(ControlTest, TheButtonsOfACopiedWindowWorkTheCopy) {
  auto source = MakeRoot(100, 100);
  Add<Window>(*source, 0, 0, 10, 500);
  source->CreateCloseButton({0, 0, 9, 9}, {}, {}, -1);
  source->SetScrollArrow4({0, 0, 9, 9}, {}, {}, -1);
  const auto copy = std::make_shared<Window>(*source);
  source.reset();
  Frame(*copy);
  ClickOn(*copy, *copy->GetScrollArrow4());
  EXPECT_EQ(copy->GetVerticalScrollOffset(), -1);
  ClickOn(*copy, *copy->GetCloseButton());
  EXPECT_FALSE(copy->IsVisible());
}
TEST(HoverText, ColumnsStandInLineWhateverStandsBeforeThem) {
  TextCells cells;
  cells.SetCell("Total income: 920", 0, 0);
  cells.SetCell("Total expenses: 353", 1, 0);
  cells.SetCell("|Ships: 16", 1, 2);
  for (int length = 1; length < 30; ++length) {
    cells.SetCell("|" + std::string(std::size_t(length), 'i'), 0, std::size_t(length) + 3);
    cells.SetCell("|Tribute: 0", 1, std::size_t(length) + 3);
  }
  for (const int spacing : {0, 2}) {
    std::vector<float> places;
    for (const std::string& line : Split(AlignColumns(nullptr, cells, spacing), '`')) {
      const std::vector<PlacedPiece> pieces = PlacePieces(nullptr, line);
      if (pieces.empty()) continue;
      places.push_back(pieces.back().left);
      if (pieces.size() > 1) {
        EXPECT_GT(pieces[1].left, pieces[0].right + 5) << line;
      }
    }
    ASSERT_EQ(places.size(), 31u);
    EXPECT_GT(places[1], places[0]);
    for (std::size_t i = 2; i < places.size(); ++i) EXPECT_EQ(places[i], places[1]) << i;
  }
}
