// What the customisation of a race allows, without a window.
#include "data/Technologies.h"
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

TEST_F(RaceRules, KeepsOneTechnologyOfEachKindThatShipsNeed) {
  constexpr ResearchField propulsion = ResearchField::Propulsion;
  const std::vector<std::size_t> engines = FindKind(propulsion, ComponentKind::Engine);
  ASSERT_GE(engines.size(), 2u);
  std::vector<i32> levels(technologyCounts[propulsion], techNeedsBreakthrough);
  levels[engines[0]] = 1;
  const auto alone = CheckTechRemoval(levels, propulsion, engines[0]);
  EXPECT_TRUE(alone.blocked);
  EXPECT_NE(alone.message.find("'Engine'"), std::string::npos) << alone.message;
  levels[engines[0]] = 2;
  EXPECT_FALSE(CheckTechRemoval(levels, propulsion, engines[0]).blocked);  // only lowered
  levels[engines[0]] = levels[engines[1]] = 1;
  EXPECT_FALSE(CheckTechRemoval(levels, propulsion, engines[0]).blocked);
}

TEST_F(RaceRules, KeepsOneWeaponOfEachNeededType) {
  constexpr ResearchField weapons = ResearchField::Weapons;
  std::vector<i32> levels(technologyCounts[weapons], techNeedsBreakthrough);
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
