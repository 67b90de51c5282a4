// The fire of weapons whose shots fly to the target and strike it.
#include <algorithm>

#include "combat_fx/Volley.h"

namespace {

float GetFlown(const Volley& volley) {
  return Volley::cell * float(volley.step + 1);
}

bool EndFlight(Volley& volley) {
  constexpr int flashSteps = 8;
  volley.MuzzleLight(volley.Fading(flashSteps));
  return volley.EndFlight(volley.cells);
}

// Nothing of the shots is seen any more. Many small ones burst twice; those that come in a swarm, apart.
bool Strike(Volley& volley, int reach) {
  const Vector2 at = volley.FarEnd(reach);
  const bool areTorpedoes = std::holds_alternative<Torpedo>(volley.pattern.picture);
  volley.ShieldGlow(volley.step);
  volley.ImpactLight(at, volley.Fading(Volley::strikeSteps));
  volley.ImpactBurst(at);
  if (volley.shots >= 4 && (areTorpedoes || volley.pattern.mount == Mount::Light)) {
    const bool isSwarm = areTorpedoes || volley.shooter.shipType == ShipType::Squadron;
    volley.ImpactBurst(isSwarm ? at + volley.GetTargetCells() * (volley.scatter.Coin() ? 1 : -1) : at);
  }
  return volley.EndImpact(Volley::strikeSteps);
}

void DrawBolt(Volley& volley, const Bolt& bolt, Vector2 tail) {
  const Vector2 head = volley.Along(tail, float(bolt.length)), innerHead = volley.Along(head, -1);
  for (int line = 0; line < bolt.fanLines; ++line) {
    const Tint tint = bolt.core.Darker(bolt.fanStep, line).With(bolt.fanAlpha - bolt.fanStep.alpha * float(line));
    for (const int side : {1, -1}) {
      const Vector2 shift = volley.across * float(side * (line + 1));
      volley.canvas.Line(bolt.fanMeetsAtHead ? tail + shift : tail, bolt.fanMeetsAtHead ? head : head + shift, tint);
    }
  }
  volley.canvas.Line(volley.Along(tail, 1), innerHead, bolt.core);
  volley.canvas.Spots(innerHead, bolt.fireball);
  volley.canvas.Point(innerHead, whiteTint.With(bolt.whitePoint));
  volley.TrailLight(volley.Along(head, -3), 3 * float(bolt.length));
}

Tint GetBombColour(BombColours colours, int layer) {
  const int pale = 255 - 75 * layer;
  const Tint tints[] = {{255, pale, pale}, {pale, 255, pale}, {148, 255, 255}, {pale, pale, 255}};
  return tints[int(colours)];
}

constexpr float bombStep = 4;

void DrawBomb(Volley& volley, BombColours colours, Vector2 at) {
  constexpr float alpha = 0.6f;
  volley.canvas.Shine(Light::Trail, volley.Along(at, -44), volley.Along(at, 5), 8, volley.pattern.aura.With(alpha));
  volley.canvas.Shine(Light::Glow, at, 22, volley.pattern.aura.With(alpha));
  volley.canvas.Shine(Light::Hoop, at, 10, volley.pattern.aura);
  for (int layer = 0; layer < 3; ++layer) {
    volley.canvas.Spot(at, float(layer + 3), float(layer), GetBombColour(colours, layer).With(alpha));
    volley.canvas.Spot(at + Vector2{volley.direction.x >= 0 ? 1.0f : -1.0f, 0}, float(layer + 1),
                       whiteTint.With(alpha));
  }
}

}  // namespace

bool Draw(Volley& volley, const Dash& dash) {
  if (!volley.inFlight) return Strike(volley, volley.cells);
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 tail = volley.Along(volley.Muzzle(shot), GetFlown(volley)), head = volley.Along(tail, 10);
    volley.canvas.Line(tail, head, dash.core);
    volley.ParallelHalo(tail, head, 1, dash.halo);
    volley.TrailLight(volley.Along(head, -3), 40);
  }
  return EndFlight(volley);
}

bool Draw(Volley& volley, const Pellets&) {
  if (!volley.inFlight) return Strike(volley, volley.cells);
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 last = volley.Along(volley.Muzzle(shot), GetFlown(volley));
    for (const int ahead : {0, 1, 3, 6, 10}) volley.Pellet(volley.Along(last, float(ahead)), 0, 2, 1);
    volley.TrailLight(volley.Along(last, 5), 24);
  }
  return EndFlight(volley);
}

bool Draw(Volley& volley, const Bolt& bolt) {
  if (!volley.inFlight) return Strike(volley, volley.cells + 1);
  for (int shot = 0; shot < volley.shots; ++shot) {
    DrawBolt(volley, bolt, volley.Along(volley.Muzzle(shot), Volley::cell * float(volley.step + bolt.startCell)));
  }
  return EndFlight(volley);
}

bool Draw(Volley& volley, const Torpedo& torpedo) {
  if (!volley.inFlight) return Strike(volley, volley.cells);
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 tail = volley.Along(volley.from + Volley::Formation(shot), GetFlown(volley));
    const Vector2 middle = volley.Along(tail, 4), head = volley.Along(tail, 8);
    for (const int side : {1, -1}) volley.Line(tail, head, side, torpedo.sides);
    volley.canvas.Line(tail, middle, torpedo.core);
    volley.canvas.Line(middle, head, torpedo.core.With(0.5f));
    volley.canvas.Spots(middle, torpedo.glow);
    volley.TrailLight(middle, 70);
    volley.canvas.Shine(Light::Star, middle, volley.scatter.Between(24, 32), volley.pattern.aura);
  }
  return EndFlight(volley);
}

// Bombs look the same whether they hit or miss.
bool Draw(Volley& volley, const Bombs& bombs) {
  const int steps = volley.LessShield(int(volley.distance / bombStep));
  if (volley.inFlight) {
    for (int shot = 0; shot < volley.shots; ++shot) {
      const Vector2 place =
          volley.Along(volley.from + Volley::Formation(shot), bombStep * float(volley.step) + Volley::cell);
      DrawBomb(volley, bombs.colours, place + volley.scatter.Jitter(2));
    }
    return volley.EndFlight(steps);
  }
  if (volley.onShield) {
    const Vector2 stop = volley.Along(volley.from, bombStep * float(steps) + 12);
    volley.ShieldGlow(volley.step);
    volley.ImpactLight(stop, volley.Fading(Volley::strikeSteps));
    volley.EmitEffect(stop, EffectKind::ShieldFlash);
    return volley.EndImpact(Volley::strikeSteps);
  }
  const Vector2 jitter = volley.shots > 1 ? volley.scatter.Jitter(20) : Vector2{};
  volley.EmitEffect(volley.to + Volley::Formation(volley.step) + jitter, EffectKind::Puff);
  return volley.EndImpact(volley.shots);
}
