// The story and the side missions, played to each of their ends.
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "foundation/Markup.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/PlanetQueries.h"
#include "quest/QuestItems.h"
#include "quest/ShippedQuests.h"
#include "race/diplomacy/Contact.h"
#include "support/Relations.h"

using testing::UnorderedElementsAreArray;

namespace {

using Answers = std::map<std::string, int>;  // the button by the stage; the first where none is given

class Missions : public ShippedQuests {
 protected:
  void BeginOnly(const std::string& quest, QuestSwitches switches = {}) {
    switches.missions = true;
    Begin(switches);
    quest_ = quest;
    reloaded_.clear();
    shipsByStage.clear();
    for (const std::string other : {"Adjournment", "EmptyBerth", "Donc", "YellowFlag", "OldHunter"}) {
      if (other != quest) game->questManager->SetQuestStage("Missions", other, "end");
    }
    EXPECT_EQ(earned.erase("ach_gameStartWithMissions"), 1u);
  }
  std::string Stage() { return StageOf("Missions", quest_); }

  // Does what the journal asks, but for the stage that is neglected.
  void PlayTo(const std::string& last, const Answers& answers = {}, const std::string& neglected = "") {
    for (int step = 0; step < 500 && Stage() != last; ++step) {
      const std::string stage = Stage();
      shipsByStage[stage] = CountQuestShips();
      if (IsAsked() && reloadsWhenAsked && reloaded_.insert(stage + "?").second) {
        RestoreGame(StoreGame("", false));
        ASSERT_FALSE(IsAsked());
        QuietYear();
        if (stage == "minutesTold") continue;  // it asks nothing, and the digging begins without it
        ASSERT_TRUE(IsAsked()) << stage << " is not asked again";
        ASSERT_EQ(Stage(), stage);
      }
      if (IsAsked()) {
        Answer(answers.contains(stage) ? answers.at(stage) : 0);
        continue;
      }
      if (reloads && reloaded_.insert(stage).second) RestoreGame(StoreGame("", false));
      if (stage != neglected) DoTask(stage);
      if (Stage() == stage) QuietYear();
    }
    ASSERT_EQ(Stage(), last);
  }

  void ExpectAllTidy() {
    EXPECT_EQ(CountQuestShips(), 0);
    ASSERT_EQ(game->questManager->GetJournal().size(), 1u);
    const JournalEntry& entry = game->questManager->GetJournal().begin()->second;
    EXPECT_FALSE(entry.active);
    EXPECT_TRUE(entry.goals.empty());
    for (const std::string& line : entry.summaries) EXPECT_EQ(line.find('$'), std::string::npos) << line;
  }
  std::vector<int> ListBonuses() {
    std::vector<int> bonuses;
    for (const StoryBonus bonus : allStoryBonuses) {
      if (Player().storyLineSpecials[bonus]) bonuses.push_back(int(bonus));
    }
    return bonuses;
  }

  bool reloads = false;           // once in every stage that waits
  bool reloadsWhenAsked = false;  // once under every open dialogue
  std::map<std::string, int> shipsByStage;

 private:
  // Where combat isn't instanced, ships meet an enemy only there.
  void ExpectGoalNamesPlanetOf(const std::string& enemy) {
    const OBJ_DEF& ship = *FindObject(Group(enemy).at(0));
    const STAR_DEF& star = *FindStar(quorvex_helpers::GetSystemInSubSector(ship.sector, ship.subSector));
    const u32 nearest = *std::ranges::min_element(PlanetsOf(star), {}, [&ship](u32 planet) {
      const Vector2 place = GetPlanetPosition(planet, 1, true);
      return std::hypot(place.x - f32(ship.positionX), place.y - f32(ship.positionY));
    });
    const std::vector<JournalGoal> goals = game->questManager->GetJournal().begin()->second.goals;
    ASSERT_EQ(goals.size(), 1u);
    EXPECT_THAT(quorvex_helpers::ReplaceScriptVariables(goals[0].goal),
                testing::HasSubstr(" " + quorvex_helpers::GetPlanetName(nearest)));
  }
  void DoTask(const std::string& stage) {
    static const std::multimap<std::string, std::string> enemies = {
        {"drones", "attackDrones"},  {"drones", "rogueDrone"}, {"guardian", "crystalGuardian"},
        {"warden", "crystalWarden"}, {"rings", "doorkeepers"}, {"attack", "renegades"},
        {"collectors", "mafia"},     {"beast", "bioTyrant"},   {"young", "youngTyrant"},
        {"hunt", "elderTyrant"}};
    for (auto [enemy, end] = enemies.equal_range(stage); enemy != end; ++enemy) {
      ExpectGoalNamesPlanetOf(enemy->second);
      Defeat(enemy->second);
    }
    if (stage == "mending") Player().SetTechLevelForQuest(ResearchField::Weapons, 42, 1, true);
    if (stage == "digging") Fire("OnPlanetDig", {{"race", "raceChosen"}, {"planetId", FindMinutes()}});
    if (stage == "search") {
      const u32 planet = u32(StringToInt(Get(quest_ == "OldHunter" ? "hunterPlanet" : "berthPlanet")));
      game->CreateShip(shipDesigns[game->playerRaceId * 16], planet, 0, 0, 0, 0, DesignBranch::Invasion, 0, 0,
                       TargetKind::None, nullptr);
    }
  }

