#include "screens/galaxy_map/task_force_panel/ShipDetailPanel.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "race/research/TechFigures.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ShipParts.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/PanelPlaces.h"

namespace galaxyMapView {

namespace {

constexpr float leftMargin = 15;

class DetailSheet {
 public:
  explicit DetailSheet(Window& window)
      : window_(window),
        large_(GetPanelTextFont(10)),
        small_(GetPanelTextFont(9)),
        lineHeight_(GetLineHeight(large_)),
        y_(std::trunc(lineHeight_ / 2)) {
    const float letter = MeasureWidth(large_, "W");
    const auto column = [&](const char* key, float letters) {
      return std::trunc(letter * (GetLocaleShift(key).x + letters));
    };
    level_ = column("galMap_wepCol1", 15) + 15;
    const float step = column("galMap_wepCol2", 4);
    range_ = level_ + step;
    arc_ = level_ + 2 * step;
  }

  void AddHint(const char* text) {
    Add(leftMargin, large_, text, hintColour);
    NextLine();
  }

  void AddShip(u32 shipId) {
    const OBJ_DEF& ship = *FindObject(shipId);
    AddPair(leftMargin, "", ReadText(ship.name));
    AddPair(level_, sv_scanWindow[ScanText::TaskForce], quorvex_helpers::GetTaskForceName(shipId));
    NextLine(2);
    AddPair(leftMargin, sv_scanWindow[ScanText::Class], shipTypes[ship.shipType]);
    u32 structure = 0;
    for (const u32 section : ship.sectionStructure) structure += u32(std::max(i32(section), 0));
    AddPair(level_, sv_scanWindow[ScanText::StructurePoints], ToString(structure));
    NextLine();
    AddRole(shipId, ship);
    const char* crewLevel = reputationDef[ship.experience];
    AddPair(level_, FormatString("%1% %2%", crewLevel, sv_scanWindow[ScanText::Crew]), ToString(ship.crew));
    NextLine(2);
    AddCoreSystems(ship);
    AddWeapons(ship);
    AddSpecials(ship);
    const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
    if (taskForce && taskForce->shipCount > 1) {
      NextLine();
      AddHint("Right click to place in a new taskforce");
    }
  }

  void Finish() {
    window_.SetWidth(width_ + leftMargin);
    window_.SetHeight(y_ + lineHeight_ / 2);
    PlaceBesideTaskForcePanel(window_);
  }

 private:
  void Add(float x, CFontRender* font, const std::string& text, u32 colour) {
    AddLabel(font, int(x), int(y_), text, colour, window_);
    width_ = std::max(width_, x + MeasureWidth(font, text));
  }
  // Without a caption the value is a heading.
  void AddPair(float x, const std::string& caption, const std::string& value) {
    if (caption.empty()) return Add(x, large_, value, captionColour);
    Add(x, large_, caption, captionColour);
    Add(x + MeasureWidth(large_, caption) + 5, small_, value, valueColour);
  }
  void AddHeading(float x, ScanText text) { Add(x, large_, sv_scanWindow[text], captionColour); }
  // In the middle below a heading.
  void AddBelow(float x, ScanText heading, const std::string& text, u32 colour) {
    const float middle = x + std::trunc(MeasureWidth(large_, sv_scanWindow[heading]) / 2);
    Add(middle - std::trunc(MeasureWidth(small_, text) / 2), small_, text, colour);
  }
  void NextLine(int lines = 1) { y_ += float(lines) * lineHeight_; }

  void AddRole(u32 shipId, const OBJ_DEF& ship) {
    const bool countsPoints = gameState.commandPointsEnabled && IsMobileShip(ship) && ship.owner < raceSlots &&
                              pAsh->races[ship.owner] && pAsh->commandPointCollector;
    if (countsPoints) {
      AddPair(leftMargin, "Command Points:", ToString(pAsh->commandPointCollector->GetShipCommandPoints(shipId)));
    } else {
      AddPair(leftMargin, sv_scanWindow[ScanText::Role], shipRolesText[ship.role]);
    }
  }

