#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/BattleFixture.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/ShipFigures.h"
#include "fleet/ships/ShipNames.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Events.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "quest/QuestManager.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetDesignStrength;
using quorvex_helpers::GetObjectStrength;

namespace {

class ShipCreation : public BattleFixture {};

TEST_F(ShipCreation, FillsTheShipFromItsDesignAndGivesItATaskForceOfItsOwn) {
  SHIP_DESIGN design = MakeDesign(red, ShipType::Cruiser);
  design.specials[0] = design.specials[1] = Special::TroopPods;
  design.specials[2] = design.specials[3] = Special::FighterBays;
  design.weaponTechs[2] = WeaponTech::None;
  const u32 id = Create(design);
  ASSERT_NE(id, 0u);
  const OBJ_DEF& ship = Ship(id);
  EXPECT_EQ(ship.owner, u32(red));
  EXPECT_EQ(ship.soldiers, 10000u);
  EXPECT_EQ(ship.fighters, 10u);
  EXPECT_EQ(ship.sectionStructureMax, 200u);
  EXPECT_EQ(ship.sectionStructure[7], 200u);
  EXPECT_EQ(ship.weaponShots[2] + ship.weaponRange[2] + ship.weaponLevel[2], 0u);
  EXPECT_EQ(ship.visibility.unsettled[red], fullySeen);
  EXPECT_EQ(GetObjectSubSector(id), SubSector(1, emptyCell));
  const TaskForceHandle taskForce(ship.taskForceId);
  EXPECT_EQ(taskForce.GetShipIds(), std::vector<u32>{id});
  EXPECT_EQ(taskForce.record->owner, u32(red));
}

TEST_F(ShipCreation, RefusesWhatHasNoPlaceAndChangesNothing) {
  const u32 objects = gameState.objectCount, taskForces = gameState.taskForceCount;
  SHIP_DESIGN station = stationDesigns[red];
  EXPECT_EQ(game->CreateShip(station, 0, 1, 1, 1, 0, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr), 0u);
  EXPECT_EQ(game->CreateShip(MakeDesign(red, ShipType::Scout), 0, 3, 0, 1, 0, DesignBranch::Invasion, 0, 0,
                             TargetKind::None, nullptr),
            0u);
  gameState.taskForceCount = maxTaskForces;
  EXPECT_EQ(Create(MakeDesign(red, ShipType::Scout)), 0u);
  gameState.taskForceCount = taskForces;
  EXPECT_EQ(gameState.objectCount, objects);
}

TEST_F(ShipCreation, UsesTheRecordsOfDestroyedShipsAgainEvenWhenTheTableIsFull) {
  const u32 first = Create(MakeDesign(red, ShipType::Scout)), count = gameState.objectCount;
  const GUID old = Ship(first).guid;
  game->DestroyShip(first, 0, true);
  Ship(first).order = ShipAction::Free;
  gameState.objectCount = maxObjects;
  const u32 second = Create(MakeDesign(blue, ShipType::Scout));
  gameState.objectCount = count;
  EXPECT_EQ(second, first);
  EXPECT_FALSE(IsEqualGuid(Ship(second).guid, old));
}

TEST_F(ShipCreation, NoTwoShipsStandOnTheSamePlace) {
  std::vector<u32> ships;
  for (int i = 0; i < 40; ++i) ships.push_back(Create(MakeDesign(red, ShipType::Mothership)));
  for (std::size_t a = 0; a < ships.size(); ++a) {
    EXPECT_EQ(CellOfPoint(Ship(ships[a]).positionX, Ship(ships[a]).positionY), (GalaxyCell{1, emptyCell}));
    for (std::size_t b = 0; b < a; ++b) {
      const i32 size = i32(Ship(ships[a]).width / 16);
      const bool apart = std::abs(Ship(ships[a]).positionX - Ship(ships[b]).positionX) >= size ||
                         std::abs(Ship(ships[a]).positionY - Ship(ships[b]).positionY) >= size;
      EXPECT_TRUE(apart) << a << " and " << b;
    }
  }
}

TEST_F(ShipCreation, ANewShipIsAsStrongAsItsDesignAndLosesStrengthWithEveryHit) {
  for (const ShipType type : allShipClasses) {
    const SHIP_DESIGN design = MakeDesign(red, type);
    const u32 id =
        game->CreateShip(design, 0, 1, int(emptyCell), 1, 0, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
    const float whole = GetObjectStrength(id);
    EXPECT_NEAR(whole, GetDesignStrength(design), whole / 100) << "ship type " << ToNumber(type);
    EXPECT_GT(whole, 0);
    Ship(id).sectionStructure[0] /= 2;
    EXPECT_LT(GetObjectStrength(id), whole);
    Ship(id).weaponState[0] = ComponentState::Destroyed;
    EXPECT_LT(GetObjectStrength(id), whole * 0.95f);
  }
  SHIP_DESIGN unarmed = MakeDesign(red, ShipType::Cruiser);
  std::ranges::fill(unarmed.weaponTechs, WeaponTech::None);
  EXPECT_EQ(GetDesignStrength(unarmed), 0);
  EXPECT_EQ(GetObjectStrength(Create(unarmed)), 0);
}

TEST_F(ShipCreation, CountsCommandPointsWhereTheShipWasCounted) {
  CommandPointCollector& points = *game->commandPointCollector;
  const int redBefore = points.GetCommandPointsUsed(red), blueBefore = points.GetCommandPointsUsed(blue);
  const u32 id = Create(MakeDesign(red, ShipType::Mothership));
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore + 4);
  Ship(id).owner = blue;
  InitObjectSignals().shipOwnerChanged.Emit(id, red, blue);
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore);
  EXPECT_EQ(points.GetCommandPointsUsed(blue), blueBefore + 4);
  Ship(id).owner = red;  // nobody tells of it
  InitObjectSignals().shipDestroyed.Emit(id);
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore);
  EXPECT_EQ(points.GetCommandPointsUsed(blue), blueBefore);
  EXPECT_FALSE(points.BuildBreakdownText(red).rows.empty());
}

