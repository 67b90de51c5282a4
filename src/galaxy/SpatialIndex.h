// Where the objects are: a region quadtree over the galaxy plane, so that nobody scans the whole object table to learn
// what lies in a rectangle.
#pragma once

#include <array>
#include <cstddef>
#include <set>
#include <unordered_map>
#include <vector>

#include "foundation/Ids.h"

// Files values by rectangle. A leaf that would reach `Capacity` items splits into four, but never one that is narrower
// than `MinSize` or one galaxy unit, so that many things at one place don't split for ever. Where
// few are left the parts join again, so that passing fleets leave no trail of empty nodes for searches to walk.
template <typename Value, int MinSize, int Capacity>
class Quadtree {
 public:
  struct Rect {
    f32 x0, y0, x1, y1;
  };
  struct QuadtreeItem {
    Rect rect;
    Value value;
  };
  struct Node {
    Rect bounds;
    Node* parent = nullptr;
    int count = 0;               // its own items and its children's
    std::vector<Node> children;  // none, or four
    std::vector<QuadtreeItem> items;
  };

  explicit Quadtree(Rect bounds);

  // Files (x, y, x + w, y + h). What sticks out of the bounds is moved inside; false tells that it was.
  bool Insert(f32 x, f32 y, f32 w, f32 h, Value value);
  void Remove(Value value);
  // Remove and Insert in one, for a value that may be filed or not. A short way costs little.
  bool Move(f32 x, f32 y, f32 w, f32 h, Value value);
  // The values whose rectangles overlap (x, y, x + w, y + h); touching is no overlap. True when there is one.
  // They come in no fixed order.
  bool Query(f32 x, f32 y, f32 w, f32 h, std::vector<Value>& out) const;
  void Clear();

  Rect KeepInside(f32 x, f32 y, f32 w, f32 h) const;  // the rectangle as it would be filed
  std::size_t Size() const { return valueNode.size(); }

 private:
  void InsertAt(Node& start, const QuadtreeItem& item);
  void Split(Node& node);
  void Join(Node& node);
  static Node* FindChildFor(Node& node, const Rect& rect);
  static void QueryNode(const Node& node, const Rect& area, std::vector<Value>& out);

  Node root;
  std::unordered_map<Value, Node*> valueNode;
};

using ObjectIndex = Quadtree<unsigned, 0, 20>;

// The index of all objects, filled by their extensions. What has moved is filed in it when somebody asks: until then
// the ObjectGrid has it.
const ObjectIndex& GetObjectIndex();

// Files the object's square anew. False tells that it had to be moved inside.
bool FileObject(u32 id, f32 x, f32 y, f32 size);
void UnfileObject(u32 id);
// For an object that changes hands where it is.
void NoteOwner(u32 id, u32 owner);

// No filed object sees farther than this, and no others can hide. Both only grow while the index stands: a search too
// wide does no harm.
u32 GetWidestScanRange();
const std::set<u32>& GetHidingObjects();
void NoteEquipment(u32 id);

// Objects that have been moved or refitted in hyperspace: they stay filed where and as they entered it, until their
// next step. Mostly there are none.
std::set<u32>& GetMisfiledObjects();

void ClearObjectIndex();

// The objects whose squares overlap the rectangle, in galaxy units. By id: how the index has split depends on every
// earlier move, and no save holds that.
void FindObjectsInArea(std::vector<u32>& out, f32 x, f32 y, f32 w, f32 h);