  bool AddSystem(Technology technology, u32 level, ComponentState state) {
    const TECHFIELD* record =
        technology.tech ? quorvex_helpers::GetTechMiscName(technology.tech, technology.field) : nullptr;
    if (!record) return false;
    Add(leftMargin, small_, ReadText(record->name), stateColours[state]);
    AddBelow(level_, ScanText::Level, ToString(level), stateColours[state]);
    NextLine();
    return true;
  }

  void AddCoreSystems(const OBJ_DEF& ship) {
    AddHeading(leftMargin, ScanText::CoreSystems);
    AddHeading(level_, ScanText::Level);
    NextLine();
    for (const CoreSlot slot : listedCoreSlots) {
      AddSystem(TechnologyIn(ship.coreComponent, slot), ship.coreLevel[slot], ship.coreState[slot]);
    }
    NextLine();
  }

  void AddNone() {
    Add(leftMargin, small_, "None", stateColours[ComponentState::Working]);
    NextLine();
  }

  void AddWeapon(const OBJ_DEF& ship, int slot) {
    const WeaponTech weapon = ship.weaponComponent[slot];
    const Mount mount = ship.weaponMount[slot];
    const u32 colour = stateColours[ship.weaponState[slot]];
    std::string size = sv_weaponMountText[mount];
    if (!size.empty()) size += " ";
    Add(leftMargin, small_,
        ToString(u32(ship.weaponShotsPerLoad[slot])) + "x  " + size +
            ReadText(GetTechRecord(TechnologyOf(weapon)).name),
        colour);
    AddBelow(level_, ScanText::Level, ToString(ship.weaponLevel[slot]), colour);
    AddBelow(range_, ScanText::Range, FormatString("<%1%>", ToString(ship.weaponRange[slot])), colour);
    AddBelow(arc_, ScanText::Arc, ToString(GetFiringArc(weapon, mount)) + "\u00b0", colour);
    NextLine();
  }

  void AddWeapons(const OBJ_DEF& ship) {
    AddHeading(leftMargin, ScanText::Weapons);
    AddHeading(level_, ScanText::Level);
    AddHeading(range_, ScanText::Range);
    AddHeading(arc_, ScanText::Arc);
    NextLine();
    bool isArmed = false;
    for (int slot = 0; slot < weaponSlots; ++slot) {
      if (ship.weaponComponent[slot] == WeaponTech::None) continue;
      AddWeapon(ship, slot);
      isArmed = true;
    }
    if (!isArmed) AddNone();
    NextLine();
  }

  void AddSpecials(const OBJ_DEF& ship) {
    AddHeading(leftMargin, ScanText::Specials);
    AddHeading(level_, ScanText::Level);
    NextLine();
    bool hasAny = false;
    for (int slot = 0; slot < specialSlots; ++slot) {
      if (ship.specialKind[slot] == Special::None) continue;
      hasAny |= AddSystem(TechnologyOf(ship.specialKind[slot]), ship.specialLevel[slot], ship.specialStatus[slot]);
    }
    if (!hasAny) AddNone();
  }

  Window& window_;
  CFontRender *large_, *small_;
  float lineHeight_, y_, width_ = 100;
  float level_, range_, arc_;  // columns
};

bool HasDetails(const OBJ_DEF* ship) {
  return ship && (IsMobileShip(*ship) || ship->shipType == ShipType::Station);
}

}  // namespace

void BuildShipDetailPanel() {
  const Window* strip = FindTaskForceStrip();
  if (!strip || (!view.hoveredShip && !view.pickedUpShip)) return;
  Window& window = *view.shipDetailWindow;
  window.RemoveAllChildren();
  CopyPanelLook(*strip, window);
  DetailSheet sheet(window);
  if (view.pickedUpShip) {
    sheet.AddHint("Select a taskforce to redeploy");
    if (GetShips(view.selectedTaskForce).size() > 1) {
      sheet.AddHint("Click outside the taskforce panel to create a new taskforce");
    }
    window.SetVisible(true);
  } else {
    const u32 shipId = view.hoveredShip;
    const bool shown = HasDetails(FindLiveObject(shipId));
    window.SetVisible(shown);
    if (!shown) return;
    sheet.AddShip(shipId);
  }
  sheet.Finish();
}

}  // namespace galaxyMapView
