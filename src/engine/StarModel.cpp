#include "engine/StarModel.h"

#include <algorithm>

#include "engine/AnimationSet.h"
#include "engine/TextureCake.h"

// Red, green, blue and opacity of the layers of ordinary stars, by type from 1.
constexpr u8 starColours[7][6][4] = {
    {{0, 0, 0, 255},
     {0, 0, 120, 75},
     {0, 0, 120, 180},
     {120, 120, 250, 180},
     {120, 120, 250, 180},
     {120, 120, 250, 75}},
    {{0, 0, 0, 255},
     {220, 220, 250, 75},
     {220, 200, 250, 180},
     {150, 150, 255, 180},
     {150, 150, 255, 180},
     {150, 150, 255, 75}},
    {{0, 0, 255, 255},
     {0, 0, 255, 75},
     {200, 200, 250, 180},
     {255, 255, 255, 180},
     {255, 255, 255, 180},
     {255, 255, 255, 75}},
    {{255, 255, 255, 180},
     {155, 15, 10, 180},
     {175, 175, 60, 180},
     {200, 200, 105, 180},
     {200, 200, 100, 75},
     {175, 175, 75, 75}},
    {{0, 0, 0, 255},
     {255, 220, 10, 75},
     {255, 120, 10, 180},
     {241, 112, 34, 180},
     {253, 184, 19, 180},
     {253, 252, 19, 180}},
    {{0, 0, 0, 255},
     {255, 200, 10, 75},
     {255, 120, 10, 180},
     {255, 200, 10, 180},
     {255, 120, 10, 180},
     {255, 200, 10, 180}},
    {{0, 0, 0, 255}, {255, 20, 10, 75}, {255, 0, 0, 180}, {255, 0, 0, 180}, {240, 0, 0, 180}, {240, 100, 0, 180}}};

void ColourStar(TextureCake& star, StarType type) {
  const std::size_t layers = std::min(star.layers.size(), std::size(starColours[0]));
  for (std::size_t i = 0; i < layers; ++i) {
    const auto& colour = starColours[ToNumber(type) - 1][i];
    const auto part = [&](int index) { return float(colour[index]) / 255; };
    star.layers[i]->material = {part(0), part(1), part(2), part(3)};
  }
}

void InitAnomalyAnimation(AnimationSet& animation, StarType type) {
  const char* firstFile = type == StarType::BlackHole ? "Stars\\bHole\\bHole0000.tga" : "Stars\\nstar\\nstar0000.tga";
  animation.Init(32, 512, 12, firstFile, true, {0, 0, 512, 512});
}
