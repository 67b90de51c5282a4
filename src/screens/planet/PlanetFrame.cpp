// One frame of the planet screen.
#include "screens/planet/PlanetFrame.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "gui/ManagedInterface.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/ScreenPointer.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScene.h"
#include "screens/planet/PlanetScreen.h"

namespace {

constexpr float systemTitleSize = 14, planetTitleSize = 12;

std::string GetSystemTitle(const PLANET_DEF& planet) {
  return ToUpperCopy(
      FormatString("%1% %2%", quorvex_helpers::GetSystemName(planet.starId), planetInfoTitles[PlanetInfoText::System]));
}

void DrawSystemTitle(PlanetPainter& painter) {
  if (painter.game.textEntry.textEntryActive && planetScreen.nameEntryTarget == planetScreen.starName) return;
  constexpr u32 titleColour = 0xab9768;
  const bool over = IsColonyManaged(painter.game) && painter.IsWithin(GetSystemTitleRect(painter));
  painter.Text(GetSystemTitle(painter.planet), systemTitleSize, systemTitlePoint, over ? whiteColour : titleColour);
}

void DrawHeaderButton(PlanetPainter& painter, const IntRect& rect, ArtCell cell, ObjectListText hoverText) {
  const auto lists = painter.game.GetInterfaceWindow();
  const bool open = lists && lists->IsShowing(ManagedInterface::ManagementLists, false);
  painter.Draw(ArtSheet::interface_components, GetCell(cell, open ? ArtState::pressed : painter.GetLook(rect)),
               {float(rect.left), float(rect.top), 0.33f});
  painter.Hover(rect, [&] { return objectListViewTitles[hoverText]; });
}

void DrawStripNames(PlanetPainter& painter) {
  if (painter.IsOver(nextColonyButtonRect) || painter.IsOver(coloniesButtonRect) || !painter.IsWithin(systemStripRect))
    return;
  wantedCursorKind = CursorKind::Hand;
  constexpr u32 nameColour = 0xffe5ca;
  constexpr IntPoint shifts[] = {{15, 0}, {15, 0}, {15, 0}, {10, -5}, {10, -10}};
  const std::span<const u32> planets = PlanetsOf(*FindStar(painter.planet.starId));
  for (std::size_t i = 0; i < planets.size(); ++i) {
    const StripCell cell = GetStripCell(int(i));
    const PLANET_DEF* planet = FindPlanet(planets[i]);
    if (!planet || painter.mouseX <= cell.left || painter.mouseX >= cell.GetRight()) continue;
    const IntPoint shift = shifts[planet->size < std::size(shifts) ? planet->size : 0];
    painter.Text(quorvex_helpers::GetPlanetName(planets[i]), 9, {cell.left + shift.x, cell.top + shift.y}, nameColour);
  }
}

// The plates stand flush in the lower right corner, their words on them.
void DrawNavigationButton(PlanetPainter& painter, const IntRect& rect, ArtCell plate, ArtWord word, IntPoint plateAt,
                          IntPoint wordAt, const char* localeKey) {
  constexpr float plateScale = 0.4740765f, wordScale = 0.478125f;
  const ArtState look = painter.GetLook(rect);
  painter.Draw(ArtSheet::interface_components,
               GetCell(plate, look == ArtState::normal ? ArtState::normal : ArtState::hovered),
               {float(plateAt.x), float(plateAt.y), plateScale, 10});
  const IntPoint place = MoveByLocale(wordAt, localeKey);
  painter.Draw(painter.game.dirDraw->GetSurface(sharedTextures.textButtonsTexture), GetWordCell(word, look),
               {float(place.x), float(place.y), wordScale * LocaleManager::Instance().GetScale(localeKey)});
}

void DrawNavigation(PlanetPainter& painter) {
  DrawNavigationButton(painter, returnButtonRect, ArtCell::LongButton, ArtWord::Return, {753, 685}, {790, 720},
                       "planetView_navButtonTextReturn");
  DrawNavigationButton(painter, designButtonRect, ArtCell::ShortButton, ArtWord::Design, {591, 685}, {622, 720},
                       "planetView_navButtonTextDesign");
}

void DrawColony(PlanetPainter& painter) {
  painter.Draw(painter.game.dirDraw->GetSurface(sharedTextures.colonyBackgroundTexture), GetCell(ArtCell::ColonyGround),
               {0, 0, 0.5f, 1});
  // The ground's picture ends above the row of buttons, where the planet would shine through.
  painter.game.renderBatch->AddRect({0, 700, 1024, 770},
                                    {.fill = {0.05f, 0.07f, 0.11f, 0.96f}, .toScreen = true, .layer = 1});
  DrawBuildingPictures(painter);
  DrawNavigation(painter);
  DrawColonyPanel(painter);
  DrawBuildings(painter);
  DrawGarrison(painter);
  DrawShipQueue(painter);
}

// The name that is typed; that of a new system in a box of its own.
void DrawTextEntry(PlanetPainter& painter) {
  CAsh& game = painter.game;
  if (!game.textEntry.textEntryActive) return;
  if (IsColonyNoticePending()) {
    painter.Draw(game.dirDraw->GetSurface(sharedTextures.gameButtonsTexture), GetCell(ArtCell::NameBox),
                 {float(starNameBoxPoint.x), float(starNameBoxPoint.y), 1, 10});
    const std::string heading =
        FormatString("%1% %2%", planetInfoTitles[PlanetInfoText::System], GxyTfTitles[TaskForceTitle::Name]);
    painter.CentredText(ToUpperCopy(heading), systemTitleSize, starNameBoxPoint.x + 170, starNameBoxPoint.y + 50,
                        valueColour);
  }
  const float size = planetScreen.nameEntryTarget == planetScreen.starName ? systemTitleSize : planetTitleSize;
  BlinkCaret(game, *game.renderBatch, int(ScaleToScreenHeight(size, float(backBufferHeight), size, 30.0f)));
}

}  // namespace

