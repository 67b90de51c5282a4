// Two computer races at war in an empty sub-sector of a small galaxy, and ships for them.
#pragma once

#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "fleet/designs/Designs.h"
#include "support/GameFixture.h"
#include "support/Relations.h"

class BattleFixture : public GameFixture {
 protected:
  static constexpr int red = 0, blue = 1;

  BattleFixture() {
    StartNewGalaxy({.races = 4, .seed = 7});
    SeedDraws(3);
    SetRelation(red, blue, Relation::AtWar);
    for (u32 sub = 1; sub <= 100 && !emptyCell; ++sub) {
      if (!HasStar(1, sub)) emptyCell = sub;
    }
  }

  // Eight regular Laser Cannons and the armour of the first level, unless the caller changes the design.
  SHIP_DESIGN MakeDesign(int race, ShipType shipType) const {
    SHIP_DESIGN design =
        shipDesigns[ShipDesignIndex(race, std::min(shipType, ShipType::Mothership), DesignBranch::Invasion)];
    design.shipType = shipType;
    design.raceId = u32(race);
    for (int slot = 0; slot < 8; ++slot) {
      design.weaponTechs[slot] = WeaponTech::LaserCannon;
      design.mounts[slot] = Mount::Regular;
      design.emplacements[slot] = 1;
      design.ammo[slot] = 0;
      design.specials[slot] = Special::None;
    }
    return design;
  }

  u32 Create(const SHIP_DESIGN& design, int orbit = 1) {
    return game->CreateShip(design, 0, 1, int(emptyCell), orbit, 1, DesignBranch::Invasion, 0, 0, TargetKind::None,
                            nullptr);
  }

  static WeaponTech FindWeapon(WeaponType type) {
    return *std::ranges::find(standardWeapons, type, [](WeaponTech weapon) { return GetWeaponRecord(weapon).type; });
  }

  OBJ_DEF& Ship(u32 id) { return *FindObject(id); }

  u32 emptyCell = 0;

 private:
  static bool HasStar(u32 sector, u32 subSector) {
    for (u32 id = 1; const STAR_DEF* star = FindStar(id); ++id) {
      if (star->sector == sector && star->subSector == subSector) return true;
    }
    return false;
  }
};
