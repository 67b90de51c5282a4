// The pictures of the ship design screen: its frame and buttons, the ship, and the marks beside the weapons.
#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"

namespace {

constexpr ScreenButton buttons[] = {
    {{150, 700, 280, 768}, ArtCell::ShortButton, 145, ArtWord::Refit, 173, "shipDesign_navButtonTextRefit"},
    {{305, 700, 434, 768}, ArtCell::ShortButton, 297, ArtWord::Revert, 325, "shipDesign_navButtonTextRevert"},
    {{458, 700, 586, 768}, ArtCell::ShortButton, 449, ArtWord::Clear, 483, "shipDesign_navButtonTextClear"},
    {{611, 700, 738, 768}, ArtCell::ShortButton, 601, ArtWord::Save, 641, "shipDesign_navButtonTextSave"},
    {{760, 700, 910, 768}, ArtCell::LongButton, 753, ArtWord::Return, 790, "shipDesign_navButtonTextReturn"}};

ScreenSprite GetSheetPart(ArtCell cell, ArtState look, float x, float y, int layer) {
  return GetLocalSprite(ArtSheet::shipDesign_buttons, GetCell(cell, look), x, y, 0.5f, layer);
}

// --- The list at the right, with the switch to the other one

void DrawOptionPanel(CAsh& game, const ScreenPointer& pointer) {
  const bool core = designScreen.showCorePanel;
  RenderBatch& batch = *game.renderBatch;
  DrawScreenSprite(
      game, batch,
      GetSheetPart(core ? ArtCell::CorePanel : ArtCell::SpecialsPanel, ArtState::normal, core ? 812 : 813, 164, 20));
  if (!pointer.IsWithin(core ? specialsSwitch : coreSwitch)) return;
  const Vector2 shift = GetLocaleShift(core ? "shipDesign_specialsButtonText" : "shipDesign_coreButtonText");
  DrawScreenSprite(game, batch,
                   GetSheetPart(core ? ArtCell::SpecialsSwitchLit : ArtCell::CoreSwitchLit, ArtState::normal,
                                (core ? 829.0f : 838.0f) + shift.x, (core ? 190.0f : 570.0f) + shift.y, 30));
}

// --- Where the weapons fire

struct ArcMark {
  float x, y;
  int degrees;
};
constexpr ArcMark arcMarks[weaponSlots] = {{371, 274, 90},  {656, 274, 90},  {684, 323, 0},   {684, 451, 0},
                                           {343, 323, 180}, {343, 451, 180}, {371, 508, -90}, {656, 508, -90}};

void DrawFiringArcs(CAsh& game, const ScreenPointer& pointer) {
  bool hovered = false;
  for (int weapon = 0; weapon < weaponSlots; ++weapon) {
    const ArcMark& mark = arcMarks[weapon];
    const SHIP_DESIGN& design = designScreen.editedDesign;
    const bool allRound = GetFiringArc(design.weaponTechs[weapon], design.mounts[weapon]) == 360;
    const ScreenSprite sprite =
        GetSheetPart(allRound ? ArtCell::ArcAll : ArtCell::ArcForward, ArtState::normal, mark.x, mark.y, 240);
    game.renderBatch->AddSprite(mark.x, mark.y, game.textureManager->GetTexturePtr(sprite.texture),
                                {.source = sprite.source,
                                 .scale = Vector2{sprite.scale, sprite.scale},
                                 .rotation = float(mark.degrees) * std::numbers::pi_v<float> / 180,
                                 .colour = sprite.colour,
                                 .centred = true,
                                 .toScreen = true,
                                 .layer = sprite.layer});
    constexpr float reach = 7.5f;
    hovered |= std::abs(float(pointer.x) - mark.x) <= reach && std::abs(float(pointer.y) - mark.y) <= reach;
  }
  ShowHoverText(game, shipDesignNotes[DesignNote::FiringArc], hovered);
}

// --- The buttons beside a weapon

void DrawSlotControls(CAsh& game, const ScreenPointer& pointer) {
  constexpr float scale = 0.6f, size = 27 * scale;
  for (int weapon = 0; weapon < weaponSlots; ++weapon) {
    if (designScreen.editedDesign.weaponTechs[weapon] == WeaponTech::None) continue;
    for (const SlotControl control :
         {SlotControl::More, SlotControl::Fewer, SlotControl::MountUp, SlotControl::MountDown}) {
      const IntRect area = GetSlotControl(weapon, control);
      const bool left = control == SlotControl::More || control == SlotControl::Fewer;
      const bool plus = control == SlotControl::More || control == SlotControl::MountUp;
      const ArtState look = !pointer.IsWithin(area) ? ArtState::normal
                            : pointer.isPressed     ? ArtState::pressed
                                                    : ArtState::hovered;
      const float x = left ? float(area.left) : float(area.right) - size;
      const float y = float(area.top + area.bottom) / 2 - size / 2;
      DrawScreenSprite(game, *game.renderBatch,
                       {GetSheetFile(ArtSheet::interface_components),
                        GetCell(plus ? ArtCell::QueuePlus : ArtCell::QueueMinus, look), x, y, scale, 25});
    }
  }
}

// --- The table of designs, and whose it is

void DrawToggle(CAsh& game, const ScreenPointer& pointer, bool station) {
  const IntRect& area = station ? stationsToggle : shipsToggle;
  const bool chosen = station == designScreen.IsStation(), hovered = pointer.IsOver(area);
  const ArtState look = chosen ? ArtState::pressed : hovered ? ArtState::hovered : ArtState::normal;
  DrawScreenSprite(
      game, *game.renderBatch,
      GetSheetPart(station ? ArtCell::StationsToggle : ArtCell::ShipsToggle, look, station ? 513 : 381, 0, 2));
  ShowHoverText(game, shipDesignNotes[station ? DesignNote::StationDesigns : DesignNote::ShipDesigns], hovered);
}

void DrawShip(CAsh& game) {
  DrawScreenSprite(game, *game.renderBatch, {GetShownShipPicture(), {}, 394, 274, 0.46f, 1});
}

}  // namespace

