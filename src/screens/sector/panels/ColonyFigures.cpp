// What an object panel shows of a colony: the state of its buildings, its soldiers and its people.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "engine/ArtCells.h"
#include "fleet/invasion/Troops.h"
#include "foundation/Numbers.h"
#include "race/CRace.h"
#include "screens/sector/panels/ObjectPanel.h"
#include "screens/sector/panels/PanelPainter.h"

using namespace sector_layout;
using namespace sector_panels;

namespace {

constexpr struct {
  Facility facility;
  TargetStatusText label;
  bool endsAtRightEdge;
  IntPoint bar;  // x from the panel's left
} buildingRows[] = {{Facility::Trade, TargetStatusText::Trade, false, {5, 621}},
                    {Facility::Settlement, TargetStatusText::Government, false, {48, 603}},
                    {Facility::Entertainment, TargetStatusText::Entertainment, true, {92, 621}},
                    {Facility::Farming, TargetStatusText::Farming, false, {5, 685}},
                    {Facility::Industry, TargetStatusText::Industry, false, {48, 701}},
                    {Facility::Research, TargetStatusText::Research, true, {90, 685}}};

void DrawBar(int x, int y, int length, ArtCell fillCell, int filled) {
  IntRect ground = GetCell(ArtCell::BarGround), fill = GetCell(fillCell);
  ground.right = ground.left + length;
  // Beyond its cell the sheet has other pictures.
  fill.right = fill.left + std::min(filled, fill.right - fill.left);
  DrawMark(ground, x, y, {.layer = panel_layer::marks + 5});
  if (filled > 0) DrawMark(fill, x, y, {.layer = panel_layer::marks + 6});
}

// A figure under its bar, which is full when there is nothing to compare with.
void DrawHeadCount(int x, double figure, u32 amount, u32 whole) {
  constexpr int length = 40;
  Write(Abbreviate(figure), x + 2, 743, {});
  DrawBar(x, 733, length, ArtCell::PeopleBarFill,
          whole ? int(std::min<u64>(u64{amount} * length / whole, length)) : length);
}

}  // namespace

void ObjectPanel::DrawBuildings(const PLANET_DEF& planet) const {
  constexpr int labelWidth = 58, barLength = 31;
  for (const auto& [facility, row, endsAtRightEdge, bar] : buildingRows) {
    const u32 level = planet.facilityLevel[facility];
    if (!level) continue;
    const Pen pen = Narrow(sv_targetShipStatusText[row].name, {}, labelWidth);
    const std::string label = Fit(sv_targetShipStatusText[row].name, pen, labelWidth);
    Write(label, endsAtRightEdge ? left_ + width - 1 - GetWidth(label, pen) : PlaceOf(row).x, PlaceOf(row).y, pen);
    const i32 whole = GetBuildingTable(BuildingOf(facility))[level].structure;
    DrawBar(left_ + bar.x, bar.y, barLength, ArtCell::BarFill,
            whole > 0 ? RoundNearestInt(double(planet.facilityIntegrity[facility]) * barLength / whole) : 0);
  }
}

void ObjectPanel::DrawSoldiers(u32 planetId, const PLANET_DEF& planet) const {
  const u32 soldiers = quorvex_helpers::SumAlliedTroops(planetId, planet.owner);
  if (!soldiers) return;
  const IntPoint place = PlaceOf(TargetStatusText::Soldiers);
  Write(sv_targetShipStatusText[TargetStatusText::Soldiers].name, place.x + 1, place.y, {});
  DrawHeadCount(left_ + 77, soldiers, soldiers, quorvex_helpers::SumAlliedTroopsBefore(planetId, planet.owner));
}

void ObjectPanel::DrawPopulation(u32 planetId, const PLANET_DEF& planet) const {
  if (!planet.population) return;
  const IntPoint place = PlaceOf(TargetStatusText::Population);
  const CRace* owner = FindRace(planet.owner);
  Write(sv_targetShipStatusText[TargetStatusText::Population].name, place.x, place.y, {});
  DrawHeadCount(left_ + 12, 1000.0 * planet.population, planet.population,
                owner ? owner->GetMaxPopulation(planetId) : 0);
}