  std::string quest_;
  std::set<std::string> reloaded_;

 protected:
  std::string FindMinutes() {
    for (const auto& [planet, items] : *game->questManager->FindQuestItemType("planetary")) {
      if (!items.empty()) return planet;
    }
    return "none";
  }
};

TEST_F(Missions, TheStoryReachesEachEnding) {
  const struct {
    u32 race;
    const char* friends;
    int vote;
    const char* lastText;
    EndingKind ending;
  } cases[] = {{4, "3", 0, "asked", EndingKind::HumanWin},     {6, "3", 0, "asked", EndingKind::AlienWin},
               {10, "3", 0, "asked", EndingKind::AlienWin},    {4, "0", 0, "outvoted", EndingKind::RezidivWin},
               {4, "0", 1, "keeping", EndingKind::RivozadWin}, {10, "3", 1, "ownKeeping", EndingKind::RivozadWin},
               {6, "0", 1, "keeping", EndingKind::RivozadWin}, {4, "3", 2, "hush", EndingKind::RezidivWin},
               {6, "0", 2, "ownHush", EndingKind::RezidivWin}, {10, "0", 2, "hush", EndingKind::RezidivWin}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.lastText + ToString(c.race));
    BeginOnly("Adjournment", {.race = c.race});
    Set("friends", c.friends);
    PlayTo(c.lastText, {{"question", c.vote}, {"questionShort", c.vote}, {"canvass", 1}});
    EXPECT_FALSE(gameState.gameWon);
    PlayTo("end");
    EXPECT_TRUE(gameState.gameWon);
    EXPECT_EQ(gameState.endingKind, c.ending);
    std::vector<std::string> expected = {"ach_scavengerHunt", "ach_allThingsThatGlitter", "ach_splinterInYourMind",
                                         "ach_thorIsJealous", "ach_stonehenge"};
    if (c.lastText == std::string("asked")) expected.push_back("ach_ascension");
    if (c.ending == EndingKind::RezidivWin) expected.push_back("ach_revengeOfTheRezidiv");
    EXPECT_THAT(earned, UnorderedElementsAreArray(expected));
    EXPECT_EQ(ListBonuses(), (std::vector{4, 6}));
    EXPECT_TRUE(Player().knowsStargates && Player().knowsPlanetaryBeamDefense);
    EXPECT_EQ(FindMinutes(), "none");
    ExpectAllTidy();
  }
}

TEST_F(Missions, TheStoryBearsATinyGalaxyAndAReluctantPlayer) {
  for (const char* neglected : {"digging", "warden"}) {
    BeginOnly("Adjournment", {.galaxy = {.races = 11, .starsIdx = 0}, .planetsPerSystem = 1});
    PlayTo("declined", {{"summons", 1}});
    PlayTo("outside", {{"threshold", 1}, {"shards", neglected == std::string("digging")}}, neglected);
    PlayTo("end");
    EXPECT_EQ(ListBonuses(), std::vector{3});
    ExpectAllTidy();
  }
}

