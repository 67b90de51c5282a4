#include "screens/diplomacy/RaceReportPanels.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Colour.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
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
#include "race/RaceNames.h"
#include "screens/common/LineChart.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TextBoxCallbacks.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/TextColours.h"

namespace raceReportView {

namespace {

using namespace diplomacyColours;
constexpr u32 titleColour = 0xe8c880;
constexpr float panelOpacity = 70, arrowInset = 10;

void SetTextLook(TextBox& box, CFontRender* font) {
  for (int state = 0; state < 3; ++state) box.SetStyle(1, state, font, textColour);
  box.SetLineHeight(GetLineHeight(font));
  AddScrollArrows(box, arrowInset);
  box.SetValueChangedCallback(&TextboxScrollCallback);
}

}  // namespace

bool Report::IsInPlay() const {
  return FindRace(race);
}

float GetAcrossScale() {
  return std::min(float(backBufferWidth) / 1024, GetUiScale());
}

CFontRender* GetReportFont(float size, bool bold) {
  constexpr float largest = 30;
  return guiContext.GetFont(ScaleToScreenHeight(size, float(backBufferHeight), size, largest), {.bold = bold});
}

void SetPanelLook(GuiControl& panel) {
  constexpr float borderOpacity = 35;
  panel.SetBorderColour(0xffffff);
  panel.SetBorderSize(1);
  panel.SetBorderOpacity(borderOpacity);
  panel.SetBackgroundOpacity(panelOpacity);
}

// --- Title

std::shared_ptr<Window> CreateHeaderPanel(const Report& report) {
  const float k = GetArtScale();
  auto panel = std::make_shared<Window>();
  const auto plate =
      MakePicture(FindTexture(GetSheetFile(ArtSheet::interface_components)), GetCell(ArtCell::TitlePlate), k * 0.75f);
  panel->SetWidth(plate->GetWidth());
  panel->SetHeight(plate->GetHeight());
  panel->SetClipExempt(true);
  panel->AddChild(plate);

  float y = 80 * k;
  const auto addLine = [&](const std::string& text, CFontRender* font, u32 colour) {
    const auto label = std::make_shared<Label>(text, font, colour);
    label->SetWidth(panel->GetWidth());
    label->SetHAlign(Alignment::Centre);
    label->SetPosition(0, y);
    panel->AddChild(label);
    y += label->GetHeight() + 2 * k;
  };
  std::string title =
      quorvex_helpers::GetRaceName(report.race) + " " + std::string(raceReportTitles[RaceReportText::Report]);
  addLine(ToUpperUtf8(title), GetReportFont(16, true), titleColour);
  const u32 year = report.memory.kind;
  addLine(raceReportTitles[RaceReportText::LastUpdated] +
              (year ? ToString(year) : std::string(raceReportTitles[RaceReportText::Never])),
          GetReportFont(10), captionColour);
  return panel;
}

// --- Portrait and character

namespace {

// Below the portrait; gives the lower end.
float AddDescription(Window& panel, const std::string& text, float y, float margin) {
  CFontRender* font = GetReportFont(10);
  const auto measure = [font](const std::string& line) { return int(MeasureWidth(font, line)); };
  for (const std::string& line : quorvex_helpers::LayoutMarkupText(text, measure, int(panel.GetWidth() - 2 * margin))) {
    const auto label = std::make_shared<Label>(line, font, textColour);
    label->SetHAlign(Alignment::Centre);
    label->SetWidth(panel.GetWidth());
    label->SetPosition(0, y);
    panel.AddChild(label);
    y += label->GetHeight();
  }
  return y;
}

// Gives the lower end too.
float AddTraits(Window& panel, const RelationMemory& memory, float y, float margin) {
  const auto pick = [](const auto& names, auto value) {
    const bool isKnown = ToNumber(value) < names.Size();
    return std::string(isKnown ? names[value] : raceReportTitles[RaceReportText::Unknown]);
  };
  const std::pair<RaceReportText, std::string> traits[] = {
      {RaceReportText::GovernmentType, pick(govTypes, memory.governmentType)},
      {RaceReportText::Behaviour, pick(behaviours, memory.behaviour)},
      {RaceReportText::Temperament, pick(temperaments, memory.temperament)},
      {RaceReportText::Philosophy, pick(philosophies, memory.philosophy)}};
  const float valueX = (140 + GetLocaleShift("raceReport_detailAlignment").x) * GetAcrossScale();
  for (const auto& [caption, value] : traits) {
    float height = 0;
    const auto add = [&](const std::string& text, float size, u32 colour, float x) {
      const auto label = std::make_shared<Label>(text, GetReportFont(size), colour);
      label->SetPosition(x, y);
      panel.AddChild(label);
      panel.SetWidth(std::max(panel.GetWidth(), label->GetWidth() + 2 * margin));
      height = label->GetHeight();
    };
    add(raceReportTitles[caption], 11, captionColour, margin);
    add(value, 10, textColour, valueX);
    y += height;
  }
  return y;
}

// A long description takes its room from the portrait, so that no trait falls out of the panel.
void ShrinkPortrait(const Window& panel, GuiControl& portrait, float missing) {
  const float width = portrait.GetWidth(), height = portrait.GetHeight();
  const float taken = std::clamp(missing, 0.0f, height / 2);
  if (taken == 0) return;
  for (const auto& text : panel.GetChildren()) text->SetPosition(text->GetPosition().x, text->GetPosition().y - taken);
  portrait.SetHeight(height - taken);
  portrait.SetWidth(width * portrait.GetHeight() / height);
  portrait.SetPosition((panel.GetWidth() - portrait.GetWidth()) / 2, portrait.GetPosition().y);
}

}  // namespace

std::shared_ptr<Window> CreateDetailPanel(const Report& report) {
  constexpr IntRect wholePortrait{0, 0, 512, 426};
  constexpr float portraitScale = 0.586f;
  const float across = GetAcrossScale(), down = GetUiScale();
  const float outer = 5 * down, inner = 5 * across + 5 * down;
  auto panel = std::make_shared<Window>();
  SetPanelLook(*panel);
  const int texture = report.IsInPlay() ? FindTexture(racePortraitPaths[std::size_t(report.race)]) : -1;
  const auto portrait = MakePicture(texture, wholePortrait, portraitScale);
  portrait->SetWidth(portrait->GetWidth() * across);
  portrait->SetHeight(portrait->GetHeight() * down);
  portrait->SetPosition(outer, outer);
  panel->SetWidth(portrait->GetWidth() + 2 * outer);
  panel->SetHeight(452 * down);
  const float foot = outer + portrait->GetHeight() + 10 * down;
  const bool isKnown = report.memory.description != RelationMemory{}.description;  // saves hold the English word
  const std::string description = isKnown ? report.memory.description : raceReportTitles[RaceReportText::Unknown];
  const float traits = AddDescription(*panel, description, foot, inner) + 15 * down;
  const float end = AddTraits(*panel, report.memory, traits, inner);
  if (report.IsInPlay()) {
    ShrinkPortrait(*panel, *portrait, end + outer - panel->GetHeight());
    panel->AddChild(portrait);
  }
  return panel;
}

// --- Allies and enemies

static std::shared_ptr<TextBox> MakeRaceList() {
  auto box = std::make_shared<TextBox>();
  SetTextLook(*box, GetReportFont(9, true));
  box->SetBandOpacities(panelOpacity, panelOpacity);
  box->SetMargins({std::trunc(30 * GetAcrossScale()), 0, std::trunc(8 * GetAcrossScale()), 0});
  box->SetEmptyText(raceReportMisc[RaceReportMiscText::None]);
  box->SetLayerOffset(20);
  return box;
}

std::shared_ptr<Accordion> CreateRelationsPanel(const Report& report) {
  const float width = 240 * GetAcrossScale(), height = 300 * GetUiScale();
  auto panel = std::make_shared<Accordion>(width, height, FindTexture(GetSheetFile(ArtSheet::win_components)));
  const IntRect leftEnd = GetCell(ArtCell::SectionHeadLeft), rightEnd = GetCell(ArtCell::SectionHeadRight);
  panel->SetHeaderImage(GetCell(ArtCell::SectionHead), &leftEnd, &rightEnd, GetReportFont(10, true), 0xd8d8d8);
  const auto allies = MakeRaceList(), enemies = MakeRaceList();
  panel->AddSection(allies, "Allies", raceReportTitles[RaceReportText::KnownAllies]);
  panel->AddSection(enemies, "Enemies", raceReportTitles[RaceReportText::KnownEnemies]);
  for (const auto& [race, relation] : report.memory.knownRelations) {
    if (race >= raceSlots || !pAsh->races[race] || pAsh->races[race]->DefeatCheck()) continue;
    const std::string name = quorvex_helpers::GetRacePluralName(int(race));
    if (relation == Relation::Alliance) allies->AddText(name);
    if (relation == Relation::AtWar) enemies->AddText(name);
  }
  panel->CollapseAll();
  return panel;
}

// --- What has happened

std::shared_ptr<TextBox> CreateEventsPanel(const Report& report) {
  const float across = GetAcrossScale();
  auto box = std::make_shared<TextBox>();
  box->SetName("EventsTb");
  SetTextLook(*box, GetReportFont(10));
  SetPanelLook(*box);
  box->SetMargins({std::trunc(30 * across), std::trunc(10 * GetUiScale()), std::trunc(20 * across), 0});
  box->SetWidth(300 * across);
  box->SetHeight(270 * GetUiScale());
  box->SetEmptyText(officeText[OfficeText::NothingToReport]);
  u32 shownYear = 0;
  const auto& events = report.memory.events;
  for (auto event = events.rbegin(); event != events.rend(); ++event) {
    if (event->year != shownYear) {
      shownYear = event->year;
      box->AddLine(FormatString(raceReportTitles[RaceReportText::Year], ToString(shownYear)), 1, false, captionColour,
                   captionColour, captionColour);
    }
    box->AddText(FormatString(raceReportEvents[RaceEventText::Line], event->text));
  }
  box->SetAllowTruncation(true, false);
  return box;
}

// --- Where it was seen

namespace {

constexpr int sectorsAcross = 3, cellsAcross = 10;

struct GridCell {
  int column, row;
};
GridCell GetGridCell(int sector, int subSector) {
  const int s = sector - 1, cell = subSector - 1;
  return {s % sectorsAcross * cellsAcross + cell % cellsAcross, s / sectorsAcross * cellsAcross + cell / cellsAcross};
}

// Cells with a star system where only this race is known to be.
std::vector<GridCell> FindTerritory(int race) {
  const CRace& player = GetPlayer();
  std::vector<GridCell> cells;
  for (const auto& list : gameState.sectorStarLists) {
    for (std::size_t i = 1; i < std::size(list) && list[i] != 0; ++i) {
      const STAR_DEF* star = FindStar(list[i]);
      if (!star || race < 0) continue;
      const int sector = int(star->sector), subSector = int(star->subSector);
      if (player.GetPresenceAt(-1, sector, subSector) == race) cells.push_back(GetGridCell(sector, subSector));
    }
  }
  return cells;
}

}  // namespace

std::shared_ptr<Window> CreateTerritoryPanel(const Report& report, float width) {
  const float cellWidth = width / cellColumns, cellHeight = 12.9f * GetUiScale();
  auto panel = std::make_shared<Window>();
  panel->SetWidth(width);
  panel->SetHeight(cellHeight * cellRows);

  const auto grid = std::make_shared<RegularGrid>();
  grid->cellWidth = cellWidth;
  grid->cellHeight = cellHeight;
  grid->lineColour = 0x422300;
  grid->SetBackgroundOpacity(100);
  grid->SetBorderColour(0xaa8558);
  grid->SetBorderSize(2);
  grid->SetWidth(panel->GetWidth());
  grid->SetHeight(panel->GetHeight());
  panel->AddChild(grid);

  const Colour colour = quorvex_helpers::GetRaceColour(report.race);
  for (const GridCell& cell : FindTerritory(report.race)) {
    const auto mark = std::make_shared<Window>();
    mark->SetWidth(cellWidth);
    mark->SetHeight(cellHeight - 1);
    mark->SetBackgroundColour(ToControlColour(colour.r, colour.g, colour.b), true);
    mark->SetBackgroundOpacity(95);
    mark->SetPosition(float(cell.column) * cellWidth + 1, float(cell.row) * cellHeight + 0.5f);
    mark->SetLayerOffset(2);
    panel->AddChild(mark);
  }
  return panel;
}

}  // namespace raceReportView
