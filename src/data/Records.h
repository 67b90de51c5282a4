// The fixed records that the game's rooms share. Most lie raw in save games: their layout is a file format, so unused
// words and gaps stay. The number before a comment is the byte offset. Numbers are little-endian; texts are UTF-8 with
// a closing zero, written with CopyText and read with ReadText. Zero a record whole before you fill it.
//
// Ids begin at 1; 0 means none. Race slots are 0 to 10, other owners 11 to 26.
#pragma once

#include <cstddef>
#include <string>

#include "data/codes/Agreement.h"
#include "data/codes/Building.h"
#include "data/codes/Climate.h"
#include "data/codes/ColonyPlan.h"
#include "data/codes/ComponentState.h"
#include "data/codes/CoreSlot.h"
#include "data/codes/DiplomaticOption.h"
#include "data/codes/EcologyPolicy.h"
#include "data/codes/Endings.h"
#include "data/codes/Order.h"
#include "data/codes/PlanetFeatures.h"
#include "data/codes/RaceTraits.h"
#include "data/codes/Relation.h"
#include "data/codes/Reply.h"
#include "data/codes/Rounds.h"
#include "data/codes/ShipAction.h"
#include "data/codes/ShipRole.h"
#include "data/codes/ShipType.h"
#include "data/codes/Special.h"
#include "data/codes/StarType.h"
#include "data/codes/TargetKind.h"
#include "data/codes/TaskForceType.h"
#include "data/codes/TurnMessageId.h"
#include "data/codes/Weapons.h"
#include "foundation/Guid.h"
#include "foundation/Ids.h"

constexpr int maxObjects = 11000, maxTaskForces = 11000, maxPlanets = 2700, maxStars = 350;
constexpr int raceSlots = 11, maxOwners = 27, maxCells = 600;  // cell = (sector - 1) * 100 + subSector - 1

// The owners beyond the slots have no race.
constexpr bool IsRaceSlot(int race) {
  return race >= 0 && race < raceSlots;
}

// For each owner, above 0: he sees the object. Ask IsSeenBy, which first settles what the last steps have left open.
struct SeenByOwner {
  i32 unsettled[27];
};

