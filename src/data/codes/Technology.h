// A technology is a field and a number in it. The ship weapons have their names in WeaponTech.
#pragma once

#include "data/RecordTable.h"
#include "data/codes/ResearchField.h"

struct Technology {
  ResearchField field;
  int tech;  // from 1; 0 none

  constexpr bool operator==(const Technology&) const = default;
};

constexpr FigureList<u32, technologyFields, ResearchField> technologyCounts = {{12, 10, 10, 11, 22, 42, 9}};
constexpr u32 researchedTechnologies = [] {  // those of all research fields
  u32 sum = 0;
  for (const ResearchField field : allResearchFields) sum += technologyCounts[field];
  return sum;
}();

// A race's level of a technology while it hasn't reached the first.
constexpr i32 techNotAvailable = -2, techNeedsBreakthrough = -1, techOpen = 0;

// What a technology leads to; it tells the table in which its component has a row.
enum class ComponentKind : u32 {
  None,
  Engine,
  Generator,
  Armor,
  Electronics,
  BioTech,
  ShipWeapon,
  Construction,
  HandWeapon,
  Special
};

enum class ElectronicsType : i32 { None, Sensors, Targeting, Jammer, Communicator };

namespace Tech {

inline constexpr Technology NuclearEngines{ResearchField::Propulsion, 1};
inline constexpr Technology JumpEngines{ResearchField::Propulsion, 2};
inline constexpr Technology NuclearPowerGenerator{ResearchField::Propulsion, 3};
inline constexpr Technology FusionPowerGenerator{ResearchField::Propulsion, 4};
inline constexpr Technology WarpDisruptors{ResearchField::Propulsion, 5};
inline constexpr Technology OrganicEngines{ResearchField::Propulsion, 6};
inline constexpr Technology AntimatterEngines{ResearchField::Propulsion, 7};
inline constexpr Technology GravitonEngines{ResearchField::Propulsion, 8};
inline constexpr Technology FusionEngines{ResearchField::Propulsion, 9};
inline constexpr Technology OrganicPowerGenerator{ResearchField::Propulsion, 10};
inline constexpr Technology HydrogenPowerGenerator{ResearchField::Propulsion, 11};
inline constexpr Technology TractorBeam{ResearchField::Propulsion, 12};

inline constexpr Technology TitaniumArmor{ResearchField::Armor, 1};
inline constexpr Technology CombatSuit{ResearchField::Armor, 2};
inline constexpr Technology PoweredFrame{ResearchField::Armor, 3};
inline constexpr Technology Shields{ResearchField::Armor, 4};
inline constexpr Technology PersonalShields{ResearchField::Armor, 5};
inline constexpr Technology BioMechanicalArmor{ResearchField::Armor, 6};
inline constexpr Technology StratiumArmor{ResearchField::Armor, 7};
inline constexpr Technology DuraniumArmor{ResearchField::Armor, 8};
inline constexpr Technology BioEnergyArmor{ResearchField::Armor, 9};
inline constexpr Technology ReactivePlating{ResearchField::Armor, 10};

inline constexpr Technology Scanners{ResearchField::Electronics, 1};
inline constexpr Technology TargetingSystems{ResearchField::Electronics, 2};
inline constexpr Technology EcmSystems{ResearchField::Electronics, 3};
inline constexpr Technology HailingCommunicator{ResearchField::Electronics, 4};
inline constexpr Technology InterstellarCom{ResearchField::Electronics, 5};
inline constexpr Technology InterstellarBroadcasting{ResearchField::Electronics, 6};
inline constexpr Technology UniversalTranslator{ResearchField::Electronics, 7};
inline constexpr Technology CloakingDevice{ResearchField::Electronics, 8};
inline constexpr Technology StealthDevice{ResearchField::Electronics, 9};
inline constexpr Technology Logistics{ResearchField::Electronics, 10};

inline constexpr Technology GeneticManipulations{ResearchField::BioTech, 1};
inline constexpr Technology AdvancedCloning{ResearchField::BioTech, 2};
inline constexpr Technology AgingReversal{ResearchField::BioTech, 3};
inline constexpr Technology Xenobiology{ResearchField::BioTech, 4};
inline constexpr Technology GrowthMedicine{ResearchField::BioTech, 5};
inline constexpr Technology AntiToxins{ResearchField::BioTech, 6};
inline constexpr Technology DeepRootCrops{ResearchField::BioTech, 7};
inline constexpr Technology AdvancedWasteDisposal{ResearchField::BioTech, 8};
inline constexpr Technology Terraforming{ResearchField::BioTech, 9};
inline constexpr Technology BioToxins{ResearchField::BioTech, 10};
inline constexpr Technology ScavengerMicrobes{ResearchField::BioTech, 11};

inline constexpr Technology LifeSupportSystems{ResearchField::Construction, 1};
inline constexpr Technology Prefabrication{ResearchField::Construction, 2};
inline constexpr Technology PrecisionTooling{ResearchField::Construction, 3};
inline constexpr Technology IntelligentDrones{ResearchField::Construction, 4};
inline constexpr Technology Androids{ResearchField::Construction, 5};
inline constexpr Technology AutoRepairBots{ResearchField::Construction, 6};
inline constexpr Technology GravityGenerator{ResearchField::Construction, 7};
inline constexpr Technology AsteroidMining{ResearchField::Construction, 8};
inline constexpr Technology WeightlessLaboratories{ResearchField::Construction, 9};
inline constexpr Technology Replicators{ResearchField::Construction, 10};
inline constexpr Technology ChangelingSuits{ResearchField::Construction, 11};
inline constexpr Technology Transporters{ResearchField::Construction, 12};
inline constexpr Technology EnergyCondensators{ResearchField::Construction, 13};
inline constexpr Technology Tanks{ResearchField::Construction, 14};
inline constexpr Technology CombatMech{ResearchField::Construction, 15};
inline constexpr Technology BattleDrone{ResearchField::Construction, 16};
inline constexpr Technology BattleDroid{ResearchField::Construction, 17};
inline constexpr Technology ArmoredPersonnelCarrier{ResearchField::Construction, 18};
inline constexpr Technology AirFighter{ResearchField::Construction, 19};
inline constexpr Technology AirBomber{ResearchField::Construction, 20};
inline constexpr Technology Hovercraft{ResearchField::Construction, 21};
inline constexpr Technology Hoverpod{ResearchField::Construction, 22};

inline constexpr Technology HeavySlugRifle{ResearchField::Weapons, 31};
inline constexpr Technology HandPhaser{ResearchField::Weapons, 32};
inline constexpr Technology CoilRifle{ResearchField::Weapons, 33};
inline constexpr Technology SonicProjector{ResearchField::Weapons, 34};
inline constexpr Technology IonCarbine{ResearchField::Weapons, 35};
inline constexpr Technology SparkCaster{ResearchField::Weapons, 36};
inline constexpr Technology NeutronCarbine{ResearchField::Weapons, 37};
inline constexpr Technology CrystalLance{ResearchField::Weapons, 38};
inline constexpr Technology GravitonRifle{ResearchField::Weapons, 39};
inline constexpr Technology DreamEmitter{ResearchField::Weapons, 40};
inline constexpr Technology FearEmitter{ResearchField::Weapons, 41};

inline constexpr Technology SupplyBays{ResearchField::Equipment, 1};
inline constexpr Technology ColonizerPods{ResearchField::Equipment, 2};
inline constexpr Technology GroundTroopPods{ResearchField::Equipment, 3};
inline constexpr Technology FighterBays{ResearchField::Equipment, 4};
inline constexpr Technology ShipArmory{ResearchField::Equipment, 5};
inline constexpr Technology AssaultShuttles{ResearchField::Equipment, 6};
inline constexpr Technology DeepSpaceScanner{ResearchField::Equipment, 7};
inline constexpr Technology AuxiliaryPods{ResearchField::Equipment, 8};
inline constexpr Technology SurveyInstruments{ResearchField::Equipment, 9};

}  // namespace Tech
