#include "fleet/task_forces/PlanetActions.h"

#include "fleet/FleetFixture.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/Docking.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

class AtPlanet : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    for (planet = 1; planet <= game->planetCount; ++planet) {
      if (FindPlanet(planet)->owner == -1 && FindPlanet(planet)->climate != Climate::GasGiant) break;
    }
    ASSERT_LE(planet, game->planetCount);
  }

  u32 Send(int race, ShipType shipType, ShipAction order) {
    const u32 ship = MakeShip(race, shipType, PlanetPictureCorner(planet));
    Ship(ship).order = order;
    Ship(ship).actionTarget = ForceOf(ship).targetId = planet;
    Ship(ship).actionTargetKind = ForceOf(ship).targetKind = TargetKind::Planet;
    return ship;
  }

  u32 planet = 0;
};

TEST_F(AtPlanet, AComputerRaceNeedsTwentyPhasesToSettle) {
  const int race = computerRaces[0];
  const u32 ship = Send(race, ShipType::Transport, ShipAction::Colonize), colonies = game->races[race]->colonyCount;
  Ship(ship).specialKind[0] = Special::ColonyPods;
  Ship(ship).specialStatus[0] = ComponentState::Working;
  for (int phase = 1; phase < 20; ++phase) ColoniseTarget(ship);
  EXPECT_EQ(FindPlanet(planet)->owner, -1);
  ColoniseTarget(ship);
  EXPECT_EQ(FindPlanet(planet)->owner, race);
  EXPECT_EQ(game->races[race]->colonyCount, colonies + 1);
  const OBJ_DEF* object = FindLiveObject(FindPlanet(planet)->planetObjectId);
  ASSERT_TRUE(object);
  EXPECT_EQ(object->planetId, planet);
  EXPECT_FALSE(game->ColonizePlanet(planet, computerRaces[1]));
}

TEST_F(AtPlanet, AColonizerIsUsedUpOrSettlesAgainAfterARefit) {
  const int player = int(game->playerRaceId);
  for (const bool destroyed : {true, false}) {
    SetUp();
    game->preferences->SetBool("Preference_DestroyColonizer", destroyed);
    const u32 ship = Send(player, ShipType::Transport, ShipAction::Colonize);
    Ship(ship).specialKind[0] = Special::ColonyPods;
    Ship(ship).specialStatus[0] = ComponentState::Working;
    Ship(ship).soldiers = 5000;
    ColoniseTarget(ship);
    EXPECT_EQ(FindPlanet(planet)->owner, player);
    EXPECT_EQ(FindPlanet(planet)->troops[player], destroyed ? 5000u : 0u);
    ASSERT_EQ(FindLiveObject(ship) == nullptr, destroyed);
    if (destroyed) continue;
    EXPECT_EQ(Ship(ship).order, ShipAction::Idle);

    u32 next = planet;
    while (FindPlanet(next)->owner != -1 || FindPlanet(next)->climate == Climate::GasGiant) ++next;
    const auto settles = [&] {
      Ship(ship).actionTarget = next;
      ColoniseTarget(ship);
      return FindPlanet(next)->owner == player;
    };
    const auto dock = [&](void (*serve)(u32)) {
      Ship(ship).actionTarget = Player().GetCapitalPlanet();
      FindPlanet(Ship(ship).actionTarget)->orbitalLevel[Orbital::Shipyards] = 1;
      serve(ship);
    };
    EXPECT_FALSE(settles());
    dock(RepairAtTarget);
    EXPECT_FALSE(settles()) << "repairs bring no new settlers";
    dock(UpgradeAtTarget);
    EXPECT_TRUE(settles());
  }
}

TEST_F(AtPlanet, OnlyWhoCanGoIsSentToSettle) {
  const int player = int(game->playerRaceId);
  const u32 home = Player().GetCapitalPlanet(), starbase = FindPlanet(home)->stationObjectId;
  const auto find = [&] { return quorvex_helpers::FindColoniseTaskForce(player, home, false); };
  const u32 colonizer = find();
  ASSERT_NE(colonizer, 0u);
  const u32 ship = FindTaskForce(colonizer)->ships[0];
  SHIP_DESIGN target = shipDesigns[ShipDesignIndex(player, Ship(ship).shipType, DesignBranch::Invasion)];
  ++target.ammo[0];
  GetObjectExtension(ship).StartRefit(target, starbase);
  ASSERT_TRUE(GetObjectExtension(ship).IsRefitPending());
  Ship(starbase).specialKind[0] = Special::ColonyPods;
  Ship(starbase).specialStatus[0] = ComponentState::Working;
  EXPECT_EQ(find(), 0u);
}

TEST_F(AtPlanet, OwnersWithoutARaceSettleNothing) {
  EXPECT_FALSE(game->ColonizePlanet(planet, 12));
  const u32 ship = Send(computerRaces[0], ShipType::Transport, ShipAction::Colonize);
  Ship(ship).owner = 15;
  Ship(ship).specialKind[0] = Special::ColonyPods;
  EXPECT_EQ(ColoniseTarget(ship), ActionResult::done);
  EXPECT_EQ(Ship(ship).order, ShipAction::Idle);
  EXPECT_EQ(DigOnTarget(ship), ActionResult::done);
  EXPECT_EQ(SurveyTarget(ship), ActionResult::done);
}