struct OBJ_DEF {
  char name[64];            // 0
  ShipType shipType;        // 64
  DesignBranch designSlot;  // 68 slot of the owner's design list
  u32 owner;                // 72
  u32 pictureIndex;         // 76 0..3 for the player's objects, else 0
  ShipRole role;            // 80
  i32 attitude[27];         // 84 own standing toward each owner: below 0 hostile, above 0 neutral, 0 none of its own
  WeaponTech weaponComponent[8];         // 192 the next nine arrays go with it
  u8 weaponShots[8];                     // 224 left in the load
  u8 weaponShotsPerLoad[8];              // 232
  ComponentState weaponState[8];         // 240
  u32 weaponReloads[8];                  // 272
  u32 weaponReloadsMax[8];               // 304
  u32 weaponLevel[8];                    // 336
  u32 weaponRange[8];                    // 368 galaxy units
  Mount weaponMount[8];                  // 400
  u32 weaponSelected[8];                 // 432 1: switched off by a click on its row
  u32 weaponGroupValue;                  // 464 1: may still board in this round
  ByCoreSlot<u32> coreComponent;         // 468 technology, 0 none
  ByCoreSlot<ComponentState> coreState;  // 500
  ByCoreSlot<u32> coreLevel;             // 532
  Special specialKind[8];                // 564
  ComponentState specialStatus[8];       // 596
  u32 specialLevel[8];                   // 628
  u32 specialSwitchedOff[8];             // 660 0 on, 1 off
  u32 soldiers;                          // 692 ground troops aboard
  u32 hangarSelected;                    // 696 not 0: fighters are not launched by themselves
  u32 spareA;                            // 700
  u8 sectionWeakness[8];                 // 704 burn: rounds left per section
  u32 sectionWeaknessValue[8];           // 712 burn: damage a round
  u8 moveDrainRounds;                    // 744 slow
  u32 moveDrain;                         // 748 movement points a round
  u8 accuracyDrainRounds;                // 752 disrupted targeting
  u32 accuracyDrain;                     // 756 percent off the hit figure
  u8 armourDrainRounds;                  // 760 weakened armour
  u32 armourDrain;                       // 764 percent off armourPercent
  u8 evasionDrainRounds;                 // 768 disrupted ECM
  u32 evasionDrain;                      // 772 percent off the defence figure
  u8 powerDrainRounds;                   // 776 power leak
  u8 powerDrain;                         // 777 percent of power a round
  u32 armourDrainBRounds;                // 780 weakened energy, Bio-Energy Armor only
  u8 armourDrainB;                       // 784 percent off armourPercent
  u32 sectionStructureMax;               // 788 structure of a whole section
  u32 sectionStructure[8];               // 792 two each: front, right, left, rear; compare as signed
  u32 armourPercent;                     // 824 percent of damage taken off
  u32 selfRepairPercent;                 // 828 percent of a section regained a round
  u32 crew;                              // 832
  u32 shieldFacing[4];                   // 836 front, right, left, rear; compare as signed
  u32 shieldFacingMax;                   // 852
  u32 initiative;                        // 856 phase 1..20 in which it acts
  u32 movementPointsMax;                 // 860
  u32 powerCapacity;                     // 864
  u32 power;                             // 868 left to spend
  u32 spareB;                            // 872 tactical round of the last burn damage
  u32 creationValueA;                    // 876
  u32 scanRange;                         // 880 galaxy units
  u32 scanStrength;                      // 884
  u32 creationValueC;                    // 888
  u32 creationValueD;                    // 892
  u32 spareC;                            // 896
  u32 weaponDisplayValue;       // 900 generic design: not 0 means no boarding, no system damage, weapons named by kind
  u32 creationValueE;           // 904
  Experience experience;        // 908
  u32 facing;                   // 912 0..15: 0 toward -x, 4 toward -y, 8 toward +x, 12 toward +y
  u32 movementPoints;           // 916
  f64 moveDistance;             // 920 length of the current move
  u32 locked;                   // 928 in hyperspace: takes no orders, not drawn
  u32 creationValueF;           // 932
  u32 alpha;                    // 936 0..255
  u32 artRace;                  // 940 0..26, whose pictures it uses
  u32 width;                    // 944 view pixels, 16 a galaxy unit
  u32 height;                   // 948
  u32 spriteA;                  // 952 animation frame
  u32 spriteFrames;             // 956 number of frames
  f32 spriteScale;              // 960 idle drift of the picture, no scale
  u32 spriteB;                  // 964 drift: 30 up, 40 down, 0 turning
  u32 taskForceId;              // 968
  u32 sector;                   // 972 1..6
  u32 subSector;                // 976 1..100
  u32 spareD;                   // 980
  u32 moveMode;                 // 984 layer of the position: 0, 1, 2
  u32 spareE;                   // 988
  u32 targetSector;             // 992 of the move target
  u32 targetSubSector;          // 996
  u32 spareF;                   // 1000
  u32 moveModeAtStart;          // 1004 layer of the move target; a step ends when it equals moveMode
  u32 spareG;                   // 1008
  i32 positionX;                // 1012 top-left corner in galaxy units, 0..36479
  i32 positionY;                // 1016 0..12919
  i32 moveStartX;               // 1020 where the current step ends
  i32 moveStartY;               // 1024
  i32 moveTargetX;              // 1028 where the object is going
  i32 moveTargetY;              // 1032
  ShipAction order;             // 1036
  u32 actionState;              // 1040 phases spent in the action; signed where the code counts down
  u32 actionProgress;           // 1044 counter of the running attack
  u32 actionTarget;             // 1048
  TargetKind actionTargetKind;  // 1052
  u32 actionParamA;             // 1056 sector of a place or an orbit
  u32 actionParamB;             // 1060 sub-sector
  u32 actionParamC;             // 1064 orbit 1..9
  i32 provocation[27];          // 1068 damage fired at each owner, halved every round
  SeenByOwner visibility;       // 1176 999999 for its own owner
  u32 planetId;                 // 1284 planet that a planet's object stands for; 0 for every other type
  u32 fighters;                 // 1288 aboard a carrier, or left in a squadron
  u32 squadronIds[8];           // 1292 launched from each special slot; count only while the GUID agrees
  u32 parentId;                 // 1324 a squadron's carrier, a missile's launcher
  u8 roundsToLive;              // 1328 of missiles and of squadrons without carrier
  GUID guid;                    // 1332
  GUID parentGuid;              // 1348
  GUID squadronGuids[8];        // 1364
  u32 postponed;                // 1492 acts in phase 20 of this round
  u32 abilityFlag;              // 1496 the next step is a jump
};
static_assert(sizeof(OBJ_DEF) == 1504);

