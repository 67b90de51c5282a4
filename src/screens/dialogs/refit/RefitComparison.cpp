#include "screens/dialogs/refit/RefitComparison.h"

#include <algorithm>
#include <numbers>
#include <utility>
#include <vector>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/Designs.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/controls/ImageButton.h"
#include "race/research/TechFigures.h"
#include "screens/common/PageTools.h"

namespace managed_interface {

namespace {

constexpr const char* emptyText = " -- ";

struct OfferedDesign {
  std::weak_ptr<GuiControl> entry;
  u32 ship, design;
};
struct Comparison {
  std::vector<OfferedDesign> offered;
  std::weak_ptr<GuiControl> DesignTooltipTarget;  // the entry that is shown
  std::vector<std::string> loadedPictures;        // since it last appeared
};

// It lies in its box, which the window makes anew whenever it opens.
Comparison& GetComparison(GuiControl& box) {
  constexpr const char* key = "__COMPARISON__";
  auto* comparison = box.GetAttributes().Get<Comparison>(key);
  return comparison ? *comparison : *box.GetAttributes().Set(key, Comparison());
}

GuiControl* FindBox(const ManagedInterface& interface) {
  return interface.FindPageControl<GuiControl>("wndTooltipDesign");
}

std::string GetTechText(Technology technology) {
  const TECHFIELD* tech = quorvex_helpers::GetTechMiscName(technology.tech, technology.field);
  return tech ? ReadText(tech->name) : emptyText;
}

std::string GetSpecialText(int, Special special) {
  return special == Special::None ? emptyText : GetTechText(TechnologyOf(special));
}

std::string GetCoreText(int position, u32 component) {
  return GetTechText(TechnologyOf(allCoreSlots[position], component));
}

void MarkChange(GuiControl* row, bool changed) {
  constexpr int borderWidth = 2;
  if (row) row->SetBorderSize(changed ? borderWidth : 0);
}

// Eight texts in four columns of two rows.
template <class Component, class GetText>
void FillRows(const GuiControl* box, const Component (&before)[8], const Component (&after)[8], GetText getText) {
  for (int slot = 0; slot < 8; ++slot) {
    GuiControl* row = FindIn(FindIn(box, "wndCol" + ToString(slot / 2)), "wndRow" + ToString(slot % 2));
    SetText(row, "lblBefore", getText(slot, before[slot]));
    SetText(row, "lblAfter", getText(slot, after[slot]));
    MarkChange(row, before[slot] != after[slot]);
  }
}

// --- Weapons

void SetWeaponMountCell(const GuiControl* cell, const SHIP_DESIGN& design, int slot) {
  const WeaponTech tech = design.weaponTechs[slot];
  auto* arc = FindIn<ImageButton>(cell, "imgArcAngle");
  if (arc) arc->SetVisible(tech != WeaponTech::None);
  if (tech == WeaponTech::None) return SetText(cell, "lbl", emptyText);
  const bool allRound = GetFiringArc(tech, design.mounts[slot]) == 360;
  if (arc) {
    constexpr int facings[8] = {90, 90, 0, 0, 180, 180, -90, -90};
    arc->SetAllRects(GetCell(allRound ? ArtCell::ArcAll : ArtCell::ArcForward));
    arc->SetUseCenterPivot(true);
    arc->SetRotation(float(facings[slot]) * std::numbers::pi_v<float> / 180);
  }
  const std::string mounting =
      IsBeam(tech) ? std::string(sd_weaponMountText[design.mounts[slot]]) : ToString(design.ammo[slot] + 1);
  SetText(cell, "lbl",
          FormatString("%1%x %2% (%3%)", ToString(int{design.emplacements[slot]}),
                       quorvex_helpers::GetWeaponName(tech, false), mounting));
}

void FillWeapons(const GuiControl* box, const SHIP_DESIGN& before, const SHIP_DESIGN& after) {
  constexpr const char* sides[] = {"wndWeaponsFront", "wndWeaponsRight", "wndWeaponsLeft", "wndWeaponsBack"};
  for (int slot = 0; slot < 8; ++slot) {
    GuiControl* row = FindIn(FindIn(box, sides[slot / 2]), "wndWeaponSlot" + ToString(slot % 2));
    SetWeaponMountCell(FindIn(row, "wndBefore"), before, slot);
    SetWeaponMountCell(FindIn(row, "wndAfter"), after, slot);
    MarkChange(row, !quorvex_helpers::IsSameWeapon(before, after, slot));
  }
}

void FillPicture(GuiControl& box, const OBJ_DEF& ship, const SHIP_DESIGN& design) {
  auto* image = FindIn<ImageButton>(&box, "imgDesign");
  if (!image) return;
  const u32 picture = ship.owner == ship.artRace ? design.imageIndex : ship.pictureIndex;
  const std::string path = GetShipDesignImagePath(picture, ship.artRace, ship.shipType);
  image->SetVisible(!path.empty());
  if (path.empty()) return;
  GetComparison(box).loadedPictures.push_back(path);
  image->SetTexture(int(pAsh->textureManager->GetTexture(path)));
  image->SetAllRects({0, 0, 512, 512});
}

// Also runs when the whole window has faded out.
void ReleaseDesignTooltip(GuiControl* box) {
  box->SetVisible(false);
  for (const std::string& path : std::exchange(GetComparison(*box).loadedPictures, {}))
    pAsh->textureManager->UnloadTexture(path, true);
}

void ShowDesignTooltip(GuiControl& box, const OfferedDesign& offered) {
  const OBJ_DEF* ship = FindLiveObject(offered.ship);
  if (!ship) return;
  const SHIP_DESIGN before = quorvex_helpers::GetObjectDesign(offered.ship);
  const SHIP_DESIGN& after = GetOfferedDesign(offered.ship, offered.design);
  FillPicture(box, *ship, after);
  FillRows(FindIn(&box, "wndSpecials"), before.specials, after.specials, GetSpecialText);
  FillRows(FindIn(&box, "wndCore"), before.core.values, after.core.values, GetCoreText);
  FillWeapons(FindIn(&box, "wndWeapons"), before, after);
  box.SetFadeOutHook(ReleaseDesignTooltip);
  box.SetVisible(true);
  box.FadeIn(standardFade);
}

}  // namespace

void WatchOfferedDesign(const ManagedInterface& interface, const std::shared_ptr<GuiControl>& entry, u32 ship,
                        u32 design) {
  GuiControl* box = FindBox(interface);
  if (!box) return;
  std::vector<OfferedDesign>& offered = GetComparison(*box).offered;
  std::erase_if(offered, [](const OfferedDesign& old) { return old.entry.expired(); });
  offered.push_back({entry, ship, design});
}

bool UpdateDesignTooltip(ManagedInterface& interface) {
  if (interface.GetInterfaceId() != ManagedInterface::RefitModal) return true;
  GuiControl* box = FindBox(interface);
  if (!box) return true;
  Comparison& comparison = GetComparison(*box);
  const auto pointed = std::ranges::find_if(comparison.offered, [](const OfferedDesign& offered) {
    const auto entry = offered.entry.lock();
    return entry && entry->IsMouseOver() && entry->IsVisibleInTree();
  });
  const auto entry = pointed == comparison.offered.end() ? nullptr : pointed->entry.lock();
  if (entry == comparison.DesignTooltipTarget.lock()) return false;
  comparison.DesignTooltipTarget = entry;
  if (entry) {
    ShowDesignTooltip(*box, *pointed);
  } else {
    box->FadeOut(standardFade);
  }
  return false;
}

}  // namespace managed_interface
