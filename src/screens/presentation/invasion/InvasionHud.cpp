#include "screens/presentation/invasion/InvasionHud.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/invasion/InvasionOutcome.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/controls/TextGrid.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/presentation/invasion/InvasionLayout.h"
#include "screens/presentation/invasion/InvasionScene.h"
#include "screens/presentation/invasion/InvasionUnits.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 textColour = 0xdfdfdf;
constexpr int plateLayer = 10, figureLayer = 20, wordsLayer = 50;
constexpr float slotTextSize = 8;

// One half of the screen.
struct Half {
  InvasionSide side;
  int totalY;
  const InvasionArmy &army, &opponents;
};

std::string FormatStrength(const char* sign, int strength) {
  return FormatString("%1%%2% %3%", sign, ToString(strength), invasionTitles[InvasionText::Strength]);
}

class Hud {
 public:
  Hud(CAsh& game, const ScreenPointer& pointer, const PLANET_DEF& planet)
      : game_(game), pointer_(pointer), planet_(planet) {}

  void Draw() {
    DrawTitles();
    const InvasionButtons buttons = GetInvasionButtons(DoesPlayerInvade());
    DrawButton(buttons.beginButtonRect, ArtWord::Begin, {23, 13}, "invasionView_ButtonTextBegin",
               IsInvasionFought() && !AreRoundsRunning());
    DrawButton(buttons.endButtonRect, ArtWord::End, {33, 12}, "invasionView_ButtonTextEnd", !IsInvasionFought());
    const InvasionArmy &attackers = invasionState.attackers, &defenders = invasionState.defenders;
    for (const Half& half : {Half{InvasionSide::Attackers, 455, attackers, defenders},
                             Half{InvasionSide::Defenders, 523, defenders, attackers}}) {
      DrawCentred(FormatNumber(0, half.army.troops), 500, half.totalY, 20);
      DrawRaces(half);
      DrawUnits(half);
    }
    if (!IsInvasionFought()) DrawResult();
  }

 private:
  void DrawText(const std::string& text, int x, int y, float size = slotTextSize) {
    DrawLine(game_, text, x, y, textColour, size, false, wordsLayer);
  }
  void DrawCentred(const std::string& text, int x, int y, float size) {
    DrawText(text, x - MeasureLine(game_, text, size) / 2, y, size);
  }

  // The two names that the words leave open share the rest of the plate; a short one makes room for the other.
  void DrawTitle(const std::string& words, const std::string& first, const std::string& second, const char* localeKey,
                 float y, float size) {
    constexpr int plateWidth = 660;
    size += LocaleManager::Instance().GetFontSize(localeKey, 0);
    const int room = plateWidth - MeasureLine(game_, FormatString(words, "", ""), size);
    const auto fit = [&](const std::string& name, const std::string& other) {
      return FitLine(name, size, std::max(room / 2, room - MeasureLine(game_, other, size)));
    };
    const Vector2 shift = GetLocaleShift(localeKey);
    DrawCentred(FormatString(words, fit(first, second), fit(second, first)), int(virtualWidth / 2 + shift.x),
                int(y + shift.y), size);
  }

  void DrawTitles() {
    const STAR_DEF* star = FindStar(planet_.starId);
    if (!star) return;
    DrawTitle(FormatString("%1% %2% %3%  -  %4% %5%.%6%", "%1%", invasionTitles[InvasionText::FleetAttacking], "%2%",
                           invasionTitles[InvasionText::Sector], ToString(star->sector), ToString(star->subSector)),
              GetRaceName(int(invasionState.attackerRace)), GetPlanetName(invasionState.planetId),
              "invasionView_TitleText", 52, 14);
    DrawTitle(FormatString("%1% %2%     %3% %4%     %5% %6%", invasionTitles[InvasionText::Population],
                           FormatNumber(1, planet_.population * 1000.0), invasionTitles[InvasionText::Race], "%1%",
                           invasionTitles[InvasionText::Control], "%2%"),
              GetRacePluralName(planet_.populationRace), GetGovernmentName(planet_.owner), "invasionView_TitleSubText",
              79, 10);
  }

