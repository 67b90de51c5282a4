#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/GlDevice.h"

// Where drawn letters lie: pages that all fonts of the context fill together, so that texts of many fonts share draw
// calls.
namespace platform {

class Font;

// --- GlyphAtlas.cpp

struct AtlasPlace {
  std::shared_ptr<TextureStorage> page;  // null for a letter without a picture
  TexelRect rect;
};

// Puts a letter's coverage (one byte a texel) on a page.
AtlasPlace AddToAtlas(int width, int height, const std::uint8_t* coverage, int rowLength);

// --- Font.cpp

struct PlacedGlyph {
  std::shared_ptr<TextureStorage> texture;
  TexelRect source;
  float x, y;  // of the top-left corner
};

// The letters of one line of text whose top-left corner is (x, y). The list holds until the next call.
const std::vector<PlacedGlyph>& PlaceGlyphs(const Font& font, std::string_view utf8, float x, float y);

}  // namespace platform
