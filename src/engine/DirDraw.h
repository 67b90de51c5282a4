// The table of loaded textures. Screens pass textures around as surface numbers, 1 to 5000, and look them up here when
// they draw; 0 is no texture.
#pragma once

#include <deque>
#include <vector>

#include "engine/Texture.h"
#include "foundation/Ids.h"

class CDirDraw {
 public:
  CDirDraw();

  // Stores a texture under a number in use, replacing what is there, or under a free one (0 or below). Gives the
  // number, 0 when the texture is null or has no place.
  u32 AddSurface(TexturePtr texture, int number);

  // Null for 0, an empty place and a number outside the table.
  const TexturePtr& GetSurface(u32 number) const;

  // Empties a place. With reuse its number is given out again, the longest free one first.
  void ReleaseSurface(u32 number, bool reuse);

 private:
  u32 count = 0;  // the highest number in use
  std::vector<TexturePtr> surfaces;
  std::deque<u32> freeNumbers;
};