struct BoardingRecord {  // units of one ship aboard another
  u32 shipId;            // 0 the ship they came from
  i32 amount;            // 4 units still aboard
  u32 value;             // 8 units of the last transfer
  GUID guid;             // 12 that ship's GUID when they left
};
static_assert(sizeof(BoardingRecord) == 28);

struct PLANET_DEF {
  char name[64];                                // 0 empty: star name and orbit numeral
  u32 starId;                                   // 64
  u32 orbit;                                    // 68 1..9
  u32 size;                                     // 72 1 small .. 4 huge
  u32 displayScale;                             // 76 percent: 95, 100, 105
  f32 axialTilt;                                // 80 radians
  i32 reservedMarker;                           // 84 -1
  u32 climateFlagA;                             // 88 0 for metallic, barren and desert planets, else 1
  i32 climateFlagB;                             // 92 0 with oceans, 1 toxic, else -1
  u32 ringKind;                                 // 96 0 none, 1..3
  f32 ringAngles[3];                            // 100 radians
  u32 moonCount;                                // 112 0..3
  u32 moonKind[3];                              // 116 0..6
  u32 moonSize[3];                              // 128 0..2
  Climate climate;                              // 140
  i32 owner;                                    // 144 -1 none
  i32 populationRace;                           // 148 race of the people, -1 none
  u32 population;                               // 152 thousands
  u32 maxPopulation;                            // 156 thousands, before the race's habitability
  i32 populationChange;                         // 160 this turn
  u32 workforcePercent;                         // 164 of the population
  u32 farmerPercent;                            // 168 of the workforce
  u32 workerPercent;                            // 172
  u32 scientistPercent;                         // 176
  u32 mineralRichness;                          // 180 0 none .. 3 rich
  u32 pollution;                                // 184 1..9999999; 0 on gas giants
  EcologyPolicy environmentPolicy;              // 188
  u32 morale;                                   // 192
  i32 colonyTally;                              // 196 money of the colony itself
  ColonyPlan automation;                        // 200
  ByFacility<u32> facilityLevel;                // 204
  u32 troops[11];                               // 228 per race slot
  u32 previousTroops[11];                       // 272 at the start of the turn
  u32 terraformProgress;                        // 316 percent
  u32 starbasePrice;                            // 320 paid for the starbase last begun
  u32 blockadedThisTurn;                        // 324 its invasion has been taken up in this turn
  u32 pendingTroops[11];                        // 328 landed by the end of turn
  ByOrbital<u8> orbitalLevel;                   // 372 the starbase has two levels
  ByDefence<u8> defenceLevel;                   // 375
  ByDefence<BuildState> defenceBuildState;      // 380
  ByDefence<f32> defenceBuildProgress;          // 392 work done
  ByOrbitalWork<BuildState> orbitalBuildState;  // 404
  u8 unused420[16];                             // 420
  ByOrbitalWork<f32> orbitalBuildProgress;      // 436
  ByFacility<BuildState> facilityBuildState;    // 452
  ByFacility<f32> facilityBuildProgress;        // 476
  u8 unused500[72];                             // 500
  ByFacility<f32> facilityIntegrity;            // 572 structure points of the current level
  ByShipClass<u32> shipQueueActive;             // 596 ships ordered, 0..100
  ByShipClass<u32> shipQueueDesign;             // 612 the number of a DesignBranch
  u8 unused628[16];                             // 628
  ByShipClass<u32> shipQueueCount;              // 644 ships finished, placed by the end of turn
  ByShipClass<f32> shipQueueProgress;           // 660 industry points toward the next ship
  ByShipClass<u8> shipQueueRush;                // 676 1 rushed
  ByOrbital<u32> orbitalCompleted;              // 680 finished this turn
  u32 guarded;                                  // 692 a task force of the owner guards it
  u32 planetObjectId;                           // 696 the object that stands for it
  u32 stationObjectId;                          // 700
  u32 shipyardObjectId;                         // 704
  u32 stargateObjectId;                         // 708
  Site specialCategory;                         // 712
  Find specialId;                               // 716
  u32 unused720;                                // 720
  Deposit deposit;                              // 724
  WorldStatus planetObjectFlag;                 // 728
  u32 auxValue;                                 // 732 not 0: the new-colony notice waits
  u32 colonisedThisTurn;                        // 736 the colony news clip is due
  i32 traderTrafficBase;                        // 740
  i32 tourismTrafficBase;                       // 744
  i32 traderTraffic;                            // 748 with the reports' changes
  i32 tourismTraffic;                           // 752
  u32 surveyLevel[11];                          // 756 6 or more: surveyed by that race
  u32 specialSurveyProgress[11];                // 800 of that race's dig
  u32 attackerCount;                            // 844 at most 200
  u32 attackers[200];                           // 848 objects that attacked it this turn
  Climate generatedClimate;                     // 1648
  u32 integration;                              // 1652 of a conquered people, percent
  u8 exterminating;                             // 1656 the owner exterminates the people; 2: peace was made since
  u8 integrationLocks[3];                       // 1657 subjugated, liberated, unused
};
static_assert(sizeof(PLANET_DEF) == 1660);
// Whatever grows into unused bytes leaves the size as it is, and moves all that lies between. So the neighbours of such
// bytes keep their places, here and in the other records.
static_assert(offsetof(PLANET_DEF, orbitalBuildState) == 404 && offsetof(PLANET_DEF, orbitalBuildProgress) == 436);
static_assert(offsetof(PLANET_DEF, facilityBuildProgress) == 476 && offsetof(PLANET_DEF, facilityIntegrity) == 572);
static_assert(offsetof(PLANET_DEF, shipQueueDesign) == 612 && offsetof(PLANET_DEF, shipQueueCount) == 644);
static_assert(offsetof(PLANET_DEF, specialId) == 716 && offsetof(PLANET_DEF, deposit) == 724);

