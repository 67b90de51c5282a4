// A firing range on the real program's sector screen: ships that stand still and fire when they are told, all at once.
#pragma once

#include "combat_fx/FirePatterns.h"
#include "combat_fx/WeaponEffects.h"
#include "data/designs/DesignTables.h"
#include "engine/RenderBatch.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorCamera.h"
#include "support/BattlePlayer.h"

class Range {
 public:
  struct Gunner {
    u32 ship, target;
    bool meetsShield = false;
    FireStep phase = FireStep::Flight;
    u32 step = 0;
    double time = 0;
  };

  // Looks at empty space.
  explicit Range(GamePlayer& player) {
    StartMap(player);
    player.Run([&] {
      cell_ = FindDeepSpace().subSector;
      pAsh->FocusSectorCamera(Create(int(pAsh->playerRaceId), ShipType::Scout), TargetKind::Object, 1);
    });
    player.Frames(40);
    player.Run([&] {
      const GalaxyPoint middle = CellCentre({1, cell_});
      pAsh->sectorCamera->MoveTo(middle.x + 200, middle.y + 100, 0);
    });
  }

  // Empties it. At zoom 5 a view pixel is a virtual one.
  void Clear(float zoom) {
    for (u32 id = 1; id <= gameState.objectCount; ++id) FindObject(id)->locked = 1;
    gunners.clear();
    pAsh->sectorCamera->SetZoom(zoom, false, 1);
  }

  // With its middle on a cell of the view.
  u32 Add(int race, ShipType type, IntPoint cell, u32 facing) {
    const u32 id = Create(race, type);
    OBJ_DEF& ship = *FindObject(id);
    pAsh->SetShipPosition(id, sectorState.scrollX + cell.x - i32(ship.width) / 32,
                          sectorState.scrollY + cell.y - i32(ship.height) / 32);
    ship.facing = facing;
    return id;
  }

  void Arm(u32 id, u32 target, const FirePattern& pattern, int shots) {
    OBJ_DEF& ship = *FindObject(id);
    ship.weaponComponent[0] = pattern.weapon;
    ship.weaponMount[0] = pattern.mount;
    ship.weaponShots[0] = u8(shots);
    gunners.push_back({id, target});
  }

  // Queues a frame of every shot for the screen's next picture. One that is over begins again.
  void Fire() {
    const u32 selected = tactical.selectedObject;
    pAsh->effectsBatch->zoom = pAsh->sectorCamera->GetScale();
    for (Gunner& gunner : gunners) {
      tactical.selectedObject = gunner.ship;
      combatAction.weaponFireStep = gunner.phase;
      combatAction.weaponFireTimer = gunner.step;
      combatAction.sectorAnimTime = gunner.time;
      const bool isOver = DrawWeaponFire(WeaponNumber::First, 1, gunner.target, TargetKind::Object, gunner.meetsShield);
      gunner.step = isOver ? 0 : combatAction.weaponFireTimer;
      gunner.time = isOver ? 0 : combatAction.sectorAnimTime;
      if (isOver) gunner.phase = gunner.phase == FireStep::Flight ? FireStep::Impact : FireStep::Flight;
    }
    tactical.selectedObject = selected;
    EndCombatAction();
  }

  std::vector<Gunner> gunners;

 private:
  u32 Create(int race, ShipType type) {
    SHIP_DESIGN design = shipDesigns[ShipDesignIndex(race, type, DesignBranch::Invasion)];
    const u32 id =
        pAsh->CreateShip(design, 0, 1, int(cell_), 1, 1, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
    FindObject(id)->visibility.unsettled[pAsh->playerRaceId] = 1;
    return id;
  }

  u32 cell_ = 0;
};
