#include "data/files/ModManager.h"
#include "foundation/Files.h"
#include "gui/GuiFixture.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ScrollBar.h"
#include "gui/tables/GridView.h"

using LayoutTest = GuiTest;
using GridViewTest = GuiTest;
using DropDownTest = GuiTest;
using DialogueTest = GuiTest;
using ManagedInterfaceTest = GuiTest;

static std::string TextOf(GuiControl& root, const std::string& name) {
  const auto* label = dynamic_cast<Label*>(root.FindChild(name));
  return label ? label->GetText() : "missing";
}

TEST_F(LayoutTest, StylesRepeatsAndDataBecomeControls) {
  const auto page = LayoutManager::Instance().CreateLayout(nullptr, "Sample", true);
  ASSERT_TRUE(page);
  EXPECT_EQ(TextOf(*page, "lblOwn"), "own");
  EXPECT_EQ(TextOf(*page, "lblFoot"), "foot");
  EXPECT_EQ(TextOf(*page, "lblItem2"), "row 2");
  ASSERT_TRUE(page->FindChild("wndRow2"));
  EXPECT_EQ(page->FindChild("wndRow2")->GetPosition(), (Vector2{220, 50}));
  EXPECT_EQ(page->FindChild("wndPanel")->GetWidth(), 200);
  EXPECT_FALSE(page->FindChild("lblHidden"));
  EXPECT_EQ(*page->FindChild("chkA")->GetAttributes().Get<std::string>("value"), "25");
  EXPECT_TRUE(page->GetHeader());
  EXPECT_EQ(page->GetAcceptButton(), page->FindChild("btnOk"));
  EXPECT_FALSE(LayoutManager::Instance().CreateLayout(nullptr, "Nowhere", false));
}

TEST_F(LayoutTest, AMisspeltControlIsNamedInTheLog) {
  const std::string path = GetUserDataFolder() + "/Logs/layout.txt";
  DeleteFileForced(path);
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(LayoutManager::Instance().CreateLayout(nullptr, "Misspelt", false));
  std::string log;
  ASSERT_TRUE(ReadWholeFile(path, log));
  EXPECT_NE(log.find("Control 'Labell' is unknown"), std::string::npos) << log;
  EXPECT_NE(log.find("Style 'nowhere' not found"), std::string::npos) << log;
  EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
}

TEST_F(LayoutTest, WhatAModsFileLacksComesFromTheGamesOwn) {
  ModManager& mods = ModManager::Instance();
  std::vector<std::string> warnings;
  mods.showWarning = [&](const std::string& text, const std::string&) { warnings.push_back(text); };
  mods.active = true;
  mods.mods.resize(1);
  mods.mods[0].enabled = true;
  mods.mods[0].folder = "../tests/gui";
  LayoutManager& layouts = LayoutManager::Instance();
  for (int i = 0; i < 2; ++i) layouts.LoadFile("../tests/gui/layouts.xml");
  EXPECT_TRUE(layouts.CreateLayout(nullptr, "Modding", true)->FindChild("gvMods"));
  EXPECT_EQ(TextOf(*layouts.CreateLayout(nullptr, "MapLegend", true), "lblLegend"), "legend");
  ASSERT_EQ(warnings.size(), 1u);  // once
  EXPECT_NE(warnings[0].find("Modding"), std::string::npos);
  EXPECT_EQ(warnings[0].find("MapLegend"), std::string::npos);
  mods.mods.clear();
  mods.active = false;
  mods.showWarning = {};
  layouts.LoadFile("../tests/gui/layouts.xml");
}

