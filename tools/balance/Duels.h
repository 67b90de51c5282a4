// Single combats of two ships whose races are alike in everything.
#pragma once

#include <algorithm>
#include <optional>

#include "Table.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTemplates.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Connections.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"

constexpr int duelsOfPairing = 40;

struct Score {
  int won, lost;  // the rest are undecided
};

// A hull with the Humans' core and that many weapons, shared between the two front batteries.
inline SHIP_DESIGN MakeDuellist(ShipType hull, WeaponTech weapon, int count, Special special = Special::None) {
  SHIP_DESIGN design = shipDesignDefaults[ShipDesignIndex(humanRace, hull, DesignBranch::Offence)];
  StripDesign(design);
  design.specials[0] = special;
  for (const int slot : {0, 1}) {
    FitWeapon(design, hull, slot, weapon);
    design.emplacements[slot] = u8((count + 1 - slot) / 2);
    design.mounts[slot] = Mount::Regular;
    design.ammo[slot] = IsBeam(weapon) ? 0 : 18;  // more than the hull holds, so that no duel ends for want of it
  }
  return design;
}

// With four light lasers besides, as the default Cruisers have: only they turn to follow fighters.
inline SHIP_DESIGN MakeLaserCruiser(int lasers, Special special = Special::None) {
  SHIP_DESIGN design = MakeDuellist(ShipType::Cruiser, WeaponTech::LaserCannon, lasers, special);
  for (const int slot : {2, 4, 6, 7}) {
    FitWeapon(design, ShipType::Cruiser, slot, WeaponTech::LaserCannon);
    design.mounts[slot] = Mount::Light;
  }
  return design;
}

class Arena {
 public:
  // Both races know everything at that level.
  explicit Arena(int level) {
    CAsh& game = *table_.game;
    for (int race = 0; race < raceSlots; ++race) game.raceEnabled[race] = race == humanRace;
    for (const int race : sides) {
      game.raceEnabled[race] = 1;
      ApplyRaceTemplate(race, GetRaceTemplates().lists[humanRace].front());
      fighterDesigns[race] = fighterDesignDefaults[race] = fighterDesignDefaults[humanRace];
      fighterDesigns[race].raceId = fighterDesignDefaults[race].raceId = u32(race);
    }
    game.qtyStarsIdx = 0;  // it leaves the first sector empty
    table_.Start(1);
    for (const int race : sides) {
      for (const ResearchField field : allTechnologyFields) {
        for (TECHFIELD& technology : technologyTables[field]) technology.level[race] = level;
      }
      game.races[race]->relation[sides[0] + sides[1] - race] = Relation::AtWar;
    }
    while (game.nebulaCellFlags[GetCellIndex(cell_.sector, cell_.subSector)]) ++cell_.subSector;
    game.StartTurn();
  }

  // The rounds of the turn go on after it, so an arena serves for one duel. Who flees has lost.
  Score Fight(const SHIP_DESIGN& own, const SHIP_DESIGN& other, int duel) {
    Table::Seed(u32(duel + 1));
    const int side = duel % 2;
    const u32 ships[2] = {Launch(side ? other : own, 0), Launch(side ? own : other, 1)};
    std::vector<u32> fled;
    std::optional<Score> score;
    const auto stands = [&](int who) { return FindLiveObject(ships[who]) && !std::ranges::count(fled, ships[who]); };
    ViewSignals& view = InitViewSignals();
    Connections connections;
    connections.Add(view.leftCombat, [&](u32 ship) { fled.push_back(ship); });
    connections.Add(view.combatClosing, [&](const SubSector&) {
      if (!score) score = {stands(side) && !stands(1 - side), !stands(side) && stands(1 - side)};
    });
    view.startCombat.Emit(std::vector{ships[0]}, std::vector{ships[1]}, SubSector(cell_.sector, cell_.subSector),
                          ships[0], ships[1]);
    while (!score && StepTacticalRounds()) {
    }
    return score.value();
  }

 private:
  static constexpr int sides[2] = {duduvoRace, kamzakRace};

  u32 Launch(SHIP_DESIGN design, int side) {
    CAsh& game = *table_.game;
    design.raceId = u32(sides[side]);
    const u32 id = game.CreateShip(design, 0, int(cell_.sector), int(cell_.subSector), 5, 0, DesignBranch::Offence, 0,
                                   0, TargetKind::None, nullptr);
    const GalaxyPoint origin = CellOrigin(cell_);
    game.SetShipPosition(id, origin.x + 450 + 200 * side, origin.y + 300);
    game.FireArriveAtSector(id);
    return id;
  }

  Table table_;
  GalaxyCell cell_{1, 34};
};