TEST_F(AtPlanet, ADigGivesItsFindOnce) {
  const u32 ship = Send(int(game->playerRaceId), ShipType::Scout, ShipAction::Dig);
  for (const auto& [site, after] : {std::pair(Site::PiratesBooty, Site::None), std::pair(Site::Ruins, Site::Ruins)}) {
    FindPlanet(planet)->specialCategory = site;
    FindPlanet(planet)->specialId = Find::Treasure;
    const i32 treasury = Player().treasury;
    DigOnTarget(ship);
    EXPECT_EQ(Player().treasury, treasury + 10000);
    EXPECT_EQ(FindPlanet(planet)->specialCategory, after);
    EXPECT_EQ(FindPlanet(planet)->specialId, Find::None);
    DigOnTarget(ship);
    EXPECT_EQ(Player().treasury, treasury + 10000);
  }
}

TEST_F(AtPlanet, AScoutThatGoesOnSurveyingAwaitsNoOrders) {
  const u32 ship = Send(int(game->playerRaceId), ShipType::Scout, ShipAction::Idle);
  Ship(ship).specialKind[0] = Special::SurveyInstruments;
  for (const bool explored : {false, true}) {
    Player().systems[FindPlanet(planet)->starId - 1].explored = explored;
    TurnMessages.clear();
    ForceOf(ship).order = Order::Dig;
    CompleteOrder(Ship(ship).taskForceId);
    EXPECT_EQ(TurnMessages[MessageCategory::Military].size(), explored ? 1u : 0u);
    UpdateTaskforceAction(ship);
    EXPECT_EQ(ForceOf(ship).order, explored ? Order::None : Order::SurveyStar);
  }
}

TEST_F(AtPlanet, TheFirstWreckThatTeachesHumansSomethingHasAFilm) {
  ASSERT_EQ(int(game->playerRaceId), humanRace);
  const u32 ship = Send(humanRace, ShipType::Scout, ShipAction::Dig);
  const auto digAt = [&](Site site, Find find) {
    FindPlanet(planet)->specialCategory = site;
    FindPlanet(planet)->specialId = find;
    DigOnTarget(ship);
    return gameState.discoveryVideoState;
  };
  EXPECT_EQ(digAt(Site::Ruins, Find::Stargates), FilmState::None);
  EXPECT_EQ(digAt(Site::Debris, Find::Stargates), FilmState::None) << "known by now";
  EXPECT_EQ(digAt(Site::Debris, Find::Treasure), FilmState::Due);
  gameState.discoveryVideoState = FilmState::Shown;
  EXPECT_EQ(digAt(Site::Debris, Find::Treasure), FilmState::Shown);
}

TEST_F(AtPlanet, ShipsAreRepairedWhereTheirRaceHasAStation) {
  const int race = computerRaces[0];
  const u32 ship = Send(race, ShipType::Cruiser, ShipAction::Repair);
  Ship(ship).weaponComponent[0] = WeaponTech::EremaiDevice;
  Ship(ship).weaponState[0] = ComponentState::Destroyed;
  Ship(ship).sectionStructure[3] = 1;
  RepairAtTarget(ship);
  EXPECT_EQ(Ship(ship).weaponState[0], ComponentState::Destroyed);
  ASSERT_TRUE(game->ColonizePlanet(planet, race));
  FindPlanet(planet)->orbitalLevel[Orbital::Starbase] = 1;
  RepairAtTarget(ship);
  EXPECT_EQ(Ship(ship).weaponState[0], ComponentState::Working);
  EXPECT_EQ(Ship(ship).sectionStructure[3], Ship(ship).sectionStructureMax);
  EXPECT_EQ(ForceOf(ship).repairedFlag, 1);
}

TEST_F(AtPlanet, ItsNeighbourServesWhoHasNothingBetterToDo) {
  const int race = computerRaces[0], other = computerRaces[1];
  const u32 own = PlanetsOf(*FindStar(FindPlanet(planet)->starId)).back();
  ASSERT_NE(own, planet);
  ASSERT_TRUE(game->ColonizePlanet(planet, other) && game->ColonizePlanet(own, race));
  for (const u32 id : {planet, own}) FindPlanet(id)->defenceLevel[Defence::Barracks] = 1;
  FindPlanet(own)->orbitalLevel[Orbital::Starbase] = 1;
  const u32 ship = Send(race, ShipType::Transport, ShipAction::Idle);
  Ship(ship).specialKind[0] = Special::TroopPods;
  Ship(ship).soldiers = 0;
  CRace& owner = *game->races[race];
  SetRelation(race, other, Relation::Alliance);
  EXPECT_EQ(CheckIfOrderToResupplySoldiers(owner, Ship(ship).taskForceId), own) << "allies train nobody for others";

  SetRelation(race, other, Relation::AtWar);
  Ship(ship).coreLevel[CoreSlot::Armor] = 0;
  EXPECT_EQ(CheckIfOrderToDock(owner, Ship(ship).taskForceId), 0u) << "a siege is not broken off for upgrades";
  Ship(ship).coreState[CoreSlot::Armor] = ComponentState::Damaged;
  EXPECT_EQ(CheckIfOrderToDock(owner, Ship(ship).taskForceId), own);
}

TEST_F(AtPlanet, SurveysAddUpUntilThePlanetIsKnown) {
  const int race = computerRaces[0];
  const u32 ship = Send(race, ShipType::Scout, ShipAction::Survey);
  game->races[race]->systems[FindPlanet(planet)->starId - 1].explored = 0;
  FindPlanet(planet)->surveyLevel[race] = 0;
  int phases = 0;
  while (Ship(ship).order == ShipAction::Survey && ++phases < 50) SurveyTarget(ship);
  EXPECT_LT(phases, 50);
  EXPECT_TRUE(game->races[race]->CanSeePlanetDetails(planet));
}

}  // namespace
