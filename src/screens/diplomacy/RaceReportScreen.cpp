// The screen with all that the player knows of one race.
#include "screens/diplomacy/RaceReportScreen.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/TextureManager.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/Accordion.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TextBox.h"
#include "race/CRace.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/RaceReportPanels.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/presentation/VideoScreen.h"

namespace raceReportView {

namespace {

struct RaceReportState {
  int race = 0;
  std::shared_ptr<Window> window;
} screen;

void ReturnToRelations(CAsh& game) {
  const int race = screen.race;
  SetScreen(Screen::Relations);
  RelationsView(game, false);
  if (!IsRaceSlot(race)) return;
  for (const PathTable& pictures : {raceHomeworldPaths, racePortraitPaths})
    game.textureManager->UnloadTexture(pictures[std::size_t(race)], true);
}

GenericCallback ReturnClickedEventCallback([](GuiControl*) {
  ReturnToRelations(*pAsh);
  return true;
});

class VideoMouseButtonCallback : public MouseButtonEventCallback {
 public:
  explicit VideoMouseButtonCallback(bool homeworld) : homeworld_(homeworld) {}
  bool operator()(GuiControl*, u32) override {
    if (button == MouseButton::Left && !pressed && !doubleClick) PlayRaceVideo(*pAsh, screen.race, homeworld_);
    return true;
  }

