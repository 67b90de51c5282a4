// What an object panel shows round the drawing of an object: rank, sections, shields, crew and lasting states.
#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/SharedTextures.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatRules.h"
#include "foundation/Text.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/panels/ObjectPanel.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/PanelTexts.h"
#include "screens/sector/panels/Panels.h"

using namespace sector_layout;
using namespace sector_panels;

namespace {

constexpr int overPicture = panel_layer::marks + 5;

// Two each: front, right, left, rear.
constexpr struct {
  IntPoint number, icon;
} sectionPlaces[] = {{{87, 38}, {62, 33}}, {{20, 38}, {24, 33}}, {{103, 54}, {89, 57}},  {{103, 132}, {88, 96}},
                     {{3, 54}, {10, 58}},  {{3, 132}, {10, 96}}, {{87, 146}, {63, 123}}, {{20, 146}, {25, 123}}};

constexpr struct {
  ArtCell cell;
  IntPoint place;
} shieldArcs[] = {{ArtCell::ShieldFront, {-9, 27}},
                  {ArtCell::ShieldRight, {93, 16}},
                  {ArtCell::ShieldLeft, {-20, 16}},
                  {ArtCell::ShieldBack, {-8, 128}}};

IntRect GetConditionIcon(int section, double percent) {
  constexpr int step = 50, iconWidth = 40;
  constexpr IntRect icons = GetCell(ArtCell::SectionIcons);
  const int band = (percent <= 75) + (percent <= 50) + (percent <= 25) + (percent <= 0);
  const int left = icons.left + step * band, top = icons.top + step * section;
  return {left, top, left + iconWidth, top + step};
}

// The first device that is switched on decides.
Special FindHidingDevice(const OBJ_DEF& object) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    const Special device = object.specialKind[slot];
    if ((device != Special::Cloak && device != Special::Stealth) || object.specialSwitchedOff[slot]) continue;
    const ComponentState state = object.specialStatus[slot];
    const bool resting = state == ComponentState::Used || state == ComponentState::Recharging;
    return IsWorking(state) || (device == Special::Stealth && resting) ? device : Special::None;
  }
  return Special::None;
}

}  // namespace

void ObjectPanel::DrawRankMarks(const OBJ_DEF& object) const {
  constexpr int highest = 4, markWidth = 10;
  const int rank = int(object.experience);
  if (rank < 1 || rank > highest) return;
  IntRect marks = GetCell(ArtCell::SizeMarks);
  marks.right = marks.left + markWidth * rank;
  DrawMark(marks, left_ + (width - markWidth * rank) / 2 + 1, 545, {.layer = panel_layer::buttons});
}

// Points to the side that the acting ship would strike.
void ObjectPanel::DrawFacingMark(u32 objectId) const {
  if (!acting_ || objectId == tactical.selectedObject || acting_->owner != pAsh->playerRaceId) return;
  constexpr CodeArray<HullSide, Vector2, 4> directions = {{{0, -10}, {10, 0}, {0, 10}, {-10, 0}}};
  const Vector2 way = directions[GetStruckShieldSide(tactical.selectedObject, objectId, TargetKind::Object)];
  const float x = float(left_ + width / 2), y = 649;
  pAsh->renderBatch->AddSpriteBetween(pAsh->dirDraw->GetSurface(sharedTextures.shieldHalf), x, y, 38, x + way.x,
                                      y + way.y, sectorPanels.panelPulse.GetColour(), false, overPicture);
  sectorPanels.panelPulse.Step();
}

void ObjectPanel::DrawSections(const OBJ_DEF& object) const {
  const bool planet = object.shipType == ShipType::Planet;
  const i32 whole = i32(object.sectionStructureMax);
  for (int section = 0; section < int(std::size(sectionPlaces)); ++section) {
    const i32 structure = i32(object.sectionStructure[section]);
    if (structure >= whole || (planet && structure <= 0)) continue;
    const auto [number, icon] = sectionPlaces[section];
    Write(ToString(structure), left_ + number.x, top + number.y, {});
    if (whole <= 0) continue;
    const double percent = planet ? 100.0 * structure / whole : double(i64{100} * structure / whole);
    DrawMark(GetConditionIcon(section, percent), left_ + icon.x, top + icon.y,
             {.layer = planet ? overPicture : panel_layer::marks});
  }
}

void ObjectPanel::DrawShields(const OBJ_DEF& object) const {
  if (!object.shieldFacingMax) return;
  for (std::size_t facing = 0; facing < std::size(shieldArcs); ++facing) {
    const i32 strength = i32(object.shieldFacing[facing]);
    const auto [cell, place] = shieldArcs[facing];
    if (strength <= 0) continue;
    DrawMark(GetCell(cell), left_ + place.x, top + place.y,
             {.opacity = float(strength) / float(object.shieldFacingMax)});
  }
}

void ObjectPanel::DrawCrew(const OBJ_DEF& object) const {
  if (object.owner >= raceSlots || !object.crew) return;
  const LocaleManager& locale = LocaleManager::Instance();
  const IntPoint icon = PlaceOf(TargetStatusText::Crew, GetLocaleShift("sectorView_panelCrewIcon"));
  const IntPoint value = PlaceOf(TargetStatusText::Crew, GetLocaleShift("sectorView_panelCrewValue"));
  DrawPicture(GetSoldierPicture(int(object.owner)), icon.x, icon.y,
              {.scale = locale.GetScale("sectorView_panelCrewIcon")});
  Write(FormatString("%1%/%2%", ToString(object.crew), ToString(listHulls[object.shipType].crew)), value.x + 50,
        value.y, {.size = 8 + locale.GetFontSize("sectorView_panelCrew", 0)});
}

void ObjectPanel::DrawStateIcons(u32 objectId, const OBJ_DEF& object) const {
  const float size = 128 * LocaleManager::Instance().GetScale("sectorView_panelSpecialsIcon");
  const auto draw = [&](bool shown, const char* file, IntPoint place, const std::string& tooltip) {
    const TexturePtr texture = shown ? pAsh->textureManager->GetTexturePtr(file) : nullptr;
    if (texture) DrawPicture(texture, place.x, place.y, {.scale = size / float(GetTextureRect(texture).right)});
    ShowHoverText(*pAsh, tooltip,
                  shown && Contains({place.x, place.y, place.x + int(size), place.y + int(size)}, pointer_));
  };
  draw(!DescribeLastingEffects(object).empty(), "misc\\debuff_icon.png",
       PlaceOf(TargetStatusText::Structure, GetLocaleShift("sectorView_panelDebuffsIcon")),
       sectorView::GetEffectsTooltipText(objectId));
  const Special device = FindHidingDevice(object);
  const Vector2 offset = GetLocaleShift("sectorView_panelSpecialsIcon");
  const auto drawDevice = [&](Special kind, const char* file, TargetStatusText row) {
    draw(device == kind, file, PlaceOf(row, offset), sv_targetShipStatusText[row].name);
  };
  drawDevice(Special::Cloak, "misc\\cloak_icon.png", TargetStatusText::Cloaked);
  drawDevice(Special::Stealth, "misc\\stealth_icon.png", TargetStatusText::StealthMode);
}