class Grid {
 public:
  explicit Grid(int rows)
      : page(LayoutManager::Instance().CreateLayout(nullptr, "Grid", false)),
        view(dynamic_cast<GridView*>(page->FindChild("gvList"))) {
    view->table = std::make_shared<DataTable>();
    gridViewHelpers::AddHeaderColumn(*view->table, "Name");
    gridViewHelpers::AddHeaderColumn(*view->table, "Count").Set("__sorting__", MakeSort(NumericRowSort()));
    for (int i = 0; i < rows; ++i) {
      DataCell count(std::to_string(i * 7 % 10));
      count.bindings["wndOption/lblName"].properties["text"] = "n" + count.text;
      view->table->rows.AddNew()->AddCell(gridViewHelpers::MakeItemCell("row " + std::to_string(i)))->AddCell(count);
    }
    view->LayoutRows();
  }
  std::string FirstCount() const { return view->table->rows[0]->GetText(1); }

  std::shared_ptr<Window> page;
  GridView* view;
};

TEST_F(GridViewTest, ShowsRowsThroughTheirBindingsAndScrolls) {
  const Grid grid(10);
  EXPECT_EQ(TextOf(*grid.view->FindChild("Row3"), "lblItem"), "row 3");
  EXPECT_EQ(TextOf(*grid.view->FindChild("Row3"), "lblName"), "n1");
  EXPECT_EQ(TextOf(*grid.view->FindChild("HeaderRow"), "lblHeader"), "Name");
  grid.view->ScrollToRow(3);
  EXPECT_EQ(grid.view->GetScrollOffset(), 3);
  EXPECT_TRUE(grid.view->OnKeyDown(Key::End, 0));
  EXPECT_EQ(grid.view->GetScrollOffset(), 5);

  auto& row = dynamic_cast<Window&>(*grid.view->FindChild("Row7"));
  row.SetBackgroundOpacity(100);  // as lists have them
  const Vector2 place = row.GetAbsolutePosition(), point{place.x + 2, place.y + 2};
  ASSERT_TRUE(row.HitTest(point.x, point.y));
  Move(*grid.page, int(point.x), int(point.y));
  unsigned hovered = 0;
  grid.view->hoverChanged = [&](unsigned index, const std::shared_ptr<DataRow>&) { hovered = index; };
  for (const unsigned expected : {7u, 6u}) {
    for (int i = 0; i < 3; ++i) Frame(*grid.page);
    EXPECT_EQ(hovered, expected) << "the mouse has to be moved first";
    EXPECT_TRUE(grid.page->OnMouseWheel(120, &point));
  }
  EXPECT_EQ(grid.view->GetScrollOffset(), 3);
}

TEST_F(GridViewTest, DoubleClicksOnAHeaderSortBothWays) {
  const Grid grid(10);
  const std::string unsorted = grid.FirstCount();
  const auto click = [&](bool twice) {
    const GuiControl& title = *grid.view->FindChild("HeaderRow")->GetChildren()[1];
    const Vector2 place = title.GetAbsolutePosition();
    const int x = int(place.x + title.GetWidth() / 2), y = int(place.y + title.GetHeight() / 2);
    Click(*grid.page, x, y);
    if (twice) grid.page->OnLeftButton(x, y, false, true);
    Frame(*grid.page);
  };
  click(false);
  EXPECT_EQ(grid.FirstCount(), unsorted);
  click(true);
  EXPECT_EQ(grid.FirstCount(), "0");
  click(true);
  EXPECT_EQ(grid.FirstCount(), "9");
}

TEST_F(GridViewTest, AHandlerMayRebuildTheGridThatItWasCalledFrom) {
  Grid grid(3);
  std::vector<unsigned> chosen;
  grid.view->selectionChanged = [&](unsigned row, const std::shared_ptr<DataRow>&) {
    chosen.push_back(row);
    grid.view->LayoutRows();
  };
  for (const char* row : {"Row1", "Row2"}) {
    ClickOn(*grid.page, *grid.view->FindChild(row)->GetChildren().front());
    Frame(*grid.page);
  }
  EXPECT_EQ(chosen, (std::vector<unsigned>{1, 2}));
}

