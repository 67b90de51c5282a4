#include "screens/setup/NewGameScreen.h"

#include <optional>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/Worlds.h"
#include "data/files/LocaleManager.h"
#include "data/files/VideoPaths.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/setup/GalaxyPictureAnimations.h"
#include "screens/setup/MainMenu.h"
#include "screens/setup/OpponentsScreen.h"
#include "screens/setup/SetupGrid.h"
#include "screens/setup/SetupScreen.h"

namespace {

constexpr IntRect racePanel{24, 214, 247, 487}, opponentsColumn{775, 212, 998, 487};
constexpr IntRect missionsBox{462, 712, 486, 730}, tutorialBox{616, 712, 640, 730};
constexpr IntRect galaxySizeArea{368, 572, 488, 603};
constexpr int rowHeight = 24;
constexpr u32 hoverColour = 0x80ffff, pressedColour = 0x8080a0, absentColour = 0x626d7f;

struct HoverArea {
  SetupTooltip text;
  IntRect area;
};
constexpr HoverArea hoverAreas[] = {{SetupTooltip::Race, {35, 225, 236, 477}},
                                    {SetupTooltip::Stars, {250, 572, 360, 603}},
                                    {SetupTooltip::Anomalies, {212, 614, 488, 641}},
                                    {SetupTooltip::Scenario, {278, 650, 488, 680}},
                                    {SetupTooltip::PlanetsPerSystem, {554, 572, 805, 603}},
                                    {SetupTooltip::HabitablePlanets, {528, 614, 805, 641}},
                                    {SetupTooltip::SpecialPlanets, {546, 650, 805, 680}},
                                    {SetupTooltip::Missions, {385, 701, 496, 728}},
                                    {SetupTooltip::Tutorial, {529, 701, 655, 728}}};

// The arrows of a setting: three rows in two columns.
IntRect GetArrow(int setting, bool up) {
  const int left = setting < 3 ? 464 : 781, top = 566 + setting % 3 * 39;
  return up ? IntRect{left, top, left + 25, top + 18} : IntRect{left, top + 19, left + 25, top + 38};
}

Vector2 GetOpponentsColumnOrigin() {
  const Vector2 shift = GetLocaleShift("newGameView_OpponentsColumn");
  return {820 + shift.x, 235 + shift.y};
}

// The place of the shown row in the column.
IntRect GetOpponentRow(int row) {
  const int top = int(GetOpponentsColumnOrigin().y) - 6 + row * rowHeight;
  return {opponentsColumn.left, top, opponentsColumn.right, top + rowHeight};
}

float GetFontSize() {
  return 11 + LocaleManager::Instance().GetFontSize("newGameView_fontSize", 0);
}

bool HasTutorial(const CAsh& game) {
  return game.playerRaceId == humanRace;
}

// --- Drawing

void DrawGalaxySizeText(CAsh& game, const ScreenPointer& pointer) {
  const auto stars = std::size_t(setupGrid.galaxy[GalaxySetting::Stars]);
  const u32 least = galaxySizeTable[stars][0], most = galaxySizeTable[stars][1];
  constexpr u32 sectors = 6;
  const std::string text = stars == 0 ? FormatString(newgameTooltips[NewGameTooltip::StarsAtCentre], ToString(least))
                                      : FormatString(newgameTooltips[NewGameTooltip::StarsSpread],
                                                     ToString(least * sectors), ToString(most * sectors));
  ShowHoverText(game, text, pointer.IsWithin(galaxySizeArea));
}

void NewGameViewDraw(CAsh& game, const ScreenPointer& pointer) {
  const LocaleManager& locale = LocaleManager::Instance();
  const std::string sheet = locale.GetLocalizedPath("misc\\game_buttons.tga");
  constexpr const char* textKey = "NewGameView_galaxySettingsText";
  const Vector2 shift = GetLocaleShift(textKey);
  const float size = GetFontSize() + locale.GetFontSize(textKey, 0);
  for (int i = 0; i < galaxySettingCount; ++i) {
    const int x = i < 3 ? 468 : 785, y = 571 + i % 3 * 39;
    const auto arrow = [&](ArtCell cell, bool up, int top) {
      DrawScreenSprite(game, *game.renderBatch,
                       {sheet, GetCell(cell, pointer.GetLook(GetArrow(i, up))), float(x), float(top), 1, 20});
    };
    arrow(ArtCell::SmallUp, true, y);
    arrow(ArtCell::SmallDown, false, y + 14);
    const auto setting = static_cast<GalaxySetting>(i);
    DrawSetupText(game, GetGalaxySettingText(setting, setupGrid.galaxy[setting]), (i < 3 ? 376.0f : 694.0f) + shift.x,
                  575.5f + float(i % 3 * 39) + shift.y, setupTextColour, size);
  }
}

void DrawCheckMark(CAsh& game, const IntRect& box) {
  game.renderBatch->AddRect(box, {.fill = {0, 1, 1, 1},
                                  .border = {0, 128.0f / 255, 192.0f / 255, 1},
                                  .borderWidth = 2,
                                  .toScreen = true,
                                  .layer = 30});
}

void DrawRacePanel(CAsh& game, const ScreenPointer& pointer) {
  const ArtState look = pointer.GetLook(racePanel);
  const bool bold = look == ArtState::hovered;
  constexpr u32 textColours[] = {setupTextColour, hoverColour, pressedColour};
  constexpr Colour tints[] = {{1, 1, 1, 1}, {0.5f, 0.5f, 0.5f, 1}, {1, 0.5f, 1, 1}};
  const auto state = int(look);
  DrawScreenSprite(game, *game.renderBatch, {raceEmblemPaths[game.playerRaceId], {}, 40, 270, 0.75f, 20, tints[state]});
  const std::string& name = raceDefinitions[game.playerRaceId].governmentName;
  const float width = float(game.GetFont(12, {.bold = bold})->MeasureText(name));
  DrawSetupText(game, name, 135 - width / 2, 230, textColours[state], GetFontSize(), bold);
}

void NewGameViewDrawRaces(CAsh& game, const ScreenPointer& pointer) {
  const Vector2 origin = GetOpponentsColumnOrigin();
  bool anyHovered = false;
  int row = 0;
  for (int race = 0; race < raceSlots; ++race) {
    if (race == GetPlayerId()) continue;
    const ArtState look = pointer.GetLook(GetOpponentRow(row));
    const bool hovered = look == ArtState::hovered, takesPart = game.raceEnabled[race] != 0;
    anyHovered = anyHovered || look != ArtState::normal;
    u32 colour = takesPart ? setupTextColour : absentColour;
    Colour tint = takesPart ? Colour{1, 1, 1, 1} : Colour{0.251f, 0.251f, 0.251f, 1};
    if (hovered) colour = hoverColour, tint = {0.5f, 0.5f, 0.5f, 1};
    if (look == ArtState::pressed) colour = pressedColour, tint = {0.502f, 0.125f, 0.502f, 1};
    const auto top = origin.y + float(row * rowHeight);
    DrawSetupText(game, raceDefinitions[std::size_t(race)].governmentName, origin.x, top - 4.5f, colour, GetFontSize(),
                  hovered);
    DrawScreenSprite(game, *game.renderBatch,
                     {raceEmblemPaths[std::size_t(race)], {}, origin.x - 26, top - 5, 0.08f, 100, tint});
    ++row;
  }
  ShowHoverText(game, gameSetupHoverText[SetupTooltip::Opponents], anyHovered);
}

void NewGameViewUpdate(CAsh& game, const FrameInput& input) {
  game.videoManager->Update(float(frameSeconds));
  const ScreenPointer pointer = GetSetupPointer(game, input.pointer);
  if (!HasTutorial(game) && IsSwitchedOn(game, tutorialsKey)) game.preferences->SetBool(tutorialsKey, false);
  if (!ManagedInterface::Instance()->IsVisible()) {
    for (const HoverArea& hover : hoverAreas)
      ShowHoverText(game, gameSetupHoverText[hover.text], pointer.IsWithin(hover.area));
    DrawGalaxySizeText(game, pointer);
  }
  DrawCornerButtons(game, pointer, {ArtWord::Back, "newGameView_ButtonTextBack", 153, 35},
                    {ArtWord::Start, "newGameView_ButtonTextStart", 47, 35});
  NewGameViewDraw(game, pointer);
  if (IsSwitchedOn(game, questsKey)) DrawCheckMark(game, missionsBox);
  if (IsSwitchedOn(game, tutorialsKey)) DrawCheckMark(game, tutorialBox);
  DrawRacePanel(game, pointer);
  NewGameViewDrawRaces(game, pointer);
  DrawGalaxyPicture(game);
  FinishScreenFrame(game, true);
}

// --- Clicks

void LeaveToMenu(CAsh& game) {
  ReleaseNewGameImages();
  SetScreen(Screen::MainMenu);
  MenuView(game);
}

// An ally counts as beaten: among allies alone the game would be won in its first year.
std::optional<TooltipText> FindLackOfOpponents(const CAsh& game) {
  TooltipText lack = TooltipText::OpponentNeeded;
  for (int race = 0; race < raceSlots; ++race) {
    if (race == GetPlayerId() || !game.raceEnabled[race]) continue;
    if (raceDefinitions[std::size_t(race)].startingRelations[GetPlayerId()] != Relation::Alliance) return std::nullopt;
    lack = TooltipText::OnlyAllies;
  }
  return lack;
}

// It would play without a name, without people and without money.
std::optional<int> FindRaceWithoutTemplate(const CAsh& game) {
  for (int race = 0; race < raceSlots; ++race)
    if ((race == GetPlayerId() || game.raceEnabled[race]) && raceDefinitions[race].name.empty()) return race;
  return std::nullopt;
}

void RefuseStart(CAsh& game, const std::string& reason) {
  game.PlayInterfaceSound("uiSelectionInvalid");
  game.GetMessageOverlay()->Set(1, reason);
}

void PressStart(CAsh& game) {
  if (const auto lack = FindLackOfOpponents(game)) return RefuseStart(game, tooltipsText[*lack]);
  if (const auto race = FindRaceWithoutTemplate(game))
    return RefuseStart(game, FormatString(tooltipsText[TooltipText::RaceWithoutTemplate], ToString(*race)));
  game.PlayInterfaceSound("uiNavigationClick");
  ManagedInterface::Instance()->Show(ManagedInterface::PreGameOptions, standardFade);
}

bool PressArrow(CAsh& game, const ScreenPointer& pointer) {
  for (int i = 0; i < galaxySettingCount; ++i) {
    for (const bool up : {false, true}) {
      if (!pointer.IsOver(GetArrow(i, up))) continue;
      const auto setting = static_cast<GalaxySetting>(i);
      if (!StepGalaxySetting(setting, up)) return true;
      game.PlayInterfaceSound("uiSelectionClick");
      if (setting == GalaxySetting::Scenario && !up) {
        game.preferences->SetBool(questsKey, false);
        game.preferences->SetBool(tutorialsKey, false);
      }
      return true;
    }
  }
  return false;
}

void OpenOpponentRow(CAsh& game, const ScreenPointer& pointer) {
  for (int row = 0; row < raceSlots - 1; ++row) {
    if (!pointer.IsOver(GetOpponentRow(row))) continue;
    CommitGalaxySettings(game);
    game.PlayInterfaceSound("uiNavigationClick");
    SetScreen(Screen::Opponents);
    return OpenOpponentsView(game, row);
  }
}

void OpenRacePage(CAsh& game) {
  CommitGalaxySettings(game);
  game.PlayInterfaceSound("uiNavigationClick");
  ManagedInterface::Instance()->Show(ManagedInterface::RaceSelection, standardFade);
  game.tooltip->Dismiss(game.tooltip->GetText(), 0, standardFade);
}

// As their templates have them, and as the missions know them.
void RestoreOpponents() {
  const int player = GetPlayerId();
  for (int race = 0; race < raceSlots; ++race) {
    const RaceTemplate* own = FindStandardTemplate(GetRaceTemplates(), race);
    if (race == player || !own) continue;
    ApplyRaceTemplate(race, *own);
    raceDefinitions[player].startingRelations[race] = raceDefinitions[race].startingRelations[player];
  }
}

// Either switch brings in the sides of the story and its galaxy.
void SwitchStoryOn(CAsh& game) {
  RestoreOpponents();
  RequireMissionRaces(game);
  setupGrid.galaxy[GalaxySetting::Scenario] = 1;
}

void ToggleMissions(CAsh& game) {
  const bool on = !IsSwitchedOn(game, questsKey);
  game.preferences->SetBool(questsKey, on);
  if (on) {
    SwitchStoryOn(game);
  } else {
    game.preferences->SetBool(tutorialsKey, false);
  }
}

void ToggleTutorial(CAsh& game) {
  if (!HasTutorial(game)) return;
  const bool on = !IsSwitchedOn(game, tutorialsKey);
  game.preferences->SetBool(tutorialsKey, on);
  if (!on) return;
  game.preferences->SetBool(questsKey, true);
  SwitchStoryOn(game);
}

void NewGameLButtonUp(CAsh& game, const PointerPlace& place) {
  pressArmed = false;
  const ScreenPointer pointer{place.vx, place.vy};
  if (pointer.IsOver(leftCornerButton)) {
    game.PlayInterfaceSound("uiNavigationClick");
    return LeaveToMenu(game);
  }
  if (pointer.IsOver(rightCornerButton)) return PressStart(game);
  if (PressArrow(game, pointer)) return;
  if (pointer.IsOver(opponentsColumn)) return OpenOpponentRow(game, pointer);
  if (pointer.IsOver(racePanel)) return OpenRacePage(game);
  if (pointer.IsWithin(missionsBox)) ToggleMissions(game);
  if (pointer.IsWithin(tutorialBox)) ToggleTutorial(game);
}

// With the equal start there are no missions, and with missions their sides take part.
void ApplyMissionsRule(CAsh& game) {
  if (game.IsClassicScenario()) {
    game.preferences->SetBool(questsKey, false);
    game.preferences->SetBool(tutorialsKey, false);
    return;
  }
  if (IsSwitchedOn(game, tutorialsKey)) game.preferences->SetBool(questsKey, true);
  if (IsSwitchedOn(game, questsKey)) RequireMissionRaces(game);
}

}  // namespace

