// Beside a star: its system's name on a plate in its owner's colour, and signs for orbitals and missions.
#include <algorithm>
#include <iterator>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "platform/Texture.h"
#include "quest/QuestItems.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"
#include "screens/galaxy_map/renderer/Territory.h"

using namespace galaxyMapView;

namespace {

constexpr int nameLayer = 10, signLayer = 11;

struct OrbitalIcons {
  bool station = false, shipyard = false, stargate = false;
};

template <class Visit>
void ForEachPlanet(const STAR_DEF& star, const Visit& visit) {
  for (const u32 planetId : PlanetsOf(star)) {
    if (const PLANET_DEF* planet = FindPlanet(planetId)) visit(planetId, *planet);
  }
}

int FindOwner(const SystemLabel& label) {
  int owner = label.player.GetPresenceAt(-1, int(label.star.sector), int(label.star.subSector));
  if (owner != -1 || !view.showAllStars) return owner;
  ForEachPlanet(label.star, [&owner](u32, const PLANET_DEF& planet) {
    if (owner == -1) owner = planet.owner;
  });
  return owner;
}

bool HasMissionInSystem(const SystemLabel& label) {
  if (!pAsh->preferences->GetBool("Legend_Missions")) return false;
  bool found = false;
  ForEachPlanet(label.star, [&](u32 planetId, const PLANET_DEF&) {
    if (found || !(view.showAllStars || label.player.CanSeePlanetDetails(planetId))) return;
    const std::vector<QuestItem>* items = FindQuestItemList("planetary", ToString(planetId));
    found = items && !items->empty();
  });
  return found;
}

// Of the player's planets and those of his allies.
OrbitalIcons OrbitalIconFlags(const SystemLabel& label) {
  OrbitalIcons icons;
  if (!pAsh->preferences->GetBool("Legend_Orbitals")) return icons;
  ForEachPlanet(label.star, [&](u32, const PLANET_DEF& planet) {
    if (planet.owner != label.player.raceId && label.player.GetRelation(planet.owner) != Relation::Alliance) return;
    icons.station |= planet.orbitalLevel[Orbital::Starbase] != 0;
    icons.shipyard |= planet.orbitalLevel[Orbital::Shipyards] != 0;
    icons.stargate |= planet.orbitalLevel[Orbital::Stargate] != 0;
  });
  return icons;
}

// The plate is as wide as the name: its ends keep their shape, what is between them stretches.
void DrawPlate(const MapFrame& frame, const FLOATRECT& place, float texel, const Colour& colour) {
  constexpr IntRect cell = GetCell(ArtCell::NamePlate);
  constexpr int end = 14;
  const float inner = float(end) * texel;
  const TexturePtr texture = pAsh->textureManager->GetTexturePtr(GetSheetFile(ArtSheet::win_components));
  const auto draw = [&](int from, int to, float left, float right) {
    frame.batch.AddRectangle(
        left, place.top, right, place.bottom,
        {.fill = colour, .texture = texture, .layer = nameLayer, .source = IntRect{from, cell.top, to, cell.bottom}});
  };
  draw(cell.left, cell.left + end, place.left, place.left + inner);
  draw(cell.left + end, cell.right - end, place.left + inner, place.right - inner);
  draw(cell.right - end, cell.right, place.right - inner, place.right);
}

void DrawName(const MapFrame& frame, const SystemLabel& label, float strength) {
  constexpr float textTexels = 39, plateTexels = 49, marginTexels = 12;
  const float u = frame.uiScale, zoom = camera.zoom;
  const std::string name = ReadText(label.star.name);
  const auto textHeight = float(label.font->pixelHeight);
  const auto textWidth = float(label.font->MeasureText(name));
  const Vector2 anchor = {label.corner.x + 10 * u, label.corner.y + layout.subSectorHeight};

  const int owner = FindOwner(label);
  Colour plate = owner == -1 ? Colour{65 / 255.0f, 65 / 255.0f, 65 / 255.0f, 1} : GetTerritoryColour(owner);
  plate.a = std::clamp(strength, 0.2f, 1.0f);
  const float texel = textHeight / textTexels / zoom, middle = anchor.y + (textHeight / 2 + u) / zoom;
  DrawPlate(frame,
            {anchor.x - marginTexels * texel, middle - plateTexels / 2 * texel,
             anchor.x + textWidth / zoom + marginTexels * texel, middle + plateTexels / 2 * texel},
            texel, plate);

  const IntPoint place = MapToScreen(anchor.x, anchor.y);
  frame.batch.AddTextLine(label.font, name, place.x, place.y, 0xffffff,
                          float(int(std::clamp(strength, 0.2f, 0.8f) * 255)), nameLayer);
}

void DrawSigns(const MapFrame& frame, const SystemLabel& label) {
  const float u = frame.uiScale, size = 6 * u;
  const float column = label.corner.x + (layout.subSectorWidth - size) / 2;
  const float low = label.corner.y + layout.subSectorHeight - 9 * u;
  const float middle = label.corner.y + (layout.subSectorHeight - size) / 2;
  const auto draw = [&](const std::string& file, const std::optional<IntRect>& source, float x, float y) {
    const TexturePtr texture = pAsh->textureManager->GetTexturePtr(file);
    if (!texture) return;
    const int width = source ? source->right - source->left : texture->GetWidth();
    const int height = source ? source->bottom - source->top : texture->GetHeight();
    const float scale = size / float(std::max({width, height, 1}));
    frame.batch.AddSprite(x, y, texture, {.source = source, .scale = Vector2{scale, scale}, .layer = signLayer});
  };
  const OrbitalIcons icons = OrbitalIconFlags(label);
  if (icons.station) draw("screens/interface/ListIcons/spacestation.png", {}, column - 3.5f * u, low);
  if (icons.stargate) draw("screens/interface/ListIcons/stargate.png", {}, column - 7 * u, middle);
  if (icons.shipyard) draw("screens/interface/ListIcons/shipyard.png", {}, column + 3.5f * u, low);
  if (HasMissionInSystem(label)) draw(interfaceSheet, GetCell(ArtCell::ReportSpecial), column + 7 * u, middle);
}

}  // namespace

void DrawSystemLabel(const MapFrame& frame, const SystemLabel& label) {
  if (!label.player.systems[label.systemId - 1].known && !view.showAllStars) return;
  const float strength = (label.displayed ? 1.0f : 0.0f) + camera.zoom - GALAXY_MAP_MIN_ZOOM;
  if (view.showStarNames) DrawName(frame, label, strength);
  DrawSigns(frame, label);
}
