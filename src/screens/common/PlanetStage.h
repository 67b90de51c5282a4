// A planet that turns before the nebula with its moons, its bright parts glowing: the ground of a whole screen.
#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Texture.h"
#include "engine/Transform3D.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class CAsh;
class CelestialBody;
class RenderBatch;
struct PLANET_DEF;

// How a screen shows it.
struct PlanetPose {
  float builtScale;  // when it gets its moons, which grow with it from there
  float scale;
  float pitch = 0;                   // degrees
  Vector2 place;                     // of its middle, in the virtual space stretched over the screen
  std::optional<float> height = {};  // in the scene, in place of the one found there
  Vector3 light;
};

class PlanetStage {
 public:
  explicit PlanetStage(const PlanetPose& pose) : pose_(pose) {}

  void Build(CAsh& game, u32 planetId);
  void Clear() { *this = PlanetStage(pose_); }
  // Onto the screen, below everything else. The batches lie over the planet and glow too; they are emptied.
  void Draw(CAsh& game, std::initializer_list<RenderBatch*> foreground = {});

 private:
  // What the planet's looks depend on. Terraforming changes them.
  struct Looks {
    u32 planetId = 0, surface = 0, ringKind = 0, moonCount = 0;
    bool operator==(const Looks&) const = default;
  };

  void DrawBodies();
  void MakePicture(CAsh& game, std::initializer_list<RenderBatch*> foreground);

  PlanetPose pose_;
  Looks looks_;
  std::shared_ptr<CelestialBody> planet_;
  std::vector<std::shared_ptr<CelestialBody>> moons_;
  TexturePtr picture_;                         // the last one
  double sincePicture_ = 0, pictureCost_ = 0;  // seconds
};

// With its ring. The moons differ in their tilt, and follow the place and the size of their parent.
std::shared_ptr<CelestialBody> MakePlanetBody(CAsh& game, u32 planetId);
std::vector<std::shared_ptr<CelestialBody>> MakeMoonBodies(CAsh& game, const PLANET_DEF& planet,
                                                           const std::shared_ptr<CelestialBody>& parent);
