#include "data/files/VideoPaths.h"

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"

namespace {

const std::string largeFolder = "anims\\1080p\\", smallFolder = "anims\\720p\\";

bool WantsLargeVideos() {
  return backBufferHeight > 900 && pAsh && pAsh->preferences && pAsh->preferences->GetBool("Preference_HDVideos");
}

}  // namespace

std::string quorvex_helpers::GetVideoPath(const std::string& fileName, bool forceLow, const std::string& baseFolder) {
  std::string name = fileName;
  for (const std::string& folder : {largeFolder, smallFolder}) {
    ReplaceAll(name, folder, "");
    ReplaceAll(name, ToForwardSlashes(folder), "");
  }
  const auto locate = [&](const std::string& path) {
    return baseFolder.empty() ? GetModdedPath(path, false) : CombinePath(baseFolder, path);
  };
  const bool large = !forceLow && WantsLargeVideos();
  std::string path = (large ? largeFolder : smallFolder) + name;
  if (!forceLow && !FileExists(locate(path))) path = (large ? smallFolder : largeFolder) + name;
  return baseFolder.empty() ? locate(path) : path;
}

std::string quorvex_helpers::GetTranslatedVideoPath(const std::string& fileName) {
  const std::string path = GetVideoPath(fileName), translated = LocaleManager::Instance().GetLocalizedPath(path);
  return FileExists(translated) ? translated : path;
}
