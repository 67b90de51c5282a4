// Under the small map: the place under the pointer, or the one that was picked.
#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/PlanetThreats.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/diplomacy/talk/TalkScreen.h"

using namespace quorvex_helpers;

namespace talkView {

namespace {

constexpr int left = 729, valueLeft = 733, planetsLeft = 834;
constexpr float lineSize = 11;

void WriteSector(CAsh& game, MapCell cell) {
  const std::string text =
      FormatString("%1%  %2% . %3%", GxyTitles[GalaxyTitle::Sector], ToString(cell.sector), ToString(cell.subSector));
  Write(game, text, left, 220, lineSize, litColour);
}

void WriteWhoseSpace(CAsh& game, const std::string& text) {
  Write(game, text, left, 240, lineSize);
}

void WriteStar(CAsh& game, const std::string& name, StarType type) {
  constexpr int width = planetsLeft - valueLeft;
  Write(game, GxyTitles[GalaxyTitle::System], left, 264, lineSize, captionColour);
  WriteWithin(game, name, valueLeft, 279, lineSize, width);
  Write(game, GxyTitles[GalaxyTitle::Class], left, 300, lineSize, captionColour);
  WriteWithin(game, starTypes[type], valueLeft, 315, lineSize, width);
}

void DrawGlobe(CAsh& game, const PLANET_DEF& planet, int row) {
  constexpr int insets[] = {0, 24, 16, 7, 0}, climateShifts[] = {0, 0, 1, 3, 3};  // by size
  constexpr int solarShifts[] = {1, 2, 0, 5, 0, 5, 7, 7, 2};
  constexpr float solarScales[] = {1, 0.9f, 1, 0.75f, 1, 1, 0.75f, 0.75f, 0.75f};
  if (planet.size >= std::size(insets) || !IsClimate(planet.climate)) return;
  const bool solar = gameState.solarHomeSystem != 0 && planet.starId == gameState.solarHomeSystem;
  const u32 picture =
      solar ? sharedTextures.solarPictures[row] : sharedTextures.planetPictures[ToNumber(planet.climate)];
  const int shift = insets[planet.size] + (solar ? solarShifts[row] : climateShifts[planet.size]) - 5;
  const float scale = float(planet.size) * 0.25f * (solar ? solarScales[row] : 0.9f);
  const int top = GetPlanetRow(row).top;
  game.renderBatch->AddSpriteInt(planetsLeft + shift, top + shift, game.dirDraw->GetSurface(picture),
                                 {.scale = Vector2{scale, scale}, .toScreen = true, .layer = 20});
  if (planet.owner < 0 || planet.owner >= raceSlots) return;
  game.renderBatch->AddSpriteInt(planetsLeft, top + 10,
                                 game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[planet.owner]),
                                 {.scale = Vector2{0.1f, 0.1f}, .toScreen = true, .layer = 40});
}

std::vector<std::string> ListFacts(u32 planetId, const PLANET_DEF& planet) {
  constexpr u32 usualRichness = 2;
  std::vector<std::string> facts;
  if (planet.owner >= 0) {
    facts.push_back(GetRacePluralName(planet.owner));
    if (IsPlanetDefended(planetId, true)) facts.push_back(GxyMiscText[GalaxyMiscText::Defended]);
    if (FindThreatsToPlanet(planetId)) facts.push_back(GxyMiscText[GalaxyMiscText::Blockaded]);
    return facts;
  }
  facts.push_back(planetTypes[planet.climate]);
  if (!IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars) && !GetPlayer().CanSeePlanetDetails(planetId)) {
    return facts;
  }
  if (planet.mineralRichness != 0 && planet.mineralRichness != usualRichness) {
    facts[0] += std::string(" ") + planetResources[planet.mineralRichness];
  }
  if (planet.deposit != Deposit::None) facts.push_back(planetSpecialsName[planet.deposit]);
  if (planet.specialId != Find::None) facts.push_back(planetArtifactsSurveyName[planet.specialCategory]);
  return facts;
}