TEST_F(GridViewTest, StaggeredLoadingBuildsEveryRowInTheEnd) {
  Grid grid(40);
  grid.view->staggeredLoading = true;
  grid.view->LayoutRows();
  EXPECT_TRUE(grid.view->FindChild("Row1")->FindChild("lblItem"));
  EXPECT_FALSE(grid.view->FindChild("Row39") && grid.view->FindChild("Row39")->FindChild("lblItem"));
  for (int i = 0; i < 60; ++i) Frame(*grid.page);
  for (int i = 0; i < 40; ++i)
    EXPECT_EQ(TextOf(*grid.view->FindChild("Row" + std::to_string(i)), "lblItem"), "row " + std::to_string(i));
}

TEST_F(DropDownTest, OpensTellsTheChoiceAndCloses) {
  const auto root = MakeRoot(), panel = Add<Window>(*root, 0, 0, 500, 500);
  DropDownListTheme theme;
  theme.showSpeed = theme.hideSpeed = 0.2f;
  const auto list = Add<DropDownList>(*panel, 10, 10, 0, 0, theme);
  for (const char* item : {"one", "two", "three"}) list->AddItem(item);
  int chosen = -1;
  list->onSelectionChanged = [&](int index) { chosen = index; };
  Click(*root, 15, 15);
  for (int i = 0; i < 12; ++i) Frame(*root);
  ASSERT_TRUE(list->IsOpen());
  ClickOn(*root, *list->GetItem(2));
  EXPECT_EQ(chosen, 2);
  EXPECT_FALSE(list->IsOpen());
  for (int i = 0; i < 12; ++i) Frame(*root);
  EXPECT_FALSE(list->GetItem(2)->IsVisibleInTree());
  EXPECT_EQ(list->GetSelectedItem()->GetText(), "three");
  EXPECT_FALSE(root->OnKeyDown(Key::Escape, 0));
  Click(*root, 15, 15);
  EXPECT_TRUE(root->OnKeyDown(Key::Escape, 0));
  EXPECT_FALSE(list->IsOpen());
}

TEST_F(DialogueTest, EachQuestionGetsOneAnswerAndQueuedOnesFollow) {
  ModalDialogue dialogue;
  std::vector<std::pair<int, int>> answers;
  struct Answer : ModalDialogue::Callback {
    std::vector<std::pair<int, int>>* answers;
    void operator()(ModalDialogue& d, int id, int button) override {
      answers->emplace_back(id, button);
      d.Show(false, 0.5f);
    }
  } callback;
  callback.answers = &answers;
  const auto frame = [&](double seconds) {
    ++frameNumber;
    frameSeconds = seconds;
    dialogue.Update(float(seconds));
  };
  EXPECT_FALSE(dialogue.IsOpen());
  dialogue.Setup({.title = "Title", .text = "Message", .buttons = {"Yes", "", "No"}, .callback = &callback, .id = 7});
  dialogue.Show(true, 0.5f);
  dialogue.Queue({.title = "Next", .text = "Other", .buttons = {"Fine"}, .callback = &callback});
  frame(0.3);
  frame(0.3);
  EXPECT_TRUE(dialogue.IsOpen());
  EXPECT_TRUE(dialogue.GetWindow().OnKeyDown(Key::A, 0));
  EXPECT_FALSE(dialogue.GetWindow().FindChild("btnButton1")->IsVisible());
  GuiControl& no = *dialogue.GetWindow().FindChild("btnButton2");
  ClickOn(dialogue.GetWindow(), no);
  ClickOn(dialogue.GetWindow(), no);
  EXPECT_EQ(answers, (std::vector<std::pair<int, int>>{{7, 2}}));
  frame(0.1);
  EXPECT_EQ(TextOf(dialogue.GetWindow(), "lblTitle"), "Next");
  frame(0.6);
  ClickOn(dialogue.GetWindow(), *dialogue.GetWindow().FindChild("btnButton0"));
  for (int i = 0; i < 4; ++i) frame(0.3);
  EXPECT_FALSE(dialogue.IsOpen());
  EXPECT_EQ(answers.size(), 2u);
}

