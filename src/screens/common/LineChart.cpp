#include "screens/common/LineChart.h"

#include <algorithm>
#include <cmath>

#include "engine/RenderBatch.h"
#include "foundation/Colour.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"

void RegularGrid::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) {
  const FLOATRECT area = GetAbsoluteRect();
  const Colour colour = FromControlColour(lineColour, alpha);
  const auto line = [&](float x1, float y1, float x2, float y2) {
    draw.GetBatch().AddLine(x1, y1, x2, y2, colour, colour, {}, int(layer));
  };
  if (cellHeight > 0)
    for (float y = area.bottom - cellHeight; y > area.top; y -= cellHeight) line(area.left, y, area.right, y);
  if (cellWidth > 0)
    for (float x = area.left + cellWidth; x < area.right; x += cellWidth) line(x, area.top, x, area.bottom);
}

void LineChart::Bounds::Include(const Bounds& other) {
  minX = std::min(minX, other.minX);
  maxX = std::max(maxX, other.maxX);
  minY = std::min(minY, other.minY);
  maxY = std::max(maxY, other.maxY);
}

void LineChart::Series::AddPoint(float x, float y) {
  points[x] = y;
  bounds.Include({x, x, y, y});
}

LineChart::LineChart() : grid_(std::make_shared<RegularGrid>()) {
  grid_->SetParent(this);
}

LineChart::LineChart(const LineChart& other)
    : GuiControl(other),
      title(other.title),
      xAxisCaption(other.xAxisCaption),
      bounds_(other.bounds_),
      series_(other.series_),
      grid_(std::make_shared<RegularGrid>(*other.grid_)) {
  grid_->SetParent(this);
}

void LineChart::AddSeries(const Series& added) {
  series_.push_back(added);
  bounds_.Include(added.bounds);
}

void LineChart::Clear() {
  series_.clear();
  bounds_ = {};
}

struct LineChart::Room {
  float edge = 0, line = 0;                 // to the texts; their height
  float title = 0, caption = 0, years = 0;  // heights
  float values = 0;                         // width
};

// While there is nothing to show, the smallest value counts as 0.
static float GetLowEnd(float value) {
  return value == std::numeric_limits<float>::max() ? 0 : value;
}

static std::string FormatValue(float value) {
  return quorvex_helpers::FormatNumber(1, double(value));
}

LineChart::Room LineChart::MeasureTexts() const {
  constexpr float gap = 2;
  Room room;
  room.edge = float(GetBorderSize()) + 20 * GetUiScale();
  if (!GetFont()) return room;
  const float line = GetLineHeight(GetFont());
  room.title = room.caption = line + gap;
  if (series_.empty()) return room;
  room.line = line;
  room.years = line + gap;
  const float low = GetLowEnd(bounds_.minY);
  for (const float value : {low, low + (bounds_.maxY - low) / 2, bounds_.maxY})
    room.values = std::max(room.values, MeasureWidth(GetFont(), FormatValue(value)) + 2 * gap);
  return room;
}

void LineChart::DrawTitles(GuiDrawing& draw, u32 layer, float alpha, const Room& room) const {
  const FLOATRECT area = GetAbsoluteRect();
  const auto text = [&](const std::string& shown, float x, float y) {
    draw.Text(GetFont(), shown, x, y, GetColour(), alpha, layer, GetFontShadowDistance());
  };
  text(title, area.left + room.edge, area.top + room.edge);
  text(xAxisCaption, area.left + (GetWidth() + room.values - MeasureWidth(GetFont(), xAxisCaption)) / 2,
       area.bottom - room.caption - 2 * GetUiScale());
}

void LineChart::DrawFigures(GuiDrawing& draw, u32 layer, float alpha, const Room& room) const {
  constexpr float smallestSpan = 2;  // that has a middle
  constexpr std::size_t fewestPoints = 3;
  const FLOATRECT area = GetAbsoluteRect();
  const auto text = [&](const std::string& shown, float x, float y, float share) {
    draw.Text(GetFont(), shown, x - share * MeasureWidth(GetFont(), shown), y, GetColour(), alpha, layer,
              GetFontShadowDistance());
  };
  const float left = area.left + room.edge, foot = area.bottom - room.caption - room.years;
  const float low = GetLowEnd(bounds_.minY), span = bounds_.maxY - low;
  text(FormatValue(bounds_.maxY), left, area.top + room.edge + room.title, 0);
  text(FormatValue(low), left, foot - room.line, 0);
  if (span > smallestSpan)
    text(FormatValue(low + span / 2), left, area.top + (GetHeight() + room.title - room.line) / 2, 0);

  const float first = GetLowEnd(bounds_.minX);
  text(FloatToStringTrimmed(first), left + room.values, foot, 0);
  text(FloatToStringTrimmed(bounds_.maxX), area.right - room.edge, foot, 1);
  if (series_.front().points.size() >= fewestPoints)
    text(FloatToStringTrimmed(std::floor((first + bounds_.maxX) / 2)), area.left + (GetWidth() + room.values) / 2, foot,
         0.5f);
}

// Square cells, one a point or as many points as make them wide enough.
void LineChart::LayOutGrid(const Room& room) {
  const float s = GetUiScale(), narrowest = 25 * s;
  grid_->SetPosition(room.edge + room.values, room.edge + room.title);
  grid_->SetWidth(GetWidth() - room.values - 10 * s - room.edge);
  grid_->SetHeight(GetHeight() - room.title - room.caption - room.years - room.edge - 5 * s);
  float cell = grid_->cellWidth;
  if (!series_.empty() && !series_.front().points.empty())
    cell = grid_->GetWidth() / float(series_.front().points.size());
  if (cell <= 0) return;
  while (cell < narrowest) cell *= 2;
  grid_->cellWidth = grid_->cellHeight = cell;
}

void LineChart::DrawSeries(GuiDrawing& draw, u32 layer) const {
  const float span = bounds_.maxY - bounds_.minY;
  if (span == 0) return;
  const Vector2 corner = grid_->GetAbsolutePosition();
  const float height = grid_->GetHeight();
  // By the chart's own span: the line of a race that is gone ends where the race did.
  const float step = grid_->GetWidth() / (bounds_.maxX - bounds_.minX + 1);
  const auto getY = [&](float value) { return corner.y + height - height * (value - bounds_.minY) / span; };
  for (const Series& line : series_) {
    if (line.points.empty()) continue;
    const Colour colour = FromControlColour(line.colour, 1);
    Vector2 pen{corner.x, getY(line.points.begin()->second)};
    for (const auto& [x, value] : line.points) {
      const Vector2 point{corner.x + (x - bounds_.minX + 1) * step, getY(value)};
      draw.GetBatch().AddLine(pen.x, pen.y, point.x, point.y, colour, colour, {}, int(layer));
      pen = point;
    }
  }
}

void LineChart::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) {
  constexpr int overGrid = 3;
  const Room room = MeasureTexts();
  LayOutGrid(room);
  const bool hasRoom = grid_->GetWidth() > 0 && grid_->GetHeight() > 0;
  if (hasRoom) grid_->Render(draw.GetTextures(), 0, draw.GetBatch(), layer);
  if (GetFont()) {
    DrawTitles(draw, layer, alpha, room);
    if (!series_.empty()) DrawFigures(draw, layer, alpha, room);
  }
  if (hasRoom) DrawSeries(draw, OffsetLayer(layer, overGrid));
}