struct TASKFORCE_DEF {
  char identifier[64];  // 0 short text such as "TF 12", shown in brackets behind the name; "%1%" of fleet messages; set
                        // at creation
  char name[64];        // 64 shown name; from the first ship or its planet, changed by Rename; "%2%" of fleet messages
  TaskForceType tfType;             // 128
  u8 reserved132;                   // 132 255
  u32 engaged;                      // 136 not 0: in the index of engaged task forces
  u32 engagedTargetId;              // 140
  TargetKind engagedTargetKind;     // 144
  Order order;                      // 148
  u32 orderStep;                    // 152
  u32 targetId;                     // 156
  TargetKind targetKind;            // 160
  u32 targetSector;                 // 164
  u32 targetSubSector;              // 168
  u32 targetOrbit;                  // 172 1..9
  u32 owner;                        // 176
  u32 shipCount;                    // 180 0..10
  u32 ships[maxShipsPerTaskForce];  // 184 the first is the lead ship
  u32 orbitPlanet;                  // 224 planet where it was formed or is stationed
  u32 speed;                        // 228 slowest ship's movement figure
  u8 inSupply;                      // 232
  u8 repairedFlag;                  // 233 report due at the end of turn
  u8 refitFlag;                     // 234
  u8 upgradedFlag;                  // 235
  u32 lastDockTurn;                 // 236
  u32 lastSupplyTurn;               // 240
  u32 turnsOutOfSupply;             // 244
};
static_assert(sizeof(TASKFORCE_DEF) == 248);

struct STAR_DEF {
  char name[64];      // 0
  StarType starType;  // 64
  u32 sector;         // 68 1..6
  u32 subSector;      // 72 1..100
  u32 planetIds[9];   // 76 entry k - 1 is orbit k; 0 beyond planetCount
  u32 planetCount;    // 112 0..9
  i32 homeRace;       // 116 -1 none, -2 an anomaly
  u32 linkedStar;     // 120 hyperspace link, 0 none
  u32 pickets[11];    // 124 task force that pickets it, per race slot
};
static_assert(sizeof(STAR_DEF) == 168);

