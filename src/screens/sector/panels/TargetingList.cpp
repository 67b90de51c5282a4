#include "screens/sector/panels/TargetingList.h"

#include <optional>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/ShipNames.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/PanelTexts.h"

using namespace sector_layout;
using namespace sector_panels;

namespace {

constexpr u32 ready = Rgb(96, 192, 96), warning = Rgb(255, 182, 25), spent = Rgb(96, 96, 96);
constexpr u32 broken = Rgb(255, 53, 53), targetLock = Rgb(108, 220, 76);

constexpr Pen rowPen{.size = 9};
constexpr int wholeRow = 170, beforeTag = 106, beforeLoads = 85, tagWidth = 78;

struct WeaponVerdict {
  u32 colour;
  int nameWidth;
  bool withLoads;
  std::optional<WeaponStatusText> tag = {};
};

WeaponVerdict Judge(u32 shipId, const OBJ_DEF& ship, int slot, bool beam, ActionTarget target) {
  using enum WeaponStatusText;
  const ComponentState state = ship.weaponState[slot];
  if (IsBroken(state)) return {broken, beforeTag, false, state == ComponentState::Destroyed ? Destroyed : Damaged};
  if (ship.weaponSelected[slot]) return {warning, beforeLoads, true, Offline};
  if (!ship.weaponShots[slot]) {
    if (beam) return {spent, beforeLoads, true, Rearming};
    if (ship.weaponReloads[slot]) return {spent, beforeLoads, true, Reloading};
    return {spent, beforeLoads, true};
  }
  if (!target.id) return {ready, wholeRow, true};

  CAsh& game = *pAsh;
  const WeaponNumber weapon = NumberOfSlot(slot);
  const auto [id, kind] = target;
  if (!game.WeaponAllowsTargetKind(shipId, weapon, kind, id)) return {warning, wholeRow, false};
  if (!game.ShipHasUsableWeapon(shipId, weapon, false)) return {warning, beforeTag, false, PowerLow};
  if (game.GetWeaponTargetDistance(shipId, weapon, id, kind) < 0) return {warning, beforeLoads, true, OutOfRange};
  if (!game.IsTargetInWeaponArc(shipId, weapon, id, kind)) return {warning, beforeTag, false, OutOfArc};
  if (!game.CanWeaponEngageTarget(shipId, weapon, id, kind)) return {warning, beforeTag, false, Ineffective};
  return {targetLock, beforeLoads, true, TargetLock};
}

TargetingRow DescribeWeapon(u32 shipId, const OBJ_DEF& ship, int slot, ActionTarget target) {
  // A beam is charged anew every round: it has no loads to count, and its name gets their room.
  const bool beam = GetWeaponRecord(ship.weaponComponent[slot]).type == WeaponType::Beam;
  const WeaponVerdict verdict = Judge(shipId, ship, slot, beam, target);
  const int room = beam ? std::max(verdict.nameWidth, beforeTag) : verdict.nameWidth;
  std::string name = GetMountedWeaponName(ship, slot);
  const Pen pen = Narrow(name, rowPen, room);
  name = Fit(name, pen, room);
  if (verdict.withLoads && !beam) {
    name = FormatString("%1% x%2%", name, Abbreviate(double(ship.weaponReloads[slot]) + (ship.weaponShots[slot] > 0)));
  }
  return {Abbreviate(ship.weaponShots[slot]),
          name,
          verdict.tag ? sv_weaponStatusText[*verdict.tag] : "",
          verdict.colour,
          TargetingRow::Hover::White,
          rowPen.size - pen.size};
}

std::optional<TargetingRow> DescribeFighters(const OBJ_DEF& ship) {
  bool bay = false, usable = false;
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != Special::FighterBays) continue;
    bay = true;
    usable |= IsWorking(ship.specialStatus[slot]);
  }
  if (!bay) return std::nullopt;
  const u32 colour = !ship.fighters || !usable ? spent : IsHangarSwitchedOff(ship) ? warning : ready;
  return TargetingRow{Abbreviate(ship.fighters), taskforceTypesText[TaskForceType::Fighters], "", colour,
                      TargetingRow::Hover::Lighter};
}

TargetingRow DescribeSpecial(const OBJ_DEF& ship, int slot) {
  using enum SpecialStatusText;
  const Special special = ship.specialKind[slot];
  const ComponentState state = ship.specialStatus[slot];
  const std::string name = Fit(GetShipSpecialName(special), rowPen, beforeTag);
  const bool switchable = special == Special::Shields || special == Special::Cloak;
  const auto hover = switchable ? TargetingRow::Hover::White : TargetingRow::Hover::None;
  if (IsBroken(state))
    return {"", name, sv_specialStatusText[state == ComponentState::Destroyed ? Destroyed : Damaged], broken};
  if (ship.specialSwitchedOff[slot] == 1) return {"", name, sv_specialStatusText[Offline], warning, hover};
  if (state == ComponentState::Used || state == ComponentState::Recharging) {
    return {"", name, sv_specialStatusText[Recharging], spent};
  }
  return {"", name, "", ready, hover};
}

u32 GetHoveredColour(const TargetingRow& row) {
  if (row.hover == TargetingRow::Hover::Lighter) return (row.colour >> 1 & Rgb(127, 127, 127)) + Rgb(128, 128, 128);
  return row.hover == TargetingRow::Hover::White ? white : row.colour;
}

}  // namespace

std::vector<TargetingRow> DescribeWeapons(u32 shipId, ActionTarget target) {
  std::vector<TargetingRow> rows;
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return rows;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship->weaponComponent[slot] != WeaponTech::None) rows.push_back(DescribeWeapon(shipId, *ship, slot, target));
  }
  if (const auto fighters = DescribeFighters(*ship)) rows.push_back(*fighters);
  return rows;
}

std::vector<TargetingRow> DescribeSpecials(const OBJ_DEF& ship) {
  std::vector<TargetingRow> rows;
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != Special::None) rows.push_back(DescribeSpecial(ship, slot));
  }
  return rows;
}

void DrawTargetingList(u32 shipId, ActionTarget target, IntPoint pointer) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  const bool weapons = sectorScreen.actionTab == SectorScreenState::ActionTab::Weapons;
  const bool inColumn = pointer.x >= listArea.left && pointer.x <= listArea.right;
  int index = 0;
  for (const TargetingRow& row : weapons ? DescribeWeapons(shipId, target) : DescribeSpecials(*ship)) {
    const IntRect rect = ListRow(index);
    Pen pen = rowPen;
    pen.colour = inColumn && FindListRow(pointer.y) == index ? GetHoveredColour(row) : row.colour;
    WriteCentred(row.count, rect.left + 6, rect.top, pen);
    Pen namePen = pen;
    namePen.size -= row.nameShrink;
    Write(row.name, rect.left + (weapons ? 15 : 5), rect.top, namePen);
    pen = Narrow(row.tag, pen, tagWidth);
    Write(Fit(row.tag, pen, tagWidth), rect.left + 125, rect.top, pen);
    ++index;
  }
}
