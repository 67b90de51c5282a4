// How each weapon's fire looks on each mount: one table, and the few kinds of picture that its rows choose from.
// Lengths are view pixels. A shot has two phases, flight and impact, each counted in steps of 10 ms.
#pragma once

#include <span>
#include <variant>

#include "combat_fx/Canvas.h"
#include "combat_fx/ParticleManager.h"
#include "data/codes/Weapons.h"

// How the distance becomes a number of cells, of which a shot crosses one a step.
enum class Travel { Cells, CellsAtLeastOne, CellsLessOne };

// The glitter where a beam burns a hull: in round k, k spots, each darker than the one before.
struct Sparkle {
  enum class Size { Round, Index, Sliver };  // a sliver is as wide as its index and as high as its round
  int rounds = 0;
  Tint first = {}, step = {};
  Size size = Size::Round;
  bool jitters = false;
};

// At a muzzle: four points round it, spots, and a point in the middle.
struct Flare {
  Tint corners = {0, 0, 0, 0};
  Nest spots = {};
  Tint centre = {0, 0, 0, 0};
};

// --- Things that fly, and strike

struct Dash {
  Tint core, halo;
};

struct Pellets {};

// A core in a fan of lines, perhaps with a ball of fire for a head.
struct Bolt {
  int startCell, length;
  bool fanMeetsAtHead;  // else at the tail
  Tint core;
  int fanLines;
  float fanAlpha;
  Tint fanStep;  // from line to line
  Nest fireball = {};
  float whitePoint = 0;  // its alpha
};

struct Torpedo {
  Tint sides, core;
  Nest glow;
};

// --- Beams

// Grows to the target, and then draws its tail in after it.
struct Stream {
  enum class Beads { None, Trail, String };
  Nest muzzleGlow = {};
  Flare flightFlare = {};
  int cores = 0;
  Tint core = {};
  Tint (*impactCore)(int step) = nullptr;
  Tint halo = {};
  bool haloFans = false;                // in the impact
  int leastPellet = 1, mostPellet = 0;  // radii
  float impactPelletAlpha = 1;
  Beads beads = Beads::None;
  Sparkle sparkle = {};
  bool holds = false;  // it stays on the muzzle to the end
  Flare impactFlare = {};
};

// One of the lines that lie side by side in a beam. It loses a percent in so many steps; 0: it stays.
struct BeamLine {
  int shift, percent, stepsPerLoss;
};

// What beams that stand from their first frame are made of.
struct Beam {
  Nest muzzleGlow = {};
  Tint colour = {};
  std::span<const BeamLine> lines = {};
  Tint sparks = {};
  float sparkRadius = 0;  // 0: none
  Flare flare = {};
  Sparkle sparkle = {};
};

// Is there at once, and fades.
struct Flash {
  Beam beam;
  Tint muzzleMark = {0, 0, 0, 0};
  bool spreads = true;  // each shot ends as far from the target as its muzzle is from the firing point
  bool sparksFromMuzzles = false, flareAtFiringPoint = false;
  bool hurries = false;  // a step more each frame
  bool pulses = false;   // hung with flickering rings, for one step a cell
};

// Stands in both phases, while rings run out along it.
struct RingedBeam {
  Beam beam;
  bool isDevice;  // four beams whatever the shots; else the heavy pulse, whose impact counts frames
};

// Its far end swings across the target.
struct Sweep {
  Beam beam;
};

enum class BombColours { Fusion, Neutron, Quasar, Shuttles };
struct Bombs {
  BombColours colours;
};

// What winds round a beam, and shapes the head of what flies: a weapon is known by it as well as by its colour.
enum class Weave { Plain, Spray, Arcs, Shards, Waves, Helix, Flames, Beads, Rings };

struct FirePattern {
  WeaponTech weapon = WeaponTech::None;
  Mount mount = Mount::Special;  // Special: any
  Travel travel = Travel::Cells;
  SparkKind spark = SparkKind::Orange;  // thrown back from a hull
  Tint aura;                            // the light that it sheds
  Weave weave = Weave::Plain;
  std::variant<Dash, Pellets, Bolt, Torpedo, Stream, Flash, RingedBeam, Sweep, Bombs> picture;
};

std::span<const FirePattern> GetFirePatterns();
// Null for a weapon whose fire isn't seen. A mount above Heavy is heavy.
const FirePattern* FindFirePattern(WeaponTech weapon, Mount mount);
