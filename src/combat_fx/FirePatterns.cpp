#include "combat_fx/FirePatterns.h"

#include <algorithm>

namespace {

using enum WeaponTech;
using enum Travel;
using enum SparkKind;
using enum Weave;
constexpr Mount light = Mount::Light, regular = Mount::Regular, heavy = Mount::Heavy, any = Mount::Special;

constexpr float faint = 25 / 255.0f, half = 0.5f;

constexpr Nest MuzzleGlow(Tint innermost, Tint step, int count = 5) {
  return {count, innermost.With(faint), step.With(0)};
}
constexpr Nest FlareSpots(int count, Tint colour) {
  return {count, colour.With(half), {0, 0, 0, 0.05f}};
}
constexpr Tint Fainter(float alpha) {
  return {0, 0, 0, alpha};
}

// --- Laser, neutron and ion

constexpr Tint red = {255, 0, 0}, laserHalo = {255, 100, 100, 0.4f}, laserGlint = {255, 125, 125};
constexpr Tint green = {0, 255, 0}, ionHalo = {100, 255, 100, 0.4f}, lessGreen = {0, 50, 0};
constexpr Tint laserAura = {255, 40, 25}, neutronAura = {130, 255, 30}, ionAura = {20, 255, 150};
constexpr Nest whiteGlow = MuzzleGlow(whiteTint, {50, 50, 50});
constexpr Sparkle ionSparkle = {2, green, lessGreen, Sparkle::Size::Round, true};

Tint HeatLaser(int step) {
  return {255, 25 * step % 256, 25 * step % 256};
}
Tint HeatHeavyLaser(int step) {
  return HeatLaser(std::min(step, 4));
}
Tint HeatIons(int step) {
  return {(256 - step % 256) % 256, 255, 25 * step % 256};
}

// clang-format off
constexpr Stream laser = {
    .flightFlare = {laserGlint, FlareSpots(5, red), whiteTint},
    .cores = 1, .core = red, .impactCore = HeatLaser, .halo = laserHalo, .haloFans = true};
constexpr Stream heavyLaser = {
    .muzzleGlow = MuzzleGlow(whiteTint, {0, 50, 50}), .flightFlare = {laserGlint, {10, red}, whiteTint},
    .cores = 2, .core = red, .impactCore = HeatHeavyLaser, .halo = laserHalo,
    .sparkle = {4, {255, 255, 0}, lessGreen, Sparkle::Size::Index},
    .holds = true, .impactFlare = {laserGlint, FlareSpots(10, red), whiteTint}};
constexpr Stream neutrons = {
    .muzzleGlow = whiteGlow, .halo = green.With(0.2f), .mostPellet = 2,
    .sparkle = {2, green, lessGreen, Sparkle::Size::Sliver, true}};
constexpr Stream heavyNeutrons = {
    .muzzleGlow = MuzzleGlow({50, 255, 50}, lessGreen), .halo = green.With(0.4f), .mostPellet = 5,
    .impactPelletAlpha = 0.8f, .sparkle = {2, green, lessGreen}};
constexpr Stream ions = {
    .muzzleGlow = whiteGlow, .cores = 1, .core = green, .impactCore = HeatIons, .halo = ionHalo, .haloFans = true,
    .beads = Stream::Beads::Trail, .sparkle = ionSparkle};
constexpr Stream heavyIons = {
    .muzzleGlow = whiteGlow, .cores = 2, .core = green, .impactCore = HeatIons, .halo = ionHalo,
    .beads = Stream::Beads::String, .sparkle = ionSparkle};

// --- Bolts and torpedoes

constexpr Tint crystal = {178, 208, 255}, plasma = {255, 100, 0}, antimatter = {255, 100, 150}, pulse = {159, 183, 191};
constexpr Tint crystalAura = {90, 160, 255}, plasmaAura = {255, 110, 20}, antimatterAura = {255, 70, 170};
constexpr Tint coolerPlasma = {20, 20, 0, 0}, coolerAntimatter = {20, 20, 20, 0}, torpedoRim = {10, 10, 10, 0.03f};

constexpr Torpedo protonTorpedo = {{255, 150, 100, 0.24f}, {255, 170, 100}, {15, {255, 200, 150, half}, torpedoRim}};
constexpr Torpedo antimatterTorpedo = {{255, 170, 200, 0.24f}, {255, 170, 200}, {15, {255, 210, 210, half}, torpedoRim}};

// --- Photon disruptor and particle cannon

constexpr BeamLine thinLines[] = {{0, 40, 2}, {1, 20, 2}, {-1, 20, 2}};
constexpr BeamLine photonLines[] = {{0, 90, 2}, {1, 70, 1}, {-1, 70, 1}};
constexpr BeamLine particleLines[] = {{0, 50, 2}, {1, 50, 2}, {-1, 50, 2}};
constexpr BeamLine heavyPhotonLines[] = {
    {0, 80, 2}, {3, 40, 1}, {-3, 40, 1}, {1, 60, 1}, {-1, 60, 1}, {2, 60, 1}, {-2, 60, 1}};
constexpr BeamLine heavyParticleLines[] = {
    {0, 40, 2}, {3, 40, 1}, {-3, 40, 1}, {1, 40, 1}, {-1, 40, 1}, {2, 40, 1}, {-2, 40, 1}};

constexpr Tint photon = {212, 128, 254}, purple = {128, 0, 128}, magenta = {255, 0, 255}, photonAura = {160, 60, 255};
constexpr Tint particle = {254, 254, 0}, olive = {128, 128, 0}, yellow = {255, 255, 0}, particleAura = {255, 210, 30};
constexpr Tint paleYellow = {255, 255, 125, half}, particleSparks = {214, 216, 0};
constexpr Nest photonGlow = MuzzleGlow(purple, {25, 0, 25});
constexpr Sparkle photonSparkle = {4, magenta, {50, 0, 50}}, particleSparkle = {4, yellow, {50, 50, 0}};

constexpr Flash lightPhotons = {
    .beam = {{}, photon, thinLines, {}, 0, {purple, FlareSpots(2, purple), magenta}, {1, magenta}},
    .muzzleMark = purple, .spreads = false};
constexpr Flash photons = {
    .beam = {photonGlow, photon, photonLines, {142, 128, 216}, 2, {purple, FlareSpots(6, purple), magenta},
             photonSparkle},
    .hurries = true};
constexpr Flash heavyPhotons = {
    .beam = {photonGlow, photon, heavyPhotonLines, {242, 128, 216}, 4, {purple, FlareSpots(10, purple), magenta},
             photonSparkle}};
constexpr Flash lightParticles = {
    .beam = {{}, particle, thinLines, {}, 0, {{128, 128, 128, half}, FlareSpots(3, olive), whiteTint.With(half)},
             {1, yellow}},
    .muzzleMark = yellow, .spreads = false};
constexpr Flash particles = {
    .beam = {MuzzleGlow(yellow, {50, 50, 0}), particle, particleLines, particleSparks, 2,
             {paleYellow, FlareSpots(6, olive), whiteTint.With(half)}, particleSparkle},
    .sparksFromMuzzles = true, .flareAtFiringPoint = true};
constexpr Flash heavyParticles = {
    .beam = {{5, yellow, {50, 50, 0, 0}}, particle, heavyParticleLines, particleSparks, 4,
             {paleYellow, FlareSpots(10, olive), paleYellow}, particleSparkle}};

// --- Neutrino cannon

constexpr BeamLine neutrinoLines[] = {{-1, 30, 0}, {0, 100, 0}, {1, 30, 0}};
constexpr BeamLine heavyNeutrinoLines[] = {{-1, 60, 0}, {0, 100, 0}, {1, 60, 0}};
constexpr Tint neutrino = {241, 62, 135}, neutrinoSparks = {167, 66, 251}, neutrinoAura = {240, 40, 130};
constexpr Nest neutrinoGlow = MuzzleGlow({255, 128, 255}, {50, 25, 50});

constexpr Sweep neutrinos = {{neutrinoGlow, neutrino, neutrinoLines, neutrinoSparks.With(0.8f), 2}};
constexpr Sweep heavyNeutrinos = {{neutrinoGlow, neutrino, heavyNeutrinoLines, neutrinoSparks, 4}};

// --- Pulse cannon and Eremai device

constexpr BeamLine pulseLines[] = {{0, 100, 0}, {1, 40, 1}, {-1, 40, 1}};
constexpr BeamLine ringedLines[] = {
    {0, 100, 0}, {1, 100, 0}, {0, 40, 2}, {3, 40, 1}, {-3, 40, 1}, {1, 40, 1}, {-1, 40, 1}, {2, 40, 1}, {-2, 40, 1}};
constexpr Tint pulseBeam = {214, 200, 254}, pulseGlow = {205, 205, 255}, pulseFlare = {128, 128, 255};
constexpr Tint paleBlue = {200, 200, 255}, blue = {0, 0, 255}, lessBlue = {0, 0, 50}, pulseAura = {110, 120, 255};
constexpr Tint eremai = {128, 255, 128}, eremaiAura = {70, 255, 110};

constexpr Flash pulses = {
    .beam = {MuzzleGlow(pulseGlow, {50, 50, 50}, 3), pulseBeam, pulseLines, {}, 0,
             {paleBlue, FlareSpots(5, pulseFlare), whiteTint}, {2, blue.With(half), lessBlue}},
    .pulses = true};
constexpr RingedBeam heavyPulses = {
    .beam = {MuzzleGlow(pulseGlow, {50, 50, 50}), pulseBeam, ringedLines, {214, 216, 255}, 4,
             {paleBlue, FlareSpots(10, pulseFlare), whiteTint}, {2, blue, lessBlue}},
    .isDevice = false};
constexpr RingedBeam device = {
    .beam = {MuzzleGlow({205, 255, 205}, {50, 50, 50}), eremai, ringedLines, {214, 255, 216}, 4,
             {paleBlue, FlareSpots(10, eremai), whiteTint}, {2, green, lessGreen}},
    .isDevice = true};

constexpr FirePattern patterns[] = {
    {LaserCannon, light, CellsAtLeastOne, Orange, laserAura, Plain, Dash{red, laserHalo}},
    {LaserCannon, regular, CellsAtLeastOne, Orange, laserAura, Plain, laser},
    {LaserCannon, heavy, CellsAtLeastOne, Orange, laserAura, Plain, heavyLaser},
    {NeutronStreamer, light, CellsAtLeastOne, Green, neutronAura, Spray, Pellets{}},
    {NeutronStreamer, regular, CellsAtLeastOne, Green, neutronAura, Spray, neutrons},
    {NeutronStreamer, heavy, CellsAtLeastOne, Green, neutronAura, Spray, heavyNeutrons},
    {IonCannon, light, CellsAtLeastOne, Green, ionAura, Arcs, Dash{green, ionHalo}},
    {IonCannon, regular, CellsAtLeastOne, Green, ionAura, Arcs, ions},
    {IonCannon, heavy, CellsAtLeastOne, Green, ionAura, Arcs, heavyIons},
    {CrystalCannon, light, CellsLessOne, Orange, crystalAura, Shards, Bolt{0, 20, true, crystal, 4, 0.2f, Fainter(0.05f)}},
    {CrystalCannon, regular, CellsLessOne, Orange, crystalAura, Shards, Bolt{0, 40, true, crystal, 4, 0.4f, Fainter(0.1f)}},
    {CrystalCannon, heavy, CellsLessOne, Orange, crystalAura, Shards, Bolt{0, 40, true, crystal, 8, 0.8f, Fainter(0.1f)}},
    {PhotonDisruptor, light, Cells, Violet, photonAura, Waves, lightPhotons},
    {PhotonDisruptor, regular, Cells, Violet, photonAura, Waves, photons},
    {PhotonDisruptor, heavy, Cells, Violet, photonAura, Waves, heavyPhotons},
    {NeutrinoCannon, light, CellsAtLeastOne, Violet, neutrinoAura, Helix, Dash{neutrino, neutrino.With(0.4f)}},
    {NeutrinoCannon, regular, Cells, Orange, neutrinoAura, Helix, neutrinos},
    {NeutrinoCannon, heavy, Cells, Orange, neutrinoAura, Helix, heavyNeutrinos},
    {PlasmaCannon, light, CellsLessOne, Orange, plasmaAura, Flames, Bolt{1, 10, false, plasma, 2, 0.3f, Fainter(0.1f)}},
    {PlasmaCannon, regular, CellsLessOne, Orange, plasmaAura, Flames,
     Bolt{0, 20, false, plasma, 2, 1, coolerPlasma.With(0.2f), {3, plasma, coolerPlasma}, half}},
    {PlasmaCannon, heavy, CellsLessOne, Orange, plasmaAura, Flames,
     Bolt{0, 20, false, plasma, 5, 1, coolerPlasma.With(0.1f), {5, plasma, coolerPlasma}, 1}},
    {ParticleCannon, light, CellsAtLeastOne, Orange, particleAura, Beads, lightParticles},
    {ParticleCannon, regular, CellsAtLeastOne, Orange, particleAura, Beads, particles},
    {ParticleCannon, heavy, CellsAtLeastOne, Orange, particleAura, Beads, heavyParticles},
    {PulseCannon, light, CellsLessOne, Orange, pulseAura, Rings, Bolt{1, 10, false, pulse, 2, 0.6f, Fainter(0.2f)}},
    {PulseCannon, regular, CellsAtLeastOne, Orange, pulseAura, Rings, pulses},
    {PulseCannon, heavy, CellsAtLeastOne, Orange, pulseAura, Rings, heavyPulses},
    {AntimatterBoltCannon, light, CellsLessOne, Orange, antimatterAura, Rings,
     Bolt{1, 10, false, antimatter, 2, 0.3f, Fainter(0.1f)}},
    {AntimatterBoltCannon, regular, CellsLessOne, Orange, antimatterAura, Rings,
     Bolt{0, 20, false, antimatter, 2, 1, Fainter(0.1f)}},
    {AntimatterBoltCannon, heavy, CellsLessOne, Orange, antimatterAura, Rings,
     Bolt{0, 20, false, antimatter, 5, 1, Fainter(0.1f), {5, antimatter, coolerAntimatter}, half}},
    {ProtonTorpedoes, any, Cells, Orange, {255, 130, 40}, Flames, protonTorpedo},
    {AntimatterTorpedoes, any, CellsAtLeastOne, Orange, {230, 70, 255}, Rings, antimatterTorpedo},
    {FusionBomb, any, Cells, Orange, {255, 90, 60}, Plain, Bombs{BombColours::Fusion}},
    {NeutronBomb, any, Cells, Orange, {90, 255, 90}, Plain, Bombs{BombColours::Neutron}},
    {QuasarBomb, any, Cells, Orange, {80, 230, 255}, Plain, Bombs{BombColours::Quasar}},
    {EremaiDevice, any, CellsAtLeastOne, Green, eremaiAura, Helix, device},
};
// clang-format on

}  // namespace

std::span<const FirePattern> GetFirePatterns() {
  return patterns;
}

const FirePattern* FindFirePattern(WeaponTech weapon, Mount mount) {
  const FirePattern* found = std::ranges::find_if(patterns, [&](const FirePattern& pattern) {
    return pattern.weapon == weapon && (pattern.mount == any || pattern.mount == std::min(mount, heavy));
  });
  return found != std::end(patterns) ? found : nullptr;
}