void ReleaseNewGameImages() {
  ReleaseGalaxyPicture(*pAsh);
  if (pAsh->textureManager)
    pAsh->textureManager->UnloadTexture(LocaleManager::Instance().GetLocalizedPath("screens\\newgame.tga"), true);
}

void NewGameView(CAsh& game) {
  if (previousScreenId == Screen::MainMenu) game.screenFade->FadeIn(standardFade);
  game.tooltip->BeginScreen();
  pressArmed = false;
  FillNewGameGrid(game);
  ApplyMissionsRule(game);
  ResetGalaxyPicture(game);
  BuildSetupGround(game);
  const LocaleManager& locale = LocaleManager::Instance();
  DrawScreenSprite(game, *game.backgroundBatch, {locale.GetLocalizedPath("screens\\newgame.tga"), {}, 0, 0, 0.5f, 15});
  constexpr const char* titleKey = "newGameView_TitleText";
  const Vector2 shift = GetLocaleShift(titleKey);
  DrawScreenSprite(game, *game.backgroundBatch,
                   {locale.GetLocalizedPath("misc\\text_buttons.tga"), GetCell(ArtCell::TitleNewGame), 310 + shift.x,
                    34 + shift.y, 0.6375f * locale.GetScale(titleKey), 120});
  game.ResetFrameClock();
}

void RegisterNewGameScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::NewGame);
  screen.open = NewGameView;
  screen.frame = NewGameViewUpdate;
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace&) { pressArmed = true; };
  screen.leftUp = NewGameLButtonUp;
  screen.keyDown = [](CAsh& game, Key key, u32 flags) {
    if (key == Key::Escape && !IsKeyRepeat(flags)) LeaveToMenu(game);
  };
}

void BeginNewGame() {
  CAsh& game = *pAsh;
  ReleaseNewGameImages();
  game.raceEnabled[game.playerRaceId] = 1;
  // The opponents screen sets how each side feels about the player; he begins with the same feelings.
  RACE& player = raceDefinitions[game.playerRaceId];
  for (int race = 0; race < raceSlots; ++race)
    player.startingRelations[race] = raceDefinitions[std::size_t(race)].startingRelations[game.playerRaceId];
  CommitGalaxySettings(game);
  game.StartNewGame();
  if (IsSwitchedOn(game, questsKey) && game.playerRaceId == humanRace) {
    SetScreen(Screen::IntroVideo);
    VideoView(game, quorvex_helpers::GetTranslatedVideoPath("intro.ogv"));
    return;
  }
  OpenGalaxyMap(game);
}