struct SHIP_DESIGN {
  WeaponTech weaponTechs[8];  // 0
  Mount mounts[8];            // 32
  u8 emplacements[8];         // 64 emplacements or launchers, 1..19
  u32 ammo[8];                // 72 extra ammunition 0..18, not for beams
  ByCoreSlot<u32> core;       // 104 as OBJ_DEF::coreComponent
  Special specials[8];        // 136
  char name[64];              // 168
  u32 raceId;                 // 232 owner
  ShipType shipType;          // 236
  ShipRole role;              // 240
  u32 cost;                   // 244 credits
  u32 industry;               // 248 industry points
  u32 initiative;             // 252
  u32 imageIndex;             // 256 picture 0..3
  u8 slot;                    // 260 number in its group
  u32 isProtected;            // 264 becomes OBJ_DEF::weaponDisplayValue
  u32 reserved;               // 268 0
};
static_assert(sizeof(SHIP_DESIGN) == 272 && offsetof(SHIP_DESIGN, isProtected) == 264);

struct DesignBlock {                 // raw in a save game
  SHIP_DESIGN colonyDesigns[11];     // 0 planet defences, by race slot
  SHIP_DESIGN stationDesigns[11];    // 2992
  SHIP_DESIGN shipyardsDesigns[11];  // 5984
  SHIP_DESIGN stargateDesigns[11];   // 8976
  SHIP_DESIGN missileDesigns[11];    // 11968
  SHIP_DESIGN fighterDesigns[11];    // 14960
  SHIP_DESIGN shipDesigns[176];      // 17952 (race * 4 + type) * 4 + design
};
static_assert(sizeof(DesignBlock) == 65824);

struct SystemKnowledge {
  u32 known, explored, explorationOrderTurn;
};  // a race's, per star
struct ShipBuildQueue {
  u32 count;
  DesignBranch slots[100];
};
struct DialogueRecord {
  DiplomaticOption optionType;
  u32 turn, raisedByThisRace;
};
struct RaceLossRecord {
  u32 lostPlanet, lostPlanetWasCapital;
  LossReason lossReason;
  u32 lossCausedBy;
  i32 defeatTurn;
};  // defeatTurn -1: not reported
static_assert(sizeof(DialogueRecord) == 12 && sizeof(RaceLossRecord) == 20);

struct AgreementBlock {        // toward one race
  ByAgreement<i32> value;      // 0 not 0: in force
  ByAgreement<i32> terms;      // 140 amount (negative: this race gives), race id or planet id
  ByAgreement<i32> detail;     // 280 turns of an aid, or a further value
  ByAgreement<i32> detail2;    // 420
  ByAgreement<i32> detail3;    // 560
  ByAgreement<i32> turnsLeft;  // 700
};
static_assert(sizeof(AgreementBlock) == 840);

struct TurnHistoryRecord {   // one a turn and race
  u32 turn;                  // 0
  u32 planetsOwned;          // 4
  u32 systemsOwned;          // 8
  u32 shipsAttacked[11];     // 12 1: attacked a ship of that race
  u32 coloniesAttacked[11];  // 56
  u32 population;            // 100
  u32 technologyScore;       // 104
  u32 fleetStrength;         // 108
  u32 planetValue;           // 112
  u32 tradeTraffic;          // 116
  u32 foodFigure;            // 120
  u32 goodsProduced;         // 124
  u32 research;              // 128
  u32 tourismTraffic;        // 132
  u32 income;                // 136
};
static_assert(sizeof(TurnHistoryRecord) == 140);

struct TechReport {         // queued for the research broadcast
  TurnMessageId kind;       // 0 TechImproved, TechDiscovered or TechBreakthrough
  u32 raceId;               // 4
  ResearchField techField;  // 8
  u32 techIndex;            // 12
  u8 reserved[208];         // 16
};
static_assert(sizeof(TechReport) == 224);

