#include "data/designs/DesignTables.h"
#include "game/saves/SaveGame.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>
#include <cstring>
#include <filesystem>
#include <sstream>
#include <utility>

#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "foundation/Files.h"
#include "foundation/Screen.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/PlanetQueries.h"
#include "quest/ShippedQuests.h"
#include "race/building/Accidents.h"
#include "race/diplomacy/Agreements.h"
#include "race/news/TurnMessages.h"
#include "support/GameFixture.h"
#include "support/Relations.h"
#include "support/SavedGame.h"

namespace {

constexpr u32 slot = 7;

class SaveGames : public GameFixture {
 protected:
  SaveGames() { DeleteFileForced(GetSaveSlotPath(slot, false)); }

  static void WriteSlot(const std::string& bytes) { ASSERT_TRUE(ReplaceFile(GetSaveSlotPath(slot, false), bytes)); }
};

TEST_F(SaveGames, SavingWhatWasLoadedGivesTheSameBytes) {
  StartNewGalaxy({.races = 6, .seed = 5});
  PlayTurns(8);
  AddTurnMessage(MessageCategory::Colony, MakeTechLink(Screen::Discovery, 3, ResearchField::Electronics),
                 TurnMessageId::PlainText, std::string("A line"));
  GetObjectExtension(1).boardingParties[4] = {1, {{2, 30, 12, objectTable[1].guid}}};
  Player().engageSectors.insert(SubSector(3, 44));
  const std::string saved = StoreBody();
  RestoreGame(StoreGame("Tuesday", true));
  EXPECT_EQ(FindDifference(saved, StoreBody()), -1);
  EXPECT_EQ(gameState.turn, 2159u);
}

// With the missions' and events' scripts, which know ships by their GUIDs.
class SavedMissions : public ShippedQuests {
 protected:
  void Play(int years) {
    SeedDraws(77);
    SeedGuids("from " + ToString(gameState.turn));
    for (; years > 0; --years) {
      Year();
      while (IsAsked()) Answer(0);
    }
  }
};

TEST_F(SavedMissions, ALoadedGameGoesOnLikeTheOriginal) {
  Begin({.missions = true, .events = true, .galaxy = {.races = 4, .seed = 9}});
  while (IsAsked()) Answer(0);
  Play(10);
  const std::string saved = StoreGame("", false);
  Play(20);
  EXPECT_GT(CountQuestShips(), 0);
  const std::string played = StoreBody();
  RestoreGame(saved);
  Play(20);
  EXPECT_EQ(FindDifference(played, StoreBody()), -1);
}

TEST_F(SaveGames, TheLastWeaponTheHardestLevelAndTheOfficeLinesComeBack) {
  StartNewGalaxy({.races = 3});
  objectTable[0].weaponComponent[0] = shipDesigns[0].weaponTechs[0] = WeaponTech::EremaiDevice;
  officeLines[MessageCategory::Colony] = {{"A line", MessagePriority::Usual, {}}};
  gameState.setupLevel = 4;
  RestoreGame(StoreGame("", false));
  EXPECT_EQ(objectTable[0].weaponComponent[0], WeaponTech::EremaiDevice);
  EXPECT_EQ(shipDesigns[0].weaponTechs[0], WeaponTech::EremaiDevice);
  EXPECT_EQ(gameState.setupLevel, 4);
  ASSERT_EQ(officeLines[MessageCategory::Colony].size(), 1u);
  EXPECT_EQ(officeLines[MessageCategory::Colony][0].text, "A line");
}

TEST_F(SaveGames, TheHeaderTellsWhatTheListShows) {
  StartNewGalaxy({.races = 3});
  FindPlanet(Player().GetCapitalPlanet())->shipQueueActive[ShipType::Scout] = 1;
  ASSERT_GT(Player().GetTotalExpenses(), 0);
  ASSERT_TRUE(SaveGame(slot, "A name that is far too long for the sixty-three bytes that a header has for it", true));
  SaveGameHeader header;
  ASSERT_TRUE(CheckSaveFile(slot, false, header));
  EXPECT_EQ(header.turn, 2151u);
  EXPECT_EQ(header.treasury, Player().treasury - Player().GetTotalExpenses());
  EXPECT_EQ(header.opponents, 2u);
  EXPECT_EQ(header.playerRaceId, game->playerRaceId);
  EXPECT_EQ(std::strlen(header.saveName), 63u);
  EXPECT_FALSE(CheckSaveFile(slot, true, header));
  for (const std::string& noSave : {std::string("short"), std::string(600, 'x'), std::string(600, '\0')}) {
    WriteSlot(noSave);
    EXPECT_FALSE(CheckSaveFile(slot, false, header)) << noSave;
  }
}

TEST_F(SaveGames, ASlotBringsBackItsGame) {
  StartNewGalaxy({.races = 3, .seed = 2});
  PlayTurns(2);
  ASSERT_TRUE(SaveGame(slot, "", false));
  const std::string saved = StoreBody();
  StartNewGalaxy({.races = 5, .seed = 3});
  EXPECT_TRUE(LoadGame(slot, false));
  EXPECT_EQ(FindDifference(saved, StoreBody()), -1);
  EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
}

TEST_F(SaveGames, AFullDiskIsNamedAndLeavesTheOldSave) {
  StartNewGalaxy({.races = 3});
  ASSERT_TRUE(SaveGame(slot, "The old one", true));
  std::string notice;
  GetDoorSignals().noticeGiven.Connect(this, [&](const std::string&, const std::string& text) { notice = text; });
  std::signal(SIGXFSZ, SIG_IGN);  // a limit stands for the full disk
  rlimit limit;
  getrlimit(RLIMIT_FSIZE, &limit);
  const rlim_t before = std::exchange(limit.rlim_cur, 100000);
  setrlimit(RLIMIT_FSIZE, &limit);
  EXPECT_FALSE(SaveGame(slot, "", false));
  limit.rlim_cur = before;
  setrlimit(RLIMIT_FSIZE, &limit);
  EXPECT_EQ(notice, "SaveGame failed. File too large. Saves need room in " + GetUserDataFolder() + ".");
  SaveGameHeader header;
  ASSERT_TRUE(CheckSaveFile(slot, false, header));
  EXPECT_STREQ(header.saveName, "The old one");

  DeleteFileForced(GetSaveSlotPath(slot, false));
  const std::string inItsPlace = ResolvePath(GetSaveSlotPath(slot, false)) + ".tmp";
  std::filesystem::create_directory(inItsPlace);
  EXPECT_FALSE(SaveGame(slot, "", false));
  std::filesystem::remove(inItsPlace);
  EXPECT_THAT(notice, testing::EndsWith("Slot_007.qv could not be opened."));
  GetDoorSignals().noticeGiven.Disconnect(this);
}

TEST_F(SaveGames, AMissingFileChangesNothing) {
  StartNewGalaxy({.races = 3});
  const std::string before = StoreBody();
  EXPECT_FALSE(LoadGame(slot, false));
  EXPECT_EQ(FindDifference(before, StoreBody()), -1);
}

template <typename T>
void Put(std::string& save, std::size_t offset, T value) {
  std::memcpy(save.data() + offset, &value, sizeof value);
}

TEST_F(SaveGames, WhatOlderVersionsLeftBehindIsPutRight) {
  StartNewGalaxy({.races = 3});
  PLANET_DEF& capital = planetTable[Player().GetCapitalPlanet() - 1];
  capital.facilityLevel[Facility::Trade] = 4;
  capital.facilityIntegrity[Facility::Trade] = 10000;
  tactical.tacticalShipOrder.clear();
  taskForceTable[1].ships[taskForceTable[1].shipCount++] = 1;  // which the first lists too
  std::string save = StoreGame("", false);
  Put(save, 0, GameVersion{1, 0, 2, 118});
  RestoreGame(save);
  EXPECT_EQ(planetTable[Player().GetCapitalPlanet() - 1].facilityIntegrity[Facility::Trade], 20000);
  EXPECT_EQ(tactical.tacticalShipOrder.size(), gameState.objectCount);
}

// As a build saved them whose rules didn't end them yet.
TEST_F(SaveGames, AgreementsThatOutlivedTheirGroundsEndWithAnOlderSave) {
  StartNewGalaxy({.races = 5});
  CRace& player = Player();
  const auto agree = [&](int other, Relation relation, std::initializer_list<Agreement> agreements) {
    SetRelation(player.raceId, other, relation);
    for (const Agreement type : agreements) SetAgreement(player, other, type, 1, other);
  };
  using enum Agreement;
  agree(0, Relation::Friendly, {NonAggression, Embargo, FreeTrade, RemoveShips});
  player.agreements[0].detail[RemoveShips] = 55;
  agree(1, Relation::Hostile, {Peace, NonAggression, Embargo});
  agree(2, Relation::Alliance, {});
  agree(3, Relation::Neutral, {TradeRoutes, Embargo});
  SetAgreement(*game->races[0], 3, Embargo, 1, int(player.raceId));  // which nobody embargoes
  SetRelation(2, 1, Relation::Hostile);
  SetAgreement(*game->races[0], 2, Embargo, 1, 1);
  SetAgreement(*game->races[2], 1, Embargo, 1, 1);
  std::string save = StoreGame("", false);
  Put(save, 0, GameVersion{1, 0, 2, 134});
  RestoreGame(save);
  const auto listAgreements = [this](int other) {
    std::vector<Agreement> agreements;
    std::ranges::copy_if(allAgreements, std::back_inserter(agreements),
                         [&](Agreement type) { return Player().HasAgreement(other, type); });
    return agreements;
  };
  EXPECT_THAT(listAgreements(0), testing::ElementsAre(NonAggression, RemoveShips));
  EXPECT_EQ(Player().GetAgreementTurnsLeft(0, RemoveShips), 10);
  EXPECT_EQ(Player().agreements[0].detail[RemoveShips], 55) << "the place stays";
  EXPECT_THAT(listAgreements(1), testing::ElementsAre(Embargo));
  EXPECT_THAT(listAgreements(2), testing::ElementsAre(IntelligenceSharing, Alliance, SuppliesAid));
  EXPECT_THAT(listAgreements(3), testing::ElementsAre(TradeRoutes));
  EXPECT_FALSE(game->races[0]->HasAgreement(3, Embargo));
  EXPECT_TRUE(game->races[0]->HasAgreement(2, Embargo)) << "who embargoes that race";
}

TEST_F(SaveGames, ShipsSoldiersAndCapitalsOfAnOlderSaveFollowTodaysRules) {
  StartNewGalaxy({.races = 3});
  const u32 race = game->playerRaceId, home = Player().GetCapitalPlanet(), abroad = game->races[0]->GetCapitalPlanet();
  const auto build = [&] {
    return game->CreateShip(GetRaceDesign(int(race), ShipType::Cruiser, DesignBranch::Offence), home, 0, 0, 0, 0,
                            DesignBranch::Offence, 0, 0, TargetKind::None, nullptr);
  };
  const u32 carrier = build(), squadron = build(), stray = build(), prize = build();
  for (const u32 id : {squadron, stray}) FindObject(id)->shipType = ShipType::Squadron;
  FindObject(squadron)->parentId = carrier;
  FindObject(squadron)->parentGuid = FindObject(carrier)->guid;
  FindObject(squadron)->fighters = 3;
  GetObjectExtension(prize).StartRefit(quorvex_helpers::GetObjectDesign(carrier), carrier);
  GetObjectExtension(prize).Erase("RefitAtOrbital");
  SetRelation(int(race), 0, Relation::Friendly);
  FindPlanet(abroad)->troops[race] = 500;
  std::vector<u32> colonies;
  for (u32 id = 1; colonies.size() < 2; ++id) {
    if (FindPlanet(id)->owner < 0 && game->ColonizePlanet(id, race)) colonies.push_back(id);
  }
  FindPlanet(colonies[0])->facilityLevel[Facility::Settlement] = capitalLevel;
  FindPlanet(colonies[1])->facilityLevel[Facility::Settlement] = colonyLevel;
  FindPlanet(colonies[1])->facilityBuildState[Facility::Settlement] = BuildState::Building;
  const u32 starbase = FindPlanet(home)->stationObjectId;
  FindObject(starbase)->order = ShipAction::Move;

  std::string save = StoreGame("", false);
  Put(save, 0, GameVersion{1, 0, 2, 133});
  RestoreGame(save);
  EXPECT_FALSE(FindLiveObject(squadron) || FindLiveObject(stray));
  EXPECT_EQ(FindObject(carrier)->fighters, 3u);
  EXPECT_FALSE(GetObjectExtension(prize).IsRefitPending());
  EXPECT_EQ(FindObject(starbase)->order, ShipAction::Idle) << "it would never arrive";
  EXPECT_EQ(FindPlanet(abroad)->troops[race], 0u);
  EXPECT_EQ(Player().GetCapitalPlanet(), home);
  for (const u32 id : colonies) {
    EXPECT_EQ(FindPlanet(id)->facilityLevel[Facility::Settlement], colonyLevel);
    EXPECT_EQ(FindPlanet(id)->facilityBuildState[Facility::Settlement], BuildState::Idle);
  }
}

TEST_F(SaveGames, DesignsThatAnOlderSaveLeftWithoutEngineGetOneThatTheRaceKnows) {
  StartNewGalaxy({.races = 3});
  const int race = Player().raceId;
  TECHFIELD& usual = technologyTables[Tech::NuclearEngines.field][Tech::NuclearEngines.tech];
  usual.level[race] = techNeedsBreakthrough;
  technologyTables[Tech::AntimatterEngines.field][Tech::AntimatterEngines.tech].level[race] = 1;
  const std::size_t lame = DesignsOf(race).front(), own = lame + 1;
  shipDesigns[lame].core[CoreSlot::Engine] = 0;
  CopyText(shipDesigns[own].name, "Last Word");
  std::string save = StoreGame("", false);
  Put(save, 0, GameVersion{1, 0, 2, 134});
  RestoreGame(save);
  EXPECT_EQ(shipDesigns[lame].core[CoreSlot::Engine], u32(Tech::AntimatterEngines.tech));
  EXPECT_EQ(ReadText(shipDesigns[own].name), "Last Word");
}

TEST_F(SaveGames, TheOldestObjectsAreReadFromTheirOwnLayout) {
  std::string block(4 + 1360, '\0');
  const auto put = [&](std::size_t offset, auto value) { Put(block, 4 + offset, value); };
  put(0, 'X');
  put(72, u32(3));
  put(84 + 21 * 4, i32(-5));  // the last attitude
  put(172, u32(12));          // the first weapon
  put(724, u8(7));
  put(764, u8(9));
  put(904, 2.5);
  put(1052, i32(44));
  put(1056 + 21 * 4, i32(66));
  put(1192, GUID{8, 0, 0, {}});
  put(1356, u32(1));
  gameState.objectCount = 1;
  std::istringstream stream(block);
  ASSERT_TRUE(LoadObjDefs(stream, {0, 0, 3, 37}, 11));
  const OBJ_DEF& object = objectTable[0];
  EXPECT_STREQ(object.name, "X");
  EXPECT_EQ(object.owner, 3u);
  EXPECT_EQ(object.attitude[21], -5);
  EXPECT_EQ(object.attitude[22], 0);
  EXPECT_EQ(object.weaponComponent[0], WeaponTech::AntimatterTorpedoes);
  EXPECT_EQ(object.moveDrainRounds, 7);
  EXPECT_EQ(object.armourDrainB, 9);
  EXPECT_EQ(object.moveDistance, 2.5);
  EXPECT_EQ(object.provocation[26], 44);
  EXPECT_EQ(object.visibility.unsettled[21], 66);
  EXPECT_EQ(object.guid.a, 8u);
  EXPECT_EQ(object.abilityFlag, 1u);
}

TEST_F(SaveGames, DamageShowsBeforeTheRunningGameIsTouched) {
  StartNewGalaxy({.races = 3});
  const std::string sound = StoreGame("", false);
  std::string flipped = sound;
  flipped[sound.size() / 2] ^= 1;
  for (const std::string& damaged : {flipped, sound.substr(0, sound.size() - 1)}) {
    WriteSlot(damaged);
    tactical.tacticalRound = 7;  // no save holds it
    EXPECT_FALSE(LoadGame(slot, false));
    EXPECT_EQ(tactical.tacticalRound, 7u);
  }
}

TEST_F(SaveGames, WhenTheRunningGameIsDamagedTooTheMainMenuIsLeft) {
  StartNewGalaxy({.races = 3});
  objectTable[0].taskForceId = 0;
  WriteSlot(StoreGame("", false));
  EXPECT_FALSE(LoadGame(slot, false));
  EXPECT_EQ(currentScreenId, Screen::MainMenu);
  EXPECT_EQ(game->raceCount, 0u);
}

TEST_F(SaveGames, TheFollowedTaskForceGoesAlongWithItsShips) {
  StartNewGalaxy({.races = 3});
  const u32 last = gameState.focusTaskForce = gameState.taskForceCount, followed = FindTaskForce(last)->ships[0];
  game->DestroyShip(FindTaskForce(last - 1)->ships[0], 0, true);
  EXPECT_EQ(gameState.focusTaskForce, FindObject(followed)->taskForceId);
  game->DestroyShip(followed, 0, true);
  EXPECT_EQ(gameState.focusTaskForce, 0u);
}

TEST_F(SaveGames, TheLastAccidentBelongsToItsGame) {
  StartNewGalaxy({.races = 3});
  PlayTurns(2);
  lastAccidentTurn = gameState.turn;
  const std::string save = StoreGame("", false);
  StartNewGalaxy({.races = 3});
  EXPECT_EQ(lastAccidentTurn, firstYear);
  RestoreGame(save);
  EXPECT_EQ(lastAccidentTurn, gameState.turn);
}

TEST_F(SaveGames, AGameKeepsItsRuleOfCommandPointsWhateverTheOptionSays) {
  StartNewGalaxy({.races = 2});
  gameState.startVersion = programVersion;
  const auto setOption = [&](bool on) { game->preferences->SetBool("Preference_CommandPoints", on); };
  for (const bool rule : {false, true}) {
    gameState.commandPointsEnabled = rule;
    setOption(!rule);
    std::string save = StoreGame("", false);
    RestoreGame(save);
    EXPECT_EQ(gameState.commandPointsEnabled, rule);
    EXPECT_EQ(game->preferences->GetBool("Preference_CommandPoints"), !rule) << "the next game begins by it";

    Put<u32>(save, offsetof(SaveGameHeader, reserved) + offsetof(SaveNotes, commandPoints), 0);  // of an older build
    RestoreGame(save);
    EXPECT_EQ(gameState.commandPointsEnabled, !rule);

    Put<u32>(save, offsetof(SaveGameHeader, reserved), 0);  // without a seal only reading finds the damage
    WriteSlot(save.substr(0, save.size() - 1));
    setOption(rule);
    EXPECT_FALSE(LoadGame(slot, false));
    EXPECT_EQ(gameState.commandPointsEnabled, !rule) << "the running game goes on";
  }
  gameState.startVersion = {1, 0, 1, 112};  // there was no such rule
  RestoreGame(StoreGame("", false));
  EXPECT_FALSE(gameState.commandPointsEnabled);
}

TEST_F(SaveGames, ARaceOfThePlayersOwnIsNotDescribedAsTheStandardOne) {
  StartNewGalaxy({.races = 3});
  const int player = Player().raceId, other = player == 0 ? 1 : 0;
  const std::string standard = raceDefinitions[player].description;
  ASSERT_FALSE(standard.empty());
  raceDefinitions[other].farmingAptitude = 75;  // a younger version of its template may differ
  RestoreGame(StoreGame("", false));
  EXPECT_EQ(raceDefinitions[player].description, standard);
  EXPECT_FALSE(raceDefinitions[other].description.empty());

  Player().homeSystemName = raceDefinitions[player].homeSystemName = "Elsewhere";
  const RACE before = raceDefinitions[player];
  const std::function<void(RACE&)> changes[] = {[](RACE& race) { race.name = "Testers"; },
                                                [](RACE& race) { race.tradeAptitude = 25; },
                                                [](RACE& race) { race.specialAbilities[0] = Ability::Warrior; }};
  for (const auto& change : changes) {
    raceDefinitions[player] = before;
    change(raceDefinitions[player]);
    RestoreGame(StoreGame("", false));
    EXPECT_EQ(raceDefinitions[player].description, "");
    EXPECT_EQ(raceDefinitions[player].homeSystemName, "Elsewhere");
  }
}

TEST_F(SaveGames, AColonyMayLackTheObjectThatTheFullTableDeniedIt) {
  StartNewGalaxy({.races = 3});
  for (const int race : {int(game->playerRaceId), 1}) {
    const u32 free =
        u32(std::ranges::find(planetTable, planetTable + game->planetCount, -1, &PLANET_DEF::owner) - planetTable) + 1;
    ASSERT_TRUE(game->ColonizePlanet(free, race));
    const PLANET_DEF colony = *FindPlanet(free);
    game->DestroyShip(colony.planetObjectId, 0, true);
    *FindPlanet(free) = colony;
    FindPlanet(free)->planetObjectId = 0;
    game->races[race]->AddColony(free);
  }
  RestoreGame(StoreGame("", false));
  PlayTurns(3);
}

// A game that is spoilt before it is saved. The finds of the fuzzer belong here.
struct Spoilt {
  const char* name;
  bool loads;
  void (*spoil)();
};

class SpoiltGames : public SaveGames, public testing::WithParamInterface<Spoilt> {};

TEST_P(SpoiltGames, AreRefusedOrMendedAndPlayed) {
  StartNewGalaxy({.races = 3, .seed = 2, .starsIdx = 0});
  PlayTurns(2);
  GetParam().spoil();
  const std::string save = StoreGame("", false);
  if (!GetParam().loads) {
    EXPECT_THROW(RestoreGame(save), SaveGameError);
    return;
  }
  RestoreGame(save);
  EXPECT_NE(FindDifference(save.substr(sizeof(SaveGameHeader)), StoreBody()), -1) << "nothing was mended";
  PlayTurns(2);
}

const Spoilt spoiltGames[] = {
    {"ObjectWithoutTaskForce", false, [] { objectTable[0].taskForceId = 0; }},
    {"ObjectInTwoTaskForces", false, [] { taskForceTable[1].ships[taskForceTable[1].shipCount++] = 1; }},
    {"ColonyNamesAShip", false, [] { ++FindPlanet(pAsh->races[0]->GetCapitalPlanet())->planetObjectId; }},
    {"ObjectOfAnotherPlanet", false, [] { ++FindPlanetObject(pAsh->races[0]->GetCapitalPlanet())->planetId; }},
    {"HugeObject", false, [] { objectTable[0].width = 0x7fffffff; }},
    {"ToleranceOfAnotherRace", false, [] { pAsh->races[0]->toleranceModifiers.ownerRace = 1; }},
    {"StaleFocus", true, [] { gameState.focusTaskForce = 9000; }},
    {"UnknownPhilosophy", true, [] { raceDefinitions[0].philosophy = Philosophy(1000000); }},
    {"HugeAptitude", true, [] { raceDefinitions[0].groundCombat = 0x7fffffff; }},
    {"HugeTolerance", true, [] { pAsh->races[0]->tolerance[1] = 0x7fffffff; }},
    {"HugeTechnology", true, [] { GetTechRecord(Tech::Logistics).level[0] = 0x7fffffff; }},
    {"HugeScanners", true, [] { objectTable[0].scanRange = objectTable[0].scanStrength = 0x80000000; }},
    {"SeenBeyondMeasure", true, [] { objectTable[0].visibility.unsettled[1] = 0x7fffffff; }},
    {"BoundForNowhere", true, [] { objectTable[0].moveStartX = 0x7fffffff; }},
    {"EngagingNowhere", true, [] { pAsh->races[0]->engageSectors.insert(SubSector(7, 1)); }},
};
INSTANTIATE_TEST_SUITE_P(All, SpoiltGames, testing::ValuesIn(spoiltGames),
                         [](const testing::TestParamInfo<Spoilt>& info) { return info.param.name; });

struct Damage {
  const char* name;
  std::function<void(std::string&)> apply;
};

constexpr std::size_t stateBlock = sizeof(SaveGameHeader) + 4;

class DamagedSaves : public SaveGames, public testing::WithParamInterface<Damage> {};

TEST_P(DamagedSaves, AreRefusedAndTheGameGoesOn) {
  StartNewGalaxy({.races = 3, .seed = 2});
  std::string damaged = StoreGame("", false);
  Put<u32>(damaged, offsetof(SaveGameHeader, reserved), 0);  // without a seal only reading finds the damage
  GetParam().apply(damaged);
  WriteSlot(damaged);
  StartNewGalaxy({.races = 5, .seed = 3});
  PlayTurns(2);
  const std::string running = StoreBody();
  EXPECT_FALSE(LoadGame(slot, false));
  EXPECT_EQ(FindDifference(running, StoreBody()), -1);
}

const Damage damages[] = {
    {"Empty", [](std::string& save) { save.clear(); }},
    {"OnlyHalfAHeader", [](std::string& save) { save.resize(256); }},
    {"OnlyAHeader", [](std::string& save) { save.resize(512); }},
    {"HalfTheFile", [](std::string& save) { save.resize(save.size() / 2); }},
    {"OneByteShort", [](std::string& save) { save.pop_back(); }},
    {"NewerVersion", [](std::string& save) { Put<u32>(save, 0, 2); }},
    {"BodyElsewhere", [](std::string& save) { Put<u32>(save, 244, 0xffffff00); }},
    {"PlayerOutsideTheRaces", [](std::string& save) { Put<u32>(save, 252, 11); }},
    {"TooLargeBlock", [](std::string& save) { Put<u32>(save, 512, 0xffffffff); }},
    {"TooManyObjects", [](std::string& save) { Put<u32>(save, stateBlock + 4, 11001); }},
    {"TooManyTaskForces", [](std::string& save) { Put<u32>(save, stateBlock + 24, 0x7fffffff); }},
    {"StarInNoSector", [](std::string& save) { Put<u32>(save, stateBlock + 54060 + 68, 7); }},
    {"PlanetOfNoStar", [](std::string& save) { Put<u32>(save, stateBlock + 54060 + 76, 2699); }},
};
INSTANTIATE_TEST_SUITE_P(All, DamagedSaves, testing::ValuesIn(damages),
                         [](const testing::TestParamInfo<Damage>& info) { return info.param.name; });

}  // namespace