 private:
  bool homeworld_;
} HomeworldVideoCallback(true), EncounterVideoCallback(false);

// --- Links to films

std::shared_ptr<Label> MakeLink(const std::string& text, float width, VideoMouseButtonCallback& callback) {
  constexpr u32 ground = 0x2b1e17, hovered = 0x764321, pressed = 0x886d5b;
  auto link = std::make_shared<Label>(text, GetReportFont(9), standardTextColour);
  link->SetHeight(link->GetHeight() + 10.8f * GetUiScale());
  link->SetWidth(width);
  link->SetHoverColour(0xffffff);
  link->SetClickColour(0xffffff);
  link->SetBackgroundColour(ground);
  link->SetBackgroundHoverColour(hovered);
  link->SetBackgroundClickColour(pressed);
  link->SetBackgroundOpacity(30);
  link->SetHAlign(Alignment::Centre);
  link->SetVAlign(Alignment::Centre);
  link->SetMouseButtonCallback(&callback);
  return link;
}

bool KnowsHomeSystem(CAsh& game) {
  const PLANET_DEF* capital = FindPlanet(game.races[screen.race]->GetCapitalPlanet());
  if (!capital || !FindStar(capital->starId)) return false;
  return GetPlayer().systems[capital->starId - 1].known != 0;
}

std::shared_ptr<Window> CreateVideoLinksPanel(CAsh& game, const Report& report, float width) {
  auto panel = std::make_shared<Window>();
  SetPanelLook(*panel);
  panel->SetWidth(width);
  const auto homeworld = MakeLink(planetViewSurveyText[SurveyText::VideoLink].name, width, HomeworldVideoCallback);
  const auto encounter = MakeLink(planetViewSurveyText[SurveyText::EncounterLink].name, width, EncounterVideoCallback);
  encounter->SetPosition(0, homeworld->GetHeight());
  homeworld->SetVisible(report.IsInPlay() && KnowsHomeSystem(game));
  encounter->SetVisible(report.IsInPlay() && gameState.encounterVideoState[screen.race] == FilmState::Shown);
  panel->AddChild(homeworld);
  panel->AddChild(encounter);
  panel->SetHeight(encounter->GetPosition().y + encounter->GetHeight());
  return panel;
}

// --- The whole

// The middle band of the picture, in the window's proportions and inside the frame's cut corners
void AddHomeworld(Window& content) {
  constexpr int width = 1024, height = 768;
  constexpr float corner = 16;
  const int texture = FindTexture(raceHomeworldPaths[std::size_t(screen.race)]);
  const float shown = width * content.GetHeight() / content.GetWidth();
  const int top = std::max(0, int((height - shown) / 2));
  const auto picture = MakePicture(texture, {0, top, width, height - top}, 1);
  picture->SetWidth(content.GetWidth() - corner * GetAcrossScale());
  picture->SetHeight(content.GetHeight() - corner * GetUiScale());
  picture->SetHAnchor(Anchor::Centre);
  picture->SetVAnchor(Anchor::Centre);
  picture->SetOpacity(50);
  picture->SetLayerOffset(-1);  // below the panels' grounds
  picture->SetInteractive(false);
  content.AddChild(picture);
}

void AddFrame(Window& content) {
  const auto frame =
      MakePicture(FindTexture(GetSheetFile(ArtSheet::win_two_components)), GetCell(ArtCell::ReportFrame), 1);
  frame->SetWidth(content.GetWidth() + 21 * GetAcrossScale());
  frame->SetHeight(content.GetHeight() + 18 * GetUiScale());
  frame->SetHAnchor(Anchor::Centre);
  frame->SetVAnchor(Anchor::Centre);
  frame->SetLayerOffset(10);
  frame->SetInteractive(false);
  content.AddChild(frame);
}

void BuildReport(CAsh& game) {
  const int remembered = IsRaceSlot(screen.race) ? screen.race : GetPlayerId();
  const Report report{screen.race, GetPlayer().relationMemory[remembered]};
  const float across = GetAcrossScale(), down = GetUiScale(), gap = 15 * across;
  const FLOATRECT area = VirtualRectToScreenF(backBufferWidth, backBufferHeight, false);
  screen.window = std::make_shared<Window>();
  Window& root = *screen.window;
  root.SetPosition(area.left, area.top);
  root.SetWidth(area.right - area.left);
  root.SetHeight(area.bottom - area.top);

  const auto header = CreateHeaderPanel(report);
  header->SetHAnchor(Anchor::Centre);
  root.AddChild(header);
  const GuiControl& button = AddReturnButton(root, "relations_returnButtonText", &ReturnClickedEventCallback);

  const auto content = std::make_shared<Window>();
  content->SetWidth(root.GetWidth() - 30 * down);
  content->SetPosition((root.GetWidth() - content->GetWidth()) / 2, header->GetHeight() + 15 * down);
  content->SetHeight(root.GetHeight() - button.GetHeight() - content->GetPosition().y - 15 * down);

  if (report.IsInPlay()) AddHomeworld(*content);

  const float top = 10 * down;
  const auto details = CreateDetailPanel(report);
  details->SetPosition(10 * across, top);
  const auto links = CreateVideoLinksPanel(game, report, details->GetWidth());
  links->SetPosition(10 * across, 475 * down);
  const auto relations = CreateRelationsPanel(report);
  relations->SetPosition(10 * across + details->GetWidth() + gap, top);
  const float right = relations->GetPosition().x + relations->GetWidth() + gap;
  const auto territory = CreateTerritoryPanel(report, content->GetWidth() - right - 10 * down);
  territory->SetPosition(right, top);
  const auto events = CreateEventsPanel(report);
  events->SetPosition(relations->GetPosition().x, top + relations->GetHeight() + 13 * down);
  events->SetWidth(relations->GetWidth() + territory->GetWidth() + gap);
  events->SetHeight(content->GetHeight() - events->GetPosition().y - 10 * down);
  events->SetFirstVisibleLine(events->GetMinimumFirstLine(), false);  // a box that shrinks keeps its lowest row
  for (const std::shared_ptr<GuiControl>& panel :
       std::initializer_list<std::shared_ptr<GuiControl>>{details, links, relations, territory, events})
    content->AddChild(panel);
  AddFrame(*content);
  root.AddChild(content);
}

void RaceReportTime(CAsh& game, const FrameInput&) {
  DrawWindowScreen(game, {GetReportWindow()});
}

void RaceReportKeyDown(CAsh& game, Key key, u32 flags) {
  if (key == Key::Escape && !IsKeyRepeat(flags)) ReturnToRelations(game);
}

}  // namespace

Window* GetReportWindow() {
  return screen.window.get();
}

}  // namespace raceReportView

void RaceReportView(CAsh& game, int race) {
  using namespace raceReportView;
  screen.race = race;
  BeginScreen(game, previousScreenId != currentScreenId);
  BuildReport(game);
  AddNebula(game, 0.5f);
  game.ResetFrameClock();
}

void RegisterRaceReportScreen() {
  ScreenHandlers& handlers = GetScreenHandlers(Screen::RaceReport);
  RouteToWindow(
      handlers, [] { return static_cast<GuiControl*>(raceReportView::GetReportWindow()); }, true);
  handlers.leftDoubleClick = [down = handlers.leftDown, up = handlers.leftUp](CAsh& game, const PointerPlace& place) {
    down(game, place);
    up(game, place);
  };
  // Back from a film: the same race
  handlers.open = [](CAsh& game) { RaceReportView(game, raceReportView::screen.race); };
  handlers.frame = raceReportView::RaceReportTime;
  handlers.keyDown = raceReportView::RaceReportKeyDown;
}
