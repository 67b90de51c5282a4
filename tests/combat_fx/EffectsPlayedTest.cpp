// The effects on the real sector screen: that every weapon shows, and what a great battle costs.
#include <ctime>

#include "combat_fx/Destruction.h"
#include "combat_fx/Missiles.h"
#include "combat_fx/Particles.h"
#include "combat_fx/Range.h"

namespace {

// The action runs before each of the frames, sixty a second, on the game's thread. The last one may be kept as a
// picture.
void ForFrames(GamePlayer& player, int frames, const std::string& picture, const std::function<void()>& action) {
  InitAppSignals().frameMove.Connect(&action, [&](float) {
    frameSeconds = 1.0 / 60;
    action();
  });
  player.Frames(frames);
  if (!picture.empty()) player.Screenshot(picture);
  InitAppSignals().frameMove.Disconnect(&action);
}

// Three mounts side by side, and a weapon a row.
void LineUpAllWeapons(Range& range) {
  range.Clear(3.6f);
  int place = 0;
  for (const FirePattern& pattern : GetFirePatterns()) {
    const IntPoint cell = {-8 + place % 3 * 28, -6 + place / 3 * 7 / 2};
    ++place;
    const u32 ship = range.Add(4, ShipType::Scout, cell, 8);
    range.Arm(ship, range.Add(4, ShipType::Transport, {cell.x + (place % 3 ? 20 : 15), cell.y + 1}, 0), pattern, 1);
  }
}

// In the middle of its flight or of its impact.
void StopShot(Range::Gunner& gunner, const std::string& sheet) {
  const OBJ_DEF& ship = *FindObject(gunner.ship);
  const auto& picture = FindFirePattern(ship.weaponComponent[0], ship.weaponMount[0])->picture;
  const bool flies =
      sheet == "flight" && !std::holds_alternative<Flash>(picture) && !std::holds_alternative<Sweep>(picture);
  gunner.phase = flies ? FireStep::Flight : FireStep::Impact;
  gunner.step = std::holds_alternative<Bombs>(picture) ? flies * 40 : std::holds_alternative<Sweep>(picture) ? 18 : 10;
  gunner.meetsShield = sheet == "shield";
}

std::size_t CountDrawnQuads() {
  std::size_t count = 0;
  for (const auto& [key, layer] : pAsh->effectsBatch->layers) {
    for (const auto& group : layer.quadGroups) count += group.quads.size();
  }
  return count;
}

void ExpectEachPatternToShow(Range& range, const std::string& sheet) {
  for (const FirePattern& pattern : GetFirePatterns()) {
    range.Clear(3.6f);
    const u32 ship = range.Add(4, ShipType::Scout, {10, 10}, 8);
    range.Arm(ship, range.Add(4, ShipType::Transport, {25, 11}, 0), pattern, 1);
    StopShot(range.gunners[0], sheet);
    pAsh->effectsBatch->Clear();
    ClearParticles();
    range.Fire();
    EXPECT_GT(CountDrawnQuads() + battleParticles.effectParticles.GetParticles().size(), 0u)
        << sheet << " of weapon " << int(pattern.weapon) << " on mount " << int(pattern.mount);
  }
  pAsh->effectsBatch->Clear();
}

void ShowAllWeapons(GamePlayer& player, Range& range, const std::string& size) {
  for (const std::string sheet : {"flight", "hull", "shield"}) {
    player.Run([&] {
      ExpectEachPatternToShow(range, sheet);
      ClearParticles();
      LineUpAllWeapons(range);
    });
    ForFrames(player, 12, sheet + size, [&] {
      for (Range::Gunner& gunner : range.gunners) StopShot(gunner, sheet);
      range.Fire();
    });
  }
}

// From near: full volleys, missiles and the end of ships.
void ShowVolleys(GamePlayer& player, Range& range, const std::string& size) {
  using enum WeaponTech;
  u32 doomed[2] = {}, missile = 0;
  player.Run([&] {
    range.Clear(6);
    ClearParticles();
    int row = 0;
    for (const WeaponTech weapon : {LaserCannon, IonCannon, ProtonTorpedoes, ParticleCannon}) {
      const u32 ship = range.Add(row, ShipType::Cruiser, {10, 8 + row * 7}, 8);
      range.Arm(ship, range.Add(row + 3, ShipType::Cruiser, {33, 10 + row * 7}, 0),
                *FindFirePattern(weapon, Mount::Heavy), 5);
      range.gunners.back().meetsShield = row++ == 0;
    }
    missile = range.gunners[0].target;
    doomed[0] = range.Add(4, ShipType::Mothership, {48, 14}, 2);
    doomed[1] = range.Add(4, ShipType::Scout, {50, 28}, 2);
  });
  player.Run([&] {
    for (const u32 id : doomed) {
      CreateShipExplosion(id);
      FindObject(id)->locked = 1;
    }
  });
  for (int picture = 0; picture < 4; ++picture) {
    ForFrames(player, 6 + picture * picture * 4, "volleys" + std::to_string(picture) + size, [&] {
      range.Fire();
      for (const WeaponTech weapon : {NuclearMissiles, NeutronMissiles, PulsarMissiles}) {
        FindObject(missile)->weaponComponent[0] = weapon;
        FindObject(missile)->weaponShots[0] = 3;
        EXPECT_TRUE(DrawMissile(missile, {450 + 80 * float(int(weapon) - int(NuclearMissiles)), 520}, u32(picture)));
      }
    });
  }
}

// The hit test doesn't find the player's ships during an attack; a sweeping beam has to.
void SweepOverPlayer(Range& range) {
  range.Clear(3.6f);
  const u32 ship = range.Add(0, ShipType::Scout, {10, 10}, 8);
  range.Arm(ship, range.Add(int(pAsh->playerRaceId), ShipType::Transport, {25, 11}, 0),
            *FindFirePattern(WeaponTech::NeutrinoCannon, Mount::Heavy), 1);
  const ActionMode mode = std::exchange(combatAction.actionMode, ActionMode::Attack);
  pAsh->SetOwnView(false);
  for (const int step : {0, 20}) {
    ClearParticles();
    range.gunners[0].phase = FireStep::Impact;
    range.gunners[0].step = step;
    range.Fire();
    EXPECT_EQ(battleParticles.effectParticles.GetParticles().size(), step ? 1u : 0u);
  }
  combatAction.actionMode = mode;
  pAsh->SetOwnView(true);
}

TEST(ShownEffects, EveryWeaponOnEveryMount) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    PreparePlayer("gunner", width, height);
    EXPECT_EQ(RunGame("gunner",
                      [size = "-" + std::to_string(width)](GamePlayer& player) {
                        Range range(player);
                        ShowAllWeapons(player, range, size);
                        ShowVolleys(player, range, size);
                        player.Run([&] { SweepOverPlayer(range); });
                      }),
              0);
  }
}

double GetThreadMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// A card's driver hands out the same memory for vertices again and again. The idle one would have the system map fresh
// pages for every frame, which takes longer than all the rest. The game still writes all of it.
void KeepVertexMemory() {
  static std::vector<char> memory;
  epoxy_glMapBufferRange = [](GLenum, GLintptr, GLsizeiptr size, GLbitfield) -> void* {
    memory.resize(std::max(memory.size(), std::size_t(size)));
    return memory.data();
  };
  epoxy_glUnmapBuffer = [](GLenum) -> GLboolean { return GL_TRUE; };
}

// Pairs of ships, each with a volley of three under way all the time, of every weapon and mount.
void BeginBattle(Range& range, int pairs) {
  range.Clear(2);
  ClearParticles();
  const auto patterns = GetFirePatterns();
  for (int pair = 0; pair < pairs; ++pair) {
    const IntPoint cell = {-42 + pair % 5 * 31, -32 + pair / 5 * 4};
    const u32 ships[] = {range.Add(4, ShipType(pair % 4), cell, 8),
                         range.Add(4, ShipType::Cruiser, {cell.x + 20, cell.y + 3}, 0)};
    for (const int side : {0, 1}) {
      range.Arm(ships[side], ships[1 - side], patterns[range.gunners.size() % patterns.size()], 3);
      range.gunners.back().meetsShield = pair % 2;
    }
  }
}

// The median of a frame, in milliseconds.
double TimeBattle(GamePlayer& player, Range& range, int pairs) {
  constexpr int warmUp = 100, frames = 240;
  player.Run([&] { BeginBattle(range, pairs); });
  std::vector<double> times;
  double last = 0;
  ForFrames(player, warmUp + frames, "", [&] {
    const double now = GetThreadMilliseconds();
    times.push_back(now - std::exchange(last, now));
    range.Fire();
  });
  times.erase(times.begin(), times.begin() + warmUp);
  std::ranges::sort(times);
  return times[times.size() / 2];
}

// The time itself depends on the machine. That it grows no faster than the battle doesn't.
void CompareBattles(GamePlayer& player) {
  Range range(player);
  player.PaintEveryFrame();
  player.Run(KeepVertexMemory);
  const double skirmish = TimeBattle(player, range, 25), greatBattle = TimeBattle(player, range, 100);
  std::printf("200 ships firing at 1920 x 1080: %.2f ms a frame, and 50 ships: %.2f; the aim is 4 ms\n", greatBattle,
              skirmish);
  EXPECT_GT(battleParticles.effectParticles.GetParticles().size(), 1000u);
  EXPECT_LT(greatBattle, 9 * skirmish) << "four times the ships; every pair of them would be sixteen times the work";
}

TEST(ShownEffects, BenchmarkOfAGreatBattle) {
  PreparePlayer("admiral", 1920, 1080);
  setenv("GALLIUM_NOOP", "1", 1);  // the graphics card's work isn't the game's, even where the processor does it
  EXPECT_EQ(RunGame("admiral", CompareBattles), 0);
  unsetenv("GALLIUM_NOOP");
}

}  // namespace
