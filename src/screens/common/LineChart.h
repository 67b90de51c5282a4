// Series of values as lines over a grid, with a title, a caption below and the ends of both axes as figures.
#pragma once

#include <limits>
#include <map>
#include <string>
#include <vector>

#include "gui/GuiControl.h"

// Lines in equal distances, none on the edges.
class RegularGrid : public GuiControl {
 public:
  u32 lineColour = 0;
  float cellWidth = 10, cellHeight = 10;

 protected:
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;
};

class LineChart : public GuiControl {
 public:
  // The span of all values so far; it only widens.
  struct Bounds {
    float minX = std::numeric_limits<float>::max(), maxX = 0;
    float minY = std::numeric_limits<float>::max(), maxY = 0;

    void Include(const Bounds& other);
  };

  struct Series {
    u32 colour = 0xffffff;
    std::map<float, float> points;
    Bounds bounds;

    void AddPoint(float x, float y);
  };

  LineChart();
  LineChart(const LineChart& other);  // with a grid of its own

  void AddSeries(const Series& added);
  const std::vector<Series>& GetSeries() const { return series_; }
  const Bounds& GetBounds() const { return bounds_; }
  void Clear();  // also the bounds
  RegularGrid& GetGrid() { return *grid_; }

  std::string title, xAxisCaption;

 protected:
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  struct Room;  // what the texts leave for the grid

  Room MeasureTexts() const;
  void DrawTitles(GuiDrawing& draw, u32 layer, float alpha, const Room& room) const;
  void DrawFigures(GuiDrawing& draw, u32 layer, float alpha, const Room& room) const;
  void LayOutGrid(const Room& room);
  void DrawSeries(GuiDrawing& draw, u32 layer) const;

  Bounds bounds_;
  std::vector<Series> series_;
  std::shared_ptr<RegularGrid> grid_;  // no child: its place follows from the texts
};
