// The planets of an explored system, a row each: a small turning planet, its name and signs, what circles it, and a
// task force that is there.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/CelestialBody.h"
#include "engine/PlanetPictures.h"
#include "engine/SharedTextures.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "gui/Drawing.h"
#include "gui/FadeTimes.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/ReportIcons.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/system_panel/PlanetClicks.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/system_panel/SystemSheet.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/ScenePlace.h"

namespace galaxyMapView {

namespace {

struct PlanetRow {
  u32 planetId;
  const PLANET_DEF& planet;
  int index;
  float top;                   // of the row, inside the panel
  float signX = 0, signY = 0;  // of the next sign behind the name
};

constexpr IntRect emblemRect{0, 0, 255, 255};

int GetEmblem(int owner) {
  return owner >= 0 && owner < maxOwners ? int(sharedTextures.raceEmblemTextures[owner]) : -1;
}

void SetRowTooltip(GuiControl& control, const std::string& text, std::optional<float> width = {}) {
  control.SetTooltip(text, "", width, hoverDelay, standardFade);
}

// --- The planet in 3D

// The home system of the player's people has maps of its own, until a planet is changed.
u32 GetMapKind(const PLANET_DEF& planet) {
  const bool isSolar = gameState.solarHomeSystem && planet.starId == gameState.solarHomeSystem;
  return isSolar && planet.climate == planet.generatedClimate ? planet.orbit + 8 : ToNumber(planet.climate);
}

std::shared_ptr<CelestialBody> MakeBody(const PLANET_DEF& planet) {
  const auto findMap = [](const std::string& file) {
    return pAsh->textureManager ? pAsh->textureManager->GetTexturePtr(file) : nullptr;
  };
  constexpr u32 brightRing = 3;
  TexturePtr ring;
  if (planet.ringKind == brightRing) ring = findMap("planet\\texture\\Special\\RingsBrightDiffuse.tga");
  const u32 kind = GetMapKind(planet);
  auto body = std::make_shared<CelestialBody>(nullptr, pAsh->sphereRenderer, pAsh->quadRenderer, ring, 0.0f,
                                              Vector3{4.5f, 4.5f, 4.5f});
  quorvex_helpers::GetPlanetTexture(kind, *body);
  if (planet.ringKind) {
    body->ring.transform.rotation = {planet.ringAngles[0], planet.ringAngles[1], planet.ringAngles[2]};
  }
  return body;
}

void AddModel(const SystemSheet& sheet, const PlanetRow& row) {
  const auto body = MakeBody(row.planet);
  constexpr float sizes[] = {1, 3, 4, 4.5f, 5};
  const float size = sizes[row.planet.size < std::size(sizes) ? row.planet.size : 0];
  const float scale =
      float(row.planet.displayScale) / 100 * size * 0.235f * (sheet.rowHeight / 128) * (768 / float(backBufferHeight));
  Transform3D& place = body->body.transform;
  place.position =
      FindScenePlace(sheet.rowHeight / 2 + 10 * sheet.scale, sheet.header.GetHeight() + row.top + sheet.rowHeight / 3);
  place.scale = {scale, scale, scale};
  place.rotation = {0, 0, row.planet.axialTilt};
  place.dirty = true;
  body->spinSpeed = -0.0698132f;
  systemPanel.planetModels.push_back(body);
}

// --- The name and the signs behind it

void AddSign(SystemSheet& sheet, PlanetRow& row, const std::shared_ptr<ImageButton>& sign) {
  sign->SetPosition(row.signX, row.signY + (24 - sign->GetHeight()) / 2);
  sign->SetLayerOffset(2);
  row.signX += sign->GetWidth();
  sheet.Widen(row.signX);
  sheet.info.AddChild(sign);
}

void AddName(SystemSheet& sheet, PlanetRow& row) {
  const float x = std::trunc(sheet.rowHeight + 10 * sheet.scale);
  const std::string name = quorvex_helpers::GetPlanetName(row.planetId);
  row.signY = std::trunc(sheet.y) - 12 + sheet.lineHeight / 2;
  sheet.AddLine(x, sheet.font11, name, nameColour, 0).SetLayerOffset(2);
  row.signX = x + MeasureWidth(sheet.font11, name) + 10 * sheet.scale;
}

void AddSigns(SystemSheet& sheet, PlanetRow& row) {
  const PLANET_DEF& planet = row.planet;
  const float size = 16 * sheet.scale;
  if (planet.owner >= 0) AddSign(sheet, row, MakePicture(GetEmblem(planet.owner), emblemRect, 24, 24));
  if (planet.population > 0) {
    const auto people = MakePicture(FindTexture("misc/population.png"), {0, 0, 128, 128}, size, size);
    people->SetTooltip(DescribePopulation(row.planetId), ToString(row.planetId) + "PopTt", {}, 0.5f, 0.5f);
    AddSign(sheet, row, people);
  }
  const std::string modifiers = GetModifierRegistry().BuildColonyModifierText(row.planetId);
  if (modifiers.empty()) return;
  const auto sign =
      MakePicture(FindTexture("screens/interface/win_two_components.tga"), GetCell(ArtCell::ModifiersIcon), size, size);
  SetRowTooltip(*sign, modifiers);
  AddSign(sheet, row, sign);
}

// --- What is at the planet

void AddTaskForceMarker(SystemSheet& sheet, const PlanetRow& row, float size) {
  const std::vector<u32> ships = GetShips(sheet.taskForceId);
  if (std::ranges::none_of(ships, [&](u32 shipId) { return IsAtPlanet(shipId, row.planetId); })) return;
  const int emblem = GetEmblem(int(FindTaskForce(sheet.taskForceId)->owner));
  const float x = sheet.rowHeight / 2 + 10 * sheet.scale - size / 2, y = row.top + sheet.rowHeight / 3 - size / 2;
  const auto marker = MakePicture(emblem, emblemRect, size, size);
  marker->SetPosition(x, y);
  const auto shadow = MakePicture(emblem, emblemRect, size + 1, size + 1);
  shadow->SetColourAllStates(0);
  shadow->SetPosition(x + 2, y + 2);
  for (const auto& picture : {marker, shadow}) {
    picture->SetLayerOffset(2);
    picture->SetInteractive(false);
    picture->SetClipExempt(true);  // it circles over the edge of its row
    systemPanel.taskForceMarkers.push_back(picture);
  }
  sheet.info.AddChild(shadow);
  sheet.info.AddChild(marker);
  sheet.Widen(x + size);
}

void AddOrbitals(SystemSheet& sheet, const PlanetRow& row, float size) {
  const int player = GetPlayerId();
  if (row.planet.owner < 0) return;
  struct Orbital {
    u32 id;
    float x, y;
  };
  const float edge = 2 * sheet.scale;
  const Orbital orbitals[] = {{row.planet.shipyardObjectId, size / 3 + edge, row.top - size / 2},
                              {row.planet.stationObjectId, edge, row.top + size / 2},
                              {row.planet.stargateObjectId, size / 3 + edge, row.top + 1.5f * size}};
  for (const Orbital& orbital : orbitals) {
    const OBJ_DEF* object = FindLiveObject(orbital.id);
    if (!object) continue;
    if (!IsSeenBy(*object, player) && !view.showAllTaskforces &&
        !quorvex_helpers::AreAllied(row.planet.owner, player)) {
      continue;
    }
    const u32 style = object->shipType == ShipType::Stargate ? object->owner : object->artRace;
    const std::string file = GetShipThumbnailPath(object->shipType, object->pictureIndex, style);
    const auto picture = MakePicture(FindTexture(file), {0, 0, 128, 128}, size, size);
    picture->SetPosition(orbital.x, orbital.y);
    picture->SetLayerOffset(20);
    picture->SetClipExempt(true);
    picture->SetInteractive(false);
    sheet.info.AddChild(picture);
  }
}

// Gives the lower end of the row's texts and icons.
float AddReports(SystemSheet& sheet, const PlanetRow& row, float x, bool canSee) {
  const float size = 16 * sheet.scale;
  float y = sheet.y;
  x -= 5 * sheet.scale;
  // Below a third line of text they would cover the next planet's name, so they stand at that line's end.
  if (y + size / 2 > row.top + sheet.rowHeight) {
    const GuiControl& line = *sheet.info.GetChildren().back();
    x = line.GetPosition().x + line.GetWidth() + 4 * sheet.scale;
    y = line.GetPosition().y;
  }
  float end = sheet.y;
  for (const PlanetReportIcon& report : BuildPlanetReportIcons(GetPlayerId(), row.planetId, canSee, false)) {
    const IntRect cell{int(report.rect.left), int(report.rect.top), int(report.rect.right), int(report.rect.bottom)};
    const auto icon = MakePicture(report.texture, cell, size, size);
    SetRowTooltip(*icon, report.tooltip, 300 * sheet.scale);
    icon->SetPosition(x, y);
    icon->SetLayerOffset(2);
    sheet.info.AddChild(icon);
    x += icon->GetWidth();
    sheet.Widen(x);
    end = std::max(end, y + size);
  }
  return end;
}

// The whole row can be clicked.
void AddLinkArea(SystemSheet& sheet, const PlanetRow& row) {
  if (view.pendingOrder == OrderKind::RedeployTroops) return;
  static u32 linkAreaCounter = 0;
  const auto area = MakePicture(-1, {}, 0, sheet.rowHeight);
  area->SetName("linkArea" + ToString(linkAreaCounter++));
  area->SetUserValue(row.planetId, 0);
  area->SetMouseEnterCallback(&PlanetMouseOverCallback::entering);
  area->SetMouseLeaveCallback(&PlanetMouseOverCallback::leaving);
  area->SetMouseButtonCallback(&PlanetMouseClickCb::instance);
  area->SetBackgroundColour(sheet.info.GetBackgroundColour());
  area->SetBackgroundHoverColour(rowHoverColour);
  area->SetBackgroundClickColour(rowHoverColour);
  area->SetBackgroundOpacity(0);
  area->SetPosition(4.4f, row.top - sheet.rowHeight / 6 + float(row.index));
  area->SetClipExempt(true);
  sheet.info.AddChild(area);
}

// Gives the lower end of its texts and icons, which may reach into the next row.
float AddRow(SystemSheet& sheet, PlanetRow row) {
  const bool canSee = view.showAllStars || GetPlayer().CanSeePlanetDetails(row.planetId);
  const float orbitalSize = 24 * sheet.scale;
  if (sheet.rebuildsModels) AddModel(sheet, row);
  AddName(sheet, row);
  AddSigns(sheet, row);
  AddTaskForceMarker(sheet, row, orbitalSize);
  AddOrbitals(sheet, row, orbitalSize);
  const float column = std::trunc(sheet.rowHeight + 25 * sheet.scale);
  AddPlanetStatus(sheet, row.planetId, column);
  const float end = AddReports(sheet, row, column, canSee);
  AddLinkArea(sheet, row);
  sheet.y = row.top + sheet.rowHeight;
  return end;
}

}  // namespace

void AddPlanetRows(SystemSheet& sheet) {
  const std::span<const u32> planets = PlanetsOf(*FindStar(sheet.system));
  sheet.y += 32;
  const float room = float(backBufferHeight) - 2 * panelRoom * sheet.scale;
  sheet.rowHeight = (room - sheet.header.GetHeight() - sheet.y) / 9;  // nine planets fill the height
  float lastEnd = 0;
  for (std::size_t i = 0; i < planets.size(); ++i) {
    const PLANET_DEF* planet = FindPlanet(planets[i]);
    if (planet) lastEnd = AddRow(sheet, {planets[i], *planet, int(i), sheet.y});
  }
  sheet.y = std::max(sheet.y, lastEnd + 7 * sheet.scale);
  for (const auto& child : sheet.info.GetChildren()) {
    if (child->GetName().starts_with("linkArea")) child->SetWidth(sheet.width + 5 * sheet.scale - 4);
  }
}

}  // namespace galaxyMapView
