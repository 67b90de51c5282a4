// Plays games and duels without a window and prints the figures by which the game's balance is judged, each beside its
// aim. Run it in content/.
//
//   balance [fit] [weapons] [specials] [idle] [played] [missions] [seeds=12] [first=1] [jobs=3]
// Without a word: all six. Chance alone lets twelve games reach an aim three times or nine: to compare two builds, play
// 300 of each.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <span>

#include "balance/Duels.h"
#include "balance/Games.h"
#include "balance/Missions.h"
#include "data/races/AttributePointManager.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"

namespace {

std::map<std::string, int> options = {{"seeds", 12}, {"first", 1}, {"jobs", 3}};

[[noreturn]] void Fail(const std::string& reason) {
  std::fprintf(stderr, "balance: %s\n", reason.c_str());
  std::exit(1);
}

// The rules know one game at a time, so each piece of work gets a process of its own.
template <class Work>
auto RunApart(int count, Work work) {
  using Result = decltype(work(0));
  const std::size_t bytes = sizeof(Result) * std::size_t(count);
  void* shared = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) Fail("no memory");
  Result* results = static_cast<Result*>(shared);
  std::fflush(stdout);
  for (int begun = 0, ended = 0; ended < count;) {
    if (begun < count && begun - ended < options["jobs"]) {
      const pid_t child = fork();
      if (child < 0) Fail("can't start a process");
      if (child == 0) results[begun] = work(begun), _exit(0);
      ++begun;
    } else {
      int status = 0;
      if (wait(&status) < 0 || status != 0) Fail("a game broke off");
      ++ended;
    }
  }
  std::vector<Result> all(results, results + count);
  munmap(shared, bytes);
  return all;
}

// One figure of every game, and in how many it is as it should be.
template <class Figures, class Test>
void PrintRow(const char* title, const std::vector<Figures>& games, int Figures::*figure, Test isGood) {
  std::printf("%-58s", title);
  int good = 0;
  for (const Figures& game : games) {
    game.*figure || isGood(0) ? std::printf("%4d", game.*figure) : std::printf("   -");
    good += isGood(game.*figure);
  }
  std::printf("   %d of %zu\n", good, games.size());
}

auto Within(int least, int most) {
  return [=](int figure) { return figure >= least && figure <= most; };
}

const char* NameOf(Technology technology) {
  return GetTechRecord(technology).name;
}

void PrintFit() {
  const Table table;
  std::printf("Points of the templates (at most %d):", totalPoints);
  for (const auto& templates : GetRaceTemplates().lists)
    std::printf(" %d", AttributePointManager::Instance().GetRaceCost(templates.front()));
  for (const ResearchField field : allTechnologyFields) {
    for (TECHFIELD& technology : technologyTables[field]) std::ranges::fill(technology.level, 1);
  }
  int misfits = 0;
  for (const auto* designs : {&shipDesignDefaults, &stationDesignDefaults, &fighterDesignDefaults})
    misfits += int(std::ranges::count_if(*designs, std::not_fn(HasRoomAndPower)));
  std::printf("\nDefault designs that don't fit their hulls with every part at level 1 (none): %d\n", misfits);
}

struct Pairing {
  Technology own = {};
  SHIP_DESIGN ownShip, otherShip;
};

std::vector<Score> FightOut(const std::vector<Pairing>& pairings, int level) {
  Arena arena(level);
  const auto duels = RunApart(int(pairings.size()) * duelsOfPairing, [&](int i) {
    const Pairing& pairing = pairings[i / duelsOfPairing];
    return arena.Fight(pairing.ownShip, pairing.otherShip, i % duelsOfPairing);
  });
  std::vector<Score> scores(pairings.size());
  for (std::size_t i = 0; i < duels.size(); ++i) {
    scores[i / duelsOfPairing].won += duels[i].won;
    scores[i / duelsOfPairing].lost += duels[i].lost;
  }
  return scores;
}

