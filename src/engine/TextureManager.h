// The one place where picture files become textures. A name is loaded once and answered with its surface number; a file
// that cannot be loaded is remembered too, and "misc/default.tga" stands in for it.
#pragma once

#include <string>
#include <unordered_map>
#include <utility>

#include "engine/Texture.h"
#include "foundation/Ids.h"

class CDirDraw;

class TextureManager {
 public:
  explicit TextureManager(CDirDraw* surfaces) : surfaces(surfaces) {}

  // Never 0 while the stand-in can be loaded. "misc/lex.tga" and "misc\\lex.tga" are one name.
  u32 GetTexture(const std::string& path);
  TexturePtr GetTexturePtr(const std::string& name);
  // For a GetTexture that follows soon: the picture is decoded on another core meanwhile.
  void Expect(const std::string& path);

  // With recycleNumber the next texture may get the number.
  void UnloadTexture(const std::string& name, bool recycleNumber);

  // The name last loaded under a number, and whether there was none.
  std::pair<std::string, bool> GetTextureName(u32 number) const;

 private:
  u32 LoadTexture(const std::string& name);

  CDirDraw* surfaces;
  std::unordered_map<std::string, u32> numbers;  // 0: the file could not be loaded
  std::unordered_map<u32, std::string> names;    // unloading keeps the entry
};