struct RaceRecord {               //
  u32 needsFood;                  // 0
  u32 knowsGalacticCenters;       // 4 these five open level 4 of trade, farming, industry, research, entertainment
  u32 knowsAgronomicCenters;      // 8
  u32 knowsRoboticFactories;      // 12
  u32 knowsCyberneticCenters;     // 16
  u32 knowsEntertainmentMecca;    // 20
  u32 knowsPlanetaryBeamDefense;  // 24
  u32 knowsStargates;             // 28
  u8 contactCount;                // 32
  u32 systemCount;                // 36
  i32 scoutMissions;              // 40
  i32 colonyShipMissions;         // 44
  i32 scoutMissionLimit;          // 48
  i32 colonyShipMissionLimit;     // 52
  u32 focusedTech[6];             // 56
  u32 reserved5[2];               // 80
  i32 researchBonus[7];           // 88 entry 6: a treasury bonus that nothing spends
  u32 buildQueueCounts[4];        // 116 `count` of the four `buildQueues`
  u32 reserved1[2];               // 132
  u32 playerRaceId;               // 140
  u32 raceId;                     // 144
  u32 capitalPlanet;              // 148
  u32 gameVariation;              // 152
  i32 transportCount;             // 156
  i32 transportTarget;            // 160
  u32 colonyCount;                // 164
  u32 reserved3[4];               // 168
  DiplomaticOption pendingPlayerDialog;  // 184
  Temperament temperament;               // 188
  Behaviour behaviour;                   // 192
  i32 treasury;                          // 196
  i32 turnIncome;                        // 200
  u32 researchAllocation[6];             // 204
  i32 budgets[5];                        // 228 colonisation, unused, security, war, development
  i32 budgetSpent[5];                    // 248
  ResearchField focusedField;            // 268
  i32 councilVote;                       // 272 -3 not cast, -1 abstains, else a race
  f32 reservedFloats[2];                 // 276
  f32 turnResearch;                      // 284
  u32 toleranceChanged[11];              // 288
  u32 greetingVariant[11];               // 332
  u32 transmissionOpen[11];              // 376
  u32 outOfPatience[11];                 // 420
  u32 firstContactPending[11];           // 464
  u32 diplomacyScreenFlags[11];          // 508
  u32 wantsPlayerDialog[11];             // 552
  u32 presence[600][11];                 // 596 by cell, then race
  u8 patience[11];                       // 26996
  DesignBranch buildQueueSlots[4][100];  // 27007 `slots` of the four `buildQueues`
  u8 zero27407;                          // 27407
  u32 colonies[2700];                    // 27408 the first colonyCount count
  ByOption<Reply> dialogAnswers[11];     // 38208
  i32 proposalRace[11];                  // 41288 terms of this race's proposal toward each race
  i32 proposalSystem[11];                // 41332
  i32 proposalTributePercent[11];        // 41376
  i32 proposalColony[11];                // 41420
  Relation relation[11];                 // 41464
  i32 tolerance[11];                     // 41508 -100..100
  i32 previousTolerance[11];             // 41552
  u32 contactList[11];                   // 41596 the first contactCount count
  ByOption<u32[2]> counterOfferTerms;    // 41640
  i32 lastDialogTurn[11];                // 42200
  u32 reserved2[11];                     // 42244
  char governmentName[64];               // 42288
  char name[64];                         // 42352 not read back: it comes from the slot's RACE
  char homeSystemName[64];               // 42416
  char homeWorldName[64];                // 42480
  SystemKnowledge systems[300];          // 42544 star ids 1..300
  u8 reserved1Bytes[260];                // 46144
  u32 proposalTech[11][2];               // 46404 research field, technology
  u8 reserved4Bytes[72];                 // 46492
  u32 proposalLocation[11][2];           // 46564 sector, sub-sector
  u8 reserved5Bytes[6480];               // 46652
  u8 reserved4Block[804];                // 53132
  u8 zero53936[840];                     // 53936
  ByStoryBonus<u32> storyLineSpecials;   // 54776 1 set
};
static_assert(sizeof(RaceRecord) == 54804);
static_assert(offsetof(RaceRecord, focusedTech) == 56 && offsetof(RaceRecord, researchBonus) == 88);
static_assert(offsetof(RaceRecord, buildQueueCounts) == 116 && offsetof(RaceRecord, playerRaceId) == 140);
static_assert(offsetof(RaceRecord, colonyCount) == 164 && offsetof(RaceRecord, pendingPlayerDialog) == 184);
static_assert(offsetof(RaceRecord, councilVote) == 272 && offsetof(RaceRecord, turnResearch) == 284);
static_assert(offsetof(RaceRecord, buildQueueSlots) == 27007 && offsetof(RaceRecord, colonies) == 27408);
static_assert(offsetof(RaceRecord, lastDialogTurn) == 42200 && offsetof(RaceRecord, governmentName) == 42288);
static_assert(offsetof(RaceRecord, systems) == 42544 && offsetof(RaceRecord, proposalTech) == 46404);
static_assert(offsetof(RaceRecord, proposalLocation) == 46564 && offsetof(RaceRecord, storyLineSpecials) == 54776);