void DrawPlanet(CAsh& game, u32 planetId, int row, bool lit) {
  constexpr int nameLeft = 894, factsLeft = 899, factStep = 12;
  constexpr u32 litNameColour = 0xffffff;
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  DrawGlobe(game, *planet, row);
  const std::vector<std::string> facts = ListFacts(planetId, *planet);
  // A third fact would reach into the next planet's name.
  int y = GetPlanetRow(row).top + 22 - (facts.size() > 2 ? factStep / 2 : 0);
  WriteWithin(game, GetPlanetName(planetId), nameLeft, y, 10, descriptionRight - nameLeft,
              lit ? litNameColour : paleRed);
  y += 15;
  for (const std::string& fact : facts) {
    const bool owner = planet->owner >= 0 && &fact == &facts.front();
    WriteWithin(game, fact, factsLeft, y, 8, descriptionRight - factsLeft, owner ? captionColour : textColour);
    y += factStep;
  }
}

void DescribeSystem(CAsh& game, u32 systemId, std::optional<MapCell> cell, std::optional<int> litRow) {
  const STAR_DEF& star = *FindStar(systemId);
  if (cell) {
    const int race = GetPlayer().GetPresenceAt(-1, int(cell->sector), int(cell->subSector));
    const std::string text = race >= 0 ? FormatString("%1% %2%", GetRaceName(race), GxyMiscText[GalaxyMiscText::Space])
                                       : GxyTitles[GalaxyTitle::NeutralSystem];
    WriteWithin(game, text, left, 240, lineSize, planetsLeft - left);
  }
  WriteStar(game, GetSystemName(systemId), star.starType);
  int row = 0;
  for (const u32 planetId : PlanetsOf(star)) {
    DrawPlanet(game, planetId, row, litRow == row);
    ++row;
  }
}

void DescribeHovered(CAsh& game, MapCell cell) {
  WriteSector(game, cell);
  const u32 systemId = GetSystemInSubSector(cell.sector, cell.subSector);
  const STAR_DEF* star = FindStar(systemId);
  if (!star) return WriteWhoseSpace(game, GxyTitles[GalaxyTitle::DeepSpace]);
  if (talks::IsSystemShown(systemId)) return DescribeSystem(game, systemId, cell, {});
  WriteWhoseSpace(game, GxyTitles[GalaxyTitle::UnexploredSystem]);
  const std::string letter = WideToUtf8(Utf8ToWide(starIdNames[cell.sector - 1]).substr(0, 1));
  WriteStar(game, letter + " " + ToString(cell.subSector), star->starType);
}

void DescribePicked(CAsh& game, const ScreenPointer& pointer) {
  const DiplomacyContext& talk = diplomacyContext;
  std::optional<MapCell> cell;
  if (talk.selectedSector > 0 && talk.selectedSubSector > 0) {
    cell = {u32(talk.selectedSector), u32(talk.selectedSubSector)};
    WriteSector(game, *cell);
  }
  const auto systemId = u32(talk.selectedSystemId);
  if (!talks::IsSystemPicked() || !talks::IsSystemShown(systemId)) return;
  const STAR_DEF& star = *FindStar(systemId);
  const IntPoint corner = GetCellCorner({star.sector, star.subSector});
  DrawScreenSprite(game, *game.renderBatch,
                   {GetSheetFile(ArtSheet::lex), GetCell(ArtCell::MapMarker), float(corner.x), float(corner.y), 1, 20});
  DescribeSystem(game, systemId, cell, FindPlanetRow(pointer.x, pointer.y));
}

}  // namespace

void DrawPlaceDescription(CAsh& game, const ScreenPointer& pointer) {
  const bool inside = pointer.x > smallMap.left && pointer.y > smallMap.top;
  const std::optional<MapCell> cell = inside ? FindMapCell(pointer.x, pointer.y) : std::nullopt;
  if (cell && !talks::IsSystemPicked()) return DescribeHovered(game, *cell);
  DescribePicked(game, pointer);
}

}  // namespace talkView
