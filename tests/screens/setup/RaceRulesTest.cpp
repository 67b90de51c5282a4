// What the customisation of a race allows, without a window.
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "gui/ManagedInterface.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "support/GameFixture.h"

namespace {

using managed_interface::CheckTechRemoval;

class RaceRules : public GameFixture {
 protected:
  // The first technologies of that kind in a field, as places from 0.
  static std::vector<std::size_t> FindKind(ResearchField field, ComponentKind kind) {
    std::vector<std::size_t> found;
    for (std::size_t i = 0; i < technologyCounts[field]; ++i)
      if (technologyTables[field][i + 1].componentKind == kind && !technologyTables[field][i + 1].required)
        found.push_back(i);
    return found;
  }
};

}  // namespace

// The others are open for research, as in the templates, which doesn't put them into the race's ships yet.
TEST_F(RaceRules, KeepsOneTechnologyOfEachKindThatShipsNeed) {
  for (const auto& [field, kind] : {std::pair{ResearchField::Propulsion, ComponentKind::Engine},
                                    {ResearchField::Propulsion, ComponentKind::Generator},
                                    {ResearchField::Armor, ComponentKind::Armor},
                                    {ResearchField::Weapons, ComponentKind::HandWeapon}}) {
    const std::vector<std::size_t> found = FindKind(field, kind);
    ASSERT_GE(found.size(), 2u);
    std::vector<i32> levels(technologyCounts[field], 0);
    levels[found[0]] = 1;
    const auto alone = CheckTechRemoval(levels, field, found[0]);
    EXPECT_TRUE(alone.blocked);
    EXPECT_NE(alone.message.find(techTypeName[kind]), std::string::npos) << alone.message;
    levels[found[0]] = 2;
    EXPECT_FALSE(CheckTechRemoval(levels, field, found[0]).blocked);  // only lowered
    levels[found[0]] = levels[found[1]] = 1;
    EXPECT_FALSE(CheckTechRemoval(levels, field, found[0]).blocked);
  }
}

TEST_F(RaceRules, KeepsOneWeaponOfEachNeededType) {
  constexpr ResearchField weapons = ResearchField::Weapons;
  std::vector<i32> levels(technologyCounts[weapons], 0);
  std::vector<std::size_t> beams, projectiles;
  for (const std::size_t i : FindKind(weapons, ComponentKind::ShipWeapon)) {
    const WeaponType type = GetWeaponRecord(WeaponTech(i + 1)).type;
    if (type == WeaponType::Beam) beams.push_back(i);
    if (type == WeaponType::Projectile) projectiles.push_back(i);
  }
  ASSERT_GE(beams.size(), 2u);
  ASSERT_GE(projectiles.size(), 1u);
  levels[beams[0]] = levels[projectiles[0]] = 1;
  EXPECT_NE(CheckTechRemoval(levels, weapons, beams[0]).message.find("'Beam Weapon'"), std::string::npos);
  levels[beams[1]] = 1;
  EXPECT_FALSE(CheckTechRemoval(levels, weapons, beams[0]).blocked);
}

// Else the race would have none of its own until the game is started again.
TEST_F(RaceRules, KeepsTheTemplateThatAModHasGivenTheRace) {
  RaceTemplateStore& store = GetRaceTemplates();
  std::vector<RaceTemplate>& list = store.lists[ruzoruvRace];
  const std::vector<RaceTemplate> before = list;
  list = {CloneRaceTemplate(*FindStandardTemplate(store, ruzoruvRace))};
  list[0].name = "Settlers";
  list[0].immutable = false;
  raceConfiguration.selectedRace = ruzoruvRace;
  raceConfiguration.selectedTemplate = 0;
  raceConfiguration.workingRace = CloneRaceTemplate(list[0]);
  WorkingRace().treasury = 7;
  ManagedInterface page;
  managed_interface::AcceptCustomization(page);
  EXPECT_EQ(GetChosenTemplate()->race->treasury, 7);
  EXPECT_NE(FindStandardTemplate(store, ruzoruvRace)->race->treasury, 7);
  EXPECT_TRUE(page.frameTasks.contains(managed_interface::BuildTemplateDropDown)) << "it lists both";
  DeleteRaceTemplate(store, ruzoruvRace, 0);
  list = before;
}
