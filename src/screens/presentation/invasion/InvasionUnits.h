// The moving figures of the soldiers and vehicles. Each rests on its first frame and now and then plays its round.
#pragma once

#include "engine/Texture.h"
#include "screens/presentation/invasion/InvasionLayout.h"

class CAsh;

// Only the frames of the kinds that fight in the battle which is set up.
void LoadInvasionUnitAnimations(CAsh& game);
void UnloadInvasionUnitTextures(CAsh& game);  // when the turn's invasions are over

void AdvanceInvasionUnitAnimation(int kind);  // on both sides
void RestInvasionUnits();                     // nobody fires when the battle is over
TexturePtr GetUnitFrame(CAsh& game, InvasionSide side, int kind);
