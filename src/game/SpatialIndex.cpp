#include "game/SpatialIndex.h"

#include <algorithm>

#include "fleet/GalaxyGrid.h"

namespace {

u32 widestScanRange = 0;

template <typename Rect>
bool Contains(const Rect& outer, const Rect& inner) {
  return inner.x0 >= outer.x0 && inner.x1 <= outer.x1 && inner.y0 >= outer.y0 && inner.y1 <= outer.y1;
}

template <typename Rect>
bool Overlaps(const Rect& a, const Rect& b) {
  return a.x0 < b.x1 && b.x0 < a.x1 && a.y0 < b.y1 && b.y0 < a.y1;
}

}  // namespace

template <typename Value, int MinSize, int Capacity>
Quadtree<Value, MinSize, Capacity>::Quadtree(Rect bounds) : root{bounds, {}, {}} {}

template <typename Value, int MinSize, int Capacity>
bool Quadtree<Value, MinSize, Capacity>::Insert(f32 x, f32 y, f32 w, f32 h, Value value) {
  const Rect& b = root.bounds;
  const f32 insideX = std::max(b.x0, std::min(x, b.x1 - w)), insideY = std::max(b.y0, std::min(y, b.y1 - h));
  const Rect rect = {insideX, insideY, std::min(insideX + w, b.x1), std::min(insideY + h, b.y1)};
  InsertAt(root, {rect, value});
  return insideX == x && insideY == y;
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::InsertAt(Node& start, const QuadtreeItem& item) {
  Node* node = &start;
  while (true) {
    if (node->children.empty() && int(node->items.size()) + 1 >= Capacity) Split(*node);
    const auto child = std::find_if(node->children.begin(), node->children.end(),
                                    [&](const Node& part) { return Contains(part.bounds, item.rect); });
    if (child == node->children.end()) break;
    node = &*child;
  }
  node->items.push_back(item);
  valueNode[item.value] = node;
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Split(Node& node) {
  const auto [x0, y0, x1, y1] = node.bounds;
  const f32 smallest = std::max(MinSize, 1);
  if (x1 - x0 <= smallest || y1 - y0 <= smallest) return;
  const f32 xm = x0 + (x1 - x0) / 2, ym = y0 + (y1 - y0) / 2;
  node.children.reserve(4);  // the nodes are pointed at: they never move
  for (const Rect& part : {Rect{x0, y0, xm, ym}, Rect{x0, ym, xm, y1}, Rect{xm, y0, x1, ym}, Rect{xm, ym, x1, y1}}) {
    node.children.push_back({part, {}, {}});
  }
  std::vector<QuadtreeItem> items;
  items.swap(node.items);
  for (const QuadtreeItem& item : items) InsertAt(node, item);
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Remove(Value value) {
  const auto found = valueNode.find(value);
  if (found == valueNode.end()) return;
  std::erase_if(found->second->items, [&](const QuadtreeItem& item) { return item.value == value; });
  valueNode.erase(found);
}

template <typename Value, int MinSize, int Capacity>
bool Quadtree<Value, MinSize, Capacity>::Query(f32 x, f32 y, f32 w, f32 h, std::vector<Value>& out) const {
  out.clear();
  QueryNode(root, {x, y, x + w, y + h}, out);
  return !out.empty();
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::QueryNode(const Node& node, const Rect& area, std::vector<Value>& out) {
  for (const QuadtreeItem& item : node.items) {
    if (Overlaps(item.rect, area)) out.push_back(item.value);
  }
  for (const Node& child : node.children) {
    if (Contains(area, child.bounds)) {
      AppendAll(child, out);
    } else if (Overlaps(child.bounds, area)) {
      QueryNode(child, area, out);
      if (Contains(child.bounds, area)) return;
    }
  }
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::AppendAll(const Node& node, std::vector<Value>& out) {
  for (const QuadtreeItem& item : node.items) out.push_back(item.value);
  for (const Node& child : node.children) AppendAll(child, out);
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Clear() {
  root.children.clear();
  root.items.clear();
  valueNode.clear();
}

template class Quadtree<unsigned, 0, 20>;

ObjectIndex& GetObjectIndex() {
  static ObjectIndex index({0, 0, f32(galaxyWidth), f32(galaxyHeight)});
  return index;
}

u32 GetWidestScanRange() {
  return widestScanRange;
}

void NoteScanRange(u32 range) {
  widestScanRange = std::max(widestScanRange, range);
}

void ClearObjectIndex() {
  GetObjectIndex().Clear();
  widestScanRange = 0;
}

void FindObjectsInArea(std::vector<u32>& out, f32 x, f32 y, f32 w, f32 h) {
  GetObjectIndex().Query(x, y, w, h, out);
  std::ranges::sort(out);
}
