#include "galaxy/ObjectGrid.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <utility>

namespace {

i32 ColumnOf(f32 x) {
  return i32(std::clamp<f32>(x, 0, galaxyWidth - 1)) / subSectorWidth;
}

i32 RowOf(f32 y) {
  return i32(std::clamp<f32>(y, 0, galaxyHeight - 1)) / subSectorHeight;
}

std::vector<std::vector<u32>> spareLists;

}  // namespace

NearObjects::NearObjects() {
  if (spareLists.empty()) spareLists.emplace_back(maxObjects + 1);
  ids_ = std::move(spareLists.back());
  spareLists.pop_back();
}

NearObjects::~NearObjects() {
  if (!ids_.empty()) spareLists.push_back(std::move(ids_));
}

void ObjectGrid::File(u32 id, const ObjectIndex::Rect& rect) {
  largest_ = std::max({largest_, rect.x1 - rect.x0, rect.y1 - rect.y0});
  const i32 cell = RowOf(rect.y0) * cellColumns + ColumnOf(rect.x0);
  const Edges edges = {rect.x0, rect.y0, -rect.x1, -rect.y1};
  Place& place = places_.at(id);
  if (place.cell == cell) {
    cells_[cell][place.position].edges = edges;
    return;
  }
  Remove(id);
  place = {cell, u32(cells_[cell].size())};
  cells_[cell].push_back({edges, id});
}

void ObjectGrid::Remove(u32 id) {
  Place& place = places_.at(id);
  if (place.cell < 0) return;
  std::vector<Item>& items = cells_[place.cell];
  items[place.position] = items.back();
  places_[items.back().id].position = place.position;
  items.pop_back();
  place = {};
}

std::optional<ObjectIndex::Rect> ObjectGrid::Find(u32 id) const {
  const Place& place = places_.at(id);
  if (place.cell < 0) return std::nullopt;
  const Edges& edges = cells_[place.cell][place.position].edges;
  return ObjectIndex::Rect{edges[0], edges[1], -edges[2], -edges[3]};
}

void ObjectGrid::Clear() {
  for (auto& items : cells_) items.clear();
  std::ranges::fill(places_, Place{});
  largest_ = 0;
}

NearObjects ObjectGrid::Query(f32 x, f32 y, f32 w, f32 h) const {
  const f32 right = x + w, bottom = y + h;
  const i32 firstColumn = ColumnOf(x - largest_), lastColumn = ColumnOf(right), lastRow = RowOf(bottom);
  const Edges limits = {right, bottom, -x, -y};
  NearObjects found;
  u32* end = found.begin();
  for (i32 row = RowOf(y - largest_); row <= lastRow; ++row) {
    for (i32 column = firstColumn; column <= lastColumn; ++column) {
      // Without a branch: which way it would go is a matter of chance.
      for (const Item& item : cells_[row * cellColumns + column]) {
        const auto less = std::bit_cast<std::array<u64, 2>>(item.edges < limits);
        *end = item.id;
        end += (less[0] & less[1]) == ~u64{0};
      }
    }
  }
  found.EndAt(end);
  return found;
}

NearObjects ObjectGrid::QueryCorners(f32 x, f32 y, f32 w, f32 h) const {
  const f32 right = x + w, bottom = y + h;
  const i32 lastColumn = ColumnOf(std::ceil(right) - 1), lastRow = RowOf(std::ceil(bottom) - 1);  // whole corners
  NearObjects found;
  u32* end = found.begin();
  for (i32 row = RowOf(y); row <= lastRow; ++row) {
    for (i32 column = ColumnOf(x); column <= lastColumn; ++column) {
      for (const auto& [edges, id] : cells_[row * cellColumns + column]) {
        if (edges[0] >= x && edges[1] >= y && edges[0] < right && edges[1] < bottom) *end++ = id;
      }
    }
  }
  found.EndAt(end);
  return found;
}

ObjectGrid& GetObjectGrid() {
  static ObjectGrid grid;
  return grid;
}

ObjectGrid& GetPlayersObjectGrid() {
  static ObjectGrid grid;
  return grid;
}
