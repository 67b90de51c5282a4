#include "screens/research_design/DiscoveryScreen.h"

#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Log.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "race/research/TechFigures.h"
#include "race/research/TechStatLines.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/TechDisplay.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/research_design/TechScreen.h"

DiscoveryContext discovery;

namespace {

constexpr const char* windowPicture = "screens\\discovery.tga";
constexpr int lastLevel = 10, rowHeight = 16, textX = 482;
constexpr u32 bodyColour = 0x80dc80, noteColour = 0x6894f8, headingColour = 0x94aa70;
constexpr IntRect upArrow{760, 676, 804, 711}, downArrow{760, 720, 804, 750};

// Some technologies gain nothing from their levels.
bool HasLevelList(Technology technology) {
  for (int level = 1; level <= lastLevel; ++level)
    if (!quorvex_helpers::GetTechLevelLines(technology, level).empty()) return true;
  return false;
}

// --- The page: sections below one another, as long as their texts

class ReportPage {
 public:
  ReportPage(CAsh& game, const ScreenPointer& pointer) : game_(game), pointer_(pointer) {}

  void DrawDiscoveryReport() {
    DrawTitle();
    DrawDiscovery();
    discovery.breakthroughTop = rowHeight * row_ + 280;
    DrawSpecs();
    discovery.refinementTop = rowHeight * row_ + 280;
    DrawRefinement();
  }

 private:
  void Sprite(ArtCell cell, float y, int layer) {
    constexpr Colour pale{0.878f, 1, 0.878f, 1};
    DrawScreenSprite(game_, *game_.renderBatch,
                     {GetSheetFile(ArtSheet::interface_components), GetCell(cell), 160, y, 0.533333f, layer, pale});
  }

  void DrawTitle() {
    Sprite(ArtCell::ReportBanner, 0, 100);
    constexpr const char* key = "discoveryView_TitleText";
    const LocaleManager& locale = LocaleManager::Instance();
    const Vector2 shift = GetLocaleShift(key);
    const float size = 14 + locale.GetFontSize(key, 0);
    const std::string title =
        std::string(discoveryEventText[DiscoveryText::ResearchDetailsIn]) + " " + techFields[discovery.techField];
    const int middle = int(shift.x + 630);
    DrawLine(game_, title, middle - MeasureLine(game_, title, size, true) / 2, int(shift.y + 30), headingColour, size,
             true, 130);
  }

  void BeginSection(DiscoveryHeading heading) {
    Sprite(ArtCell::SectionBar, float(heading == DiscoveryHeading::Discovery ? 235 : rowHeight * row_ + 285), 120);
    constexpr const char* key = "discoveryView_DividerText";
    const LocaleManager& locale = LocaleManager::Instance();
    const Vector2 shift = GetLocaleShift(key);
    const int y = heading == DiscoveryHeading::Discovery ? 288 : rowHeight * row_ + 338;
    DrawLine(game_, discoveryEventsInText[heading], int(shift.x + 265), int(float(y) + shift.y), headingColour,
             14 + locale.GetFontSize(key, 0), false, 130);
    if (heading != DiscoveryHeading::Discovery) row_ += 3;
  }

  std::vector<std::string> Wrap(const std::string& text, float size) const {
    constexpr int characters = 62, width = 310;
    const int length = quorvex_helpers::MeasureWrappedText(text, characters, width, size, false);
    return WrapTextToLines(text, std::size_t(std::max(1, length)));
  }

  void SubHeading(const std::string& text) { DrawLine(game_, text, textX, rowHeight * row_ + 279, noteColour, 11); }

  void Note(const std::string& text) {
    for (const std::string& line : Wrap(text, 10)) {
      if (!line.empty()) DrawLine(game_, line, textX, rowHeight * row_++ + 284, noteColour, 10);
    }
  }

  void DrawDiscovery() {
    BeginSection(DiscoveryHeading::Discovery);
    const std::string numeral = GetLevelNumeral(discovery.level);
    const std::string name = GetTechName(discovery.GetTechnology());
    DrawLine(game_, numeral.empty() ? name : name + " " + numeral, textX, 279, noteColour, 11);
    const TECHFIELD& record = *quorvex_helpers::GetTechMiscName(discovery.techIndex, discovery.techField);
    int line = 0;
    for (const std::string& text : Wrap(ReadText(record.description), 9))
      DrawLine(game_, text, textX, 300 + rowHeight * line++, bodyColour);
    row_ = std::max(line, 3);
  }

  void DrawSpecs() {
    BeginSection(DiscoveryHeading::Breakthrough);
    const int least = row_ + 3;
    if (discovery.level <= 0) {
      Note(techInfo[TechInfoText::BreakthroughRequired]);
    } else {
      SubHeading(techInfo[TechInfoText::TechnicalSpecs]);
      for (const std::string& line : quorvex_helpers::GetRaceTechStatLines(discovery.GetTechnology(), GetPlayerId()))
        DrawLine(game_, line, textX, rowHeight * ++row_ + 284, bodyColour);
    }
    row_ = std::max(row_, least);
  }

  void DrawRefinement() {
    BeginSection(DiscoveryHeading::Refinement);
    if (discovery.level <= 0) return Note(techInfo[TechInfoText::RefinementPossible]);
    if (discovery.level >= lastLevel) return Note(techInfo[TechInfoText::FullyRefined]);
    SubHeading(techInfo[TechInfoText::LevelModifications]);
    ++row_;
    if (HasLevelList(discovery.GetTechnology())) DrawLevels();
    if (CanScrollLevels(true)) DrawScrollArrow(game_, pointer_, true, upArrow, 770, 686);
    if (CanScrollLevels(false)) DrawScrollArrow(game_, pointer_, false, downArrow, 770, 711);
  }