std::string GetShownShipPicture() {
  return GetShipDesignImagePath(designScreen.editedDesign.imageIndex, u32(designScreen.viewRace),
                                designScreen.shipDesignClass);
}

DesignButton FindDesignButton(const ScreenPointer& pointer) {
  for (std::size_t button = 0; button < std::size(buttons); ++button)
    if (pointer.IsOver(buttons[button].area)) return static_cast<DesignButton>(button);
  return DesignButton::None;
}

void ShipDesignRender(CAsh& game, const ScreenPointer& pointer) {
  // The long plate's frame lies under its neighbours.
  for (std::size_t button = std::size(buttons); button-- > 0;)
    DrawScreenButton(game, pointer, buttons[button], {1, 1, 1, 1});
  DrawOptionPanel(game, pointer);
  DrawFiringArcs(game, pointer);
  DrawSlotControls(game, pointer);
  DrawShip(game);
  const LocaleManager& locale = LocaleManager::Instance();
  DrawScreenSprite(game, *game.renderBatch, {locale.GetLocalizedPath("screens\\shipDesign.tga"), {}, 0, 0, 0.5f, 3});
  const bool station = designScreen.IsStation();
  // The screen's picture is open there for the designs, and one station fills less of it than all ships.
  game.renderBatch->AddRect({205, 0, 805, 175}, {.fill = {0.09f, 0.12f, 0.165f, 1}, .toScreen = true, .layer = 1});
  DrawScreenSprite(game, *game.renderBatch,
                   GetSheetPart(station ? ArtCell::StationGrid : ArtCell::ShipGrid, ArtState::normal,
                                station ? 429.5f : 214, 40, 2));
  DrawToggle(game, pointer, false);
  DrawToggle(game, pointer, true);
}
