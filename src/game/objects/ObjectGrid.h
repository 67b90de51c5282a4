// The rectangles of the object index once more, listed by sub-sector. A question about an area as large as a scanner's
// reach reads a few short lists here, where the quadtree would walk dozens of nodes.
#pragma once

#include <span>
#include <vector>

#include "fleet/movement/GalaxyGrid.h"
#include "game/objects/SpatialIndex.h"

class ObjectGrid {
 public:
  // For an id up to maxObjects that may be filed or not, and a rectangle inside the galaxy.
  void File(u32 id, const ObjectIndex::Rect& rect);
  void Remove(u32 id);
  void Clear();
  // Files the object here as it is filed there, or removes it when it isn't.
  void FileAsIn(const ObjectGrid& other, u32 id);

  // Answers as ObjectIndex::Query does, in no fixed order. The list holds until the next question, and is the asker's
  // to rearrange.
  std::span<u32> Query(f32 x, f32 y, f32 w, f32 h);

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
  std::vector<u32> found_ = std::vector<u32>(maxObjects + 1);
  f32 largest_ = 0;  // no rectangle is wider or higher
};

ObjectGrid& GetObjectGrid();
// The same for the player's objects alone, who are few among many.
ObjectGrid& GetPlayersObjectGrid();
