#include "screens/sector/panels/ScanPanel.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/ObjectPanel.h"
#include "screens/sector/panels/Panels.h"

using namespace quorvex_helpers;
using namespace sector_panels;

namespace {

void DrawSweep(const IntRect& rect) {
  constexpr int tail = 6, layer = 180;
  i32& line = sectorScreen.scanSweepLine;
  if (++line > rect.bottom || line < rect.top + tail) line = rect.top + tail;
  for (int i = 0; i < tail; ++i) {
    const float fade = float(10 * i);
    DrawLine({rect.left + 1, line - i}, {rect.right - 1, line - i}, Rgba(78 - fade, 128 - 2 * fade, 255 - 2 * fade, 64),
             layer);
  }
}

void DrawStatus(int left, ComponentState scanners) {
  const ScanFrame frame(left, ScanFrame::usualWidth, ScanFrame::usualHeight, GetPlayerId());
  DrawSweep(frame.rect);
  const auto write = [&](SectorText row, int y) {
    constexpr Pen pen{.size = 11, .bold = true};
    frame.Write(sv_miscText[row], (ScanFrame::usualWidth - GetWidth(sv_miscText[row], pen)) / 2, y, pen);
  };
  if (IsWorking(scanners)) {
    write(SectorText::Scanning, 0);
    write(SectorText::PointAtTarget, 90);
    return;
  }
  write(scanners == ComponentState::Damaged ? SectorText::ScannersDamaged : SectorText::ScannersDestroyed, 0);
  write(SectorText::UnableToScan, 75);
  write(SectorText::OwnStatusVisible, 105);
}

void DrawBlockedScan(int left, const std::string& title, SectorText reason, int owner) {
  const ScanFrame frame(left, ScanFrame::usualWidth, ScanFrame::usualHeight, owner);
  const int margin = ScanFrame::GetMargin().x;
  frame.Write(title, margin, 0, {.size = 9, .bold = true});
  frame.Write(sv_miscText[reason], margin, 30, {.size = 9, .colour = ScanFrame::green});
}

void DrawPlanetScan(u32 planetId, int left) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  const int owner = planet->owner;
  std::string title = GetPlanetName(planetId);
  if (IsRaceSlot(owner)) title = FormatString("%1% - %2%", title, GetRacePluralName(owner));
  DrawBlockedScan(left, title, SectorText::BlockedByAtmosphere, owner < 0 ? GetPlayerId() : owner);
}

// What scripts hear of it.
EventValues ScanObject(u32 objectId, int left) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return {};
  const int owner = int(object->owner);
  const bool seen = IsSeenBy(*object, GetPlayerId()) || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces);
  if (!seen && !AreAllied(owner, GetPlayerId())) return {};
  DrawShipScan(objectId, left);
  return {{"shipType", ToString(ToNumber(object->shipType))},
          {"name", ReadText(object->name)},
          {"race", RaceIdToScriptValue(owner)},
          {"guid", GuidToString(object->guid)}};
}

}  // namespace

IntPoint ScanFrame::GetMargin() {
  const Vector2 offset = GetLocaleShift("sectorView_showObjectScanInfoText1");
  return {int(offset.x + 8), int(offset.y + 8)};
}

ScanFrame::ScanFrame(int left, int width, int height, int owner) {
  constexpr int highest = 20, lowest = 508;
  if (IsSectorPreview()) left = std::min(left, int(virtualWidth) - std::max(width, usualWidth));
  const int wholeHeight = GetMargin().y + height;
  const int top = highest + std::max(0, (lowest - highest - wholeHeight) / 2);
  rect = {left, top, left + width, top + wholeHeight};
  DrawBox(rect, Rgba(36, 50, 72, 229), Rgba(192, 192, 255, 178), layer);

  constexpr float emblemSize = 256;
  const float scale = std::min(float(std::min(width, wholeHeight)) / emblemSize, 0.75f);
  const int size = int(emblemSize * scale);
  DrawEmblem(owner, left + (width - size) / 2, top + (wholeHeight - size) / 2,
             {.scale = scale, .layer = layer + 1, .opacity = 64 / 255.0f});
}

void ScanFrame::Write(const std::string& text, int x, int y, Pen pen) const {
  pen.layer = textLayer;
  sector_panels::Write(text, rect.left + x, rect.top + GetMargin().y + y, pen);
}

void ShowObjectScanInfo(ActionTarget scanned, int x) {
  const CallStackMarker marker("ShowObjectScanInfo", "sector_view");
  const ComponentState scanners = GetScannerState();
  const bool itself = scanned == ActionTarget{tactical.selectedObject, TargetKind::Object};
  if (!scanned.id || (!IsWorking(scanners) && !itself)) return DrawStatus(x, scanners);

  EventValues values;
  if (scanned.kind == TargetKind::Star) {
    DrawBlockedScan(x, GetSystemName(scanned.id), SectorText::BlockedByRadiation, GetPlayerId());
  }
  if (scanned.kind == TargetKind::Planet) DrawPlanetScan(scanned.id, x);
  if (scanned.kind == TargetKind::Object) values = ScanObject(scanned.id, x);
  values.emplace_back("type", ToString(ToNumber(scanned.kind)));
  FireRaceEvent("OnObjectScanned", values);
}
