#include "screens/sector/panels/ObjectPanel.h"

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/Panels.h"
#include "screens/sector/panels/ScanPictures.h"

using namespace quorvex_helpers;
using namespace sector_layout;
using namespace sector_panels;

namespace {

constexpr Pen titlePen{.size = 10};
constexpr int titleRoom = 121;

}  // namespace

ComponentState GetScannerState() {
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  return acting ? acting->coreState[CoreSlot::Sensors] : ComponentState::Working;
}

void SectorPanelInfo(ActionTarget shown, int left, bool targetPanel, IntPoint pointer) {
  const CallStackMarker marker("SectorPanelInfo", "sector_view");
  ObjectPanel(left, targetPanel, pointer).Draw(shown);
}

ObjectPanel::ObjectPanel(int left, bool targetPanel, IntPoint pointer)
    : left_(left), targetPanel_(targetPanel), pointer_(pointer), acting_(FindObject(tactical.selectedObject)) {}

void ObjectPanel::Draw(ActionTarget shown) const {
  const PlacedText& nothing = sv_targetShipStatusText[TargetStatusText::NoTarget];
  if (!shown.id) return DrawTitle(nothing.name, nothing.x);
  if (shown.kind == TargetKind::Star) DrawStar(shown.id);
  if (shown.kind == TargetKind::Planet) DrawPlanet(shown.id);
  if (shown.kind == TargetKind::Object) DrawObject(shown.id);
}

IntPoint ObjectPanel::PlaceOf(TargetStatusText row, Vector2 offset) const {
  const PlacedText& text = sv_targetShipStatusText[row];
  return {int(float(left_ + text.x) + offset.x), int(float(top + text.y) + offset.y)};
}

// The player learns more than a name of his own side's things, and of all that his side's ships look at.
bool ObjectPanel::IsScannedInFull(int owner) const {
  const int player = GetPlayerId();
  return (acting_ && AreAllied(player, int(acting_->owner))) || AreAllied(player, owner);
}

void ObjectPanel::DrawStar(u32 starId) const {
  const STAR_DEF* star = FindStar(starId);
  if (!star) return;
  DrawTitle(FormatString("%1% %2%", ReadText(star->name), sv_miscText[SectorText::Sun]));
  DrawPicture(GetStarScanPicture(star->starType), left_ + 16, 600, {.scale = 0.75f});
}

void ObjectPanel::DrawPlanet(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  DrawPicture(GetPlanetScanPicture(*planet), left_ + 24, 610, {.scale = 0.6f});
  const bool scanned = planet->owner >= 0 && IsScannedInFull(planet->owner);
  DrawTitle(GetPlanetName(planetId), 0, scanned ? emblemWidth : 0);
  if (!scanned) return;
  DrawOwnerEmblem(planet->owner);
  DrawScannerNotice(planet->owner);
  const OBJ_DEF* defences = FindObject(planet->planetObjectId);
  if (defences) {
    DrawSections(*defences);
    DrawShields(*defences);
  }
  // The buildings have the place of the sections.
  if (!defences || !defences->sectionStructureMax || !defences->sectionStructure[7]) DrawBuildings(*planet);
  DrawSoldiers(planetId, *planet);
  DrawPopulation(planetId, *planet);
}

void ObjectPanel::DrawObject(u32 objectId) const {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return;
  const int owner = int(object->owner);
  DrawPicture(GetObjectScanPicture(*object), left_ + 31, 617, {.scale = 0.5f});
  if (!IsScannedInFull(owner)) return DrawForeignTitle(ReadText(object->name), GetRacePluralName(owner));
  DrawRankMarks(*object);
  DrawOwnerEmblem(owner);
  DrawTitle(ReadText(object->name), 0, emblemWidth);
  if (targetPanel_) DrawFacingMark(objectId);
  DrawScannerNotice(owner);
  if (IsWorking(GetScannerState()) || object->owner == pAsh->playerRaceId) {
    DrawSections(*object);
    DrawCrew(*object);
    DrawShields(*object);
  }
  DrawStateIcons(objectId, *object);
}

void ObjectPanel::DrawForeignTitle(const std::string& name, const std::string& people) const {
  const std::string whole = FormatString("%1% - %2%", name, people);
  if (GetWidth(whole, Narrow(whole, titlePen, titleRoom)) <= titleRoom) return DrawTitle(whole);
  DrawTitle(name);
  WriteCentred(people, left_ + width / 2, 575, Narrow(people, titlePen, titleRoom));
}

void ObjectPanel::DrawTitle(std::string title, int shift, int margin) const {
  const int room = titleRoom - margin;
  const Pen pen = Narrow(title, titlePen, room);
  while (!title.empty() && GetWidth(title, pen) > room) title = CutUtf8(title, title.size() - 1);
  const int middle = std::max(shift + width / 2, margin + GetWidth(title, pen) / 2);
  WriteCentred(title, left_ + middle, 561, pen);
}

void ObjectPanel::DrawOwnerEmblem(int owner) const {
  DrawEmblem(owner, left_ + 1, 556, {.scale = 0.08f, .layer = panel_layer::texts - 1});
}

// Broken scanners show static, which moves with every frame.
void ObjectPanel::DrawScannerNotice(int owner) const {
  const ComponentState scanners = GetScannerState();
  if (IsWorking(scanners) || owner == GetPlayerId()) return;
  const bool damaged = scanners == ComponentState::Damaged;
  for (const auto row : {TargetStatusText::Scanners, damaged ? TargetStatusText::Damaged : TargetStatusText::Offline}) {
    Write(sv_targetShipStatusText[row].name, PlaceOf(row).x, PlaceOf(row).y, {.colour = Rgb(255, 0, 0)});
  }
  constexpr Colour grey = Rgba(95, 96, 80, 255);
  constexpr int layer = panel_layer::marks + 5;
  const int y = (damaged ? 603 : 619) + RandomInt(0, 77, looksTwister);
  DrawLine({left_, y}, {left_ + width, y}, grey, layer);
  if (damaged) return;
  const int x = left_ + RandomInt(0, 112, looksTwister);
  DrawLine({x, 587}, {x, 711}, grey, layer);
}