TEST_F(ShipCreation, WhomAScriptDestroysAtOnceIsNobody) {
  struct Rival : ParameterizedEventListener {
    Rival() { eventName = "OnShipBuilt"; }
    bool OnEvent(std::shared_ptr<ParameterList>&, EventManager&) override {
      return pAsh->DestroyShip(u32(StringToInt(pAsh->questManager->GetGlobal("$CURRENT_SHIP_ID$"))), 0, true);
    }
  };
  const int before = game->commandPointCollector->GetCommandPointsUsed(red);
  game->eventManager->Register(std::make_shared<Rival>());
  EXPECT_EQ(Create(MakeDesign(red, ShipType::Mothership)), 0u);
  EXPECT_EQ(game->commandPointCollector->GetCommandPointsUsed(red), before);
}

TEST_F(ShipCreation, TakesCommandPointsFromTheTableThatModsChange) {
  const CommandPointCollector& points = *game->commandPointCollector;
  SpecialRecord& logistics = listAllMisc[Special::Logistics];
  const SpecialRecord usual = logistics;
  const int before = points.GetCommandPointCapacity(red);
  logistics.stat2 += 20;
  EXPECT_EQ(points.GetCommandPointCapacity(red), before + 20);
  logistics = usual;
}

TEST_F(ShipCreation, AVastOverdraftIsCappedAndNeverPaysTheRace) {
  CommandPointCollector& points = *game->commandPointCollector;
  for (int i = 0; i < 380; ++i) Create(MakeDesign(red, ShipType::Mothership));
  const i64 deficit = -points.GetCommandPointsAvailable(red);
  ASSERT_GT(deficit, 1466);
  EXPECT_EQ(points.GetOverdraftPenalty(red), INT32_MAX);
}

TEST_F(ShipCreation, NamesAfterTheirOwnersAreNotSaidTwice) {
  OBJ_DEF ship{};
  ship.owner = raceSlots;
  for (const auto& [name, rest] : {std::pair{"Pirate 3", "3"}, {"Pirate", ""}, {"Pirates' End", "Pirates' End"}}) {
    CopyText(ship.name, name);
    EXPECT_EQ(GetNameAfterOwner(ship), rest);
  }
}

