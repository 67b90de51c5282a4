#include "screens/common/TechDisplay.h"

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "engine/TextureManager.h"
#include "foundation/Text.h"
#include "race/research/TechFigures.h"

std::string GetTechName(Technology technology) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(technology.tech, technology.field);
  return record ? ReadText(record->name) : std::string();
}

std::string GetLevelNumeral(i32 level) {
  return level > 0 ? RomanNumerals[std::size_t(level)] : std::string();
}

namespace {

std::string GetPicturePath(Technology technology) {
  const TECHFIELD* record =
      IsResearchField(technology.field) ? quorvex_helpers::GetTechMiscName(technology.tech, technology.field) : nullptr;
  return record ? ReadText(record->bitmap) : std::string();
}

}  // namespace

TexturePtr LoadTechPicture(CAsh& game, Technology technology) {
  const std::string path = GetPicturePath(technology);
  return path.empty() ? nullptr : game.textureManager->GetTexturePtr(path);
}

void UnloadTechPicture(CAsh& game, Technology technology) {
  if (const std::string path = GetPicturePath(technology); !path.empty())
    game.textureManager->UnloadTexture(path, true);
}