TEST_F(Missions, TheStoryOutlivesThePeoplesOfItsMovers) {
  BeginOnly("Adjournment", {.galaxy = {.races = 4}});
  for (const int race : {6, 10}) {
    game->races[race]->treasury = -1000000;
    game->DefeatRace(race);
  }
  PlayTo("end");
  EXPECT_EQ(Get("storyFor") + ":" + Get("storyAgainst"), "2:1");
  EXPECT_EQ(gameState.endingKind, EndingKind::HumanWin);
}

TEST_F(Missions, TheMotionCarriesWithSixtyPercent) {
  // The player, the listeners, one friendly race and earlier friends stand against the rest. 4:3 and 7:5 miss by the
  // least that whole voices can.
  const struct {
    int races;
    const char *friends, *count;
    bool carries;
  } cases[] = {{4, "0", "3:2", true}, {5, "1", "4:3", false}, {6, "3", "6:4", true}, {7, "4", "7:5", false}};
  for (const auto& [races, friends, count, carries] : cases) {
    SCOPED_TRACE(count);
    BeginOnly("Adjournment", {.galaxy = {.races = races}});
    Set("friends", friends);
    game->races[6]->RelationsChange(Player().raceId, Relation::Friendly);
    PlayTo("quorum");
    const int opened = StringToInt(Get("age"));
    PlayTo(carries ? "question" : "questionShort", {{"offer", 1}});
    EXPECT_EQ(Get("storyFor") + ":" + Get("storyAgainst"), count);
    EXPECT_EQ(StringToInt(Get("age")), opened + 30);
    EXPECT_EQ(std::ranges::count(shown, "The Quorum"), carries ? 6 : 0);
    PlayTo("end");
    EXPECT_EQ(gameState.endingKind, carries ? EndingKind::HumanWin : EndingKind::RezidivWin);
  }
}

TEST_F(Missions, TheStoryEndsTheSameWhenItIsLoadedAtEveryStage) {
  const auto play = [this] {
    BeginOnly("Adjournment");
    PlayTo("end");
    ExpectAllTidy();
    return std::tuple(earned, Player().treasury, Get("friends"), gameState.endingKind, ListBonuses(), shipsByStage,
                      game->questManager->GetJournalEntry("The Adjournment").summaries.size());
  };
  const auto straight = play();
  const auto told = std::pair(shown, Get("age"));
  reloads = true;
  EXPECT_EQ(play(), straight);
  EXPECT_EQ(std::pair(shown, Get("age")), told);
  // A save holds no open dialogue: each but the note on the minutes comes once more, a year later.
  reloadsWhenAsked = true;
  EXPECT_EQ(play(), straight);
  EXPECT_EQ(shown.size(), 2 * told.first.size() - 1);
}