IntRect GetSystemTitleRect(const PlanetPainter& painter) {
  const int width = MeasureLine(painter.game, GetSystemTitle(painter.planet), systemTitleSize);
  return {systemTitlePoint.x, 11, systemTitlePoint.x + width, 31};
}

void DrawPlanetHeader(PlanetPainter& painter) {
  DrawSystemTitle(painter);
  if (IsColonyManaged(painter.game)) {
    DrawHeaderButton(painter, nextColonyButtonRect, ArtCell::NextColonyButton, ObjectListText::NextColony);
    DrawHeaderButton(painter, coloniesButtonRect, ArtCell::PlanetsButton, ObjectListText::Colonies);
  }
  if (IsColonyNoticePending()) return;
  DrawSystemStrip(painter);
  DrawStripNames(painter);
}

// The lists of colonies, fleet and planets stay open from screen to screen.
static void DrawManagementLists(CAsh& game) {
  constexpr u32 layer = 150;
  const auto lists = game.GetInterfaceWindow();
  if (!lists) return;
  lists->Update(float(frameSeconds));
  lists->Render(game.dirDraw.get(), 0, *game.renderBatch, layer);
}

static void PlanetViewFrame(CAsh& game, int pointerX, int pointerY) {
  PlanetPainter painter(game, pointerX, pointerY);
  DrawPlanetHeader(painter);
  if (IsColonyManaged(game)) {
    DrawColony(painter);
  } else {
    const bool isNamed = IsColonyNoticePending() && game.textEntry.textEntryActive;
    if (IsColonyNoticePending()) DrawColonyNotice(painter);
    if (!isNamed) DrawSurvey(painter);  // its texts would stand over the box for the name
  }
  DrawTextEntry(painter);
  painter.ShowHoverText();
}

static void PlanetViewRender(CAsh& game) {
  DrawPlanetScene(game);
  DrawManagementLists(game);
  objectListsView::DrawPanels(*game.renderBatch, 250);
  DrawScreenOverlays(game);
  game.renderBatch->PreRender();
  game.renderBatch->Render(float(frameSeconds));
  game.renderBatch->Clear();
}

void PlanetViewUpdate(CAsh& game, const FrameInput& input) {
  // A script has taken the colony away, so what belongs to managing it goes too.
  if (game.IsOwnView() && !IsColonyManaged(game)) game.PlanetView(0, false, false);
  const PointerPlace& pointer = input.pointer;
  const auto lists = game.GetInterfaceWindow();
  const bool overLists = lists && lists->OnMouseMove(pointer.x, pointer.y);
  const bool covered = overLists || IsPointerOverWindow(game, pointer.x, pointer.y);
  wantedCursorKind = CursorKind::Arrow;
  PlanetViewFrame(game, covered ? 0 : pointer.vx, covered ? 0 : pointer.vy);
  PlanetViewRender(game);
}