class Designs : public BattleFixture {};

TEST_F(Designs, PricesFollowTheMountAndTheAmmunition) {
  SHIP_DESIGN design{};
  design.shipType = ShipType::Cruiser;
  const u32 hull = listHulls[ShipType::Cruiser].industry, unit = listHulls[ShipType::Scout].industry;
  EXPECT_EQ(CalculateDesignIndustry(ShipType::Cruiser, design), hull);
  struct {
    WeaponType kind;
    Mount mount;
    u32 count, ammo, units100;
  } cases[] = {{WeaponType::Beam, Mount::Regular, 2, 0, 200},
               {WeaponType::Beam, Mount::Light, 2, 0, 50},
               {WeaponType::Projectile, Mount::Regular, 3, 1, 450},
               {WeaponType::Torpedo, Mount::Regular, 3, 1, 450},
               {WeaponType::Bomb, Mount::Regular, 3, 1, 600}};
  for (const auto& c : cases) {
    design.weaponTechs[0] = FindWeapon(c.kind);
    design.mounts[0] = c.mount;
    design.emplacements[0] = u8(c.count);
    design.ammo[0] = c.ammo;
    EXPECT_EQ(CalculateDesignIndustry(ShipType::Cruiser, design), hull + c.units100 * unit / 100)
        << "weapon kind " << ToNumber(c.kind);
  }
}

TEST_F(Designs, AnUpdateTakesWhatTheRaceKnowsOnceAndAlwaysFits) {
  for (TECHFIELD& weapon : technologyTables[ResearchField::Weapons]) weapon.level[red] = 3;
  for (const ShipType type : allShipClasses) {
    SHIP_DESIGN design = shipDesigns[ShipDesignIndex(red, type, DesignBranch::Offence)];
    quorvex_helpers::ModernizeDesign(red, design, false);
    const SHIP_DESIGN once = design;
    quorvex_helpers::ModernizeDesign(red, design, false);
    EXPECT_EQ(quorvex_helpers::CountDesignParts(quorvex_helpers::DiffDesigns(once, design)), 0u);
    EXPECT_GE(quorvex_helpers::GetDesignAvailableSpace(design), 0);
    EXPECT_GE(i32(GetDesignPowerAvailable(design)), quorvex_helpers::GetDesignPowerUsage(false, design));
  }
}

// Of engines, generators and weapons.
void TeachOnly(int race, std::initializer_list<Technology> known) {
  for (const ResearchField field : {ResearchField::Propulsion, ResearchField::Weapons}) {
    for (TECHFIELD& technology : technologyTables[field]) technology.level[race] = techNeedsBreakthrough;
  }
  for (const Technology technology : known) technologyTables[technology.field][technology.tech].level[race] = 1;
}

TEST_F(Designs, ARaceWithoutTheUsualEngineGeneratorAndBeamGetsWhatItKnowsInTheirPlace) {
  TeachOnly(red, {Tech::AntimatterEngines, Tech::HydrogenPowerGenerator, TechnologyOf(WeaponTech::NeutronStreamer)});
  for (const std::size_t index : DesignsOf(red)) {
    SHIP_DESIGN design = shipDesignDefaults[index];
    quorvex_helpers::ModernizeDesign(red, design, false);
    EXPECT_EQ(design.core[CoreSlot::Engine], u32(Tech::AntimatterEngines.tech)) << design.name;
    EXPECT_EQ(design.core[CoreSlot::Generator], u32(Tech::HydrogenPowerGenerator.tech)) << design.name;
    for (int slot = 0; slot < weaponSlots; ++slot) {
      if (!IsBeam(shipDesignDefaults[index].weaponTechs[slot])) continue;
      EXPECT_EQ(design.weaponTechs[slot], WeaponTech::NeutronStreamer) << design.name << ", slot " << slot;
    }
  }
}

