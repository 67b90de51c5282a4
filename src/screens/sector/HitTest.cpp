// What lies under a point of the sector view: an object before a planet, a planet before a star.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/rounds/ViewPoint.h"
#include "fleet/ships/Sensors.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "galaxy/SpatialIndex.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorScreen.h"

namespace {

bool IsInCombat(u32 objectId) {
  return FindObject(objectId) && GetObjectExtension(objectId).inCombat;
}

// No strict weak order: only for the insertion below.
bool SectorObjectSortLess(u32 idA, u32 idB) {
  const OBJ_DEF &a = *FindObject(idA), &b = *FindObject(idB);
  if (a.moveMode > b.moveMode) return !IsFriendlyToPlayer(a.owner) || a.owner == b.owner;
  return a.moveMode == b.moveMode && IsOrbital(a.shipType) && !IsOrbital(b.shipType);
}

class HitTest {
 public:
  using Filter = std::function<bool(u32, TargetKind)>;

  HitTest(CAsh& game, GalaxyPoint point, const Filter& filter)
      : game_(game),
        point_(point),
        filter_(filter),
        ownAllowed_(combatAction.actionMode != ActionMode::Attack || IsSectorPreview() ||
                    IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces)) {}

  ActionTarget Run() const {
    sectorScreen.hoverPlanet = 0;
    if (const u32 object = ScanForHitObject()) return {object, TargetKind::Object};
    std::vector<u32> systems;
    for (const SubSector& cell : game_.sectorCamera->visibleSubSectors) {
      if (const u32 star = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector)) systems.push_back(star);
    }
    for (const u32 star : systems) {
      const u32 planet = HitTestPlanets(star);
      if (!planet) continue;
      const u32 object = FindPlanet(planet)->planetObjectId;
      if (!IsCombatRunning() || !FindObject(object) || IsInCombat(object)) return {planet, TargetKind::Planet};
      sectorScreen.hoverPlanet = 0;
      return {};
    }
    const auto star = std::ranges::find_if(systems, [this](u32 id) { return HitTestStarSystem(id); });
    return star == systems.end() ? ActionTarget{} : ActionTarget{*star, TargetKind::Star};
  }

 private:
  bool Accepts(u32 id, TargetKind kind) const { return !filter_ || filter_(id, kind); }

  bool IsInBox(Vector2 corner, i32 side) const {
    const float x = float(point_.x), y = float(point_.y);
    return x >= corner.x && x <= corner.x + float(side) && y >= corner.y && y <= corner.y + float(side);
  }

  std::vector<u32> FindCandidates() const {
    std::vector<u32> ids;
    FindObjectsInArea(ids, float(point_.x), float(point_.y), 1, 1);
    const bool onlyCombatants = !IsSectorPreview() && IsInstancedCombatOn();
    // Who looks for a certain target knows that it is there; the player's pointer must not find what hides from him.
    std::erase_if(ids, [=, this](u32 id) {
      const OBJ_DEF* object = FindLiveObject(id);
      return !object || (onlyCombatants && !IsInCombat(id)) || (!filter_ && !IsSeenByPlayer(*object));
    });
    std::ranges::stable_partition(ids, [](u32 id) { return !IsFriendlyToPlayer(FindObject(id)->owner); });
    for (std::size_t next = 1; next < ids.size(); ++next) {
      for (std::size_t i = next; i > 0 && SectorObjectSortLess(ids[i], ids[i - 1]); --i) std::swap(ids[i], ids[i - 1]);
    }
    return ids;
  }

  u32 ScanForHitObject() const {
    for (const u32 id : FindCandidates()) {
      const OBJ_DEF& object = *FindObject(id);
      if (object.shipType == ShipType::Planet || (object.owner == game_.playerRaceId && !ownAllowed_)) continue;
      if (Accepts(id, TargetKind::Object)) return id;
    }
    return 0;
  }

  // The whole picture makes a planet the hovered one; without the attack command only its middle is a target.
  bool HitsPlanet(u32 id, const PLANET_DEF& planet) const {
    if ((planet.owner == i32(game_.playerRaceId) && !ownAllowed_) || !Accepts(id, TargetKind::Planet)) return false;
    const i32 size = PlanetImageMetrics(planet.size).width / viewPixelsPerUnit;
    if (IsInBox(GetPlanetPosition(id, 2, false), size)) {
      sectorScreen.hoverPlanet = IsCombatRunning() && !IsInCombat(planet.planetObjectId) ? 0 : id;
      if (sectorState.attackModeLatch) return true;
      sectorScreen.planetTargetHit = false;
    }
    const Vector2 centre = GetPlanetPosition(id, 2, true);
    const i32 body = size / 4, half = body / 2;
    return IsInBox({centre.x - float(half), centre.y - float(half)}, body);
  }

  u32 HitTestPlanets(u32 starId) const {
    const STAR_DEF* star = FindStar(starId);
    if (!star || !ArePlanetsShown(starId)) return 0;
    for (const u32 id : PlanetsOf(*star)) {
      const PLANET_DEF* planet = FindPlanet(id);
      if (!planet || !HitsPlanet(id, *planet)) continue;
      sectorScreen.planetTargetHit = true;
      return id;
    }
    return 0;
  }

  bool HitTestStarSystem(u32 starId) const {
    constexpr i32 starSize = 34;
    return IsInBox(GetStarMapPosition(starId), starSize) && Accepts(starId, TargetKind::Star);
  }

  CAsh& game_;
  GalaxyPoint point_;
  const Filter& filter_;
  bool ownAllowed_;
};

}  // namespace

ActionTarget CAsh::SectorHitTest(i32 x, i32 y, const std::function<bool(u32, TargetKind)>& filter) {
  return HitTest(*this, GetUnitUnder(x, y), filter).Run();
}
