#include "screens/presentation/invasion/InvasionUnits.h"

#include <set>
#include <string>

#include "app/CAsh.h"
#include "engine/AnimationSet.h"
#include "engine/TextureManager.h"
#include "fleet/Invasion.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"

namespace {

struct UnitPictures {
  const char* firstFile;
  u32 frames;
};
constexpr UnitPictures peopleWithoutRace = {"invasion\\devudo\\devsol0000.tga", 32};
constexpr UnitPictures unitPictures[unitKinds] = {{"invasion\\ruzoruv\\ruzsol0000.tga", 32},
                                                  {"invasion\\devudo\\devsol0000.tga", 32},
                                                  {"invasion\\duduvo\\dudsol0000.tga", 30},
                                                  {"invasion\\harkan\\harsol0000.tga", 32},
                                                  {"invasion\\human\\humsol0000.tga", 32},
                                                  {"invasion\\kamzak\\kamsol0000.tga", 32},
                                                  {"invasion\\rezidiv\\rezsol0000.tga", 32},
                                                  {"invasion\\vudaziz\\vudsol0000.tga", 32},
                                                  {"invasion\\lezgoon\\lezsol0000.tga", 32},
                                                  {"invasion\\dovevi\\dovsol0000.tga", 32},
                                                  {"invasion\\rivozad\\rivsol0000.tga", 32},
                                                  peopleWithoutRace,
                                                  peopleWithoutRace,
                                                  peopleWithoutRace,
                                                  {"invasion\\droid\\android0000.tga", 10},
                                                  {"invasion\\drone\\drone0000.tga", 10},
                                                  {"invasion\\lander\\lander0000.tga", 10},
                                                  {"invasion\\tank\\tank0000.tga", 10},
                                                  {"invasion\\mech\\mech0000.tga", 10},
                                                  {"invasion\\hoverpod\\hoverpod0000.tga", 10},
                                                  {"invasion\\hovercraft\\hover0000.tga", 10},
                                                  {"invasion\\fighter\\combatftr0000.tga", 10},
                                                  {"invasion\\bomber\\sbomber0000.tga", 10}};

// The figures of one side. They share the timer that gives a resting one its chance to start.
struct Figures {
  float idlePeriod, untilChance = idlePeriod;
  AnimationSet animations[unitKinds] = {};
  std::string shownFiles[unitKinds] = {};
};
Figures attackers{0.05f}, defenders{0.025f};
std::set<std::string> loadedFiles;

bool FightsInBattle(int kind) {
  for (int race = 0; race < raceSlots; ++race)
    if (invasionState.attackerUnitStrength[race][kind] || invasionState.defenderUnitStrength[race][kind]) return true;
  return false;
}

// The set is left on its last frame.
void LoadFrames(CAsh& game, AnimationSet& animation) {
  for (u32 frame = 0; frame < animation.frameCount; ++frame) {
    animation.currentFrame = frame;
    animation.frameChanged = true;
    animation.Update(0);
    game.textureManager->GetTexture(animation.fileName);
    // The first one is also on the soldiers' cards of other screens, which keep its number.
    if (frame > 0) loadedFiles.insert(animation.fileName);
  }
}

void Advance(Figures& figures, int kind) {
  const auto seconds = static_cast<float>(frameSeconds);
  AnimationSet& animation = figures.animations[kind];
  animation.frameChanged = false;
  figures.shownFiles[kind] = animation.fileName;
  const bool chance = figures.untilChance <= FloatEpsilon;
  if (animation.currentFrame != 0 || (chance && RandomInt(0, 100, looksTwister) > 50)) animation.Update(seconds);
  if (chance) figures.untilChance = figures.idlePeriod;
  figures.untilChance -= seconds;
}

}  // namespace

void LoadInvasionUnitAnimations(CAsh& game) {
  constexpr int side = 128;
  constexpr float framesPerSecond = 12;
  for (int kind = 0; kind < unitKinds; ++kind) {
    const UnitPictures& pictures = unitPictures[kind];
    for (Figures* figures : {&attackers, &defenders})
      figures->animations[kind].Init(pictures.frames, side, framesPerSecond, pictures.firstFile, true,
                                     {0, 0, side, side});
    if (FightsInBattle(kind)) LoadFrames(game, attackers.animations[kind]);
    AdvanceInvasionUnitAnimation(kind);
  }
}

void UnloadInvasionUnitTextures(CAsh& game) {
  for (const std::string& file : loadedFiles) game.textureManager->UnloadTexture(file, true);
  loadedFiles.clear();
}

void AdvanceInvasionUnitAnimation(int kind) {
  Advance(attackers, kind);
  Advance(defenders, kind);
}

TexturePtr GetUnitFrame(CAsh& game, InvasionSide side, int kind) {
  return game.textureManager->GetTexturePtr((side == InvasionSide::Attackers ? attackers : defenders).shownFiles[kind]);
}
