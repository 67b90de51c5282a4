#include "screens/presentation/invasion/InvasionUnits.h"

#include <set>
#include <string>

#include "app/CAsh.h"
#include "engine/AnimationSet.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/invasion/Invasion.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"

namespace {

struct UnitPictures {
  std::string firstFile;
  u32 frames;
};

UnitPictures GetUnitPictures(int kind) {
  constexpr const char* vehicles[] = {"droid\\android",    "drone\\drone",       "lander\\lander",
                                      "tank\\tank",        "mech\\mech",         "hoverpod\\hoverpod",
                                      "hovercraft\\hover", "fighter\\combatftr", "bomber\\sbomber"};
  if (kind >= firstVehicle) return {std::string("invasion\\") + vehicles[kind - firstVehicle] + "0000.tga", 10};
  constexpr int devudo = 1;  // whom people without a race look like
  const int race = kind < raceSlots ? kind : devudo;
  return {GetSoldierPicture(race), race == duduvoRace ? 30u : 32u};
}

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
    if (invasionState.attackers.unitStrength[race][kind] || invasionState.defenders.unitStrength[race][kind])
      return true;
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
  const auto seconds = float(frameSeconds);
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
    const UnitPictures pictures = GetUnitPictures(kind);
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

void RestInvasionUnits() {
  for (int kind = 0; kind < unitKinds; ++kind) {
    attackers.shownFiles[kind] = defenders.shownFiles[kind] = GetUnitPictures(kind).firstFile;
  }
}

TexturePtr GetUnitFrame(CAsh& game, InvasionSide side, int kind) {
  return game.textureManager->GetTexturePtr((side == InvasionSide::Attackers ? attackers : defenders).shownFiles[kind]);
}
