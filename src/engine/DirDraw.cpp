#include "engine/DirDraw.h"

#include <algorithm>

#include "foundation/Log.h"

namespace {

constexpr u32 maxSurfaces = 5000;

}  // namespace

CDirDraw::CDirDraw() : surfaces(maxSurfaces + 1) {}

u32 CDirDraw::AddSurface(TexturePtr texture, int number) {
  if (!texture) return 0;
  u32 place = u32(std::max(number, 0));
  if (place > count) {
    WriteLog(logs::errors, "AddSurface: surface num specified is greater than the current number of surfaces", true);
    return 0;
  }
  if (place == 0 && !freeNumbers.empty()) {
    place = freeNumbers.front();
    freeNumbers.pop_front();
  } else if (place == 0) {
    if (count == maxSurfaces) {
      WriteLog(logs::errors, "Exceeded MAXSURFACES in CDirDraw::AddSurface()", true);
      return 0;
    }
    place = ++count;
  }
  surfaces[place] = std::move(texture);
  return place;
}

const TexturePtr& CDirDraw::GetSurface(u32 number) const {
  return surfaces[number <= count ? number : 0];
}

void CDirDraw::ReleaseSurface(u32 number, bool reuse) {
  if (number == 0 || number > count) return;
  surfaces[number] = nullptr;
  if (reuse) freeNumbers.push_back(number);
}
