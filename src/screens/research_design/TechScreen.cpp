#include "screens/research_design/TechScreen.h"

#include <numeric>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/TechDisplay.h"
#include "screens/dialogs/DeveloperPanel.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/research_design/DiscoveryScreen.h"

TechScreen techScreen;

const ByResearchField<TechListPlace> techListLayout = {{
    {{330, 23, 637, 221}, 57, 9, 21, 175, 200},
    {{663, 23, 971, 221}, 57, 9, 21, 175, 200},
    {{330, 224, 637, 407}, 258, 8, 224, 363, 386},
    {{663, 224, 971, 407}, 258, 8, 224, 363, 386},
    {{330, 410, 637, 689}, 444, 15, 410, 655, 677},
    {{663, 410, 971, 689}, 444, 15, 410, 655, 677},
}};

namespace {

constexpr IntRect fieldLabels{19, 85, 308, 347};

int CountTechs(ResearchField field) {
  return int(techScreen.techList[field].size());
}

CRace* GetViewRace(CAsh& game) {
  return game.races[techScreen.viewRace];
}

// --- Entering

void FillLists(const CRace& race) {
  for (const ResearchField field : allResearchFields) {
    techScreen.techAllocation[field] = race.researchAllocation[ResearchEntry(field)];
    std::vector<int>& list = techScreen.techList[field];
    list.clear();
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech)
      if (race.GetTechLevel(field, tech) >= 0) list.push_back(tech);
  }
}

void BuildGround(CAsh& game) {
  constexpr Colour green{0.502f, 1, 0.502f, 1}, white{1, 1, 1, 1};
  RenderBatch& ground = *game.backgroundBatch;
  AddNebula(game, 0.8f);
  AddLattice(game);
  const LocaleManager& locale = LocaleManager::Instance();
  DrawScreenSprite(game, ground, {locale.GetLocalizedPath("screens\\tech-screen.tga"), {}, 0, 0, 0.5f, 15, white});
  DrawScreenSprite(
      game, ground,
      {GetSheetFile(ArtSheet::interface_components), GetCell(ArtCell::TitlePlate), 65, 0, 0.32f, 100, green});
  constexpr const char* titleKey = "techView_TitleText";
  const Vector2 shift = GetLocaleShift(titleKey);
  DrawScreenSprite(game, ground,
                   GetLocalSprite(ArtSheet::text_buttons, GetCell(ArtCell::TitleResearch), 42 + shift.x, 20 + shift.y,
                                  0.6375f * locale.GetScale(titleKey), 120));
}

// --- Leaving

void ReleasePicture(CAsh& game) {
  UnloadTechPicture(game, techScreen.techPicture);
  techScreen.techPicture = {};
}

// Points moved between the fields have to add up to nothing.
void LeaveBalanced(CAsh& game) {
  const auto& shares = techScreen.techAllocation;
  if (std::accumulate(std::begin(shares), std::end(shares), 0u) != 0) {
    techScreen.balanceWarningTimer = 30;
    return;
  }
  CRace& race = *GetViewRace(game);
  for (const ResearchField field : allResearchFields) race.researchAllocation[ResearchEntry(field)] = shares[field];
  OpenGalaxyMap(game);
}

// --- Clicks

std::optional<Technology> FindTechAt(const ScreenPointer& pointer) {
  for (const ResearchField field : allResearchFields) {
    if (!pointer.IsWithin(techListLayout[field].panel)) continue;
    const std::optional<int> row = FindTechRow(field, pointer.y);
    return row ? std::optional(Technology{field, GetTechAt(field, *row)}) : std::nullopt;
  }
  return {};
}

// True: the click has done its work.
bool TechViewSelectTech(CAsh& game, const ScreenPointer& pointer) {
  const std::optional<Technology> place = FindTechAt(pointer);
  if (!place) return false;
  if (pointer.x >= techListLayout[place->field].panel.left + techDetailsColumn)
    return OpenTechDiscovery(game, place->tech, place->field);
  const bool accepted = GetViewRace(game)->SetTechFocus(place->tech, place->field);
  game.PlayInterfaceSound(accepted ? "uiSelectionClick" : "uiSelectionInvalid");
  return true;
}

// One row up or down. False at the end of the list.
bool ScrollTechList(ResearchField field, bool up) {
  int& scroll = techScreen.techListScroll[field];
  if (up ? scroll <= 0 : scroll + techListLayout[field].visible >= CountTechs(field)) return false;
  scroll += up ? -1 : 1;
  return true;
}