struct RACE {
  std::string governmentName, name, namePlural, homeSystemName, homeWorldName, description;
  StarType starClass{};
  Climate planetType = Climate::GasGiant;  // the one that its people are made for
  u32 planetSize = 0, positionFromTheSun = 0, resourceLevel = 0, numberOfPlanetsInSystem = 0;
  Relation startingRelations[11] = {};
  u32 morale = 0, farmingAptitude = 0, industryAptitude = 0, researchAptitude = 0;  // aptitudes are 25, 50 or 75
  Government governmentType = Government::Totalitarian;
  u32 groundCombat = 0, boardingCombat = 0, finance = 0;
  i32 treasury = 0;
  u32 auxStartValue = 0;  // the race's first turnIncome
  u32 startingPollution = 0, startingPopulation = 0, populationGrowthRate = 0;
  u32 shipAttack = 0, shipDefense = 0, startingTechLevel = 0, tradeAptitude = 0;
  u32 startingBuildingLevels[6] =
      {};  // entertainment, trade, farming, research, industry, government; a save puts the last five behind scientists
  u32 additionalColonies = 0, workforce = 0, farmers = 0, workers = 0, scientists = 0;
  u32 groundTroops = 0;
  Philosophy philosophy = Philosophy::Expansionist;
  Temperament temperament = Temperament::Passive;
  Behaviour behaviour = Behaviour::Isolationist;
  std::array<Ability, 20> specialAbilities = [] {
    std::array<Ability, 20> slots{};
    slots.fill(Ability::None);
    return slots;
  }();
  u32 missileBase = 0, beamDefense = 0, barracks = 0, stargate = 0, station = 0, shipyard = 0;
  bool advancedRace = false;
};

struct SaveGameHeader {     // the first 512 bytes of a save
  GameVersion version;      // 0
  i64 savedAt;              // 16 seconds since 1970
  u32 turn;                 // 24
  i32 treasury;             // 28 these three of the player's race
  u32 colonyCount;          // 32
  u32 opponents;            // 36 races in play less 1
  f64 playTime;             // 40 seconds
  char governmentName[64];  // 48
  char homeWorldName[64];   // 112
  char saveName[64];        // 176
  u8 named;                 // 240 1: the player typed the name
  u32 bodyOffset;           // 244 512
  u32 setupBlockSize;       // 248 77936
  u32 playerRaceId;         // 252
  u8 reserved[256];         // 256
};
static_assert(sizeof(SaveGameHeader) == 512 && offsetof(SaveGameHeader, playerRaceId) == 252);

struct CellPresence {
  u32 objects, shipTypes;
};  // a race's objects in a cell, and the sum of their ship types

struct GameStateBlock {                     //
  u32 solarHomeSystem;                      // 0 home star of the humans with the nine fixed planets, 0 none
  u32 objectCount;                          // 4
  u32 gameVariation;                        // 8 0..7; (star id + this) mod 8 chooses the orbit pattern
  u32 turn;                                 // 12 the year, from 2151
  u32 councilSessionTurn;                   // 16 0 none
  u32 newsDueYear;                          // 20
  u32 taskForceCount;                       // 24
  u32 focusTaskForce;                       // 28
  i32 councilWinnerRace;                    // 32 -1 none
  CellPresence RaceLocationCount[600][11];  // 36
  u32 sectorStarLists[6][51];               // 52836 active flag, then up to 50 star ids, ended by 0
  STAR_DEF stars[350];                      // 54060
  u8 zero112860[7788];                      // 112860
};
static_assert(sizeof(GameStateBlock) == 120648 && offsetof(GameStateBlock, stars) == 54060);

