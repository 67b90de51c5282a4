#include "engine/TextureFile.h"

#include <cerrno>
#include <cstdio>

#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "platform/Texture.h"
#include "platform/VideoMemory.h"
#include "platform/Window.h"

namespace {

// The result code is the system's error number.
void LogReason(const std::string& path) {
  const bool isDamaged = FileExists(path);
  char code[16];
  std::snprintf(code, sizeof code, "%x", isDamaged ? EINVAL : ENOENT);
  const char* line =
      isDamaged ? "Failed to load texture - Invalid Data: '%1%' - hr: %2%" : "Failed to load texture: '%1%' - hr: %2%";
  WriteLog(logs::files, FormatString(line, path, std::string(code)), true);
}

void WarnOfShortage(const std::string& path, const char* memory, const char* caption, const char* reason) {
  WriteLog(logs::files, FormatString("Failed to load texture: '%1%' - %2%", path, reason), true);
  const char* text = "Quorvex has detected that the system is low in available %1%. Please save your game and exit.";
  platform::ShowMessageBox(FormatString(text, memory), caption, false);
}

}  // namespace

TexturePtr ReadTextureFile(const std::string& path) {
  try {
    TexturePtr texture = platform::Texture::Load(path);
    if (!texture) LogReason(path);
    return texture;
  } catch (const platform::OutOfVideoMemory&) {
    WarnOfShortage(path, "video memory", "Out of Video Memory", "Out of Video Memory");
  } catch (const std::bad_alloc&) {
    WarnOfShortage(path, "memory", "Out of Memory", "Out of memory");
  }
  return nullptr;
}
