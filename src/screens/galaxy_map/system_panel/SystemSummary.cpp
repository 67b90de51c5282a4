// The upper part of the system panel: what the cell is, who holds it, and its star.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/Projection.h"
#include "engine/SharedTextures.h"
#include "engine/StarModel.h"
#include "engine/TextureCake.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "game/new_game/NebulaRegions.h"
#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TextBox.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/system_panel/PlanetClicks.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/system_panel/SystemSheet.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/ScenePlace.h"

namespace galaxyMapView {

void AddTitle(SystemSheet& sheet) {
  const std::string text = GetCellName(sheet.sector, sheet.subSector);
  const auto title = AddLabel(sheet.font12, int(sheet.margin), 0, text, nameColour, sheet.header, Alignment::Centre);
  title->SetHeight(sheet.header.GetHeight());
  const ImageButton* lock = view.SystemPanel->GetLockButton();
  sheet.Widen(MeasureWidth(sheet.font12, text) + 20 * sheet.scale + (lock ? lock->GetWidth() : 0));
}

// --- The cell

static std::string DescribeCell(SystemSheet& sheet) {
  if (!sheet.system) return GxyTitles[GalaxyTitle::DeepSpace];
  if (!sheet.known) return GxyTitles[GalaxyTitle::UnexploredSystem];
  sheet.presence = GetPlayer().GetPresenceAt(-1, int(sheet.sector), int(sheet.subSector));
  if (sheet.presence < 0) return GxyTitles[GalaxyTitle::NeutralSystem];
  return FormatString("%1% %2%", quorvex_helpers::GetRaceName(sheet.presence), GxyMiscText[GalaxyMiscText::Space]);
}

static const NebulaRegion* FindNebula(int cell) {
  const i32 region = pAsh->nebulaCellFlags[cell] > 0 ? pAsh->nebulaCellRegion[cell] : -1;
  if (region < 0 || pAsh->galaxyLayout >= pAsh->nebulaLayouts.size()) return nullptr;
  const auto& regions = pAsh->nebulaLayouts[pAsh->galaxyLayout];
  return std::size_t(region) < regions.size() ? &regions[std::size_t(region)] : nullptr;
}

// How long the task force that is being sent would need to this cell. It shares its line with what follows.
static void AddTravelTime(SystemSheet& sheet) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(sheet.taskForceId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!view.orderTargeting || !lead || taskForce->order != Order::MoveToSector) return;
  const SubSector from(lead->sector, lead->subSector), to(sheet.sector, sheet.subSector);
  if (from == to) return;
  const std::string caption = GxyTfTitles[TaskForceTitle::Eta] + std::string(" ");
  sheet.AddText(sheet.margin, sheet.font11, caption, shipColour);
  const float x = std::trunc(sheet.margin + MeasureWidth(sheet.font11, caption));
  const std::string time = DescribeTravelTime(GetTravelFigures(sheet.taskForceId, from, to).turns);
  sheet.AddText(x, sheet.font11, time, shipColour);
  sheet.Widen(x + MeasureWidth(sheet.font11, time));
  sheet.y += sheet.lineHeight;
}

void AddCellRows(SystemSheet& sheet) {
  const int cell = GetCellIndex(sheet.sector, sheet.subSector);
  const float room = 10 * sheet.scale;
  sheet.AddLine(sheet.margin, sheet.font11, DescribeCell(sheet), captionColour, room);
  if (const NebulaRegion* nebula = FindNebula(cell)) {
    sheet.AddLine(sheet.margin, sheet.font11, nebulaNames[std::size_t(nebula->colour)], captionColour, room);
  }
  const std::string scan =
      FormatString("%1% %2%", GxyTitles[GalaxyTitle::ScanStrength], ToString(pAsh->cellCounters[cell]));
  sheet.AddLine(sheet.margin, sheet.font11, scan, captionColour, room);
  sheet.y += 5 * sheet.scale;
  AddTravelTime(sheet);
  for (const auto& row : sheet.info.GetChildren()) {
    sheet.textRight = std::max(sheet.textRight, row->GetPosition().x + row->GetWidth());
  }
}

// --- The star

