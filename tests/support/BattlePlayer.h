// Battles for played tests: fleets that meet, and the pointer's way to what stands on the sector screen.
#pragma once

#include "data/designs/DesignTables.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/Door.h"
#include "galaxy/Places.h"
#include "gui/ManagedInterface.h"
#include "race/CRace.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorSpace.h"
#include "support/MapPlayer.h"
#include "support/Relations.h"

inline int GetEnemyRace() {
  return pAsh->playerRaceId == 0 ? 1 : 0;
}

inline void DeclareWarOnEnemy() {
  SetRelation(int(pAsh->playerRaceId), GetEnemyRace(), Relation::AtWar);
}

inline SubSector FindDeepSpace(u32 cell = 34) {
  while (cell < 100 && quorvex_helpers::GetSystemInSubSector(1, cell)) ++cell;
  return {1, cell};
}

inline SHIP_DESIGN MakeWarship(int race, ShipType shipType, std::vector<Special> specials = {},
                               WeaponTech weapon = WeaponTech::LaserCannon) {
  SHIP_DESIGN design = shipDesigns[ShipDesignIndex(race, shipType, DesignBranch::Invasion)];
  specials.resize(specialSlots);
  std::ranges::copy(specials, design.specials);
  for (int slot = 0; slot < weaponSlots; ++slot) {
    design.weaponTechs[slot] = weapon;
    design.mounts[slot] = Mount::Regular;
    design.emplacements[slot] = 1;
  }
  return design;
}

inline void PutShip(u32 id, GalaxyPoint place) {
  pAsh->SetShipPosition(id, place.x, place.y);
  OBJ_DEF& ship = *FindObject(id);
  ship.moveStartX = ship.moveTargetX = ship.positionX;
  ship.moveStartY = ship.moveTargetY = ship.positionY;
}

// That many galaxy units from the middle of the sub-sector.
inline u32 PlaceShip(const SHIP_DESIGN& design, SubSector cell, GalaxyPoint offset, u32 facing) {
  const u32 id = pAsh->CreateShip(design, 0, int(cell.sector), int(cell.subSector), 1, 1, DesignBranch::Invasion, 0, 0,
                                  TargetKind::None, nullptr);
  OBJ_DEF* ship = FindObject(id);
  if (!ship) return 0;
  const GalaxyPoint centre = CellCentre({cell.sector, cell.subSector});
  PutShip(id, {centre.x + offset.x, centre.y + offset.y});
  ship->facing = facing;
  return id;
}

// Two lines of cruisers that face each other.
inline void MeetFleets(int own, int enemies, SubSector cell = FindDeepSpace()) {
  DeclareWarOnEnemy();
  for (int i = 0; i < own; ++i)
    PlaceShip(MakeWarship(int(pAsh->playerRaceId), ShipType::Cruiser), cell, {-20, 12 * i}, 8);
  for (int i = 0; i < enemies; ++i) PlaceShip(MakeWarship(GetEnemyRace(), ShipType::Cruiser), cell, {20, 12 * i}, 0);
}

inline void DisarmPlanet(u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  std::ranges::fill(planet.defenceLevel, u8(0));
  std::ranges::fill(FindObject(planet.planetObjectId)->weaponComponent, WeaponTech::None);
}

inline void ClickEndTurn(GamePlayer& player) {
  ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn")));
}

inline bool IsPageShown(int id) {
  return ManagedInterface::Instance()->IsShowing(id, false);
}

// A ship of the player's waits, and the camera has come to rest.
inline bool AreOrdersAwaited() {
  return currentScreenId == Screen::Sector && tactical.tacticalPaused == 1 && !tactical.autoResolveFading &&
         !IsActionBeingShown() && pAsh->sectorCamera->focusDone && !GetDoor().IsCombatPromptShown(true);
}

inline IntPoint FindFieldPixel(GalaxyPoint cell) {
  const Vector2 pixel = ViewToScreenPoint(ZoomViewPoint(SectorToViewPoint(float(cell.x) + 0.5f, float(cell.y) + 0.5f)));
  return {int(pixel.x), int(pixel.y)};
}

inline void ClickField(GamePlayer& player, GalaxyPoint cell, int button = SDL_BUTTON_LEFT) {
  player.Click(FindFieldPixel(cell), button);
}

// A rectangle of the bar at the bottom.
inline void ClickBar(GamePlayer& player, const IntRect& rect, int button = SDL_BUTTON_LEFT) {
  player.Click(ToPixels(rect), button);
}
