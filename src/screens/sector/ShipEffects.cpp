#include "screens/sector/ShipEffects.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "combat_fx/Thrusters.h"
#include "engine/Effect.h"
#include "engine/EffectSetters.h"
#include "engine/RenderBatch.h"
#include "fleet/objects/ObjectExtension.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/SectorSpace.h"

namespace {

constexpr const char *baseSprite = "vfx/BaseSprite.fx", *shipShader = "vfx/ShipShader.fx";
constexpr u32 noArtRace = 26;

struct Pass {
  const char* file;
  EffectParameterSetter setter;
};

// The colour of its one lasting effect; black for several.
std::optional<Colour> GetDebuffColour(const OBJ_DEF& ship) {
  const std::pair<bool, Colour> debuffs[] = {
      {std::ranges::any_of(ship.sectionWeakness, [](u8 rounds) { return rounds != 0; }), {0.5f, 0, 0, 1}},
      {ship.moveDrainRounds != 0, {1, 1, 1, 1}},
      {ship.accuracyDrainRounds != 0, {0, 0.5f, 0, 1}},
      {ship.armourDrainRounds != 0, {1, 0.5f, 0, 1}},
      {ship.evasionDrainRounds != 0, {0, 0.5f, 0.5f, 1}},
      {ship.powerDrainRounds != 0, {0, 0.5f, 1, 1}},
      {ship.armourDrainBRounds != 0, {0, 1, 1, 1}}};
  std::optional<Colour> found;
  for (const auto& [present, colour] : debuffs) {
    if (present) found = found ? Colour{0, 0, 0, 1} : colour;
  }
  return found;
}

bool IsStealthy(const OBJ_DEF& ship) {
  int slot = -1;
  return FindOperationalSlotType15(slot, ship);
}

bool IsHighlighted(u32 id, const OBJ_DEF& ship) {
  const u32 taskForce = sectorScreen.listsHoverTaskForce;
  return id == sectorScreen.sectorHoverShip || (taskForce && taskForce == ship.taskForceId);
}

// Empty for an object that is drawn as it is.
std::vector<Pass> ChoosePasses(u32 id, const OBJ_DEF& ship, const Colour& colour, float progress) {
  std::vector<Pass> passes;
  if (const auto debuff = GetDebuffColour(ship)) passes.push_back({shipShader, DebuffEffectParams{*debuff, 1}});
  if (ship.artRace != noArtRace && ship.artRace != ship.owner) {
    passes.push_back({shipShader, CapturedEffectParams{ship.owner}});
  }
  if (IsStealthy(ship)) passes.push_back({shipShader, StealthSetter{}});
  if (progress > FloatEpsilon && progress < 1) {
    passes.push_back({shipShader, JumpDriveEffectParams{colour, progress}});
  } else if (IsHighlighted(id, ship)) {
    passes.push_back({shipShader, HoverEffectParams{colour, GetHoverColour(id)}});
  } else if (!passes.empty()) {
    passes.push_back({baseSprite, MaterialColorSetter{colour}});
  }
  if (!passes.empty()) passes.insert(passes.begin(), {baseSprite, WhiteMaterialSetter{}});
  return passes;
}

void RunThrusters(u32 id, const OBJ_DEF& ship, const ShipSprite& sprite, Vector2 scale, bool moving) {
  int slot = -1;
  if (FindOperationalSlotType14(slot, ship) || IsStealthy(ship)) return;
  CountdownTimer& timer = GetObjectExtension(id).pulseTimer;
  timer.Update(float(frameSeconds));
  if (timer.remaining > FloatEpsilon) return;
  timer.remaining = timer.duration = 0.05f;
  const Vector2 origin{sprite.viewCorner.x + float(sectorState.scrollX * viewPixelsPerUnit),
                       sprite.viewCorner.y + float(sectorState.scrollY * viewPixelsPerUnit)};
  EmitShipThrusters(id, sprite.picture.source, origin, scale, moving, sprite.colour);
}

// The field is stretched over a wide screen, but a picture is not: it stays centred on its stretched place.
Vector2 FindPixelCorner(const ShipSprite& sprite) {
  return ViewToScreenPoint(sprite.viewCorner + sprite.size * 0.5f) - sprite.size * (float(backBufferHeight) / 768 / 2);
}

}  // namespace

void ApplyShipEffects(u32 objectId, const ShipSprite& sprite, float progress, bool moving) {
  const OBJ_DEF& ship = *FindObject(objectId);
  const auto& [texture, source] = sprite.picture;
  const Vector2 scale{sprite.size.x / float(source.right - source.left),
                      sprite.size.y / float(source.bottom - source.top)};
  RunThrusters(objectId, ship, sprite, scale, moving);
  if (!IsStealthy(ship)) {
    DrawShipLight(objectId, sprite.viewCorner + sprite.size * 0.5f, sprite.colour.a,
                  sector_layout::field_layer::shipLight);
  }

  RenderBatch& batch = *pAsh->sectorBatch;
  const Vector2 at = FindPixelCorner(sprite);
  std::vector<Pass> passes = ChoosePasses(objectId, ship, sprite.colour, progress);
  if (passes.empty()) {
    batch.AddSprite(
        at.x, at.y, texture,
        {.source = source, .scale = scale, .colour = sprite.colour, .layer = sprite.layer, .screenRelative = true});
    return;
  }
  const auto entry = batch.AddSpriteListMultiEffect(texture, source, at.x, at.y, scale, 0, sprite.colour, sprite.layer);
  entry->SetFinalEffect(passes.back().file, std::move(passes.back().setter));
  passes.pop_back();
  for (Pass& pass : passes) {
    entry->effects.push_back(pAsh->GetEffect(pass.file));
    entry->setParameters.push_back(std::move(pass.setter));
  }
}

void CapturedEffectParams::operator()(Effect& effect) const {
  const Colour race = quorvex_helpers::GetRaceColour(int(owner));
  const auto byte = [](float channel) { return std::round(std::clamp(channel, 0.0f, 1.0f) * 255) / 255; };
  effect.SetColour("capturedColor", {byte(race.r), byte(race.g), byte(race.b), 1});
  effect.SetFloat("gTime", GetEffectTime());
  effect.SetTechnique("Captured");
}

void HoverEffectParams::operator()(Effect& effect) const {
  effect.SetColour("hoverColor", hoverColour);
  effect.SetColour("materialColor", colour);
  effect.SetFloat("gTime", GetEffectTime());
  effect.SetTechnique("Hover");
}

Colour GetHoverColour(u32 objectId) {
  constexpr Colour white{1, 1, 1, 1}, green{0, 1, 0, 1}, red{1, 0, 0, 1}, yellow{1, 1, 0, 1};
  constexpr Colour byRelation[] = {white, white, green, green, yellow, red, red, red};
  const auto colourOf = [&](int relation) {
    return byRelation[std::clamp<int>(relation, 0, std::size(byRelation) - 1)];
  };

  const OBJ_DEF* object = FindObject(objectId);
  const CRace* player = FindRace(GetPlayerId());
  if (!object || !player) return white;
  const int relation = ToNumber(quorvex_helpers::GetPlayersRelationTo(int(object->owner), objectId));
  const i32 tolerance = object->owner < raceSlots ? player->tolerance[object->owner] : 0;
  const Colour from = colourOf(relation), to = colourOf(relation + Sign(float(tolerance)));
  const float way = std::clamp(float(tolerance + 20) / 40, 0.0f, 1.0f);
  return {std::lerp(from.r, to.r, way), std::lerp(from.g, to.g, way), std::lerp(from.b, to.b, way), 1};
}