static void PlaceStarModel(const STAR_DEF* star) {
  const auto& model = pAsh->sectorTextureCakes[1];
  if (!model) return;
  model->visible = star && IsOrdinaryStar(star->starType);
  if (!model->visible) return;
  ColourStar(*model, star->starType);
  const float size = 2.5f * 768 / float(backBufferHeight);
  model->transform.position = FindScenePlace(systemPanel.starPictureCentre.x, systemPanel.starPictureCentre.y);
  model->transform.scale = {size, size, 1};
  model->transform.dirty = true;
}

static void AnimateStar(StarType type) {
  if (IsAnomaly(type)) InitAnomalyAnimation(systemPanel.starAnimation, type);
}

static void AddStarButton(SystemSheet& sheet) {
  const float size = systemPanel.starPictureSize;
  const auto button = MakePicture(-1, {}, size, size);
  button->SetBackgroundColour(sheet.info.GetBackgroundColour());
  button->SetBackgroundHoverColour(rowHoverColour);
  button->SetBackgroundClickColour(rowHoverColour);
  button->SetBackgroundOpacity(0);
  button->SetMouseButtonCallback(&StarMouseClickCb::instance);
  button->SetMouseEnterCallback(&StarHoverCallback::entering);
  button->SetMouseLeaveCallback(&StarHoverCallback::leaving);
  button->SetPosition(systemPanel.starPictureCentre.x - size / 2, 0);
  sheet.info.AddChild(button);
  sheet.Widen(button->GetPosition().x + size);
}

void AddStar(SystemSheet& sheet) {
  const STAR_DEF* star = FindStar(sheet.system);
  if (!star) {
    PlaceStarModel(nullptr);
    return;
  }
  sheet.y += sheet.lineHeight;
  systemPanel.starPictureType = star->starType;
  const float half = systemPanel.starPictureSize / 2;
  const float clearOfText = sheet.textRight + 0.85f * half;  // the picture fades out toward its edges
  systemPanel.starPictureCentre = {std::max(sheet.width - half + 25 * sheet.scale, clearOfText),
                                   sheet.header.GetHeight() + half};
  PlaceStarModel(star);
  AnimateStar(star->starType);
  AddStarButton(sheet);

  const float indent = std::trunc(25 * sheet.scale), room = 10 * sheet.scale;
  const std::string name = sheet.known
                               ? ReadText(star->name)
                               : FormatString("%1% %2%", starIdNames[sheet.sector - 1], ToString(sheet.subSector));
  sheet.AddLine(sheet.margin, sheet.font11, GxyTitles[GalaxyTitle::System], captionColour, room);
  sheet.AddLine(indent, sheet.font10, name, plainColour, 0);
  sheet.AddLine(sheet.margin, sheet.font11, GxyTitles[GalaxyTitle::Class], captionColour, room);
  sheet.AddLine(indent, sheet.font10, starTypes[star->starType], plainColour, 0).SetLayerOffset(2);
}

void AddRaceEmblem(SystemSheet& sheet) {
  if (sheet.presence < 0) return;
  const u32 texture = sharedTextures.raceEmblemTextures[sheet.presence];
  const auto emblem = MakePicture(int(texture), {0, 0, 255, 255}, 24, 24);
  emblem->SetPosition(sheet.width - 24 - 40 * sheet.scale, sheet.header.GetHeight() / 2 - 12);
  emblem->SetInteractive(false);
  sheet.header.AddChild(emblem);
}

void AddStarDescription(SystemSheet& sheet) {
  sheet.y += sheet.lineHeight;
  const auto box = std::make_shared<TextBox>();
  box->SetFont(sheet.font10);
  box->SetColour(plainColour);
  box->SetLineHeight(GetLineHeight(sheet.font10));
  box->SetWidth(sheet.width - 10 * sheet.scale);
  box->SetPosition(10 * sheet.scale, sheet.y);
  box->SetHeight(float(backBufferHeight));
  box->AddText(starClassDescription[FindStar(sheet.system)->starType]);
  box->SetHeight(box->GetContentHeight() + 2 * sheet.lineHeight);
  sheet.info.AddChild(box);
  sheet.y += box->GetHeight();
}

}  // namespace galaxyMapView
