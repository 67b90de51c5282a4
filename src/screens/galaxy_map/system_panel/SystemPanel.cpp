// The panel of one cell: when it is built anew, in which order, and its frame.
#include "screens/galaxy_map/system_panel/SystemPanel.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/TextureCake.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/system_panel/SystemSheet.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/SavablePanels.h"

namespace galaxyMapView {

SystemPanelState systemPanel;

// --- The sheet

SystemSheet::SystemSheet(Window& headerWindow, Window& infoWindow, u32 cellSector, u32 cellSubSector, bool makesModels)
    : header(headerWindow),
      info(infoWindow),
      sector(cellSector),
      subSector(cellSubSector),
      system(quorvex_helpers::GetSystemInSubSector(cellSector, cellSubSector)),
      known(system && (view.showAllStars || GetPlayer().systems[system - 1].known)),
      taskForceId(view.taskForceToSelect   ? view.taskForceToSelect
                  : view.selectedTaskForce ? view.selectedTaskForce
                                           : view.hoveredTaskForce),
      rebuildsModels(makesModels),
      scale(GetUiScale()),
      font10(GetPanelFont(10)),
      font11(GetPanelFont(11)),
      font12(GetPanelFont(12)),
      lineHeight(GetLineHeight(font11)),
      margin(std::trunc(10 * scale)),
      y(5 * scale) {}

Label& SystemSheet::AddText(float x, CFontRender* font, const std::string& text, u32 colour) {
  return *AddLabel(font, int(x), int(y), text, colour, info);
}

Label& SystemSheet::AddLine(float x, CFontRender* font, const std::string& text, u32 colour, float room) {
  Label& label = AddText(x, font, text, colour);
  Widen(x + MeasureWidth(font, text) + room);
  y += lineHeight;
  return label;
}

std::shared_ptr<ImageButton> MakePicture(int texture, const IntRect& rect, float width, float height) {
  auto picture = std::make_shared<ImageButton>(rect, rect, rect, texture);
  picture->SetWidth(width);
  picture->SetHeight(height);
  return picture;
}

// --- The frame

static void SetEdges(GuiControl& control, ArtCell bottom) {
  const int texture = GetPanelTexture();
  const auto thickness = [](const IntRect& cell, bool upright) {
    return 0.55f * float(upright ? cell.right - cell.left : cell.bottom - cell.top);
  };
  const IntRect left = GetCell(ArtCell::BorderLeft), right = GetCell(ArtCell::BorderRight);
  const IntRect above = GetCell(ArtCell::BorderTop), below = GetCell(bottom);
  control.SetLeftBorderImage(texture, left, thickness(left, true));
  control.SetRightBorderImage(texture, right, thickness(right, true));
  control.SetTopBorderImage(texture, above, thickness(above, false));
  control.SetBottomBorderImage(texture, below, thickness(below, false));
}

static void AddOrnaments(Window& header, Window& info) {
  struct Ornament {
    const char* name;
    bool onHeader;
    ArtCell cell;
    Anchor hAnchor, vAnchor;
    float x, y;
  };
  constexpr Ornament ornaments[] = {
      {"tl-deco", true, ArtCell::CornerTL, Anchor::Left, Anchor::Top, -7, -14},
      {"tc-deco", true, ArtCell::EdgeTopMiddle, Anchor::Centre, Anchor::Top, 3, -12},
      {"tr-deco", true, ArtCell::CornerTR, Anchor::Right, Anchor::Top, 6, -13},
      {"cl-deco", false, ArtCell::EdgeLeftMiddle, Anchor::Left, Anchor::Centre, -6, -15},
      {"cr-deco", false, ArtCell::EdgeRightMiddle, Anchor::Right, Anchor::Centre, 6, -15},
      {"bl-deco", false, ArtCell::CornerBL, Anchor::Left, Anchor::Bottom, -7, 10},
      {"bc-deco", false, ArtCell::EdgeBottomMiddle, Anchor::Centre, Anchor::Bottom, 0, 13},
      {"br-deco", false, ArtCell::CornerBR, Anchor::Right, Anchor::Bottom, 8, 18}};
  for (const Ornament& ornament : ornaments) {
    Window& parent = ornament.onHeader ? header : info;
    const IntRect cell = GetCell(ornament.cell);
    const auto picture = MakePicture(GetPanelTexture(), cell, 0.55f * float(cell.right - cell.left),
                                     0.55f * float(cell.bottom - cell.top));
    picture->SetName(ornament.name);
    picture->SetHAnchor(ornament.hAnchor);
    picture->SetVAnchor(ornament.vAnchor);
    picture->SetPosition(ornament.x, ornament.y);
    picture->SetClipExempt(true);
    picture->SetInteractive(false);
    picture->SetLayerOffset(-1);
    parent.AddChild(picture);
    if (!ornament.onHeader) parent.SendChildToBack(ornament.name);
  }
}

// They wait for a planet's row to come under the pointer.
static void AddRowSelectors(const SystemSheet& sheet) {
  const float width = 72 * sheet.rowHeight / 100;
  for (const bool isRight : {false, true}) {
    const auto selector = MakePicture(GetPanelTexture(), GetCell(ArtCell::RowSelector), width, sheet.rowHeight);
    selector->SetName(isRight ? "SelectorOverlayRight" : "SelectorOverlayLeft");
    selector->SetPosition(isRight ? sheet.info.GetWidth() - 0.68f * width : -0.32f * width, 0);
    selector->SetMirror(isRight, false);
    selector->SetClipExempt(true);
    selector->SetInteractive(false);
    selector->SetVisible(false);
    sheet.info.AddChild(selector);
  }
}

static void MakeHeader(Window& panel) {
  panel.SetMobile(true);
  panel.SetWidth(200);
  panel.SetHeight(200);
  const IntRect band = GetCell(ArtCell::Band);
  SetControlBackgroundImage(panel, GetPanelTexture(), band, band, nullptr, nullptr, true);
  const auto header = std::make_shared<Window>();
  header->SetBackgroundColour(panelColour, true);
  header->SetBackgroundOpacity(0);
  header->SetBorderColour(panelBorderColour);
  header->SetBorderSize(2);
  header->SetHeight(view.taskForcePanelHeader->GetHeight());
  header->SetWidth(panel.GetWidth());
  panel.SetHeader(header);
  MakePanelSavable(panel, planetPanelKeys);
}

static std::shared_ptr<Window> MakeInfoPanel(const Window& header) {
  const auto info = std::make_shared<Window>();
  info->SetName("InfoPanel");
  info->SetBackgroundColour(view.taskForcePanelHeader->GetBackgroundColour(), true);
  info->SetBackgroundOpacity(0);
  info->SetBorderColour(view.taskForcePanelHeader->GetBorderColour());
  info->SetBorderSize(view.taskForcePanelHeader->GetBorderSize());
  SetEdges(*info, ArtCell::BorderTop);
  info->SetPosition(0, header.GetHeight() - float(info->GetBorderSize()));
  return info;
}

// --- Building

static void FillPanel(SystemSheet& sheet) {
  AddTitle(sheet);
  AddCellRows(sheet);
  AddStar(sheet);
  const STAR_DEF* star = FindStar(sheet.system);
  if (star && (!sheet.known || IsAnomaly(star->starType))) AddStarDescription(sheet);
  if (sheet.known) AddPlanetRows(sheet);
  AddRaceEmblem(sheet);
}

static void BuildPanel(Window& panel, u32 sector, u32 subSector, bool rebuildModels) {
  if (!panel.GetHeader()) MakeHeader(panel);
  Window& header = *panel.GetHeader();
  panel.RemoveChild("InfoPanel");
  header.RemoveAllChildren();
  SetEdges(header, ArtCell::BorderBottom);
  const auto info = MakeInfoPanel(header);
  systemPanel.starPictureSize = 110;
  systemPanel.taskForceMarkers.clear();
  if (rebuildModels) systemPanel.planetModels.clear();
  SystemSheet sheet(header, *info, sector, subSector, rebuildModels);
  FillPanel(sheet);
  info->SetWidth(sheet.width + 10 * sheet.scale);
  info->SetHeight(sheet.y);
  header.SetWidth(info->GetWidth());
  AddRowSelectors(sheet);
  AddOrnaments(header, *info);
  panel.SetWidth(info->GetWidth());
  panel.SetHeight(header.GetHeight() + info->GetHeight() - 2);
  panel.AddChild(info);
}

// Where the player left it; at first in the upper left corner, with room for its ornaments.
static void RestoreSavedPlace(Window& panel) {
  const float scale = GetUiScale();
  const SavedPanelPlace place = ReadPanelPlace(planetPanelKeys, 8 * scale, panelRoom * scale);
  panel.SetPosition(place.x, place.y, true);
  panel.Update(0);
  panel.SetLocked(place.locked, 0);
  systemPanel.placeRestored = true;
}

void UpdateSystemPanel(int sector, int subSector, bool forceRefresh, bool rebuildModels) {
  view.planetPanelDirty = false;
  Window& panel = *view.SystemPanel;
  const bool isCell = sector >= 1 && sector <= 6 && subSector >= 1 && subSector <= 100;
  panel.SetVisible(isCell);
  if (!isCell) return;
  const bool isSame = sector == systemPanel.systemPanelSector && subSector == systemPanel.systemPanelSubSector;
  if ((isSame && !forceRefresh) || !view.taskForcePanelHeader || systemPanel.planetClickInProgress) return;
  systemPanel.systemPanelSector = sector;
  systemPanel.systemPanelSubSector = subSector;
  systemPanel.starPictureType = StarType::None;
  systemPanel.starHoverHighlight = false;
  systemPanel.troopWidgets.clear();
  BuildPanel(panel, u32(sector), u32(subSector), !isSame || (forceRefresh && rebuildModels));
  if (view.newGameFirstView || !systemPanel.placeRestored) RestoreSavedPlace(panel);
}

void RefreshSystemPanel() {
  UpdateSystemPanel(int(pAsh->currentSector), int(pAsh->currentSubSector), true, false);
}

}  // namespace galaxyMapView