bool PressScrollArrow(CAsh& game, const ScreenPointer& pointer) {
  for (const ResearchField field : allResearchFields) {
    const TechListPlace& place = techListLayout[field];
    if (CountTechs(field) <= place.visible) continue;
    const bool up = pointer.IsWithin(place.GetArrow(true));
    if (!up && !pointer.IsWithin(place.GetArrow(false))) continue;
    if (ScrollTechList(field, up)) game.PlayInterfaceSound("uiSelectionClick");
    return true;
  }
  return false;
}

void TechViewLButtonUp(CAsh& game, const PointerPlace& at) {
  techScreen.leftButtonHeld = false;
  const ScreenPointer pointer{at.vx, at.vy};
  // The arrows lie over the ends of the rows.
  if (PressScrollArrow(game, pointer) || TechViewSelectTech(game, pointer)) return;
  if (pointer.IsOver(techReturnButton)) {
    game.PlayInterfaceSound("uiNavigationClick");
    return OpenGalaxyMap(game);
  }
  if (!pointer.IsWithin(fieldLabels)) return;
  techScreen.balanceWarningTimer = 0;
  for (const ResearchField field : allResearchFields) {
    if (!IsOnFieldLabel(field, pointer.y)) continue;
    game.PlayInterfaceSound("uiSelectionClick");
    GetViewRace(game)->SetTechFieldFocus(field, false);
  }
}

void TechViewRButtonUp(CAsh& game, const PointerPlace& at) {
  if (const std::optional<Technology> place = FindTechAt({at.vx, at.vy}))
    OpenTechDiscovery(game, place->tech, place->field);
}

void TechViewMouseWheel(CAsh& game, int delta, const PointerPlace& at) {
  const ScreenPointer pointer{at.vx, at.vy};
  for (const ResearchField field : allResearchFields) {
    const TechListPlace& place = techListLayout[field];
    if (CountTechs(field) <= place.visible || !pointer.IsWithin(place.panel)) continue;
    game.tooltip->Reset();
    if (ScrollTechList(field, delta > 0)) game.PlayInterfaceSound("uiMouseWheelScroll");
    return;
  }
}

// --- Keys

void TechViewKeyDown(CAsh& game, Key key, u32 flags) {
  if (key == Key::Escape) return LeaveBalanced(game);
  if (key == Key::R && !IsKeyRepeat(flags) && isShiftDown && isCtrlDown) BoostResearch(game);
}

void TechViewTime(CAsh& game, const FrameInput& input) {
  const ScreenPointer pointer = GetScreenPointer(game, input.pointer, techScreen.leftButtonHeld);
  TechViewDrawHover(game, pointer);
  TechViewRender(game, pointer);
  objectListsView::DrawPanels(*game.renderBatch, 250);
  FinishScreenFrame(game, true);
}

}  // namespace

std::optional<int> FindTechRow(ResearchField field, int y) {
  const TechListPlace& place = techListLayout[field];
  const int down = y - place.rowsTop, row = down / techRowHeight;
  if (down <= 0 || down % techRowHeight == 0 || row >= place.visible) return {};
  return techScreen.techListScroll[field] + row < CountTechs(field) ? std::optional(row) : std::nullopt;
}

int GetTechAt(ResearchField field, int row) {
  return techScreen.techList[field][std::size_t(techScreen.techListScroll[field] + row)];
}

bool IsOnFieldLabel(ResearchField field, int y) {
  const int top = fieldLabels.top + 44 * ToNumber(field);
  return y > top && y < top + 35;
}

void TechView(CAsh& game) {
  BeginScreen(game, true);
  techScreen.balanceWarningTimer = 0;
  techScreen.leftButtonHeld = false;
  ReleasePicture(game);
  techScreen.viewRace = GetPlayerId();
  FillLists(*GetViewRace(game));
  BuildGround(game);
  FireRaceEvent("OnTechView");
  game.ResetFrameClock();
}

bool OpenTechDiscovery(CAsh& game, int tech, ResearchField field) {
  game.PlayInterfaceSound("uiNavigationClick");
  SetScreen(Screen::Discovery);
  DiscoveryView(game, tech, field);
  return true;
}

void RegisterTechScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Research);
  screen.open = TechView;
  screen.frame = TechViewTime;
  screen.leftDown = [](CAsh&, const PointerPlace&) { techScreen.leftButtonHeld = true; };
  screen.leftUp = TechViewLButtonUp;
  screen.rightUp = TechViewRButtonUp;
  screen.wheel = TechViewMouseWheel;
  screen.keyDown = TechViewKeyDown;
  CallOnLeaving(Screen::Research, ReleasePicture);
  // Another game begins at the top of its lists.
  InitAppSignals().newGame.Connect(&techScreen, [] {
    for (int& scroll : techScreen.techListScroll) scroll = 0;
  });
}
