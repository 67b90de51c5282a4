#include "gui/Textures.h"

#include "data/files/LocaleManager.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "gui/GuiContext.h"

GuiContext guiContext;

int FindTexture(const std::string& name) {
  const auto textures = guiContext.textures.lock();
  return textures && !name.empty() ? int(textures->GetTexture(name)) : -1;
}

IntRect GetWholeTexture(const std::string& name) {
  const auto textures = guiContext.textures.lock();
  const TexturePtr texture = textures && !name.empty() ? textures->GetTexturePtr(name) : nullptr;
  return GetTextureRect(texture);
}

int FindLocalizedTexture(const std::string& name) {
  const std::string localized = LocaleManager::Instance().GetLocalizedPath(name);
  return FindTexture(FileExists(localized) ? localized : name);
}
