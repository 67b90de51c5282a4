// A small galaxy with ships put where a test wants them.
#pragma once

#include <gmock/gmock.h>

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "support/GameFixture.h"
#include "support/Relations.h"

class FleetFixture : public GameFixture {
 protected:
  void SetUp() override {
    StartNewGalaxy({.races = 4, .starsIdx = 0});
    for (int race = 0; race < raceSlots; ++race) {
      if (game->races[race] && race != int(game->playerRaceId)) computerRaces.push_back(race);
    }
    empty = FindEmptyCell();
  }

  // A ship of its race's first design of that type, with its top left corner at that place.
  u32 MakeShip(int race, ShipType shipType, GalaxyPoint at) {
    const SHIP_DESIGN& design = shipDesigns[ShipDesignIndex(race, shipType, DesignBranch::Invasion)];
    const GalaxyCell cell = CellOfPoint(at.x, at.y);
    const u32 id = game->CreateShip(design, 0, int(cell.sector), int(cell.subSector), 5, 1, DesignBranch::Invasion, 0,
                                    0, TargetKind::None, nullptr);
    EXPECT_NE(id, 0u);
    game->SetShipPosition(id, at.x, at.y);
    Ship(id).moveStartX = at.x;
    Ship(id).moveStartY = at.y;
    game->FireArriveAtSector(id);
    return id;
  }

  static OBJ_DEF& Ship(u32 id) { return *FindObject(id); }
  static TASKFORCE_DEF& ForceOf(u32 shipId) { return *FindTaskForce(Ship(shipId).taskForceId); }

  static void Disarm(u32 id) {
    std::ranges::fill(Ship(id).weaponComponent, WeaponTech::None);
    std::ranges::fill(Ship(id).specialKind, Special::None);
  }

  GalaxyPoint InEmptyCell(i32 x, i32 y) const {
    const GalaxyPoint origin = CellOrigin(empty);
    return {origin.x + x, origin.y + y};
  }

  void SeeEachOther(u32 a, u32 b) {
    Ship(a).visibility.unsettled[Ship(b).owner] = std::max(1, Ship(a).visibility.unsettled[Ship(b).owner]);
    Ship(b).visibility.unsettled[Ship(a).owner] = std::max(1, Ship(b).visibility.unsettled[Ship(a).owner]);
  }

  std::vector<int> computerRaces;
  GalaxyCell empty;  // no star, no nebula, no ships

 private:
  GalaxyCell FindEmptyCell() const {
    for (u32 subSector = 34; subSector <= 100; ++subSector) {
      const GalaxyCell cell{1, subSector};
      if (quorvex_helpers::GetSystemInSubSector(1, subSector)) continue;
      if (game->nebulaCellFlags[GetCellIndex(1, subSector)]) continue;
      return cell;
    }
    return {};
  }
};
