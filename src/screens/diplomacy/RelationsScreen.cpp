#include "screens/diplomacy/RelationsScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/ArtCells.h"
#include "foundation/Screen.h"
#include "gui/Textures.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/WindowScreen.h"
#include "screens/dialogs/OfficeScreen.h"
#include "screens/dialogs/OfficeWindow.h"

namespace relationsView {

RelationsState screen;

namespace {

void ReturnToCaller(CAsh& game) {
  if (previousScreenId != Screen::Office) return OpenGalaxyMap(game);
  SetScreen(Screen::Office);
  OfficeView(game);
}

GenericCallback ReturnButtonPressedCallback([](GuiControl*) {
  ReturnToCaller(*pAsh);
  return true;
});

std::shared_ptr<Window> MakeBackground() {
  auto window = std::make_shared<Window>();
  const IntRect ground = GetCell(ArtCell::RelationsGround);
  SetControlBackgroundImage(*window, FindTexture(GetSheetFile(ArtSheet::win_four_components)), ground, ground, nullptr,
                            nullptr, true);
  window->SetWidth(1920 * GetArtScale());
  window->SetHeight(float(backBufferHeight));
  window->SetPosition((float(backBufferWidth) - window->GetWidth()) / 2, 0);
  return window;
}

std::shared_ptr<Window> MakeRow(const char* name, float height) {
  auto row = std::make_shared<Window>();
  row->SetName(name);
  row->SetHeight(height);
  row->SetHAnchor(Anchor::Centre);
  return row;
}

void BuildLayout() {
  screen.backgroundWindow = MakeBackground();
  screen.contentWindow = MakeScreenWindow();
  Window& content = *screen.contentWindow;
  const float plate = AddScreenTitle(content, ArtCell::TitleRelations, "relations_titleText", {0, 50}).GetHeight();
  const float button = AddReturnButton(content, "relations_returnButtonText", &ReturnButtonPressedCallback).GetHeight();
  const float height = (content.GetHeight() - plate - button) / 2;
  const auto top = MakeRow("TopBlocks", height), bottom = MakeRow("BottomBlocks", height);
  top->SetPosition(0, plate);
  bottom->SetVAnchor(Anchor::Bottom);
  bottom->SetPosition(0, -button);
  content.AddChild(top);
  content.AddChild(bottom);
}

void RelationsKeyDown(CAsh& game, Key key, u32 flags) {
  if (screen.contentWindow->OnKeyDown(key, flags)) return;
  if ((key == Key::Enter || key == Key::Escape) && !IsKeyRepeat(flags)) ReturnToCaller(game);
}

void RelationsTime(CAsh& game, const FrameInput&) {
  for (RaceBlock& block : screen.raceBlocks) UpdateRaceBlock(game, block, float(frameSeconds));
  DrawWindowScreen(game, {screen.backgroundWindow.get(), screen.contentWindow.get()});
}

}  // namespace

}  // namespace relationsView

void RelationsView(CAsh& game, bool noFade) {
  using namespace relationsView;
  BeginScreen(game, !noFade);
  screen.raceBlocks.clear();
  BuildLayout();
  BuildRaceBlocks(game);
  game.ResetFrameClock();
}

void RegisterRelationsScreen() {
  ScreenHandlers& handlers = GetScreenHandlers(Screen::Relations);
  RouteToWindow(handlers, [] { return static_cast<GuiControl*>(relationsView::screen.contentWindow.get()); });
  handlers.open = [](CAsh& game) { RelationsView(game, false); };
  handlers.frame = relationsView::RelationsTime;
  handlers.keyDown = relationsView::RelationsKeyDown;
}
