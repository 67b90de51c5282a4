// What a colony can be ordered to build, what it costs and what comes back. No window.
#include <numeric>
#include <regex>
#include <set>

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/planets/Demolition.h"
#include "foundation/Text.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/building/Construction.h"
#include "race/building/ShipQueueSlot.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"
#include "screens/common/HoverTexts.h"
#include "screens/planet/BuildingPrompts.h"
#include "screens/planet/BuildingTexts.h"
#include "screens/planet/EcologyTexts.h"
#include "screens/planet/EconomyTexts.h"
#include "screens/planet/PlanetScreen.h"
#include "support/GameFixture.h"

namespace {

class ColonyOrders : public GameFixture {
 protected:
  ColonyOrders() {
    StartNewGalaxy();
    capital = Player().GetCapitalPlanet();
    planetScreen = {capital};
    Player().treasury = 1000000;
  }
  PLANET_DEF& Planet() { return *FindPlanet(capital); }

  u32 capital = 0;
};

TEST_F(ColonyOrders, WorkIsPaidBackByWhatIsLeftOfIt) {
  struct Case {
    Building kind;
    f32 done;  // of the level's work
    int percentBack;
  };
  for (const Case& row : {Case{Building::Trade, 0, 0}, Case{Building::Trade, 0.4f, 60},
                          Case{Building::MissileDefence, 0.25f, 75}, Case{Building::Shipyards, 0.5f, 50}}) {
    ColonyBuilding building(capital, row.kind);
    ASSERT_TRUE(building.Start()) << ToNumber(row.kind);
    EXPECT_EQ(building.state, BuildState::Building);
    building.progress = row.done * f32(building.GetRecord(1).turns);
    const i32 before = Player().treasury, price = building.GetPrice();
    building.Cancel();
    EXPECT_EQ(Player().treasury - before, price * row.percentBack / 100) << ToNumber(row.kind);
    EXPECT_FALSE(building.IsBusy());
    EXPECT_EQ(building.progress, 0);
  }
}

TEST_F(ColonyOrders, NothingStartsWithoutMoneyRoomOrKnowledge) {
  ColonyBuilding trade(capital, Building::Trade), beams(capital, Building::BeamDefence),
      government(capital, Building::Settlement);
  EXPECT_FALSE(beams.Start()) << "not discovered";
  Player().knowsPlanetaryBeamDefense = 1;
  EXPECT_TRUE(beams.Start());
  EXPECT_FALSE(government.Start()) << "a capital is the highest level";

  Player().treasury = 0;
  EXPECT_FALSE(trade.Start());
  Player().treasury = 1000000;
  const u32 level = Planet().facilityLevel[Facility::Industry];
  Planet().facilityLevel[Facility::Industry] = 100;
  EXPECT_FALSE(trade.Start()) << "no slot is free";
  Planet().facilityLevel[Facility::Industry] = level;
  EXPECT_TRUE(trade.Start());
  EXPECT_FALSE(trade.Start()) << "it is at work";
}

TEST_F(ColonyOrders, LevelFourWaitsForItsDiscovery) {
  ColonyBuilding research(capital, Building::Research);
  Planet().facilityLevel[Facility::Research] = 3;
  Planet().facilityIntegrity[Facility::Research] = 10000;
  EXPECT_FALSE(research.HasNextLevel());
  Player().knowsCyberneticCenters = 1;
  EXPECT_TRUE(research.HasNextLevel());
}

TEST_F(ColonyOrders, DamageIsRepairedFirst) {
  ColonyBuilding trade(capital, Building::Trade);
  Planet().facilityIntegrity[Facility::Trade] = 50;
  ASSERT_TRUE(trade.Start());
  EXPECT_EQ(trade.state, BuildState::Repairing);
  EXPECT_EQ(trade.GetPercentDone(), 50);
}

TEST_F(ColonyOrders, AListeningPostRepairsOnlyItself) {
  Planet().facilityLevel[Facility::Settlement] = 1;
  Planet().facilityIntegrity[Facility::Settlement] = Planet().facilityIntegrity[Facility::Trade] = 50;
  EXPECT_FALSE(ColonyBuilding(capital, Building::Trade).Start());
  EXPECT_TRUE(ColonyBuilding(capital, Building::Settlement).Start());
}

TEST_F(ColonyOrders, RushNeedsMoneyAndMoreThanOneTurnOfWork) {
  ColonyBuilding trade(capital, Building::Trade);
  EXPECT_FALSE(trade.ToggleRush()) << "nothing is at work";
  ASSERT_TRUE(trade.Start());
  ASSERT_GT(trade.GetTurnsLeft(), 1);
  Player().treasury = 0;
  EXPECT_FALSE(trade.ToggleRush());
  Player().treasury = 1000000;
  EXPECT_TRUE(trade.ToggleRush());
  EXPECT_TRUE(trade.IsRushed());
  Player().treasury = 0;
  EXPECT_TRUE(trade.ToggleRush()) << "taking it back costs nothing";
  EXPECT_FALSE(trade.IsRushed());
}

TEST_F(ColonyOrders, WorkThatIsNoLongerAllowedIsNotRushed) {
  Player().knowsStargates = 0;
  ColonyBuilding gate(capital, Building::Stargate);
  gate.state = BuildState::Building;
  EXPECT_FALSE(gate.ToggleRush());
  Player().knowsStargates = 1;
  EXPECT_TRUE(gate.ToggleRush());
}

TEST_F(ColonyOrders, ARepairEndsWithoutQuestionOrMoney) {
  ColonyBuilding trade(capital, Building::Trade);
  trade.state = BuildState::Repairing;
  trade.progress = 5;
  EXPECT_TRUE(PromptCancelOrDestroyBuilding(trade));
  EXPECT_FALSE(trade.IsBusy());
  EXPECT_EQ(trade.progress, 5);
  EXPECT_EQ(Player().treasury, 1000000);
}

TEST_F(ColonyOrders, AnOrbitalSoldBeforeItAppearsStaysAway) {
  Planet().orbitalLevel[Orbital::Stargate] = 1;
  Planet().orbitalCompleted[Orbital::Stargate] = 1;
  DestroyBuildingLevel(capital, Building::Stargate);
  EXPECT_EQ(Planet().orbitalCompleted[Orbital::Stargate], 0u);
}

TEST_F(ColonyOrders, TheGovernmentMakesAStarbaseCheaperLikeOtherOrbitals) {
  const int race = Planet().owner;
  std::set<i32> prices;
  const auto compareWithShipyards = [race] {
    PriceDesign(stationDesigns[race], race, ShipType::Station);
    return double(quorvex_helpers::GetOrbitalCost(1, Orbital::Starbase, race)) /
           quorvex_helpers::GetOrbitalCost(1, Orbital::Shipyards, race);
  };
  const double share = compareWithShipyards();
  for (u32 government = 0; government < govTypes.Size(); ++government) {
    raceDefinitions[race].governmentType = static_cast<decltype(Player().Details().governmentType)>(government);
    EXPECT_NEAR(compareWithShipyards(), share, 0.001);
    prices.insert(quorvex_helpers::GetOrbitalCost(1, Orbital::Starbase, race));
  }
  EXPECT_GT(prices.size(), 1u);
}

TEST_F(ColonyOrders, ADearerStationDesignMakesNoMoneyOfAStarbase) {
  const auto design = std::size_t(Planet().owner);
  stationDesigns[design].cost = 80000;
  const i32 treasury = Player().treasury;
  DestroyBuildingLevel(capital, Building::Starbase);  // the game began with it
  EXPECT_EQ(Player().treasury, treasury + GetBuildingTable(Building::Starbase)[1].cost / 2);
  stationDesigns[design].cost = 8000;
  ColonyBuilding starbase(capital, Building::Starbase);
  const i32 price = starbase.GetPrice();
  ASSERT_TRUE(starbase.Start());
  BuildColony(Player(), capital, 1, 0);
  stationDesigns[design].cost = 80000;
  const i32 before = Player().treasury;
  starbase.Cancel();
  EXPECT_GT(Player().treasury, before);
  EXPECT_LE(Player().treasury, before + price);
  Planet().orbitalLevel[Orbital::Starbase] = 1;
  const i32 rest = Player().treasury;
  DestroyBuildingLevel(capital, Building::Starbase);
  EXPECT_EQ(Player().treasury, rest + price / 2);
}

TEST_F(ColonyOrders, PulledDownBuildingsPayHalfWhenTheyAreWhole) {
  const i32 price = quorvex_helpers::GetBuildingCost(2, Facility::Trade, Planet().owner);
  for (const bool whole : {true, false}) {
    Planet().facilityLevel[Facility::Trade] = 2;
    Planet().facilityIntegrity[Facility::Trade] = whole ? 1000 : 250;
    const i32 before = Player().treasury;
    DestroyBuildingLevel(capital, Building::Trade);
    EXPECT_EQ(Player().treasury - before, whole ? price / 2 : 0);
    EXPECT_EQ(Planet().facilityLevel[Facility::Trade], 1u);
    EXPECT_EQ(Planet().facilityIntegrity[Facility::Trade], whole ? 100 : 25);
  }
  const i32 before = Player().treasury;
  DestroyBuildingLevel(capital, Building::Settlement);
  EXPECT_EQ(Player().treasury, before) << "nobody has paid for the first capital";
}

TEST_F(ColonyOrders, AnAbandonedColonyKeepsItsPeopleForTheirOwnRaceOnly) {
  for (const bool sameRace : {true, false}) {
    StartNewGalaxy();
    const int owner = Planet().owner, other = owner == 0 ? 1 : 0;
    const u32 people = Planet().population;
    Planet().facilityLevel[Facility::Settlement] = colonyLevel;
    ASSERT_NE(Planet().stationObjectId, 0u);
    ASSERT_TRUE(DestroyBuildingLevel(capital, Building::Settlement));
    EXPECT_EQ(Planet().stationObjectId, 0u);
    const CRace& settlers = *game->races[sameRace ? owner : other];
    Planet().climate = Climate::Metallic;
    const u32 promised = settlers.GetMaxPopulation(capital);
    ASSERT_TRUE(game->ColonizePlanet(capital, settlers.raceId));
    EXPECT_EQ(Planet().population, sameRace ? people : 0u);
    EXPECT_EQ(settlers.GetMaxPopulation(capital), promised);
  }
}

TEST_F(ColonyOrders, ASystemIsHisUntilHeHasAbandonedItsLastColony) {
  const STAR_DEF& star = *FindStar(Planet().starId);
  const int owner = Planet().owner;
  const auto planets = PlanetsOf(star);
  const u32 outpost = *std::ranges::find(planets, -1, [](u32 id) { return FindPlanet(id)->owner; });
  ASSERT_TRUE(game->ColonizePlanet(outpost, owner));
  for (const u32 id : {outpost, capital}) {
    FindPlanet(id)->facilityLevel[Facility::Settlement] = 1;
    EXPECT_TRUE(Player().GetPresenceAt(owner, int(star.sector), int(star.subSector)));
    ASSERT_TRUE(DestroyBuildingLevel(id, Building::Settlement));
  }
  EXPECT_FALSE(Player().GetPresenceAt(owner, int(star.sector), int(star.subSector)));
}

TEST_F(ColonyOrders, ADefenceThatIsPulledDownNoLongerShoots) {
  using enum Defence;
  const OBJ_DEF& planet = *FindObject(Planet().planetObjectId);
  for (const auto& [first, second] : {std::pair(Missiles, Beams), std::pair(Beams, Missiles)}) {
    for (const Defence defence : {Missiles, Beams}) {
      Planet().defenceLevel[defence] = 1;
      quorvex_helpers::RefitPlanetDefences(capital, Planet().owner, defence);
    }
    const WeaponTech left = planet.weaponComponent[GetDefenceSlot(planet, second)];
    DestroyBuildingLevel(capital, BuildingOf(first));
    EXPECT_EQ(std::ranges::count(planet.weaponComponent, WeaponTech::None), weaponSlots - 1) << ToNumber(first);
    EXPECT_EQ(std::ranges::count(planet.weaponComponent, left), 1) << ToNumber(first);
    DestroyBuildingLevel(capital, BuildingOf(second));
    EXPECT_EQ(std::ranges::count(planet.weaponComponent, WeaponTech::None), weaponSlots) << ToNumber(second);
  }
}

TEST_F(ColonyOrders, StarbaseIsPulledDownOnce) {
  ASSERT_GT(Planet().orbitalLevel[Orbital::Starbase], 0);
  DestroyBuildingLevel(capital, Building::Starbase);
  EXPECT_EQ(Planet().orbitalLevel[Orbital::Starbase], 0);
  EXPECT_EQ(Planet().stationObjectId, 0u);
  const i32 before = Player().treasury;
  DestroyBuildingLevel(capital, Building::Starbase);
  EXPECT_EQ(Player().treasury, before);
}

TEST_F(ColonyOrders, ShipsAreOrderedByTypeAndDesign) {
  ShipQueueSlot scouts(capital, ShipType::Scout), motherships(capital, ShipType::Mothership);
  EXPECT_FALSE(scouts.Remove());
  EXPECT_TRUE(scouts.Add());
  EXPECT_TRUE(scouts.ChooseNextDesign());
  EXPECT_EQ(scouts.GetCount(), 0u) << "another design is another order";
  EXPECT_EQ(GetQueuedBranch(Planet(), ShipType::Scout), DesignBranch::Exploration);
  Planet().shipQueueActive[ShipType::Scout] = mostShipsOrdered;
  EXPECT_FALSE(scouts.Add());
  Player().treasury = 0;
  EXPECT_FALSE(ShipQueueSlot(capital, ShipType::Transport).Add());
  Planet().orbitalLevel[Orbital::Shipyards] = 0;
  EXPECT_FALSE(motherships.IsOpen());
}

TEST_F(ColonyOrders, NextColonyGoesRoundTheGalaxy) {
  const int race = int(game->playerRaceId);
  EXPECT_EQ(FindNextColony(capital, race, true), capital) << "the only one";
  std::vector<u32> colonies;
  for (u32 star = 1; star <= game->starCount; ++star)
    for (u32 i = 0; i < FindStar(star)->planetCount; ++i) {
      const u32 id = FindStar(star)->planetIds[i];
      if (FindPlanet(id)->owner == -1 && colonies.size() < 5) FindPlanet(id)->owner = race;
      if (FindPlanet(id)->owner == race) colonies.push_back(id);
    }
  for (std::size_t i = 0; i < colonies.size(); ++i) {
    const u32 next = colonies[(i + 1) % colonies.size()];
    EXPECT_EQ(FindNextColony(colonies[i], race, true), next);
    EXPECT_EQ(FindNextColony(next, race, false), colonies[i]);
  }
}

TEST_F(ColonyOrders, AColonyTakenByAScriptIsOnlyLookedAt) {
  game->SetOwnView(true);
  EXPECT_TRUE(IsColonyManaged(*game));
  game->DestroyShip(Planet().planetObjectId, 0, true);
  EXPECT_FALSE(IsColonyManaged(*game));
}

TEST_F(ColonyOrders, HoverTextsAddUpToTheShownFigures) {
  using namespace planetview_helpers;
  for (const auto& [text, total] : {std::pair{GetNetIncomeTooltip(capital), Player().GetPlanetNetIncome(capital)},
                                    std::pair{GetMaintenanceTooltip(capital), GetPlanetUpkeep(capital)}}) {
    std::vector<int> figures;
    const std::regex money("(-?[0-9]+)mc");
    for (std::sregex_iterator match(text.begin(), text.end(), money), end; match != end; ++match)
      figures.push_back(std::stoi((*match)[1]));
    ASSERT_GT(figures.size(), 3u) << text;
    EXPECT_EQ(figures.back(), total) << text;
    EXPECT_EQ(std::accumulate(figures.begin(), figures.end() - 1, 0), total) << text;
  }
  for (const u32 level : {1u, highestFacilityLevel}) {
    for (const Facility kind : allFacilities) {
      if (kind != Facility::Settlement) Planet().facilityLevel[kind] = level;
    }
    for (const Building kind : allBuildings)
      EXPECT_EQ(GetBuildingTooltipText(capital, kind).find_first_not_of("`\n "), 0u) << ToNumber(kind);
  }
  EXPECT_FALSE(GetQueuedDesignText(Planet().owner, ShipType::Scout, DesignBranch::Invasion).empty());
  const Climate climate = Planet().climate = Climate::Toxic;
  GetTerraformTooltip(capital);
  EXPECT_EQ(Planet().climate, climate);
}

TEST_F(ColonyOrders, EndlessWorkHasNoNumberOfTurns) {
  using planetview_helpers::FormatTurnsLeft;
  EXPECT_EQ(FormatTurnsLeft(1), "(1 Turn left)");
  EXPECT_EQ(FormatTurnsLeft(999), "(999 Turns left)");
  EXPECT_EQ(FormatTurnsLeft(1000), "(\u221e Turns left)");
}

}  // namespace
