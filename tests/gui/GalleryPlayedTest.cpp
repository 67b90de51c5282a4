// Every control of the toolkit in every state, on one screen. With QUORVEX_SCREENSHOTS its picture is written there, to
// be looked at; the test itself sees that all of it draws and answers.
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TextBox.h"
#include "gui/layouts/LayoutManager.h"
#include "gui/tables/GridView.h"
#include "support/GamePlayer.h"

namespace {

constexpr Screen galleryScreen{9001};
std::shared_ptr<Window> gallery;

template <class Control>
Control& FindControl(const std::string& name) {
  return *dynamic_cast<Control*>(gallery->FindChild(name));
}

void Fill() {
  for (int i = 0; i < 12; ++i) {
    const std::string number = std::to_string(i);
    FindControl<ListBox>("lbList").AddItem("Item " + number, "second text");
    if (i < 5) {
      FindControl<DropDownList>("ddlClosed").AddItem("Choice " + number);
      FindControl<DropDownList>("ddlOpen").AddItem("Choice " + number);
    }
    FindControl<TextBox>("txtBox").AddText("Line " + number + " of a text box, long enough to need a second row");
  }
  FindControl<DropDownList>("ddlOpen").Open();
  DataTable table;
  gridViewHelpers::AddHeaderColumn(table, "NAME");
  gridViewHelpers::AddHeaderColumn(table, "NUMBER");
  for (int i = 0; i < 20; ++i) {
    DataRow& row = *table.rows.AddNew();
    row.AddCell(gridViewHelpers::MakeItemCell("Row " + std::to_string(i)));
    row.AddCell(gridViewHelpers::MakeItemCell(std::to_string(i * 1000)));
  }
  auto& grid = FindControl<GridView>("gvGrid");
  grid.table = std::make_shared<DataTable>(table);
  grid.LayoutRows();
  for (const char* kind : {"lbl", "chk", "chkOn", "img", "sld"})
    FindControl<GuiControl>(kind + std::string("3")).SetEnabled(false);
  InterfaceButtonBuilder::Disable(FindControl<GuiControl>("btn3"));
}

void Frame(CAsh& game, const FrameInput&) {
  // The pointer can be on one control only; the others get its looks lent.
  for (const char* kind : {"lbl", "btn", "chk", "chkOn", "img"}) {
    for (const char* state : {"1", "2"}) FindControl<GuiControl>(kind + std::string(state)).SetMouseOver(true);
    FindControl<GuiControl>(kind + std::string("2")).SetMouseDown(true);
  }
  gallery->Update(float(frameSeconds));
  gallery->Render(game.dirDraw.get(), 0, *game.renderBatch, 10);
  DrawFrame({game.renderBatch.get()});
}

}  // namespace

TEST(Gallery, ShowsEveryControlInEveryState) {
  const int code = RunGame("gallery", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    player.Run([] {
      LayoutManager::Instance().LoadFile("../tests/gui/gallery.xml");
      gallery = LayoutManager::Instance().CreateLayout(nullptr, "Gallery", true);
      Fill();
      ScreenHandlers& screen = GetScreenHandlers(galleryScreen);
      screen.frame = Frame;
      RouteToWindow(screen, [] { return gallery.get(); });
      SetScreen(galleryScreen);
    });
    player.Frames(40);
    player.Screenshot("gallery");
    ASSERT_TRUE(player.Click(&FindControl<GuiControl>("chk0")));
    EXPECT_TRUE(FindControl<CheckBox>("chk0").IsChecked());
    ASSERT_TRUE(player.Click(&FindControl<GuiControl>("chk3")));
    EXPECT_FALSE(FindControl<CheckBox>("chk3").IsChecked());
    player.Run([] {
      GetScreenHandlers(galleryScreen) = {};
      gallery.reset();
    });
  });
  EXPECT_EQ(code, 0);
}
