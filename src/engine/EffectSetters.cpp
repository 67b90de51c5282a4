#include "engine/EffectSetters.h"

#include "app/CAsh.h"
#include "engine/Effect.h"
#include "engine/TextureManager.h"
#include "foundation/Screen.h"

float GetEffectTime() {
  // An hour is a whole number of every effect's periods, and keeps the seconds fine enough for a float.
  constexpr u32 hour = 3600 * 1000;
  return float(currentTick % hour) / 1000;
}

void MaterialColorSetter::operator()(Effect& effect) const {
  effect.SetColour("materialColor", colour);
}

void WhiteMaterialSetter::operator()(Effect& effect) const {
  effect.SetColour("materialColor", {1, 1, 1, 1});
}

void StealthSetter::operator()(Effect& effect) const {
  effect.SetFloat("gTime", GetEffectTime());
  effect.SetTechnique("Stealth");
}

void DebuffEffectParams::operator()(Effect& effect) const {
  effect.SetFloat("gTime", GetEffectTime());
  effect.SetFloatArray("debuffColour", &colour.r, 3);
  effect.SetFloat("debuffIntensity", intensity);
  effect.SetTechnique("Debuff");
}

void JumpDriveEffectParams::operator()(Effect& effect) const {
  effect.SetColour("materialColor", colour);
  effect.SetTexture("FlashTexture", pAsh->textureManager->GetTexturePtr("misc/Jump_Flash.PNG"));
  effect.SetFloat("jumpPercent", progress);
  effect.SetTechnique("JumpDrive");
}

void BloomTextureSetter::operator()(Effect& effect) const {
  effect.SetTexture("Bloom", bloom);
}
