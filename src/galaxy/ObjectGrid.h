// Where the objects are, listed by sub-sector. They move thousands of times a turn and are asked about even more often:
// filing one is a few writes here, and a question reads a few short lists where the quadtree would walk many nodes.
#pragma once

#include <optional>
#include <vector>

#include "galaxy/GalaxyGrid.h"
#include "galaxy/SpatialIndex.h"

// What a question has found, in no fixed order. It is the asker's to rearrange, also while he asks others; its memory
// then serves later questions.
class NearObjects {
 public:
  NearObjects();
  ~NearObjects();
  NearObjects(NearObjects&&) = default;

  u32* begin() { return ids_.data(); }
  u32* end() { return ids_.data() + size_; }
  void EndAt(const u32* end) { size_ = std::size_t(end - ids_.data()); }

 private:
  std::vector<u32> ids_;  // with room for all objects
  std::size_t size_ = 0;
};

class ObjectGrid {
 public:
  // For an id up to maxObjects that may be filed or not, and a rectangle inside the galaxy.
  void File(u32 id, const ObjectIndex::Rect& rect);
  void Remove(u32 id);
  void Clear();

  // What the object is filed under, if it is.
  std::optional<ObjectIndex::Rect> Find(u32 id) const;
  // Answers as ObjectIndex::Query does.
  NearObjects Query(f32 x, f32 y, f32 w, f32 h) const;
  // Only those whose upper left corner lies in the area: so each stands in one sub-sector.
  NearObjects QueryCorners(f32 x, f32 y, f32 w, f32 h) const;

 private:
  // Four figures that are compared in one step. With the far corner negated, overlapping is being less in all four.
  using Edges = f32 __attribute__((vector_size(16)));
  struct Item {
    Edges edges;
    u32 id;
  };
  struct Place {
    i32 cell = -1;
    u32 position = 0;
  };

  std::vector<Item> cells_[cellRows * cellColumns];                 // by the top left corner, row after row
  std::vector<Place> places_ = std::vector<Place>(maxObjects + 1);  // by id
  f32 largest_ = 0;                                                 // no rectangle is wider or higher
};

ObjectGrid& GetObjectGrid();
// The same for the player's objects alone, who are few among many.
ObjectGrid& GetPlayersObjectGrid();
