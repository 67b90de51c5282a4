#include "engine/Texture.h"

#include "platform/Texture.h"

IntRect GetTextureRect(const TexturePtr& texture) {
  return texture ? IntRect{0, 0, texture->GetWidth(), texture->GetHeight()} : IntRect{};
}
