#include "screens/galaxy_map/renderer/RangeOverlays.h"

#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"

using namespace galaxyMapView;

namespace {

constexpr int GetColumn(int cell) {
  return cell / 100 % 3 * 10 + cell % 10;
}
constexpr int GetRow(int cell) {
  return cell / 300 * 10 + cell % 100 / 10;
}
constexpr int GetCellAt(int column, int row) {
  return (row / 10 * 3 + column / 10) * 100 + row % 10 * 10 + column % 10;
}

void FillCell(const MapFrame& frame, int cell, ArtCell pattern, int layer) {
  const IntRect rect = SubSectorRect(u32(cell / 100 + 1), u32(cell % 100 + 1), false);
  frame.batch.AddRect(rect, {.fill = {1, 1, 1, 1},
                             .border = {0, 0, 0, 0},
                             .texture = pAsh->textureManager->GetTexturePtr(interfaceSheet),
                             .layer = layer,
                             .source = GetCell(pattern)});
}

const TaskForceExtension* FindSelectedRange() {
  if (currentScreenId != Screen::GalaxyMap || !view.selectedTaskForce) return nullptr;
  const auto id = view.selectedTaskForce;
  return FindTaskForce(id) ? &GetTaskForceExtension(id) : nullptr;
}

// One strip along each side; it moves outwards, grows and fades in and out.
struct Strip {
  explicit Strip(float progress) {
    constexpr float pi = std::numbers::pi_v<float>;
    moved = progress;
    colour = {1, 1, 1, 0.5f * std::cos(2 * pi * (progress + 0.5f)) + 0.5f};
    growth = 0.2f * std::cos(pi * (progress + 1)) - 0.2f;
  }
  float moved, growth;
  Colour colour;
};

}  // namespace

CellBorders FindCellBorders(const unsigned (&marks)[600], int cell) {
  const int column = GetColumn(cell), row = GetRow(cell);
  const auto isOutside = [&marks](int x, int y) {
    return x < 0 || y < 0 || x >= cellColumns || y >= cellRows || marks[GetCellAt(x, y)] == 0;
  };
  return {isOutside(column - 1, row), isOutside(column + 1, row), isOutside(column, row - 1),
          isOutside(column, row + 1)};
}

RangeOverlays::RangeOverlays() {
  for (CountdownTimer* timer : {&pulseTimerA, &pulseTimerB}) {
    timer->remaining = timer->duration = 3;
    timer->repeat = true;
  }
}

void RangeOverlays::OnMapEntered() {
  pulseTimerA.remaining = pulseTimerA.duration;
  pulseTimerB.remaining = pulseTimerB.duration;
  pulseTimerB.Update(0.35f * pulseTimerA.remaining);
}

void RangeOverlays::DrawGridOverlays(const MapFrame& frame) {
  pulseTimerA.Update(frame.seconds);
  pulseTimerB.Update(frame.seconds);
  const GameSettings& settings = *pAsh->preferences;
  const bool scan = settings.GetBool("Legend_ScanMap"), communication = settings.GetBool("Legend_ComMap");
  const TaskForceExtension* supply = settings.GetBool("Legend_ResupplyMap") ? FindSelectedRange() : nullptr;
  if (!scan && !communication && !supply) return;
  constexpr int scanLayer = 3, supplyLayer = 4;
  for (int cell = 0; cell < maxCells; ++cell) {
    if (scan && pAsh->cellCounters[cell] > 0) FillCell(frame, cell, ArtCell::PatternScan, scanLayer);
    if (communication && pAsh->communicationGrid[cell]) DrawCommunicationBorders(frame, cell);
    if (supply && supply->IsInSupplyRange(cell / 100 + 1, cell % 100 + 1)) {
      FillCell(frame, cell, ArtCell::PatternResupply, supplyLayer);
    }
  }
}

void RangeOverlays::DrawCommunicationBorders(const MapFrame& frame, int cell) const {
  const CellBorders borders = FindCellBorders(pAsh->communicationGrid, cell);
  const IntRect rect = SubSectorRect(u32(cell / 100 + 1), u32(cell % 100 + 1), true);
  const auto left = float(rect.left), top = float(rect.top);
  const auto right = float(rect.right), bottom = float(rect.bottom);
  const TexturePtr texture = pAsh->textureManager->GetTexturePtr(interfaceSheet);
  constexpr float thickness = 4;
  constexpr int layer = 5;
  for (const CountdownTimer* timer : {&pulseTimerA, &pulseTimerB}) {
    const Strip strip(timer->GetProgress());
    const float out = 8 * frame.uiScale * strip.moved;
    const float growX = strip.growth * (right - left) / 2, growY = strip.growth * (bottom - top) / 2;
    const auto draw = [&](bool wanted, ArtCell piece, float x1, float y1, float x2, float y2) {
      if (!wanted) return;
      frame.batch.AddRectangle(
          x1, y1, x2, y2,
          {.fill = strip.colour, .border = strip.colour, .texture = texture, .layer = layer, .source = GetCell(piece)});
    };
    draw(borders.left, ArtCell::CommBorderV, left - out, top - growY, left + thickness - out, bottom + growY);
    draw(borders.right, ArtCell::CommBorderV, right - thickness + out, top - growY, right + out, bottom + growY);
    draw(borders.top, ArtCell::CommBorderH, left - growX, top - out, right + growX, top + thickness - out);
    draw(borders.bottom, ArtCell::CommBorderH, left - growX, bottom - thickness + out, right + growX, bottom + out);
  }
}
