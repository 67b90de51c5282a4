#include "screens/sector/panels/PanelTexts.h"

#include <algorithm>

#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/controls/TextGrid.h"
#include "screens/common/HoverTexts.h"

namespace {

std::string FormatLines(const std::vector<std::string>& lines) {
  TextGrid grid;
  for (std::size_t row = 0; row < lines.size(); ++row) grid.SetCell(lines[row], 0, row, false);
  return planetview_helpers::FormatForTooltip(grid, 0);
}

std::string FormatShare(const char* title, u32 part, u32 whole) {
  return FormatLines({title, FormatString("%1%/%2%", ToString(part), ToString(whole))});
}

}  // namespace

std::string GetMountedWeaponName(const OBJ_DEF& ship, int slot) {
  const std::string mount = sv_weaponMountText[ship.weaponMount[slot]];
  const std::string name = quorvex_helpers::GetWeaponName(ship.weaponComponent[slot], IsGeneric(ship));
  return mount.empty() ? name : FormatString("%1% %2%", mount, name);
}

std::vector<std::string> DescribeLastingEffects(const OBJ_DEF& object) {
  std::vector<std::string> lines;
  const auto addAmount = [&](WeaponEffect effect, const std::string& amount, SectorText unit) {
    lines.push_back(
        FormatString("%1% - %2% %3%", weaponPropertiesText[effect], amount, ToLowerCopy(sv_miscText[unit])));
  };
  const u8* burning = std::ranges::find_if(object.sectionWeakness, [](u8 rounds) { return rounds > 0; });
  if (burning != std::end(object.sectionWeakness)) {
    addAmount(WeaponEffect::Burn, ToString(i32(object.sectionWeaknessValue[burning - object.sectionWeakness])),
              SectorText::Damage);
  }
  if (object.moveDrainRounds) addAmount(WeaponEffect::Slow, ToString(object.moveDrain), SectorText::Moves);

  const struct {
    WeaponEffect effect;
    u32 rounds, percent;
  } drains[] = {{WeaponEffect::DisruptTargeting, object.accuracyDrainRounds, object.accuracyDrain},
                {WeaponEffect::WeakenArmor, object.armourDrainRounds, object.armourDrain},
                {WeaponEffect::DisruptEcm, object.evasionDrainRounds, object.evasionDrain},
                {WeaponEffect::PowerLeak, object.powerDrainRounds, object.powerDrain},
                {WeaponEffect::WeakenEnergy, object.armourDrainBRounds, object.armourDrainB}};
  for (const auto& [effect, rounds, percent] : drains) {
    if (rounds) lines.push_back(FormatString("%1% - %2%%", weaponPropertiesText[effect], ToString(percent)));
  }
  return lines;
}

std::string sectorView::GetEffectsTooltipText(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return "";
  std::vector<std::string> lines = DescribeLastingEffects(*object);
  lines.insert(lines.begin(), {sv_miscText[SectorText::Effects], ""});
  return FormatLines(lines);
}

std::string sectorView::GetPowerTooltipText(u32 objectId, u32 reserved) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return "";
  return FormatShare(sv_scanWindow[ScanText::Power], object->power,
                     object->powerCapacity - std::min(reserved, object->powerCapacity));
}

std::string sectorView::GetMovesTooltipText(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object ? FormatShare(sv_miscText[SectorText::Moves], object->movementPoints, object->movementPointsMax) : "";
}