TEST_F(DialogueTest, KeysAnswerWhereThereIsNothingToChoose) {
  using Buttons = std::array<std::string, 3>;
  const Buttons notice{"OK"}, lesson{"GOT IT", "SKIP"}, choice{"YES", "NO"};
  constexpr int none = -1;
  const struct {
    Buttons buttons;
    std::optional<int> enterButton;
    Key key;
    bool shift;
    int answer;
  } cases[] = {{notice, {}, Key::Enter, false, 0},    {notice, {}, Key::Space, false, 0},
               {notice, {}, Key::Escape, false, 0},   {notice, {}, Key::Enter, true, none},
               {notice, {}, Key::A, false, none},     {lesson, 0, Key::Enter, false, 0},
               {lesson, 0, Key::Escape, false, none}, {lesson, 0, Key::Space, false, none},
               {choice, {}, Key::Enter, false, none}, {choice, {}, Key::Escape, false, none}};
  ModalDialogue dialogue;
  auto& callback = ModalDialogue::GenericCallback::Instance();
  for (const auto& [buttons, enterButton, key, shift, wanted] : cases) {
    int answer = none;
    callback.function = [&](ModalDialogue& asked, int, int button) {
      answer = button;
      asked.Show(false, 0);
    };
    dialogue.Ask({.buttons = buttons, .callback = &callback, .enterButton = enterButton});
    isShiftDown = shift;
    EXPECT_TRUE(dialogue.GetWindow().OnKeyDown(key, 0));
    EXPECT_EQ(answer, none) << "before it can be read";
    for (int i = 0; i < 4; ++i) {
      ++frameNumber;
      frameSeconds = 0.3;
      dialogue.Update(0.3f);
    }
    EXPECT_TRUE(dialogue.GetWindow().OnKeyDown(key, 0));
    EXPECT_EQ(answer, wanted) << buttons[0] << " " << int(key);
    isShiftDown = 0;
    dialogue.Show(false, 0);
  }
  callback.function = {};
}

TEST_F(ManagedInterfaceTest, ShowsSwitchesAndHidesPages) {
  const auto interface = std::make_shared<ManagedInterface>();
  const auto frames = [&](int count) {
    while (count-- > 0) Frame(*interface, 0.05);
  };
  int configured = 0;
  guiContext.configurePage = [&](ManagedInterface&, bool) { ++configured; };
  interface->Show(ManagedInterface::InGameMenu, 0.25f);
  EXPECT_TRUE(interface->IsVisible());
  EXPECT_TRUE(interface->FindChild("lblMenu"));
  frames(8);
  EXPECT_TRUE(interface->IsFadeDone());
  EXPECT_TRUE(interface->OnKeyDown(Key::Space, 0));  // not for the screen below

  interface->Show(ManagedInterface::OptionsMenu, 0.25f);
  interface->Show(ManagedInterface::OptionsMenu, 0.25f);  // asking again doesn't hold it up
  const std::string log = GetUserDataFolder() + "/Logs/layout.txt";
  DeleteFileForced(log);
  for (int i = 0; i < 4; ++i) {
    frames(1);
    if (interface->GetInterfaceId() == ManagedInterface::OptionsMenu) interface->FindPageControl<Label>("lblOptions");
  }
  EXPECT_FALSE(FileExists(log));
  EXPECT_FALSE(interface->FindPageControl<Label>("lblMisspelt"));
  EXPECT_TRUE(FileExists(log));
  EXPECT_TRUE(interface->FindChild("lblOptions"));
  EXPECT_EQ(configured, 2);

  const auto opened = interface->Open(ManagedInterface::MapLegend, 20);
  EXPECT_FALSE(opened.onRoot);
  frames(8);
  EXPECT_TRUE(interface->IsShowing(ManagedInterface::MapLegend, false));
  interface->Hide(0);
  EXPECT_FALSE(interface->IsVisible());
  EXPECT_FALSE(interface->GetLayer(opened.layer)->IsVisible());
  EXPECT_FALSE(interface->IsShowing(ManagedInterface::MapLegend, true));

  interface->Show(ManagedInterface::MapLegend, 0);
  frames(2);
  EXPECT_FALSE(interface->OnKeyDown(Key::Space, 0));
}