void PrintWeaponDuels(int level) {
  std::vector<Pairing> pairings;
  for (const WeaponTech dear : standardWeapons) {
    for (const WeaponTech cheap : standardWeapons) {
      const WeaponRecord& record = GetWeaponRecord(dear);
      if (record.type != GetWeaponRecord(cheap).type || record.type == WeaponType::Bomb ||
          !FitsHull(ShipType::Cruiser, dear) ||
          GetTechRecord(TechnologyOf(dear)).cost <= GetTechRecord(TechnologyOf(cheap)).cost)
        continue;
      pairings.push_back(
          {TechnologyOf(dear), MakeDuellist(ShipType::Cruiser, dear, 12), MakeDuellist(ShipType::Cruiser, cheap, 12)});
    }
  }
  const std::vector<Score> scores = FightOut(pairings, level);
  std::printf("Cruisers at level %d, won:lost of %d against each weapon of the kind that is cheaper to build", level,
              duelsOfPairing);
  int good = 0;
  for (std::size_t i = 0; i < pairings.size(); ++i) {
    if (i == 0 || pairings[i].own != pairings[i - 1].own) std::printf("\n  %-22s", NameOf(pairings[i].own));
    std::printf(" %2d:%-2d", scores[i].won, scores[i].lost);
    good += scores[i].won > scores[i].lost;
  }
  std::printf("\n  the dearer one wins %d of %zu pairings\n", good, pairings.size());
}

void PrintSpecialDuels(int level) {
  constexpr int lasers = 12;
  const Technology laser = TechnologyOf(WeaponTech::LaserCannon);
  const auto space = [](Technology technology) {
    return int(GetTechSpace(technology, ShipType::Cruiser, humanRace, 1, spaceSavedPerLevel));
  };
  std::vector<Pairing> pairings;
  for (const Special special :
       {Special::FighterBays, Special::Shields, Special::AutoRepairBots, Special::Stealth, Special::Cloak,
        Special::EnergyCondensators, Special::Transporters, Special::AssaultShuttles, Special::ShipArmory}) {
    const int givenUp = (space(TechnologyOf(special)) + space(laser) / 2) / space(laser);
    pairings.push_back({TechnologyOf(special), MakeLaserCruiser(lasers - givenUp, special), MakeLaserCruiser(lasers)});
  }
  const std::vector<Score> scores = FightOut(pairings, level);
  std::printf("A special against lasers of its size at level %d, duels won (at most 30):\n ", level);
  for (std::size_t i = 0; i < pairings.size(); ++i) std::printf(" %s %d;", NameOf(pairings[i].own), scores[i].won);
  std::printf("\n");
}

void PrintSpecials() {
  for (const int level : {1, int(weaponEffectLevel)}) PrintSpecialDuels(level);
}

void PrintWeapons() {
  for (const int level : {1, int(weaponEffectLevel)}) PrintWeaponDuels(level);
  const Pairing device = {.ownShip = MakeDuellist(ShipType::Mothership, WeaponTech::EremaiDevice, 2),
                          .otherShip = MakeLaserCruiser(12)};
  const Score score = FightOut({device}, 1)[0];
  std::printf("A Mothership with two Eremai Devices against a Cruiser: %d:%d\n", score.won, score.lost);
}

void PrintIdleGames() {
  const auto games = RunApart(options["seeds"], [](int i) { return PlayIdleGame(u32(options["first"] + i)); });
  std::printf("The player does nothing; a column for each seed\n");
  PrintRow("  home worlds that shrink in the first year (none)", games, &IdleFigures::shrunkHomes, Within(0, 0));
  PrintRow("  turn of his first new level (by 15)", games, &IdleFigures::firstLevel, Within(1, 15));
  PrintRow("  turn of his first contact", games, &IdleFigures::found, Within(1, 199));
  PrintRow("  turn of his first war", games, &IdleFigures::atWar, Within(1, 199));
  PrintRow("  turn in which he is attacked (before 200)", games, &IdleFigures::attacked, Within(1, 199));
}

void PrintColonies(const std::vector<PlayedFigures>& games) {
  const Table table;
  std::printf("  colonies in turn %d or at the end, and how often the most (in a third of the games at most)\n",
              colonyTurn);
  for (int race = 0; race < raceSlots; ++race) {
    std::printf("    %-54s", std::string(raceDefinitions[race].name).c_str());
    int leads = 0;
    for (const PlayedFigures& game : games) {
      std::printf("%4d", game.colonies[race]);
      leads += game.colonies[race] == std::ranges::max(game.colonies);
    }
    std::printf("   %d\n", leads);
  }
}

