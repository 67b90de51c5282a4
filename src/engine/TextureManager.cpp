#include "engine/TextureManager.h"

#include "data/files/ModManager.h"
#include "engine/DirDraw.h"
#include "engine/TextureFile.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "platform/Texture.h"

namespace {

const std::string standInName = "misc/default.tga";

}  // namespace

u32 TextureManager::GetTexture(const std::string& path) {
  const std::string name = ToForwardSlashes(path);
  auto found = numbers.find(name);
  if (found == numbers.end()) {
    u32 number = LoadTexture(name);
    if (number != 0) names[number] = name;
    found = numbers.emplace(name, number).first;
  }
  if (found->second != 0 || name == standInName) return found->second;
  return GetTexture(standInName);
}

u32 TextureManager::LoadTexture(const std::string& name) {
  std::string path = GetModdedPath(name, true);
  u32 number = surfaces->AddSurface(ReadTextureFile(path), 0);
  if (number == 0) WriteLog(logs::files, FormatString("Failed to load texture: '%1%'", path), true);
  return number;
}

void TextureManager::Expect(const std::string& path) {
  const std::string name = ToForwardSlashes(path);
  if (!numbers.contains(name)) platform::Texture::DecodeAhead(GetModdedPath(name, true));
}

TexturePtr TextureManager::GetTexturePtr(const std::string& name) {
  return surfaces->GetSurface(GetTexture(name));
}

void TextureManager::UnloadTexture(const std::string& name, bool recycleNumber) {
  auto found = numbers.find(ToForwardSlashes(name));
  if (found == numbers.end()) return;
  surfaces->ReleaseSurface(found->second, recycleNumber);
  numbers.erase(found);
}

std::pair<std::string, bool> TextureManager::GetTextureName(u32 number) const {
  auto found = names.find(number);
  return found == names.end() ? std::pair(std::string(), true) : std::pair(found->second, false);
}