TEST_F(ManagedInterfaceTest, APageWithoutALayoutTakesNoClicksAndKeys) {
  const auto shown = std::make_shared<ManagedInterface>();
  shown->Show(ManagedInterface::Modding, 0.25f);  // the tests' file lacks it
  Frame(*shown);
  EXPECT_FALSE(shown->IsVisible());
  EXPECT_FALSE(shown->OnKeyDown(Key::Space, 0));
}

TEST_F(ManagedInterfaceTest, AnOpenedLayerServesAgain) {
  const auto shown = std::make_shared<ManagedInterface>();
  shown->Show(ManagedInterface::InGameMenu, 0);
  for (int i = 0; i < 3; ++i) {
    const auto opened = shown->Open(ManagedInterface::MapLegend, 0);
    EXPECT_EQ(opened.layer, 0u);
    EXPECT_TRUE(shown->FindChild("lblLegend"));
    // Over one that is still open comes another.
    EXPECT_EQ(shown->Open(ManagedInterface::OptionsMenu, 0).layer, 1u);
    shown->GetLayer(1)->Hide(0);
    shown->GetLayer(0)->Hide(0);
    Frame(*shown);
  }
}

TEST_F(DropDownTest, ScrollsToItsLastItemAlsoAtTheScreensLowerEdge) {
  const auto root = MakeRoot();
  DropDownListTheme theme;
  theme.showSpeed = theme.hideSpeed = 0.2f;
  const auto list = Add<DropDownList>(*root, 10, 730, 0, 0, theme);
  for (int i = 0; i < 20; ++i) list->AddItem("item " + std::to_string(i));
  list->SetMaxHeight(100);
  Click(*root, 15, 735);
  for (int i = 0; i < 15; ++i) Frame(*root);
  auto* unrolled = dynamic_cast<Window*>(list->GetItem(0)->GetParent());
  ASSERT_TRUE(unrolled && unrolled->GetVerticalScrollBar());
  EXPECT_TRUE(unrolled->GetVerticalScrollBar()->IsVisible());
  EXPECT_LE(unrolled->GetAbsolutePosition().y + unrolled->GetHeight(), 768.5f);
  Move(*root, 15, 700);
  for (int i = 0; i < 20; ++i) root->OnMouseWheel(-120), Frame(*root);
  ClickOn(*root, *list->GetItem(19));
  EXPECT_EQ(list->GetSelectedIndex(), 19u);
  EXPECT_FALSE(list->IsOpen());
}

TEST_F(ManagedInterfaceTest, KeepsNothingOfPagesThatWereHiddenAtOnce) {
  const auto shown = std::make_shared<ManagedInterface>();
  shown->Show(ManagedInterface::Empty, 0);
  std::vector<std::weak_ptr<Window>> pages;
  std::set<std::size_t> layers;
  for (int visit = 0; visit < 5; ++visit) {
    const std::size_t layer = shown->Open(ManagedInterface::MapLegend, 20).layer;
    layers.insert(layer);
    pages.push_back(shown->GetLayer(layer)->GetPage());
    shown->GetLayer(layer)->Hide(0);
    Frame(*shown);
  }
  EXPECT_TRUE(std::ranges::all_of(pages, [](const auto& page) { return page.expired(); }));
  EXPECT_EQ(layers.size(), 1u);
}

TEST_F(ManagedInterfaceTest, AHideTakesBackTheShowsBeforeIt) {
  const auto shown = std::make_shared<ManagedInterface>();
  for (const float fade : {0.0f, 0.0f, 0.1f}) {
    shown->Show(ManagedInterface::Empty, 0.1f);
    shown->Hide(fade);
  }
  for (int i = 0; i < 20; ++i) Frame(*shown);
  EXPECT_FALSE(shown->IsVisible());
}

