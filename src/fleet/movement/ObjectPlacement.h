// Searches for a place where the acting object could stand.
#pragma once

#include <vector>

#include "galaxy/GalaxyGrid.h"

// Answers as CAsh::SectorCanPlaceObject does, as far as the player sees: a gap in what he may choose would betray the
// ship that hides there. The move itself ends beside it.
bool SeemsFree(GalaxyPoint place);

// Answers as CAsh::SectorCanPlaceObject does, for a search that tries place after place. In a crowd that takes
// thousands of tries, so it begins with a map of the taken places there. Make one when the wished place is taken, for a
// search during which nothing moves, and keep none.
class FreePlaces {
 public:
  // For the way between two places and what FindBeside searches from it. Others are answered too, only slower.
  FreePlaces(GalaxyPoint from, GalaxyPoint to, u32 radius);

  bool IsFree(GalaxyPoint place) const;
  // As CAsh::FindFreeCellBeside.
  GalaxyPoint FindBeside(GalaxyPoint from, GalaxyPoint cell, u32 radius) const;

 private:
  void MarkTaken(i32 x0, i32 y0, i32 x1, i32 y1);

  GalaxyPoint origin_;
  i32 width_ = 0, height_ = 0, wordsPerRow_ = 0;  // all 0 for a missile, which is never in anybody's way
  std::vector<u64> taken_;                        // a bit for each place of the object's corner
};