struct GameSetupBlock {        // members of CAsh
  u32 randomHomeSectors;       // 0
  u32 homePlacementMode;       // 4
  u32 playerRaceId;            // 8
  u32 colourScheme;            // 12
  u32 blackHoleCount;          // 16
  u32 extraAnomalyCount;       // 20
  u32 neutronStarCount;        // 24
  u32 qtyStarsIdx;             // 28 0..4
  u32 qtyAnomaliesIdx;         // 32 0..6
  u32 galaxyScenarioIdx;       // 36 0 Classic, 1 Normal
  u32 maxPlanetsPerSystem;     // 40 1..9
  u32 habitablePlanetsIdx;     // 44 0..1
  u32 specialPlanetsIdx;       // 48 0..1
  u32 starCount;               // 52
  u32 planetCount;             // 56
  u32 raceCount;               // 60
  u32 turnNumber;              // 64 from 1
  u32 reserved68;              // 68
  u32 raceEnabled[11];         // 72
  u32 reserved116[11000];      // 116 one an object, only saved
  u32 raceIdList[11];          // 44116 the first raceCount count
  u32 reserved44160[11];       // 44160 1 each
  u32 homeworlds[11][3];       // 44204 sector, star, orbit
  u32 galaxyGrid[90][60];      // 44336 column, row: star id; three cells a sub-sector each way
  i32 cellCounters[600];       // 65936 the player's scan coverage
  u32 communicationGrid[600];  // 68336
  i32 perSubSectorMarks[600];  // 70736
  u32 nebulaCellFlags[600];    // 73136
  i32 nebulaCellRegion[600];   // 75536 -1 none
};
static_assert(sizeof(GameSetupBlock) == 77936);
static_assert(offsetof(GameSetupBlock, turnNumber) == 64 && offsetof(GameSetupBlock, raceEnabled) == 72);
static_assert(offsetof(GameSetupBlock, raceIdList) == 44116 && offsetof(GameSetupBlock, homeworlds) == 44204);

using RaceStandings = i32[27][27];  // raceStandings: standing of each owner toward each; below 0 hostile; 2916 bytes

struct TextEntry {  // the one-line entry that several screens share
  u32 textEntryActive, caretBlink;
  i32 textEntryX, textEntryY;    // virtual 1024 x 768 space
  char16_t textEntryBuffer[32];  // at most 30 units, a 0 behind the last
  u32 textEntryLength;
};

struct TECHFIELD {
  char name[52];
  ComponentKind componentKind;
  u32 componentIndex;  // row of that kind's table
  u32 space, power, cost;
  i32 level[11];  // per race slot: from 1 reached, else techOpen, techNeedsBreakthrough or techNotAvailable
  i32 researchProgress[11];
  char bitmap[80], description[1000];
  u32 maxLevel, costBase, required;
  bool fixedSpace, fixedPower, fixedCost;  // the same in every hull, not a percentage of what the hull has
};

struct BuildingLevelRecord {  // twelve tables: six facilities, three orbitals, three defences
  u32 kind;
  char name[40];
  i32 cost, turns;          // credits; work
  i32 structure;            // full facilityIntegrity of the level
  i32 maintenance, unused;  // `unused`: what the level adds to the worth of its colony
  i32 nextLevel;            // 0 none
  i32 benefit;              // figure of the economy
  char info[32];
};

struct HullRecord {  // row of listHulls; `rCost`: movement points for a turn by a sixteenth
  u32 size, hullSpace, weight, cost, power, industry, crew, baseAC, rCost, initiative, sensorRange;
};

struct MountRecord {
  u32 hitRatio, dmgRatio, range, cost, industry, space, power;
};  // row of mountTable, percent
