// Games that earlier builds have saved, packed with xz. As players keep theirs, none of these is ever replaced: where a
// figure differs, a saved code or field has moved, or SaveReader.cpp doesn't yet bring the save into the new form.
#include <cstdlib>

#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "foundation/Files.h"
#include "game/saves/SaveGame.h"
#include "support/GameFixture.h"

namespace {

std::string Unpack(const std::string& name) {
  const std::string file = ResolvePath(CombinePath(GetUserDataFolder(), name));
  EXPECT_EQ(std::system(("xz -dc '../tests/game/saves/" + name + ".xz' >'" + file + "'").c_str()), 0);
  std::string save;
  EXPECT_TRUE(ReadWholeFile(file, save));
  return save;
}

class OlderSaves : public GameFixture {};

TEST_F(OlderSaves, Build136IsReadAsItWasWritten) {
  RestoreGame(Unpack("Build136.qv"));

  const PLANET_DEF &home = *FindPlanet(84), &wild = *FindPlanet(132);
  EXPECT_EQ(home.population, 4329729u);
  EXPECT_EQ(home.automation, ColonyPlan::Generic);
  EXPECT_EQ(home.defenceBuildProgress[Defence::Missiles], 56);
  EXPECT_EQ(home.orbitalBuildProgress[Orbital::Shipyards], 34);
  EXPECT_EQ(home.facilityBuildProgress[Facility::Entertainment], 12);
  EXPECT_EQ(home.facilityBuildState[Facility::Settlement], BuildState::RushedRepair);
  EXPECT_EQ(home.facilityIntegrity[Facility::Settlement], 9000);
  EXPECT_EQ(home.shipQueueProgress[ShipType::Mothership], 78);
  EXPECT_EQ(wild.climate, Climate::Desert);
  EXPECT_EQ(wild.specialCategory, Site::RaidersBooty);
  EXPECT_EQ(wild.specialId, Find::Treasure);
  EXPECT_EQ(wild.deposit, Deposit::Monuments);
  EXPECT_EQ(FindStar(26)->starType, StarType::BlackHole);

  const OBJ_DEF &colony = *FindObject(3), &ship = *FindObject(18);
  EXPECT_EQ(colony.shipType, ShipType::Planet);
  EXPECT_EQ(colony.role, ShipRole::Planet);
  EXPECT_EQ(ship.weaponComponent[1], WeaponTech::AntimatterMine);
  EXPECT_EQ(ship.specialKind[0], Special::SurveyInstruments);
  EXPECT_EQ(ship.coreState[CoreSlot::Targeting], ComponentState::Destroyed);
  EXPECT_EQ(ship.experience, Experience::Legendary);
  EXPECT_EQ(ship.positionX, 17408);
  EXPECT_EQ(ship.order, ShipAction::UnloadTroops);
  EXPECT_EQ(FindTaskForce(colony.taskForceId)->tfType, TaskForceType::Planet);
  EXPECT_EQ(FindTaskForce(17)->order, Order::DefendTarget);
  EXPECT_EQ(FindTaskForce(18)->turnsOutOfSupply, 9u);

  const CRace& player = Player();
  EXPECT_EQ(player.treasury, 6409);
  EXPECT_EQ(player.relation[devudoRace], Relation::AtWar);
  EXPECT_EQ(player.GetAgreementTurnsLeft(ruzoruvRace, Agreement::RemoveShips), 7);
  EXPECT_EQ(player.storyLineSpecials[StoryBonus::CrystalJumpDrives], 1u);
  EXPECT_EQ(GetTechRecord(Tech::Hoverpod).level[humanRace], 2);
  EXPECT_EQ(raceDefinitions[ruzoruvRace].specialAbilities[0], Ability::EcoAdaptive);
  EXPECT_STREQ(GetRaceDesign(humanRace, ShipType::Cruiser, DesignBranch::Offence).name, "Old Faithful");
}

}  // namespace
