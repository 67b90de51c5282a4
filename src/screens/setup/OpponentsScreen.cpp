// The opponents screen: the ten computer players, one of them in detail.
#include "screens/setup/OpponentsScreen.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/files/LocaleManager.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "gui/MessageOverlay.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/setup/NewGameScreen.h"
#include "screens/setup/SetupGrid.h"
#include "screens/setup/SetupScreen.h"

namespace {

constexpr int rowCount = raceSlots - 1, fieldCount = 4;

// The pictures run down the left side and on along the lower edge.
constexpr IntRect portraits[rowCount] = {
    {28, 97, 165, 245},   {28, 246, 165, 392},  {28, 393, 165, 536},  {28, 537, 165, 685},  {166, 537, 304, 685},
    {305, 537, 442, 685}, {443, 537, 578, 685}, {579, 537, 715, 685}, {716, 537, 851, 685}, {852, 537, 991, 685}};
constexpr IntPoint anchors[rowCount] = {{28, 97},   {28, 244},  {28, 390},  {28, 535},  {165, 535},
                                        {303, 535}, {440, 535}, {576, 535}, {714, 535}, {849, 535}};
constexpr IntRect takesPartBox{480, 144, 682, 208};
constexpr IntRect opponentNameFields[] = {{234, 172, 433, 212}, {234, 256, 433, 300}};
constexpr IntPoint entryPlaces[] = {{250, 186}, {250, 273}};
constexpr int arrowTops[] = {352, 394, 433, 472}, arrowSpriteTops[] = {356, 395, 434, 473};
constexpr IntRect detailAreas[] = {
    {268, 358, 552, 387}, {250, 395, 552, 425}, {274, 433, 552, 465}, {276, 475, 552, 505}};
constexpr u32 absentRaceColour = 0x404040;

struct OpponentsState {
  int opponentRow = 0, editedNameField = 0;
  std::vector<std::string> description;  // wrapped, of the chosen row
};
OpponentsState view;

OpponentSetup& GetOpponent() {
  return setupGrid.opponents[std::size_t(view.opponentRow)];
}

void ChooseRow(int row) {
  view.opponentRow = row;
  const std::string& text = raceDefinitions[std::size_t(GetOpponent().race)].description;
  const float size = std::trunc(ScaleToScreenHeight(10, float(backBufferHeight), std::nullopt, 30.0f));
  const int width = 308 * backBufferHeight / 768;
  const int characters = quorvex_helpers::MeasureWrappedText(text, 72, width, size, false);
  view.description = WrapTextToLines(text, std::size_t(characters));
}

IntRect GetDetailArrow(int field, bool upper) {
  const int upperHeight = field == 0 ? 18 : 15;
  const int top = arrowTops[field] + (upper ? 0 : upperHeight + 1), height = upper ? upperHeight : 19;
  return {527, top, 552, top + height};
}

std::string GetSmallPortrait(int race) {
  return CombinePath(quorvex_helpers::GetRaceFolder(race), "mugshot2.png");
}

// --- Drawing

void DrawRect(CAsh& game, const IntRect& rect, const Colour& fill, int layer, u32 border = 0,
              const Colour& borderColour = {}) {
  game.renderBatch->AddRect(
      rect, {.fill = fill, .border = borderColour, .borderWidth = border, .toScreen = true, .layer = layer});
}

void DrawPortraits(CAsh& game, const ScreenPointer& pointer) {
  for (int i = 0; i < rowCount; ++i) {
    const OpponentSetup& opponent = setupGrid.opponents[std::size_t(i)];
    const IntPoint at = anchors[i];
    const auto sprite = [&](const std::string& texture, const IntRect& source, int shiftX, int shiftY, float scale,
                            int layer) {
      DrawScreenSprite(game, *game.renderBatch,
                       {texture, source, float(at.x - shiftX), float(at.y - shiftY), scale, layer});
    };
    sprite(GetSmallPortrait(opponent.race), {}, 15, 10, 0.68f, 15);
    if (i == view.opponentRow)
      sprite(LocaleManager::Instance().GetLocalizedPath("misc\\game_buttons.tga"), GetCell(ArtCell::ChosenPortrait), 9,
             9, 1, 20);
    if (pointer.IsOver(portraits[i]))
      DrawRect(game, {at.x + 6, at.y + 8, at.x + 136, at.y + 144}, {0.502f, 0.502f, 0.502f, 0.125f}, 20);
    if (!opponent.takesPart) DrawRect(game, {at.x + 3, at.y + 2, at.x + 136, at.y + 136}, {0, 0, 0, 0.816f}, 15);
  }
}

void OpponentsViewDraw(CAsh& game) {
  const LocaleManager& locale = LocaleManager::Instance();
  RenderBatch& batch = *game.renderBatch;
  const OpponentSetup& opponent = GetOpponent();
  const auto race = std::size_t(opponent.race);
  constexpr float titleScale = 0.6375f;
  constexpr const char* titleKey = "selectOpponentsView_TitleText";
  const Vector2 shift = GetLocaleShift(titleKey);
  const float x = std::trunc((1024 - std::trunc(636 * titleScale)) / 2) - 13;
  DrawScreenSprite(game, batch,
                   {locale.GetLocalizedPath("misc\\text_buttons.tga"), GetCell(ArtCell::TitleOpponents), x + shift.x,
                    34 + shift.y, titleScale * locale.GetScale(titleKey), 120});
  DrawScreenSprite(game, batch, {raceHomeworldPaths[race], {0, 0, 1005, 522}, 176, 108, 0.8f, 1});
  DrawScreenSprite(game, batch, {locale.GetLocalizedPath("screens\\select_opponents.tga"), {}, 0, 0, 0.5f, 10});
  DrawScreenSprite(game, batch, {racePortraitPaths[race], {0, 0, 512, 426}, 648, 120, 0.62f, 30});
  if (!opponent.takesPart) DrawRect(game, {505, 180, 535, 203}, {0, 1, 1, 0.753f}, 30, 2, {0, 0.502f, 1, 0.502f});
}

void DrawArrows(CAsh& game, const ScreenPointer& pointer) {
  const std::string sheet = LocaleManager::Instance().GetLocalizedPath("misc\\game_buttons.tga");
  for (int field = 0; field < fieldCount; ++field) {
    for (const bool upper : {true, false}) {
      const IntRect source =
          GetCell(upper ? ArtCell::SmallUp : ArtCell::SmallDown, pointer.GetLook(GetDetailArrow(field, upper)));
      const auto y = float(arrowSpriteTops[field] + (upper ? 0 : 14));
      DrawScreenSprite(game, *game.renderBatch, {sheet, source, 532, y, 1, 20});
    }
  }
}

void OpponentsViewDrawTexts(CAsh& game, const ScreenPointer& pointer) {
  const OpponentSetup& opponent = GetOpponent();
  const u32 colour = opponent.takesPart ? setupTextColour : absentRaceColour;
  const std::string names[] = {opponent.governmentName, opponent.homeWorldName};
  for (int i = 0; i < 2; ++i) {
    if (game.textEntry.textEntryActive && view.editedNameField == i) continue;
    DrawSetupText(game, names[i], 250, i == 0 ? 182.0f : 269.0f,
                  pointer.IsOver(opponentNameFields[i]) ? setupHoverColour : colour, 12);
  }
  constexpr float tops[] = {362, 401, 439, 480};
  for (int field = 0; field < fieldCount; ++field)
    DrawSetupText(game, GetOpponentValueText(field, opponent.values[std::size_t(field)]), 396, tops[field], colour, 12);
}

void DrawDescription(CAsh& game) {
  const std::vector<std::string>& lines = view.description;
  DrawRect(game, {645, 392, 965, 516}, {0, 0, 0, 0.5f}, 8);
  // Long descriptions stand closer, so that they stay on their panel.
  const float room = 114, usual = LocaleManager::Instance().IsLanguage("ru") ? 16 : 20;
  const float spacing = std::min(usual, room / float(std::max<std::size_t>(1, lines.size())));
  float y = 400;
  for (const std::string& line : lines) {
    DrawSetupText(game, line, 656, y + 1, 0, 10, false, 20);
    DrawSetupText(game, line, 655, y, setupTextColour, 10);
    y += spacing;
  }
}

void OpponentsViewUpdate(CAsh& game, const FrameInput& input) {
  const ScreenPointer pointer = GetSetupPointer(game, input.pointer);
  for (int field = 0; field < fieldCount; ++field) {
    const int value = GetOpponent().values[std::size_t(field)];
    ShowHoverText(game, selectOppHoverText[field][std::size_t(value)], pointer.IsWithin(detailAreas[field]), 350.0f);
  }
  OpponentsViewDraw(game);
  DrawCornerButtons(game, pointer, {ArtWord::Cancel, "selectOpponentsView_ButtonTextCancel", 139, 34},
                    {ArtWord::Accept, "selectOpponentsView_ButtonTextAccept", 39, 34});
  DrawPortraits(game, pointer);
  DrawArrows(game, pointer);
  OpponentsViewDrawTexts(game, pointer);
  DrawDescription(game);
  if (game.textEntry.textEntryActive) {
    const float size = ScaleToScreenHeight(12, float(backBufferHeight), 12.0f, 30.0f);
    BlinkCaret(game, *game.renderBatch, int(size));
  }
  FinishScreenFrame(game, true);
}

// --- Clicks

void Refuse(CAsh& game, TooltipText reason) {
  game.PlayInterfaceSound("uiSelectionInvalid");
  game.GetMessageOverlay()->Set(1, tooltipsText[reason]);
}

void Leave(CAsh& game) {
  game.PlayInterfaceSound("uiNavigationClick");
  game.textEntry = {};
  const int race = GetOpponent().race;
  const auto row = std::size_t(race);
  for (const std::string& picture :
       {std::string(raceHomeworldPaths[row]), std::string(racePortraitPaths[row]), GetSmallPortrait(race)})
    game.textureManager->UnloadTexture(picture, true);
  game.textureManager->UnloadTexture(LocaleManager::Instance().GetLocalizedPath("screens\\select_opponents.tga"), true);
  SetScreen(Screen::NewGame);
  NewGameView(game);
}

void PressAccept(CAsh& game) {
  const auto& opponents = setupGrid.opponents;
  if (std::none_of(opponents.begin(), opponents.end(), [](const OpponentSetup& one) { return one.takesPart; }))
    return Refuse(game, TooltipText::OpponentNeeded);
  ApplyOpponentSettings(game);
  Leave(game);
}

void ToggleTakesPart(CAsh& game) {
  OpponentSetup& opponent = GetOpponent();
  const bool needed =
      std::find(std::begin(missionRaces), std::end(missionRaces), opponent.race) != std::end(missionRaces);
  if (opponent.takesPart && needed && IsSwitchedOn(game, questsKey))
    return Refuse(game, TooltipText::RaceNeededByMissions);
  game.PlayInterfaceSound("uiSelectionClick");
  opponent.takesPart = !opponent.takesPart;
}

void EditOpponent(CAsh& game, const ScreenPointer& pointer) {
  const bool missions = IsSwitchedOn(game, questsKey);
  for (int i = 0; i < 2; ++i) {
    if (!pointer.IsOver(opponentNameFields[i])) continue;
    if (missions) return Refuse(game, TooltipText::FieldFixedByMissions);
    game.PlayInterfaceSound("uiSelectionClick");
    view.editedNameField = i;
    return OpenTextEntry(game, entryPlaces[i].x, entryPlaces[i].y);
  }
  for (int field = 0; field < fieldCount; ++field) {
    for (const bool upper : {true, false}) {
      if (!pointer.IsOver(GetDetailArrow(field, upper))) continue;
      if (missions) return Refuse(game, TooltipText::FieldFixedByMissions);
      int& value = GetOpponent().values[std::size_t(field)];
      const int next = value + (upper ? -1 : 1);
      if (next < 0 || next >= GetOpponentValueCount(field)) return;
      value = next;
      return game.PlayInterfaceSound("uiSelectionClick");
    }
  }
}

void OpponentsLButtonUp(CAsh& game, const PointerPlace& place) {
  if (game.textEntry.textEntryActive) game.TextEntryOnChar(enterCharacter);
  pressArmed = false;
  const ScreenPointer pointer{place.vx, place.vy};
  if (pointer.IsOver(leftCornerButton)) return Leave(game);
  if (pointer.IsOver(rightCornerButton)) return PressAccept(game);
  for (int i = 0; i < rowCount; ++i) {
    if (!pointer.IsOver(portraits[i])) continue;
    if (i != view.opponentRow) game.PlayInterfaceSound("uiSelectionClick");
    return ChooseRow(i);
  }
  if (pointer.IsOver(takesPartBox)) return ToggleTakesPart(game);
  if (GetOpponent().takesPart) EditOpponent(game, pointer);
}

void CommitOpponentName(CAsh&, const std::string& text) {
  OpponentSetup& opponent = GetOpponent();
  (view.editedNameField == 0 ? opponent.governmentName : opponent.homeWorldName) = text;
}

}  // namespace

void OpenOpponentsView(CAsh& game, int row) {
  game.tooltip->BeginScreen();
  pressArmed = false;
  game.textEntry = {};
  FillOpponentsGrid(game);
  view = {};
  ChooseRow(std::clamp(row, 0, rowCount - 1));
  BuildSetupGround(game);
  game.ResetFrameClock();
}

void RegisterOpponentsScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Opponents);
  screen.frame = OpponentsViewUpdate;
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace&) { pressArmed = true; };
  screen.leftUp = OpponentsLButtonUp;
  screen.keyDown = [](CAsh& game, Key key, u32 flags) {
    if (key == Key::Escape && !IsKeyRepeat(flags) && !game.textEntry.textEntryActive) Leave(game);
  };
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[Screen::Opponents] = CommitOpponentName;
}