  void DrawButton(const IntRect& area, ArtWord word, Vector2 wordPlace, const char* localeKey, bool enabled) {
    const ArtState look = enabled ? pointer_.GetLook(area) : ArtState::normal;
    const Colour tint{1, 1, 1, enabled ? 1 : 0.2f};
    const auto left = float(area.left), top = float(area.top);
    const IntRect plate = GetCell(ArtCell::ShortButton, look == ArtState::normal ? look : ArtState::hovered);
    DrawScreenSprite(
        game_, *game_.renderBatch,
        {GetSheetFile(ArtSheet::interface_components), plate, left - 5, top - 20, 0.4740765f, plateLayer, tint});
    const Vector2 shift = GetLocaleShift(localeKey);
    ScreenSprite label = GetLocalSprite(
        ArtSheet::text_buttons, GetWordCell(word, look), left + std::trunc(shift.x + wordPlace.x),
        top + std::trunc(shift.y + wordPlace.y), 0.6f * LocaleManager::Instance().GetScale(localeKey), wordsLayer);
    label.colour = tint;
    DrawScreenSprite(game_, *game_.renderBatch, label);
  }

  void DrawFigure(const TexturePtr& texture, int x, int y, float scale, float alpha, bool facesLeft = false) {
    game_.renderBatch->AddSpriteInt(x, y, texture,
                                    {.scale = Vector2{scale, scale},
                                     .colour = {1, 1, 1, alpha},
                                     .toScreen = true,
                                     .layer = figureLayer,
                                     .mirror = Vector2{facesLeft ? 1.0f : 0.0f, 0}});
  }

  void DrawRaces(const Half& half) {
    u32 left[raceSlots];
    std::ranges::copy(half.army.troopsByRace, left);
    ShareSurvivors(half.army.troops, half.army.GetRaces(), left);
    for (int slot = 0; slot < std::ssize(half.army.GetRaces()); ++slot) {
      const u32 race = half.army.GetRaces()[slot];
      const auto [x, y] = GetSlotPosition(half.side, slot);
      const bool lit = slot == half.army.selectedSlot || pointer_.IsOver(GetSlotRect(half.side, slot));
      DrawFigure(game_.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[race]), x, y, 0.2f, lit ? 1 : 0.5f);
      DrawText(FormatNumber(0, left[race]), x, y + 55);
      DrawText(FormatStrength(half.side == InvasionSide::Attackers ? "+" : "", half.army.raceStrength[race]), x,
               y + 67);
    }
  }

  void DrawUnits(const Half& half) {
    if (half.army.selectedSlot >= std::ssize(half.army.GetRaces())) return;
    const u32 race = half.army.GetRaces()[half.army.selectedSlot];
    int slot = firstUnitSlot;
    for (int kind = 0; kind < unitKinds && slot < slotsOfASide; ++kind) {
      const int strength = half.army.unitStrength[race][kind];
      if (strength == 0) continue;
      if (slot == firstUnitSlot) ExplainStrength(half, race);
      const auto [x, y] = GetSlotPosition(half.side, slot++);
      DrawFigure(GetUnitFrame(game_, half.side, kind), x - 10, y - 1, 0.5f, 1, half.side == InvasionSide::Defenders);
      DrawText(FitLine(invasionUnitNames[kind], slotTextSize, 70), x, y + 65);
      DrawText(FormatStrength("+", strength), x, y + 77);
    }
  }

  void ExplainStrength(const Half& half, u32 race) {
    if (!game_.races[race]) return;
    const TextGrid grid{game_.races[race]->GetGroundCombatTooltip(planet_.climate, half.side == InvasionSide::Defenders,
                                                                  half.opponents.kind, false)};
    ShowHoverText(game_, planetview_helpers::FormatForTooltip(grid, 1),
                  pointer_.IsOver(GetSlotRect(half.side, firstUnitSlot)));
  }

  // Larger than the lines of text may grow, so it is placed in pixels.
  void DrawResult() {
    constexpr u32 red = 0x4040ff, black = 0;
    const bool won = DoesPlayerInvade() == (invasionState.attackers.troops > 0);
    const std::string text = orbitalOptionsText[won ? OrbitalOptionText::Victory : OrbitalOptionText::Defeat];
    CFontRender* font = game_.GetFont(std::trunc(72 * GetUiScale()), {.bold = true});
    const int x = (backBufferWidth - font->MeasureText(text)) / 2, y = RoundNearestInt(135 * GetUiScale());
    const int shadow = RoundNearestInt(3 * GetUiScale());
    GetSceneOverlayBatch(game_).AddTextLine(font, text, x + shadow, y + shadow, black, 255, wordsLayer - 1);
    GetSceneOverlayBatch(game_).AddTextLine(font, text, x, y, red, 255, wordsLayer);
  }

  CAsh& game_;
  const ScreenPointer& pointer_;
  const PLANET_DEF& planet_;
};

}  // namespace

void DrawInvasionHud(CAsh& game, const ScreenPointer& pointer) {
  if (const PLANET_DEF* planet = FindPlanet(invasionState.planetId)) Hud(game, pointer, *planet).Draw();
}
