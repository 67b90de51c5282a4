#include "screens/setup/CustomizeRaceScreen.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/files/LocaleManager.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "race/RaceNames.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/setup/NewGameScreen.h"
#include "screens/setup/SetupScreen.h"

namespace {

constexpr const char* framePicture = "screens\\customizeRace.tga";

constexpr struct NameField {
  std::string RACE::*text;
  IntRect area;
  IntPoint entry;
} nameFields[] = {{&RACE::governmentName, {280, 125, 447, 155}, {290, 134}},
                  {&RACE::homeWorldName, {748, 122, 915, 151}, {760, 134}}};

template <u32 RACE::*aptitude>
std::string DescribeAptitude(const RACE& race) {
  return quorvex_helpers::GetAptitudeLevelName(int(race.*aptitude));
}

constexpr struct ValueLine {
  IntPoint place;
  std::string (*describe)(const RACE&);
} valueLines[] = {
    {{290, 174}, [](const RACE& race) -> std::string { return govTypes[race.governmentType]; }},
    {{760, 173}, [](const RACE& race) -> std::string { return planetSizes[race.planetSize]; }},
    {{760, 213}, [](const RACE& race) -> std::string { return planetResources[race.resourceLevel]; }},
    {{760, 251}, [](const RACE& race) -> std::string { return popGrowthRates[race.populationGrowthRate]; }},
    {{290, 355}, DescribeAptitude<&RACE::farmingAptitude>},
    {{290, 395}, DescribeAptitude<&RACE::industryAptitude>},
    {{290, 433}, DescribeAptitude<&RACE::tradeAptitude>},
    {{290, 470}, DescribeAptitude<&RACE::researchAptitude>},
    {{760, 355}, DescribeAptitude<&RACE::boardingCombat>},
    {{760, 394}, DescribeAptitude<&RACE::groundCombat>}};

// The abilities run down four columns of three.
constexpr struct {
  int box, hoverFrom, hoverTo, mark;
} abilityColumns[] = {{290, 172, 330, 302}, {459, 350, 500, 471}, {684, 545, 725, 696}, {852, 740, 895, 864}},
  abilityRows[] = {{564, 564, 595, 573}, {600, 602, 630, 609}, {638, 640, 666, 647}};
constexpr auto offeredAbilities = CodesFromTo<Ability::Creative, Ability::EcoAdaptive>();

struct AbilityPlaces {
  IntRect box, hover, mark;
};
AbilityPlaces GetPlaces(Ability ability) {
  const auto& x = abilityColumns[ToNumber(ability) / std::size(abilityRows)];
  const auto& y = abilityRows[ToNumber(ability) % std::size(abilityRows)];
  return {{x.box, y.box, x.box + 40, y.box + 32},
          {x.hoverFrom, y.hoverFrom, x.hoverTo, y.hoverTo},
          {x.mark - 3, y.mark - 1, x.mark + 21, y.mark + 17}};
}

struct CustomizedRace {
  RACE race;  // a copy, until the player accepts
  std::size_t editedNameField = 0;
};
std::optional<CustomizedRace> customized;  // while the screen shows

// Nothing prepares this screen, so the first frame or click does.
CustomizedRace& GetCustomized(CAsh& game) {
  if (!customized) {
    customized = {raceDefinitions[game.playerRaceId]};
    BuildSetupGround(game);
    DrawScreenSprite(game, *game.backgroundBatch, {framePicture, {}, 0, 0, 0.5f, 20});
  }
  return *customized;
}

// --- Drawing

float GetTextSize() {
  return ScaleToScreenHeight(12, float(backBufferHeight), std::nullopt, 30.0f);
}

// They light up, and change nothing.
void DrawArrows(CAsh& game, const ScreenPointer& pointer, const IntPoint& line) {
  const std::string sheet = LocaleManager::Instance().GetLocalizedPath(GetSheetFile(ArtSheet::game_buttons));
  for (const bool upper : {true, false}) {
    const int x = line.x + 158, y = line.y + (upper ? -5 : 9);
    const IntRect source =
        GetCell(upper ? ArtCell::SmallUp : ArtCell::SmallDown, pointer.GetLook({x, y, x + 16, y + 14}));
    DrawScreenSprite(game, *game.renderBatch, {sheet, source, float(x), float(y), 0.9f, 20});
  }
}

void CustomizeRaceViewDraw(CAsh& game, const ScreenPointer& pointer) {
  const Ability chosen = GetCustomized(game).race.specialAbilities.front();
  for (const Ability ability : offeredAbilities) {
    const AbilityPlaces places = GetPlaces(ability);
    ShowHoverText(game, specialAbilityHoverText[ability], pointer.IsWithin(places.hover), 350.0f);
    if (ability == chosen)
      game.renderBatch->AddRect(places.mark, {.fill = {0, 0.502f, 0.753f, 1}, .toScreen = true, .layer = 20});
  }
  constexpr float wordScale = 0.6375f;
  DrawCornerButtons(game, pointer, {ArtWord::Cancel, "selectOpponentsView_ButtonTextCancel", 130, 31, wordScale},
                    {ArtWord::Accept, "selectOpponentsView_ButtonTextAccept", 25, 31, wordScale});
  for (const ValueLine& line : valueLines) DrawArrows(game, pointer, line.place);
}

void CustomizeRaceViewDrawTexts(CAsh& game, const ScreenPointer& pointer) {
  const auto& [race, editedNameField] = GetCustomized(game);
  CFontRender* const font = game.GetFont(std::round(GetTextSize()), {});
  const auto draw = [&game, font](const std::string& text, int x, int y, u32 colour) {
    const Vector2 place = VirtualToScreen(float(x), float(y), backBufferWidth, backBufferHeight, false);
    game.renderBatch->AddTextLine(font, text, RoundNearestInt(place.x), RoundNearestInt(place.y), colour, 255, 30);
  };
  for (std::size_t i = 0; i < std::size(nameFields); ++i) {
    if (game.textEntry.textEntryActive && editedNameField == i) continue;
    const NameField& field = nameFields[i];
    draw(race.*field.text, field.entry.x, field.entry.y + 1,
         pointer.IsOver(field.area) ? setupHoverColour : setupTextColour);
  }
  for (const ValueLine& line : valueLines) draw(line.describe(race), line.place.x, line.place.y, setupTextColour);
}

void CustomizeRaceViewUpdate(CAsh& game, const FrameInput& input) {
  const ScreenPointer pointer = GetSetupPointer(game, input.pointer);
  CustomizeRaceViewDraw(game, pointer);
  CustomizeRaceViewDrawTexts(game, pointer);
  if (game.textEntry.textEntryActive) BlinkCaret(game, *game.renderBatch, int(GetTextSize()));
  FinishScreenFrame(game, true);
}

// --- Clicks and keys

// What the screen can't change is the race's own already.
void ApplyCustomizedRace(CAsh& game) {
  const RACE& edited = GetCustomized(game).race;
  RACE& race = raceDefinitions[game.playerRaceId];
  for (const NameField& field : nameFields) race.*field.text = edited.*field.text;
  race.specialAbilities.front() = edited.specialAbilities.front();
}

void Leave(CAsh& game, bool accepted) {
  game.PlayInterfaceSound("uiNavigationClick");
  if (accepted) ApplyCustomizedRace(game);
  game.textureManager->UnloadTexture(framePicture, true);
  SetScreen(Screen::NewGame);
  NewGameView(game);
}

void CustomizeRaceLButtonUp(CAsh& game, const PointerPlace& place) {
  if (game.textEntry.textEntryActive) game.TextEntryOnChar(enterCharacter);
  pressArmed = false;
  const ScreenPointer pointer{place.vx, place.vy};
  if (pointer.IsOver(leftCornerButton)) return Leave(game, false);
  if (pointer.IsOver(rightCornerButton)) return Leave(game, true);
  for (const Ability ability : offeredAbilities) {
    if (!pointer.IsOver(GetPlaces(ability).box)) continue;
    game.PlayInterfaceSound("uiSelectionClick");
    GetCustomized(game).race.specialAbilities.front() = ability;
  }
  for (std::size_t i = 0; i < std::size(nameFields); ++i) {
    if (!pointer.IsOver(nameFields[i].area)) continue;
    game.PlayInterfaceSound("uiSelectionClick");
    GetCustomized(game).editedNameField = i;
    OpenTextEntry(game, nameFields[i].entry.x, nameFields[i].entry.y);
  }
}

void CustomizeRaceKeyDown(CAsh& game, Key key, u32 flags) {
  if (key == Key::Escape && !IsKeyRepeat(flags) && !game.textEntry.textEntryActive) Leave(game, false);
}

void CommitCustomizeRaceName(CAsh& game, const std::string& text) {
  auto& [race, editedNameField] = GetCustomized(game);
  race.*nameFields[editedNameField].text = text;
}

}  // namespace

void RegisterCustomizeRaceScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::RaceCustomization);
  screen.frame = CustomizeRaceViewUpdate;
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace&) { pressArmed = true; };
  screen.leftUp = CustomizeRaceLButtonUp;
  screen.keyDown = CustomizeRaceKeyDown;
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[Screen::RaceCustomization] = CommitCustomizeRaceName;
  InitAppSignals().screenChanged.Connect(&customized, [](Screen, Screen) { customized.reset(); });
}
