#include "screens/planet/PlanetScene.h"

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "screens/common/PlanetStage.h"
#include "screens/planet/PlanetScreen.h"

namespace {

PlanetStage stage({.builtScale = 1, .scale = 4, .pitch = -20, .place = {68.26667f, 512}, .light = {90, 107, -111}});

}  // namespace

void BuildPlanetScene(CAsh& game) {
  game.backgroundBatch->Clear();
  stage.Build(game, planetScreen.planetViewPlanetId);
}

void ClearPlanetScene() {
  stage.Clear();
}

void DrawPlanetScene(CAsh& game) {
  stage.Draw(game);
}