TEST_F(DropDownTest, UnrollsOnceAFrameAndItsTextsFollowThePointer) {
  const auto root = MakeRoot();
  DropDownListTheme theme;
  theme.showSpeed = theme.hideSpeed = 0.2f;
  const auto list = Add<DropDownList>(*root, 10, 10, 0, 0, theme);
  for (const char* item : {"one", "two", "three"}) list->AddItem(item);
  Click(*root, 15, 15);
  Frame(*root);
  const float height = list->GetHeight();
  root->Update(0.02f);
  EXPECT_EQ(list->GetHeight(), height);
  for (int i = 0; i < 12; ++i) Frame(*root);
  const Vector2 place = list->GetItem(1)->GetAbsolutePosition();
  Move(*root, int(place.x) + 3, int(place.y) + 3);
  EXPECT_EQ(list->GetItem(1)->FindChild("lblText")->GetState(), GuiControl::State::Hover);
  EXPECT_EQ(list->GetItem(2)->FindChild("lblText")->GetState(), GuiControl::State::Normal);
}

TEST_F(GridViewTest, AWideCellOfALateRowWidensItsColumn) {
  for (const bool staggered : {false, true}) {
    Grid grid(60);
    grid.view->table->rows[59]->cells[1]->bindings["wndOption/lblName"].properties["text"] = "a much longer name";
    grid.view->staggeredLoading = staggered;
    grid.view->LayoutRows();
    grid.view->OnKeyDown(Key::End, 0);
    Frame(*grid.page);
    const GuiControl* label = grid.view->FindChild("Row59")->FindChild("lblName");
    ASSERT_TRUE(label);
    EXPECT_GE(label->GetParent()->GetParent()->GetWidth(), label->GetWidth()) << staggered;
  }
}

TEST_F(GridViewTest, MarkedControlsFollowTheirRowAndReleasedRowsForgetTheirWindow) {
  const Grid grid(3);
  const Vector2 place = grid.view->FindChild("Row1")->GetAbsolutePosition();
  Move(*grid.page, int(place.x) + 2, int(place.y) + 18);
  for (int i = 0; i < 3; ++i) Frame(*grid.page);
  EXPECT_EQ(grid.view->FindChild("Row1")->FindChild("lblName")->GetState(), GuiControl::State::Hover);
  EXPECT_EQ(grid.view->FindChild("Row2")->FindChild("lblName")->GetState(), GuiControl::State::Normal);
  const auto row = grid.view->table->rows[1];
  grid.view->Clear(true, false);
  EXPECT_FALSE(row->Get<Window*>("__ROW_WINDOW__"));
}

TEST_F(ManagedInterfaceTest, APageJustShownCountsAsShowingAndStaysUnderTheNext) {
  const auto shown = std::make_shared<ManagedInterface>();
  shown->Show(ManagedInterface::InGameMenu, 0.25f);
  EXPECT_TRUE(shown->IsShowing(ManagedInterface::InGameMenu, false));
  EXPECT_EQ(shown->GetFadeFactor(), 0);
  EXPECT_FALSE(shown->Open(ManagedInterface::OptionsMenu, 0).onRoot);
  for (int i = 0; i < 20; ++i) Frame(*shown);
  EXPECT_TRUE(shown->FindChild("lblMenu") && shown->FindChild("lblOptions"));
  EXPECT_EQ(shown->FindChild("lblOptions")->GetFadeFactor(), 1);
}

TEST_F(ManagedInterfaceTest, APlateIsHitOnAPageWithoutAPanel) {
  const auto shown = std::make_shared<ManagedInterface>();
  shown->Show(ManagedInterface::MapLegend, 0);
  const auto plate = Add<Window>(*shown->GetPage(), 100, 100, 50, 50);
  EXPECT_FALSE(shown->HitTest(110, 110));
  SetControlBackgroundImage(*plate, 1, {0, 0, 50, 50}, {});
  EXPECT_TRUE(shown->HitTest(110, 110));
}

TEST_F(DialogueTest, ATitleIsShownWithoutItsMarkup) {
  ModalDialogue dialogue;
  dialogue.Setup({.title = "{font colour='FF0000'}Red`alert", .text = "Message", .buttons = {"Yes"}});
  EXPECT_EQ(TextOf(dialogue.GetWindow(), "lblTitle"), "Red alert");
}
