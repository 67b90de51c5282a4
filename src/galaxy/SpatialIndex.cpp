#include "galaxy/SpatialIndex.h"

#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectGrid.h"

namespace {

u32 widestScanRange = 0;
std::set<u32> hidingObjects, misfiledObjects;

template <typename Rect>
bool Contains(const Rect& outer, const Rect& inner) {
  return inner.x0 >= outer.x0 && inner.x1 <= outer.x1 && inner.y0 >= outer.y0 && inner.y1 <= outer.y1;
}

template <typename Rect>
bool Overlaps(const Rect& a, const Rect& b) {
  return (a.x0 < b.x1) & (b.x0 < a.x1) & (a.y0 < b.y1) & (b.y0 < a.y1);  // one branch is cheaper than four
}

}  // namespace

template <typename Value, int MinSize, int Capacity>
Quadtree<Value, MinSize, Capacity>::Quadtree(Rect bounds) : root{bounds, nullptr, 0, {}, {}} {}

template <typename Value, int MinSize, int Capacity>
auto Quadtree<Value, MinSize, Capacity>::KeepInside(f32 x, f32 y, f32 w, f32 h) const -> Rect {
  const Rect& b = root.bounds;
  const f32 insideX = std::max(b.x0, std::min(x, b.x1 - w)), insideY = std::max(b.y0, std::min(y, b.y1 - h));
  return {insideX, insideY, std::min(insideX + w, b.x1), std::min(insideY + h, b.y1)};
}

template <typename Value, int MinSize, int Capacity>
auto Quadtree<Value, MinSize, Capacity>::FindChildFor(Node& node, const Rect& rect) -> Node* {
  for (Node& child : node.children) {
    if (Contains(child.bounds, rect)) return &child;
  }
  return nullptr;
}

template <typename Value, int MinSize, int Capacity>
bool Quadtree<Value, MinSize, Capacity>::Insert(f32 x, f32 y, f32 w, f32 h, Value value) {
  const Rect rect = KeepInside(x, y, w, h);
  InsertAt(root, {rect, value});
  return rect.x0 == x && rect.y0 == y;
}

template <typename Value, int MinSize, int Capacity>
bool Quadtree<Value, MinSize, Capacity>::Move(f32 x, f32 y, f32 w, f32 h, Value value) {
  const Rect rect = KeepInside(x, y, w, h);
  const auto found = valueNode.find(value);
  Node* node = found == valueNode.end() ? nullptr : found->second;
  if (node && Contains(node->bounds, rect) && !FindChildFor(*node, rect)) {
    std::ranges::find(node->items, value, &QuadtreeItem::value)->rect = rect;
  } else {
    Remove(value);
    InsertAt(root, {rect, value});
  }
  return rect.x0 == x && rect.y0 == y;
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::InsertAt(Node& start, const QuadtreeItem& item) {
  Node* node = &start;
  while (true) {
    if (node->children.empty() && int(node->items.size()) + 1 >= Capacity) Split(*node);
    ++node->count;
    Node* child = FindChildFor(*node, item.rect);
    if (!child) break;
    node = child;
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
    node.children.push_back({part, &node, 0, {}, {}});
  }
  std::vector<QuadtreeItem> items;
  items.swap(node.items);
  node.count = 0;
  for (const QuadtreeItem& item : items) InsertAt(node, item);
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Join(Node& node) {
  for (Node& child : node.children) {
    Join(child);
    for (const QuadtreeItem& item : child.items) {
      node.items.push_back(item);
      valueNode[item.value] = &node;
    }
  }
  node.children.clear();
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Remove(Value value) {
  const auto found = valueNode.find(value);
  if (found == valueNode.end()) return;
  const auto removed =
      std::erase_if(found->second->items, [&](const QuadtreeItem& item) { return item.value == value; });
  Node* sparse = nullptr;
  for (Node* node = found->second; node; node = node->parent) {
    node->count -= int(removed);
    if (node->count <= Capacity / 2) sparse = node;
  }
  valueNode.erase(found);
  if (sparse) Join(*sparse);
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
  if (node.children.empty()) return;
  const Rect& first = node.children[0].bounds;  // its far corner is the middle
  const bool left = area.x0 < first.x1, right = first.x1 < area.x1, up = area.y0 < first.y1, down = first.y1 < area.y1;
  if (left && up) QueryNode(node.children[0], area, out);
  if (left && down) QueryNode(node.children[1], area, out);
  if (right && up) QueryNode(node.children[2], area, out);
  if (right && down) QueryNode(node.children[3], area, out);
}

template <typename Value, int MinSize, int Capacity>
void Quadtree<Value, MinSize, Capacity>::Clear() {
  root.children.clear();
  root.items.clear();
  root.count = 0;
  valueNode.clear();
}

template class Quadtree<unsigned, 0, 20>;

namespace {

ObjectIndex& Index() {
  static ObjectIndex index({0, 0, f32(galaxyWidth), f32(galaxyHeight)});
  return index;
}

std::vector<u32> movedObjects;  // since the index was asked last
bool hasMoved[maxObjects + 1];  // whether the object is among them

}  // namespace

const ObjectIndex& GetObjectIndex() {
  for (const u32 id : movedObjects) {
    const auto rect = GetObjectGrid().Find(id);
    if (rect) Index().Move(rect->x0, rect->y0, rect->x1 - rect->x0, rect->y1 - rect->y0, id);
    hasMoved[id] = false;
  }
  movedObjects.clear();
  return Index();
}

bool FileObject(u32 id, f32 x, f32 y, f32 size) {
  const ObjectIndex::Rect rect = Index().KeepInside(x, y, size, size);
  if (!misfiledObjects.empty()) misfiledObjects.erase(id);
  GetObjectGrid().File(id, rect);
  if (!std::exchange(hasMoved[id], true)) movedObjects.push_back(id);
  if (const OBJ_DEF* object = FindObject(id); object && pAsh) NoteOwner(id, object->owner);
  return rect.x0 == x && rect.y0 == y;
}

void NoteOwner(u32 id, u32 owner) {
  const auto rect = owner == pAsh->playerRaceId ? GetObjectGrid().Find(id) : std::nullopt;
  if (rect) {
    GetPlayersObjectGrid().File(id, *rect);
  } else {
    GetPlayersObjectGrid().Remove(id);
  }
}

void UnfileObject(u32 id) {
  hidingObjects.erase(id);
  misfiledObjects.erase(id);
  GetObjectGrid().Remove(id);
  GetPlayersObjectGrid().Remove(id);
  Index().Remove(id);
}

u32 GetWidestScanRange() {
  return widestScanRange;
}

const std::set<u32>& GetHidingObjects() {
  return hidingObjects;
}

void NoteEquipment(u32 id) {
  const OBJ_DEF& object = *FindObject(id);
  widestScanRange = std::max(widestScanRange, object.scanRange);
  if (HasHidingDevice(object)) hidingObjects.insert(id);
}

std::set<u32>& GetMisfiledObjects() {
  return misfiledObjects;
}

void ClearObjectIndex() {
  misfiledObjects.clear();
  GetObjectGrid().Clear();
  GetPlayersObjectGrid().Clear();
  Index().Clear();
  widestScanRange = 0;
  hidingObjects.clear();
}

void FindObjectsInArea(std::vector<u32>& out, f32 x, f32 y, f32 w, f32 h) {
  GetObjectIndex().Query(x, y, w, h, out);
  std::ranges::sort(out);
}