TEST_F(Missions, EachSideMissionEndsByEachAnswerAndByRunningOut) {
  const struct {
    const char* quest;
    Answers answers;
    const char* neglected;
    int friends;
    std::vector<int> bonuses = {};
    std::vector<std::string> achievements = {};
    u32 race = humanRace;
  } cases[] = {{"EmptyBerth", {}, "", 1, {}, {"ach_heartfeltRequest"}},
               {"EmptyBerth", {}, "", 1, {}, {"ach_heartfeltRequest"}, doveviRace},
               {"EmptyBerth", {{"debt", 1}}, "", 0},
               {"EmptyBerth", {{"debt", 1}}, "attack", 0},
               {"EmptyBerth", {}, "search", 0},
               {"Donc", {}, "", 0, {}, {"ach_dealingWithTheDonc"}},
               {"Donc", {{"present", 1}}, "", 1, {1}, {"ach_dealingWithTheDonc"}},
               {"Donc", {{"ownPresent", 1}}, "", 1, {1}, {"ach_dealingWithTheDonc"}, devudoRace},
               {"Donc", {{"present", 1}}, "collectors", 0},
               {"YellowFlag", {}, "", 1, {5}, {"ach_quarantine"}},
               {"YellowFlag", {{"harbor", 1}}, "", 0},
               {"YellowFlag", {}, "beast", 0},
               {"OldHunter", {}, "", 0, {0, 2}},
               {"OldHunter", {}, "", 0, {0}, {}, vudazizRace},
               {"OldHunter", {{"sighting", 1}}, "", 1, {2}},
               {"OldHunter", {}, "young", 0},
               {"OldHunter", {}, "search", 0, {2}},
               {"OldHunter", {}, "hunt", 0, {2}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(&c - cases);
    BeginOnly(c.quest, {.race = c.race, .galaxy = {.races = 4}});
    PlayTo("end", c.answers, c.neglected);
    EXPECT_EQ(Get("friends"), ToString(c.friends));
    EXPECT_EQ(ListBonuses(), c.bonuses);
    EXPECT_THAT(earned, UnorderedElementsAreArray(c.achievements));
    EXPECT_EQ(Get("DoveviPlayerHostileLock") == "false", c.quest == std::string("EmptyBerth") && !*c.neglected);
    ExpectAllTidy();
  }
}

TEST_F(Missions, AllQuestsRunSideBySideInRealYears) {
  Begin({.missions = true, .events = true, .galaxy = {.races = 4}});
  Set("RANDOMEVENTSFREQ", "8");
  for (int year = 0; year < 135 && !gameState.gameOver; ++year) {
    Year();
    for (; IsAsked(); Frame()) Answer(0);
  }
  EXPECT_EQ(game->questManager->GetJournal().size(), 5u);
  EXPECT_EQ(game->questManager->CountActiveQuests("Missions"), 1) << "the side missions have run out";
  EXPECT_EQ(StageOf("Missions", "Adjournment"), "drones");
  EXPECT_EQ(CountQuestShips() - int(Group("raiders").size() + Group("strangers").size()), 5)
      << "they and the Usher wait";
}

TEST_F(Missions, WhoDecidesLateToAttackHasTenYears) {
  for (const auto& [quest, question, due, fight] :
       {std::tuple{"EmptyBerth", "debt", "berthDue", "attack"}, {"OldHunter", "sighting", "hunterDue", "hunt"}}) {
    BeginOnly(quest);
    PlayTo(question);
    Set(due, Get("age"));
    PlayTo(fight, {{"debt", 1}});
    for (int year = 1; year < 10; ++year) QuietYear();
    EXPECT_EQ(Stage(), fight);
    QuietYear();
    EXPECT_EQ(Stage(), "end");
  }
}

TEST_F(Missions, ThePilgrimsLeaveAPortThatIsLost) {
  for (const char* stage : {"quarantine", "beast"}) {
    BeginOnly("YellowFlag");
    PlayTo(stage);
    Fire("OnColonyRemoved", {{"planetId", "1000"}});
    EXPECT_EQ(Stage(), stage);
    Fire("OnColonyRemoved", {{"planetId", Get("flagPlanet")}});
    EXPECT_EQ(Stage(), "end");
    EXPECT_TRUE(ListBonuses().empty());
    ExpectAllTidy();
  }
}

TEST_F(Missions, WhoHasFastShipsSellsTheCrystals) {
  BeginOnly("Adjournment");
  PlayTo("warden");
  raceDefinitions[Player().raceId].specialAbilities[0] = Ability::Transient;
  const i64 money = Player().treasury;
  Defeat("crystalWarden");
  EXPECT_GE(Player().treasury, money + 1000);
  EXPECT_TRUE(ListBonuses().empty());
  EXPECT_EQ(Stage(), "beforeReading");
}

TEST_F(Missions, PlacesLieWithinReachOfTheFirstCruisers) {
  for (u32 seed = 1; seed <= 5; ++seed) {
    Begin({.missions = true, .galaxy = {.seed = seed}});
    const GalaxyCell home = CellOfStar(FindPlanet(Player().GetCapitalPlanet())->starId);
    for (int draw = 0; draw < 10; ++draw) {
      Fire("OnIteration", {{"id", "Site"}, {"item", "once"}});
      const GalaxyCell cell = CellOfStar(FindPlanet(u32(StringToInt(Get("site"))))->starId);
      const int columns = int(CellColumn(cell)) - int(CellColumn(home)), rows = int(CellRow(cell)) - int(CellRow(home));
      EXPECT_LE(columns * columns + rows * rows, 25);
    }
  }
}

TEST_F(Missions, PlacesLieNoFartherThanTheyMust) {
  Begin({.missions = true});
  const GalaxyCell home = CellOfStar(FindPlanet(Player().GetCapitalPlanet())->starId);
  const auto getRing = [home](u32 star) {
    const GalaxyCell cell = CellOfStar(star);
    return std::max(std::abs(int(CellColumn(cell)) - int(CellColumn(home))),
                    std::abs(int(CellRow(cell)) - int(CellRow(home))));
  };
  int nearest = 10;
  for (u32 id = 1; id <= game->starCount; ++id) {
    const auto planets = PlanetsOf(*FindStar(id));
    if (planets.empty() || FindStar(id)->sector != home.sector) continue;
    if (getRing(id) <= 4) FindPlanet(planets.front())->owner = 6;
    if (std::ranges::all_of(planets, [](u32 planet) { return FindPlanet(planet)->owner < 0; }))
      nearest = std::min(nearest, getRing(id));
  }
  for (int draw = 0; draw < 10; ++draw) {
    Set("siteStar", "0");
    Fire("OnIteration", {{"id", "Site"}, {"item", "once"}});
    EXPECT_EQ(getRing(FindPlanet(u32(StringToInt(Get("site"))))->starId), nearest);
  }
}

TEST_F(Missions, PlacesLieInSystemsWithoutColoniesAndMoveOn) {
  Begin({.missions = true, .galaxy = {.races = 3, .starsIdx = 0}});
  // Somebody lives at every other star.
  for (u32 id = 1; id <= game->starCount; id += 2) {
    if (FindStar(id)->planetCount > 0) FindPlanet(FindStar(id)->planetIds[0])->owner = 6;
  }
  u32 last = 0;
  for (int draw = 0; draw < 50; ++draw) {
    Fire("OnIteration", {{"id", "Site"}, {"item", "once"}});
    const u32 star = FindPlanet(u32(StringToInt(Get("site"))))->starId;
    EXPECT_EQ(star % 2, 0u);
    EXPECT_NE(star, std::exchange(last, star));
  }
}

TEST_F(Missions, TheDoveviHoldNothingAgainstAPlayerOfWhomTheyHaveNotHeard) {
  Begin({.missions = true, .galaxy = {.races = 4}});
  for (int year = 0; year < 20; ++year) Year();
  EXPECT_EQ(Get("DoveviPlayerHostileLock"), "true");
  EXPECT_EQ(Player().tolerance[doveviRace], 0);
}

TEST_F(Missions, TheDoveviThankWhoHasPaidTheDebtBeforeTheyMet) {
  BeginOnly("EmptyBerth", {.galaxy = {.races = 4}});
  PlayTo("end");
  MakeFirstContact(doveviRace, humanRace);
  EXPECT_EQ(game->races[doveviRace]->tolerance[humanRace], 30);
}

TEST_F(Missions, TheDoveviForgetTheirAngerAtWhoHasBeatenTheRenegades) {
  const struct {
    Relation before;
    int tolerance;
    Relation after;
    int left;
  } cases[] = {{Relation::Neutral, -9, Relation::Neutral, -4},
               {Relation::Hostile, -3, Relation::Neutral, 0},
               {Relation::AtWar, -20, Relation::AtWar, -20}};
  for (const auto& c : cases) {
    BeginOnly("EmptyBerth", {.galaxy = {.races = 4}});
    PlayTo("won", {{"debt", 1}});
    SetRelation(doveviRace, humanRace, c.before);
    game->races[doveviRace]->tolerance[humanRace] = c.tolerance;
    PlayTo("end");
    EXPECT_EQ(game->races[doveviRace]->GetRelation(humanRace), c.after);
    EXPECT_EQ(game->races[doveviRace]->tolerance[humanRace], c.left);
  }
  BeginOnly("EmptyBerth", {.galaxy = {.races = 4}});
  PlayTo("won", {{"debt", 1}});
  SetRelation(doveviRace, humanRace, Relation::Hostile);
  game->DefeatRace(doveviRace);
  PlayTo("end");
  EXPECT_EQ(Player().GetRelation(doveviRace), Relation::Unknown) << "nobody is left of them";
}

TEST_F(Missions, ThoseWhoAreDestroyedUnaskedEndTheirMission) {
  for (const auto& [quest, group] : {std::pair{"EmptyBerth", "renegades"}, {"OldHunter", "elderTyrant"}}) {
    BeginOnly(quest);
    EXPECT_EQ(Get("DoveviPlayerHostileLock"), "false") << "there are no Dovevi";
    PlayTo("search");
    Defeat(group);
    QuietYear();
    Answer(0);
    EXPECT_EQ(Stage(), "end");
    ExpectAllTidy();
  }
}

}  // namespace