TEST_F(Designs, NothingTakesTheRoomOfTheOnlyEngine) {
  const auto expectEngines = [](Technology engine) {
    for (const std::size_t index : DesignsOf(blue)) {
      SHIP_DESIGN design = shipDesignDefaults[index];
      quorvex_helpers::ModernizeDesign(blue, design, false);
      EXPECT_EQ(design.core[CoreSlot::Engine], u32(engine.tech)) << design.name;
    }
  };
  for (const SpecialOption& option : specialOptionTable) GetTechRecord(TechnologyOf(option.special)).level[blue] = 1;
  for (const CoreOption& engine : coreOptionTable) {
    for (const CoreOption& generator : coreOptionTable) {
      if (engine.slot != CoreSlot::Engine || generator.slot != CoreSlot::Generator) continue;
      for (const WeaponTech weapon : standardWeapons) {
        TeachOnly(blue, {engine.technology, generator.technology, TechnologyOf(weapon)});
        expectEngines(engine.technology);
      }
      for (const WeaponTech weapon : standardWeapons) GetTechRecord(TechnologyOf(weapon)).level[blue] = 1;
      expectEngines(engine.technology);
    }
  }
}

TEST_F(Designs, FightersAndColoniesKeepTheirGunsBesideTheEremaiDevice) {
  for (const WeaponTech learnt : {WeaponTech::PulseCannon, WeaponTech::EremaiDevice}) {
    GetTechRecord(TechnologyOf(learnt)).level[blue] = 1;
    SHIP_DESIGN fighter = fighterDesignDefaults[blue];
    quorvex_helpers::ModernizeDesign(blue, fighter, true);
    EXPECT_EQ(fighter.weaponTechs[0], WeaponTech::PulseCannon);
    EXPECT_EQ(FindBestKnownWeapon(blue, WeaponType::Beam, ShipType::Planet), WeaponTech::PulseCannon);
  }
}

TEST_F(Designs, ARefinedWeaponStaysUntilAnotherIsBetter) {
  struct Choice {
    WeaponTech refined;
    int level;
    WeaponTech next;
    int nextLevel;
    bool changes;
  };
  for (const Choice& choice : {Choice{WeaponTech::LaserCannon, 4, WeaponTech::PhotonDisruptor, 2, true},
                               Choice{WeaponTech::LaserCannon, 7, WeaponTech::PhotonDisruptor, 3, false},
                               Choice{WeaponTech::LaserCannon, 7, WeaponTech::PhotonDisruptor, 4, true},
                               Choice{WeaponTech::LaserCannon, 9, WeaponTech::PhotonDisruptor, 4, false},
                               Choice{WeaponTech::NuclearMissiles, 7, WeaponTech::NeutronMissiles, 1, true},
                               Choice{WeaponTech::NuclearMissiles, 8, WeaponTech::NeutronMissiles, 7, false}}) {
    TeachOnly(blue, {});
    GetTechRecord(TechnologyOf(choice.refined)).level[blue] = choice.level;
    GetTechRecord(TechnologyOf(choice.next)).level[blue] = choice.nextLevel;
    EXPECT_EQ(FindBestKnownWeapon(blue, GetWeaponRecord(choice.next).type, ShipType::Squadron),
              choice.changes ? choice.next : choice.refined)
        << GetTechRecord(TechnologyOf(choice.refined)).name << " " << choice.level;
  }
}

TEST_F(Designs, ARefitTakesOnlyWhatDiffers) {
  const u32 id = Create(MakeDesign(red, ShipType::Cruiser));
  SHIP_DESIGN target = quorvex_helpers::GetObjectDesign(id);
  EXPECT_EQ(quorvex_helpers::GetDesignRefitCost(id, target), 0u);
  target.weaponTechs[3] = WeaponTech::NuclearMissiles;
  target.specials[0] = Special::Shields;
  EXPECT_EQ(quorvex_helpers::CountDesignParts(quorvex_helpers::BuildRefitDifferenceDesign(id, target)), 2u);
  EXPECT_GT(quorvex_helpers::GetDesignRefitCost(id, target), 0u);
  EXPECT_EQ(quorvex_helpers::GetDesignRefitTime(id, target, 0), 1u);
}

}  // namespace