  void DrawLevels() {
    const int first = discovery.level + discovery.levelScroll + 1;
    const int last = std::min(lastLevel, first - 1 + discovery.levelsPerPage);
    for (int level = first; level <= last; ++level) {
      const std::vector<std::string> lines = quorvex_helpers::GetTechLevelLines(discovery.GetTechnology(), level);
      const int gap = 5 * (level - first);
      DrawLine(game_, "[" + std::string(techInfo[TechInfoText::LevelMark]) + ToString(level) + "]", textX,
               rowHeight * row_ + 284 + gap, bodyColour);
      for (const std::string& line : lines)
        DrawLine(game_, FitLine(line, 9, 320), textX + 34, rowHeight * row_++ + 284 + gap, bodyColour);
    }
  }

  CAsh& game_;
  const ScreenPointer& pointer_;
  int row_ = 0;
};

void DrawPicture(CAsh& game) {
  const TexturePtr picture = LoadTechPicture(game, discovery.GetTechnology());
  if (!picture) {
    if (!std::exchange(discovery.pictureFailed, true))
      WriteLog(logs::errors, "DiscoveryTime failed to load tech texture", true);
    return;
  }
  game.renderBatch->AddSprite(
      471, 76, picture,
      {.source = IntRect{0, 0, 512, 320}, .scale = Vector2{0.630859375f, 0.546875f}, .toScreen = true, .layer = 20});
}

void DiscoveryTime(CAsh& game, const FrameInput& input) {
  const ScreenPointer pointer = GetScreenPointer(game, input.pointer, discovery.mouseDown);
  ReportPage(game, pointer).DrawDiscoveryReport();
  DrawPicture(game);
  objectListsView::DrawPanels(*game.renderBatch, 250);
  FinishScreenFrame(game, true);
}

// --- Leaving and scrolling

void ReleasePictures(CAsh& game) {
  UnloadTechPicture(game, discovery.GetTechnology());
  game.textureManager->UnloadTexture(windowPicture, true);
}

// Back to where the report was asked for.
void LeaveDiscovery(CAsh& game, bool toMap) {
  if (previousScreenId == Screen::BetweenPresentations) {
    SetScreen(Screen::BetweenPresentations);
    return game.PlayNextPresentation();
  }
  if (toMap) return OpenGalaxyMap(game);
  SetScreen(Screen::Research);
  TechView(game);
}

bool ScrollLevels(bool up) {
  if (!CanScrollLevels(up)) return false;
  discovery.levelScroll += up ? -1 : 1;
  return true;
}

// A click anywhere but on the arrows closes the report.
void DiscoverySelection(CAsh& game, const PointerPlace& at) {
  discovery.mouseDown = false;
  const ScreenPointer pointer{at.vx, at.vy};
  const bool up = pointer.IsWithin(upArrow);
  if ((up || pointer.IsWithin(downArrow)) && (CanScrollLevels(true) || CanScrollLevels(false))) {
    if (ScrollLevels(up)) game.PlayInterfaceSound("uiSelectionClick");
    return;
  }
  game.PlayInterfaceSound("uiNavigationClick");
  LeaveDiscovery(game, previousScreenId == Screen::GalaxyMap);
}

void DiscoveryMouseWheel(CAsh& game, int delta, const PointerPlace& at) {
  const ScreenPointer pointer{at.vx, at.vy};
  if (pointer.IsWithin({472, discovery.refinementTop, 762, 768}) && ScrollLevels(delta > 0))
    game.PlayInterfaceSound("uiMouseWheelScroll");
}

int CountRowsOfLevel(Technology technology) {
  const int spare = technology == Tech::CloakingDevice ? 1 : 0;
  return std::max(1, int(quorvex_helpers::GetTechLevelLines(technology, lastLevel).size()) + spare);
}

void DiscoveryKeyDown(CAsh& game, Key key, u32 flags) {
  if (key == Key::Escape && !IsKeyRepeat(flags)) LeaveDiscovery(game, previousScreenId != Screen::Research);
}

}  // namespace

bool CanScrollLevels(bool up) {
  if (discovery.level <= 0 || discovery.level >= lastLevel) return false;
  if (up) return discovery.levelScroll > 0;
  const int shown = discovery.level + discovery.levelScroll;  // the last level before the list
  return shown + discovery.levelsPerPage <= lastLevel && shown < lastLevel - 1;
}

void DiscoveryView(CAsh& game, int techId, ResearchField techField) {
  if (!IsResearchField(techField) || !quorvex_helpers::GetTechMiscName(techId, techField)) {
    return OpenGalaxyMap(game);
  }
  BeginScreen(game, previousScreenId != currentScreenId);
  UnloadTechPicture(game, discovery.GetTechnology());  // a link may lead from one report to the next
  discovery = {techField, techId};
  discovery.level = technologyTables[techField][techId].level[game.playerRaceId];
  constexpr int rowsOfPage = 13;
  discovery.levelsPerPage = std::max(1, rowsOfPage / CountRowsOfLevel(discovery.GetTechnology()));
  AddNebula(game, 0.8f);
  AddLattice(game);
  DrawScreenSprite(game, *game.backgroundBatch, {windowPicture, {}, 0, 0, 1, 15});
  game.ResetFrameClock();
}

void RegisterDiscoveryScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Discovery);
  screen.frame = DiscoveryTime;
  screen.leftDown = [](CAsh&, const PointerPlace&) { discovery.mouseDown = true; };
  screen.leftUp = DiscoverySelection;
  screen.wheel = DiscoveryMouseWheel;
  CallOnLeaving(Screen::Discovery, ReleasePictures);
  screen.keyDown = DiscoveryKeyDown;
}
