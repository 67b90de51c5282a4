#include "screens/galaxy_map/renderer/Territory.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "race/RaceNames.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"

using namespace galaxyMapView;

namespace {

constexpr int layer = 2;

bool IsWithin(const TerritoryCircle& circle, float x, float y, float radius) {
  const float dx = circle.x - x, dy = circle.y - y;
  return dx * dx + dy * dy < radius * radius;
}

}  // namespace

Colour GetTerritoryColour(int owner) {
  return owner == -1 ? Colour{0, 0, 0, 0} : quorvex_helpers::GetRaceColour(owner);
}

void AddTerritoryCircle(std::vector<TerritoryCircle>& circles, int owner, const IntRect& cell) {
  const auto width = float(cell.right - cell.left), height = float(cell.bottom - cell.top);
  circles.push_back({float(cell.left) + width / 2, float(cell.top) + height / 2, 0.75f * (width + height), owner});
}

std::vector<std::size_t> FindOverlappingCircles(const std::vector<TerritoryCircle>& circles, std::size_t index) {
  std::vector<std::size_t> found;
  const TerritoryCircle& circle = circles[index];
  for (std::size_t i = 0; i < circles.size(); ++i) {
    const float dx = circle.x - circles[i].x, dy = circle.y - circles[i].y, reach = circle.radius + circles[i].radius;
    if (i != index && dx * dx + dy * dy <= reach * reach) found.push_back(i);
  }
  return found;
}

bool IsOutsideCircles(const Vector2& point, const std::vector<TerritoryCircle>& circles,
                      const std::vector<std::size_t>& which) {
  return std::none_of(which.begin(), which.end(),
                      [&](std::size_t i) { return IsWithin(circles[i], point.x, point.y, circles[i].radius); });
}

// The displayed cell is drawn fully, the others fade when the player comes nearer.
void Territory::DrawTerritoryCell(const MapFrame& frame, int owner, u32 sector, u32 subSector) {
  if (owner == -1) return;
  const IntRect rect = SubSectorRect(sector, subSector, false);
  const float nearness = (camera.zoom - GALAXY_MAP_MIN_ZOOM) / (GALAXY_MAP_MAX_ZOOM - GALAXY_MAP_MIN_ZOOM);
  const float highlight = GetHighlightTimers(sector, subSector).system.GetProgress();
  Colour colour = GetTerritoryColour(owner);
  colour.a *= std::clamp(highlight + 1 - nearness, 0.3f, 1.0f);
  frame.batch.AddRect(rect, {.fill = colour,
                             .border = {0, 0, 0, 0},
                             .texture = pAsh->textureManager->GetTexturePtr(interfaceSheet),
                             .layer = layer,
                             .source = GetCell(ArtCell::PatternTerritory)});
  AddTerritoryCircle(circles_, owner, rect);
}

// Where the dots lie changes only with the territories, and finding them out takes a while.
void Territory::FindDots() {
  if (circles_ == known_) return;
  known_ = circles_;
  dots_.clear();
  constexpr float fullTurn = 6.2831855f, step = 0.09f;
  for (std::size_t i = 0; i < circles_.size(); ++i) {
    const TerritoryCircle& circle = circles_[i];
    const std::vector<std::size_t> others = FindOverlappingCircles(circles_, i);
    for (float angle = 0; angle < fullTurn; angle += step) {
      const Vector2 place = {circle.x + circle.radius * std::cos(angle), circle.y + circle.radius * std::sin(angle)};
      if (IsOutsideCircles(place, circles_, others)) dots_.push_back({place, circle.owner});
    }
  }
}

void Territory::DrawTerritoryBorders(const MapFrame& frame) {
  FindDots();
  const float opacity = std::clamp(camera.zoom - GALAXY_MAP_MIN_ZOOM, 0.5f, 0.8f);
  for (const Dot& dot : dots_) {
    Colour colour = GetTerritoryColour(dot.owner);
    colour.a = opacity;
    DrawDot(frame.batch, dot.place, colour, layer);
  }
}