void PrintPlayedGames() {
  const auto games =
      RunApart(options["seeds"], [](int i) { return PlayedGame(u32(options["first"] + i)).PlayUntil(lastTurn); });
  const auto some = Within(1, raceSlots);
  std::printf("The player is led like a computer race\n");
  PrintRow("  longest wait for good news in 50 turns (5 at most)", games, &PlayedFigures::longestWait, Within(0, 5));
  PrintRow("  races with later beams in turn 250 (some)", games, &PlayedFigures::laterBeams, some);
  PrintRow("  races with torpedoes (some)", games, &PlayedFigures::torpedoes, some);
  PrintRow("  races with shields (some)", games, &PlayedFigures::shields, some);
  PrintColonies(games);
  PrintRow("  turn of the first council", games, &PlayedFigures::firstCouncil, Within(1, lastTurn));
  PrintRow("  best share of its votes (60 elect)", games, &PlayedFigures::bestShare, Within(60, 100));
  PrintRow("  last turn (before 400)", games, &PlayedFigures::turnsPlayed, Within(1, lastTurn - 1));
  std::printf("%-58s", "  ended by Council, Victory or Defeat");
  for (const PlayedFigures& game : games) std::printf("%4c", "-CVD"[int(game.end)]);
  std::printf("\n");
}

// Each with both cruisers that are made for fighting.
constexpr DesignBranch warCruisers[] = {DesignBranch::Defence, DesignBranch::Offence};
constexpr int fightsOfGame = 5;

struct FightFigures {
  int won[std::size(warCruisers)], fought;
};
using MissionFigures = std::array<FightFigures, std::size(missionFights)>;

MissionFigures FightMissions(u32 seed) {
  options["jobs"] = 1;
  MissionFigures figures{};
  PlayedGame game(seed);
  for (std::size_t i = 0; i < figures.size(); ++i) {
    if (game.PlayUntil(missionFights[i].age).end != End::None) break;
    const auto won = RunApart(fightsOfGame * int(std::size(warCruisers)), [&](int fight) {
      Table::Seed(u32(fight + 1));
      return int(MissionBattle(missionFights[i]).IsWon(warCruisers[fight / fightsOfGame]));
    });
    figures[i].fought = fightsOfGame;
    for (std::size_t fight = 0; fight < won.size(); ++fight) figures[i].won[fight / fightsOfGame] += won[fight];
  }
  return figures;
}

void PrintMissions() {
  const auto games = RunApart(options["seeds"], [](int i) { return FightMissions(u32(options["first"] + i)); });
  std::printf("Missions' enemies beaten by as many cruisers as their texts name (8 in 10): Cruiser 3, Cruiser 4\n");
  for (std::size_t i = 0; i < std::size(missionFights); ++i) {
    FightFigures sum{};
    for (const MissionFigures& game : games) {
      sum.fought += game[i].fought;
      for (std::size_t cruiser = 0; cruiser < std::size(warCruisers); ++cruiser)
        sum.won[cruiser] += game[i].won[cruiser];
    }
    std::printf("  %-56s%4d%4d of %d\n", missionFights[i].title, sum.won[0], sum.won[1], sum.fought);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const std::pair<std::string, void (*)()> parts[] = {
      {"fit", PrintFit},        {"weapons", PrintWeapons},    {"specials", PrintSpecials},
      {"idle", PrintIdleGames}, {"played", PrintPlayedGames}, {"missions", PrintMissions}};
  std::set<std::string> wanted;
  for (const std::string word : std::span(argv + 1, std::size_t(argc - 1))) {
    const std::size_t sign = word.find('=');
    const int value = sign == std::string::npos ? 0 : std::atoi(&word[sign + 1]);
    if (value > 0 && options.contains(word.substr(0, sign))) {
      options[word.substr(0, sign)] = value;
    } else if (std::ranges::any_of(parts, [&](const auto& part) { return part.first == word; })) {
      wanted.insert(word);
    } else {
      Fail("usage: balance [fit] [weapons] [specials] [idle] [played] [missions] [seeds=12] [first=1] [jobs=3]");
    }
  }
  if (!std::filesystem::exists("DefaultQuorvex.ini")) Fail("run it in content/");

  // Documents of its own: a new player's settings count, and the user's stay as they are.
  std::string documents = std::filesystem::temp_directory_path() / "quorvex-balance-XXXXXX";
  if (!mkdtemp(documents.data())) Fail("can't make a folder for documents");
  setenv("XDG_DOCUMENTS_DIR", documents.c_str(), 1);
  for (const auto& part : parts) {
    if (!wanted.empty() && !wanted.contains(part.first)) continue;
    // Duels change the races' tables, and the games of the next part would notice it.
    RunApart(1, [&](int) {
      part.second();
      return std::fflush(stdout);
    });
  }
  std::filesystem::remove_all(documents);
}
