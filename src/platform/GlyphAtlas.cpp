#include "platform/GlyphAtlas.h"

#include <algorithm>

namespace platform {
namespace {

constexpr int PageSize = 1024;

// Letters stand in rows, each as high as its first letter, with a clear texel between them.
struct AtlasPage {
  std::shared_ptr<TextureStorage> texture;
  int x = 0, y = 0, rowHeight = 0;
};

std::shared_ptr<TextureStorage> MakePage(int size) {
  auto page = std::make_shared<TextureStorage>(size, size, TextureStorage::Mips::Never);
  // White everywhere, so that the edges of the letters keep their colour.
  std::vector<std::uint8_t> texels(std::size_t(size) * size * 4, 255);
  for (std::size_t i = 3; i < texels.size(); i += 4) texels[i] = 0;
  page->Write(0, 0, size, size, texels.data());
  return page;
}

}  // namespace

AtlasPlace AddToAtlas(int width, int height, const std::uint8_t* coverage, int rowLength) {
  static AtlasPage page;
  if (width < 1 || height < 1) return {};
  std::vector<std::uint8_t> texels(std::size_t(width) * height * 4, 255);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) texels[(std::size_t(y) * width + x) * 4 + 3] = coverage[y * rowLength + x];

  if (std::max(width, height) > PageSize / 2) {  // a page of its own
    auto own = MakePage(std::max(width, height));
    own->Write(0, 0, width, height, texels.data());
    return {own, {0, 0, width, height}};
  }
  if (page.x + width > PageSize) {
    page.y += page.rowHeight + 1;
    page.x = page.rowHeight = 0;
  }
  if (!page.texture || page.texture->context != GetContextNumber() || page.y + height > PageSize)
    page = {MakePage(PageSize)};
  page.texture->Write(page.x, page.y, width, height, texels.data());
  const AtlasPlace place{page.texture, {page.x, page.y, page.x + width, page.y + height}};
  page.x += width + 1;
  page.rowHeight = std::max(page.rowHeight, height);
  return place;
}

}  // namespace platform
