// Figures of the components that technologies lead to, of hulls, mounts and crews.
#include "data/Technologies.h"

#include <initializer_list>
#include <string_view>
#include <utility>

namespace {

EngineRecord engines[] = {
    {},
    {6, 40, 3, 30, 3, 1},  // Nuclear Engines
    {1, 30, 5, 20, 5, 1},  // Organic Engines
    {7, 50, 5, 40, 5, 0},  // Antimatter Engines
    {8, 20, 8, 10, 8, 1},  // Graviton Engines
    {9, 30, 3, 20, 3, 2},  // Fusion Engines
};

GeneratorRecord generators[] = {
    {},          {10, 60, 2},  // Nuclear Power Generator
    {10, 70, 2},               // Fusion Power Generator
    {10, 50, 2},               // Organic Power Generator
    {10, 80, 1},               // Hydrogen Power Generator
};

ArmorRecord armors[] = {
    {},          {0, 25, 2},  // Titanium Armor
    {5, 20, 3},               // Bio-Mechanical Armor
    {0, 30, 2},               // Stratium Armor
    {0, 35, 2},               // Duranium Armor
    {10, 50, 3},              // Bio-Energy Armor
};

ElectronicsRecord electronics[] = {
    {},
    {ElectronicsType::Sensors, 0, 0, 10, 1, 10, 10},      // Scanners
    {ElectronicsType::Targeting, 55, 0, 0, 5, 0, 0},      // Targeting Systems
    {ElectronicsType::Jammer, 5, 0, 0, 5, 0, 0},          // ECM Systems
    {ElectronicsType::Communicator, 0, 50, 0, 10, 0, 0},  // Hailing Communicator
};

// What a level changes, in percent, and how much each further one adds.
constexpr ModifierRecord Changes(std::initializer_list<std::pair<TechStat, i32>> figures, i32 perLevel) {
  ModifierRecord record = {};
  for (const auto& [stat, percent] : figures) record.stat[stat] = percent;
  record.perLvl = perLevel;
  return record;
}

ModifierRecord biotech[] = {
    {},
    Changes({{TechStat::Farming, 5}, {TechStat::GroundCombat, 5}}, 1),             // Genetic Manipulations
    Changes({{TechStat::PopulationGrowth, 20}}, 5),                                // Advanced Cloning
    Changes({{TechStat::Workforce, 5}}, 1),                                        // Aging Reversal
    Changes({{TechStat::GroundCombat, 5}, {TechStat::Diplomacy, 5}}, 1),           // Xenobiology
    Changes({{TechStat::PopulationGrowth, 10}}, 3),                                // Growth Medicine
    Changes({{TechStat::PollutionResistance, 22}}, 2),                             // Anti-Toxins
    Changes({{TechStat::Farming, 10}}, 2),                                         // Deep Root Crops
    Changes({{TechStat::PollutionControl, 20}, {TechStat::WasteControl, 24}}, 3),  // Advanced Waste Disposal
    Changes({{TechStat::Terraforming, 5}}, 2),                                     // Terraforming
    Changes({{TechStat::BiologicalAttacks, 10}}, 5),                               // Bio-Toxins
    Changes({{TechStat::PollutionControl, 10}, {TechStat::WasteControl, 12}, {TechStat::PollutionResistance, 12}},
            2),  // Scavenger Microbes
};

ModifierRecord construction[] = {
    {},
    {},                                                                   // Life Support Systems
    Changes({{TechStat::Industry, 10}}, 2),                               // Prefabrication
    Changes({{TechStat::Industry, 5}, {TechStat::Research, 5}}, 1),       // Precision Tooling
    Changes({{TechStat::Farming, 5}, {TechStat::Industry, 10}}, 2),       // Intelligent Drones
    Changes({{TechStat::Workforce, 4}, {TechStat::GroundCombat, 5}}, 1),  // Androids
    {},                                                                   // Auto Repair Bots
    Changes({{TechStat::Workforce, 4}}, 1),                               // Gravity Generator
    Changes({{TechStat::Industry, 15}}, 3),                               // Asteroid Mining
    Changes({{TechStat::Research, 10}}, 2),                               // Weightless Laboratories
    Changes({{TechStat::Farming, 10}, {TechStat::Industry, 10}}, 3),      // Replicators
    Changes({{TechStat::Farming, 5}, {TechStat::Industry, 5}}, 1),        // Changeling Suits
    {},                                                                   // Transporters
    {},                                                                   // Energy Condensators
    {},                                                                   // Tanks
    {},                                                                   // Combat Mech
    {},                                                                   // Battle Drone
    {},                                                                   // Battle Droid
    {},                                                                   // Armored Personnel Carrier
    {},                                                                   // Air Fighter
    {},                                                                   // Air Bomber
    {},                                                                   // Hovercraft
    {},                                                                   // Hoverpod
};

// Type, size, arc, least and greatest damage, range, growth; special effect and its three figures.
WeaponRecord weapons[] = {
    {},
    {WeaponType::Beam, 0, 120, 5, 15, 120, 5, WeaponEffect::CriticalStrike, 25, 0, 0, "Laser Cannon"},
    {WeaponType::Beam, 0, 120, 8, 15, 90, 5, WeaponEffect::Slow, 25, 30, 2, "Neutron Streamer"},
    {WeaponType::Beam, 0, 120, 3, 17, 140, 6, WeaponEffect::PowerLeak, 30, 25, 2, "Ion Cannon"},
    {WeaponType::Beam, 0, 120, 16, 21, 130, 5, WeaponEffect::WeakenEnergy, 40, 15, 3, "Crystal Cannon"},
    {WeaponType::Beam, 0, 120, 16, 22, 110, 5, WeaponEffect::DisruptTargeting, 30, 25, 2, "Photon Disruptor"},
    {WeaponType::Beam, 0, 120, 13, 25, 160, 6, WeaponEffect::ShieldPiercing, 40, 0, 0, "Neutrino Cannon"},
    {WeaponType::Beam, 0, 120, 26, 31, 110, 9, WeaponEffect::Burn, 30, 10, 2, "Plasma Cannon"},
    {WeaponType::Beam, 0, 120, 25, 30, 150, 9, WeaponEffect::WeakenArmor, 25, 8, 3, "Particle Cannon"},
    {WeaponType::Beam, 0, 120, 27, 29, 130, 9, WeaponEffect::DisruptEcm, 30, 25, 2, "Pulse Cannon"},
    {WeaponType::Beam, 0, 120, 16, 30, 140, 8, WeaponEffect::Vorpal, 15, 2, 0, "Antimatter Bolt Cannon"},
    {WeaponType::Torpedo, 0, 360, 20, 30, 150, 4, WeaponEffect::Explosive, 20, 0, 0, "Proton Torpedoes"},
    {WeaponType::Torpedo, 0, 360, 37, 49, 170, 4, WeaponEffect::Enveloping, 100, 0, 0, "Antimatter Torpedoes"},
    {WeaponType::Torpedo, 0, 360, 24, 40, 170, 8, WeaponEffect::None, 0, 0, 0, "Crystal Torpedoes"},
    {WeaponType::Torpedo, 0, 360, 28, 44, 180, 8, WeaponEffect::None, 0, 0, 0, "Neutrino Torpedoes"},
    {WeaponType::Torpedo, 0, 360, 32, 48, 180, 8, WeaponEffect::None, 0, 0, 0, "Graviton Torpedoes"},
    {WeaponType::Projectile, 0, 360, 14, 24, 80, 3, WeaponEffect::Explosive, 15, 0, 0, "Nuclear Missiles"},
    {WeaponType::Projectile, 0, 360, 22, 32, 80, 3, WeaponEffect::CriticalStrike, 15, 0, 0, "Neutron Missiles"},
    {WeaponType::Projectile, 0, 360, 32, 42, 80, 5, WeaponEffect::DisruptEcm, 35, 30, 2, "Pulsar Missiles"},
    {WeaponType::Projectile, 0, 360, 22, 36, 80, 7, WeaponEffect::None, 0, 0, 0, "Crystal Missiles"},
    {WeaponType::Projectile, 0, 360, 26, 42, 80, 8, WeaponEffect::None, 0, 0, 0, "Antimatter Missiles"},
    {WeaponType::Bomb, 1, 360, 30, 60, 90, 5, WeaponEffect::None, 0, 0, 0, "Fusion Bomb"},
    {WeaponType::Bomb, 1, 360, 46, 86, 90, 7, WeaponEffect::None, 0, 0, 0, "Neutron Bomb"},
    {WeaponType::Bomb, 1, 360, 72, 122, 90, 10, WeaponEffect::Vorpal, 25, 2, 0, "Quasar Bomb"},
    {WeaponType::Bomb, 1, 360, 70, 120, 90, 10, WeaponEffect::None, 0, 0, 0, "Crystal Bomb"},
    {WeaponType::Bomb, 1, 360, 90, 150, 90, 12, WeaponEffect::None, 0, 0, 0, "Antimatter Bomb"},
    {WeaponType::Mine, 1, 360, 20, 40, 70, 5, WeaponEffect::None, 0, 0, 0, "Energy Mine"},
    {WeaponType::Mine, 1, 360, 30, 50, 70, 5, WeaponEffect::None, 0, 0, 0, "Crystal Mine"},
    {WeaponType::Mine, 1, 360, 40, 60, 70, 6, WeaponEffect::None, 0, 0, 0, "Neutron Mine"},
    {WeaponType::Mine, 1, 360, 50, 80, 70, 6, WeaponEffect::None, 0, 0, 0, "Graviton Mine"},
    {WeaponType::Mine, 1, 360, 60, 100, 70, 8, WeaponEffect::None, 0, 0, 0, "Antimatter Mine"},
    {WeaponType::Beam, 3, 120, 140, 220, 160, 20, WeaponEffect::Vorpal, 20, 2, 0, "Eremai Device"},
};

// One of a component's figures, what each level adds to it, and how it is shown.
struct ShownFigure {
  u32 value = 0, perLevel = 0;
  std::string_view name = {}, prefix = {}, suffix = {};
};

constexpr ShownFigure GroundStrength(u32 percent, u32 perLevel = 1) {
  return {percent, perLevel, "Ground Strength:", "+", "%"};
}
constexpr ShownFigure AgainstOldRaces(u32 percent) {
  return {percent, 1, "Against Old Races:", "+", "%"};
}

constexpr SpecialRecord MakeSpecial(Technology technology, u32 smallestHull, const ShownFigure& first = {},
                                    const ShownFigure& second = {}, const ShownFigure& third = {}) {
  SpecialRecord record = {technology.field, u32(technology.tech), smallestHull,    first.value,   second.value,
                          third.value,      first.perLevel,       second.perLevel, third.perLevel};
  const auto show = [](const ShownFigure& figure, char* name, char* prefix, char* suffix) {
    figure.name.copy(name, figure.name.size());
    figure.prefix.copy(prefix, figure.prefix.size());
    figure.suffix.copy(suffix, figure.suffix.size());
  };
  show(first, record.stat1Name, record.stat1prefix, record.stat1suffix);
  show(second, record.stat2Name, record.stat2prefix, record.stat2suffix);
  show(third, record.stat3Name, record.stat3prefix, record.stat3suffix);
  return record;
}

constinit SpecialRecord specials[] = {
    {},
    MakeSpecial({ResearchField::Equipment, 1}, 0, {300, 0, "Supply Space:", "", " Units"}),   // Supply Bays
    MakeSpecial({ResearchField::Equipment, 2}, 1),                                            // Colonizer Pods
    MakeSpecial({ResearchField::Equipment, 3}, 1),                                            // Ground Troop Pods
    MakeSpecial({ResearchField::Propulsion, 2}, 1),                                           // Jump Engines
    MakeSpecial({ResearchField::Propulsion, 5}, 1),                                           // Warp Disruptors
    MakeSpecial({ResearchField::Armor, 2}, 0, GroundStrength(5)),                             // Combat Suit
    MakeSpecial({ResearchField::Armor, 3}, 0),                                                // Powered Frame
    MakeSpecial({ResearchField::Armor, 4}, 1, {10, 2, "Recharge Rate:", "", "% per round"}),  // Shields
    MakeSpecial({ResearchField::Armor, 5}, 0, GroundStrength(10, 2)),                         // Personal Shields
    MakeSpecial({ResearchField::Electronics, 5}, 0, {14, 2, "Range:", "", " sectors"},
                {10, 10, "In Anomalies:", "+", "%"}),  // Interstellar Com
    MakeSpecial({ResearchField::Electronics, 6}, 0, {10, 5, "Trade:", "+", "%"}, {10, 5, "Tourism:", "+", "%"},
                {5, 1, "Range:", "", " sectors"}),                                     // Interstellar Broadcasting
    MakeSpecial({ResearchField::Electronics, 7}, 0, {5, 3, "Persuasion:", "+", "%"}),  // Universal Translator
    MakeSpecial({ResearchField::Electronics, 10}, 0, {5, 1, "Supply Range:", "+", " turns"},
                {6, 1, "Command Points:", "+"}, {10, 10, "Command Points per Starbase:", "+", "%"}),  // Logistics
    MakeSpecial({ResearchField::Electronics, 8}, 1, {}, {24, 3, "Jamming:", "", "%"}),                // Cloaking Device
    MakeSpecial({ResearchField::Electronics, 9}, 0, {}, {12, 2, "Jamming:", "", "%"}),                // Stealth Device
    MakeSpecial({ResearchField::Construction, 1}, 0, {0, 1, "Protection Tier:"},
                {10, 5, "Def. vs. Boarding:", "+", "%"}),                                     // Life Support Systems
    MakeSpecial({ResearchField::Construction, 6}, 1, {3, 1, "Repairs:", "", "% per round"}),  // Auto Repair Bots
    MakeSpecial({ResearchField::Armor, 10}, 0),                                               // Reactive Plating
    MakeSpecial({ResearchField::Construction, 12}, 1, {}, {150, 15, "Boarding Range:"}),      // Transporters
    MakeSpecial({ResearchField::Construction, 13}, 0, {10, 3, "Maximum Power:", "+", "%"}),   // Energy Condensators
    MakeSpecial({ResearchField::Construction, 14}, 0, GroundStrength(7)),                     // Tanks
    MakeSpecial({ResearchField::Construction, 15}, 0, GroundStrength(10)),                    // Combat Mech
    MakeSpecial({ResearchField::Construction, 16}, 0, GroundStrength(4)),                     // Battle Drone
    MakeSpecial({ResearchField::Construction, 17}, 0, GroundStrength(8)),                     // Battle Droid
    MakeSpecial({ResearchField::Construction, 18}, 0, GroundStrength(4)),                   // Armored Personnel Carrier
    MakeSpecial({ResearchField::Construction, 19}, 0, GroundStrength(5)),                   // Air Fighter
    MakeSpecial({ResearchField::Construction, 20}, 0, GroundStrength(6)),                   // Air Bomber
    MakeSpecial({ResearchField::Construction, 21}, 0, GroundStrength(4)),                   // Hovercraft
    MakeSpecial({ResearchField::Construction, 22}, 0, GroundStrength(5)),                   // Hoverpod
    MakeSpecial({ResearchField::Weapons, 31}, 0, GroundStrength(5), AgainstOldRaces(2)),    // Heavy Slug Rifle
    MakeSpecial({ResearchField::Weapons, 32}, 0, GroundStrength(6), AgainstOldRaces(6)),    // Hand Phaser
    MakeSpecial({ResearchField::Propulsion, 12}, 1),                                        // Tractor Beam
    MakeSpecial({ResearchField::Equipment, 4}, 1, {5, 0, "Fighters:"}),                     // Fighter Bays
    MakeSpecial({ResearchField::Weapons, 33}, 0, GroundStrength(9), AgainstOldRaces(5)),    // Coil Rifle
    MakeSpecial({ResearchField::Weapons, 34}, 0, GroundStrength(8), AgainstOldRaces(12)),   // Sonic Projector
    MakeSpecial({ResearchField::Weapons, 35}, 0, GroundStrength(11), AgainstOldRaces(11)),  // Ion Carbine
    MakeSpecial({ResearchField::Weapons, 36}, 0, GroundStrength(12), AgainstOldRaces(17)),  // Spark Caster
    MakeSpecial({ResearchField::Weapons, 37}, 0, GroundStrength(16), AgainstOldRaces(13)),  // Neutron Carbine
    MakeSpecial({ResearchField::Weapons, 38}, 0, GroundStrength(17), AgainstOldRaces(22)),  // Crystal Lance
    MakeSpecial({ResearchField::Weapons, 39}, 0, GroundStrength(23), AgainstOldRaces(21)),  // Graviton Rifle
    MakeSpecial({ResearchField::Equipment, 5}, 0, {20, 0, "Boarding Strength:", "+", "%"}),  // Ship Armory
    MakeSpecial({ResearchField::Equipment, 6}, 1, {100, 0, "Boarding Range:"}),              // Assault Shuttles
    MakeSpecial({ResearchField::Equipment, 7}, 0, {2, 0, "Sensor Range:", "x"}),             // Deep Space Scanner
    MakeSpecial({ResearchField::Equipment, 8}, 0, {20, 0, "Free Space:", "+", "%"}),         // Auxiliary Pods
    MakeSpecial({ResearchField::Equipment, 9}, 0, {3, 0, "Survey Speed:", "x"}),             // Survey Instruments
};

// Size, free space by half, weight, cost, power, industry, crew, armour, cost a turn, initiative, sensor range.
HullRecord hulls[] = {
    {20, 50, 0, 80, 100, 5, 10, 0, 2, 4, 400},           // Scout
    {50, 150, 0, 250, 500, 10, 50, 0, 5, 8, 400},        // Transport
    {100, 300, 0, 1000, 1100, 20, 200, 0, 10, 12, 400},  // Cruiser
    {200, 700, 0, 2800, 2200, 50, 400, 0, 20, 16, 400},  // Mothership
    {200, 400, 0, 5000, 300, 0, 500, 0, 0, 20, 0},       // Shipyard
    {225, 1000, 0, 5000, 5000, 0, 1000, 0, 0, 19, 400},  // Station
    {200, 400, 0, 5000, 5000, 0, 0, 0, 0, 20, 0},        // Stargate
    {5000, 2000, 0, 0, 5000, 0, 0, 0, 0, 20, 400},       // Planet
    {10, 50, 0, 10, 100, 1, 0, 0, 0, 1, 0},              // Missile
    {10, 50, 0, 10, 100, 1, 0, 0, 0, 1, 0},              // Mine
    {4, 50, 0, 20, 25, 1, 1, 0, 0, 1, 400},              // Fighter Squadron
    {30, 75, 0, 100, 500, 5, 0, 0, 5, 12, 400},          // Probe
};

// Percent: hits, damage, range, cost, industry, space, power.
MountRecord mounts[] = {
    {120, 50, 100, 50, 25, 50, 50},        // light
    {120, 100, 100, 100, 100, 100, 100},   // regular
    {120, 150, 200, 200, 400, 200, 200},   // heavy
    {120, 200, 200, 400, 1000, 400, 400},  // special
};

constexpr CrewLevelRecord crewLevels[] = {
    {-5, -5, 0, 25},   // Novice
    {5, 5, 5, 50},     // Veteran
    {10, 10, 10, 55},  // Elite
    {15, 15, 15, 60},  // Heroic
    {20, 20, 20, 65},  // Legendary
};

}  // namespace

RecordTable<EngineRecord> listEngines(engines);
RecordTable<GeneratorRecord> listGenerators(generators);
RecordTable<ArmorRecord> listArmors(armors);
RecordTable<ElectronicsRecord> listElectronics(electronics);
RecordTable<ModifierRecord> listBiotech(biotech), ListConstruction(construction);
RecordTable<WeaponRecord, WeaponRow> listWeapons(weapons);
RecordTable<SpecialRecord, Special> listAllMisc(specials);
RecordTable<HullRecord, ShipType> listHulls(hulls);
RecordTable<MountRecord, Mount> mountTable(mounts);
RecordTable<const CrewLevelRecord, Experience> crewLevelTable(crewLevels);
