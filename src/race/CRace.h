// One race in play, the player's or a computer player's: what it knows of the galaxy, its colonies, money, research,
// relations and agreements, and the rules by which all of these change in a turn. It doesn't draw, move ships or fight.
//
// Other races are reached through raceRegistry. Per-race arrays have one entry for each race slot, its own included.
// researchAllocation, focusedTech and researchBonus are stored with Construction and Weapons swapped;
// ResearchEntry maps them.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "data/Records.h"
#include "data/codes/ColonyKind.h"
#include "data/codes/Incident.h"
#include "data/rows/DiplomacyRows.h"
#include "foundation/Ids.h"
#include "foundation/TextCells.h"
#include "race/Breakdowns.h"
#include "race/diplomacy/ToleranceModifiers.h"

class AiDialogOption;
class BaseAdvisor;
class BaseTactician;
class CRace;
struct BudgetShares;
struct TrafficSums;

struct RelationEvent {
  u32 year;
  std::string text;
};

// What a race knows and remembers of another.
struct RelationMemory {
  u32 kind = 0;  // the year of its newest event
  Government governmentType = Government::Unknown;
  Behaviour behaviour = Behaviour::Unknown;
  Temperament temperament = Temperament::Unknown;
  Philosophy philosophy = Philosophy::Unknown;
  std::string description = "Unknown";
  std::vector<RelationEvent> events;
  std::map<u32, Relation> knownRelations;
  std::map<u32, AgreementBlock> knownAgreements;
};

// What a race asks for on top of a proposal.
enum class Sweetener { Money, System, Tech, SmallTribute, LargeTribute, Nothing };

struct ColonyThreat {
  u32 planetId;
  i32 minEta;         // turns until the first of the ships is there
  f32 threat;         // strength / (travel time + 1), summed
  f32 worryStrength;  // strength, weighted
  std::vector<u32> objects;
};

struct ThreatFilter {
  int race = -1;          // only its ships
  bool everyRace = true;  // or those of every hostile race
};

// Ships wanted or missing.
struct ShipRequest {
  u32 taskForceId = 0;
  ByShipClass<u32> ships = {};
};

// Null for an owner that has no race in this game.
CRace* FindRace(int race);

// False for a race outside the slots.
bool HasAbility(int race, Ability ability);

constexpr int ResearchEntry(ResearchField field) {
  using enum ResearchField;
  return ToNumber(field == Construction ? Weapons : field == Weapons ? Construction : field);
}

class CRace {
 public:
  CRace(int raceId, int playerRaceId, CRace** raceRegistry);
  ~CRace();
  CRace(const CRace&) = delete;
  CRace& operator=(const CRace&) = delete;

  // --- src/race/

  void InitRelations();
  void CreateAdvisor(bool questsEnabled);
  void AdjustTreasury(i64 amount);
  bool IsPlayer() const { return raceId == playerRaceId; }
  const RACE& Details() const;
  bool Has(Ability ability) const { return HasAbility(raceId, ability); }

  i32 GetMoraleBase(int populationRace) const;
  void SetMoraleAptitude(int level);
  u32 GetHomeSystemPlanetCount() const;
  u32 GetHomeWorldOrbit() const;
  bool IsTutorialRunning() const;
  bool DefeatCheck() const;

  // What it knows of the galaxy. A negative race asks for the one race recorded in the cell: itself when there is none,
  // -2 when there are several.
  i32 GetPresenceAt(int race, int sector, int subSector) const;
  bool IsPresentHostile(int sector, int subSector) const;  // exactly one race is recorded, a hostile one
  u32 IsSystemExplored(u32 systemId) const;
  void MarkSystemExplored(u32 systemId);
  bool HasExploredAllSystems() const;
  bool CanSeePlanetDetails(u32 planetId) const;
  bool IsInCommunicationRange(int cellPercent, int x, int y, bool includeMoving = false) const;
  void ClearLookupMap();

  u32 FindUnsurveyedPlanet(u32 systemId);
  bool HasUnclaimedUnexploredSystem() const;

  // --- src/race/colonies/

  i32 AddColony(u32 planetId);                                      // 1: it was listed already
  i32 RemoveColony(u32 planetId, LossReason reason, int causedBy);  // 0 removed, 1 no colony of this race
  u32 GetCapitalPlanet() const;
  bool HasCapital() const;
  void CancelCapitalUpgrades();
  i32 GetWorkforcePercent(u32 planetId) const;

  void UpdateColonyMorale(u32 planetId) const;
  void UpdateAllColonyMorale() const;
  void AdvanceIntegration(u32 planetId) const;
  i32 GetIntegrationRate() const;
  ColonyKind GetColonyKind(u32 planetId) const;

  bool CanLivePlanet(u32 planetId) const;
  u32 GetPlanetWorth(u32 planetId) const;
  i32 GetHabitability(u32 planetId, bool terraformed) const;
  i32 GetWorkforceLimit(u32 planetId) const;
  u32 GetMaxPopulation(u32 planetId) const;
  bool CanTerraformFurther(u32 planetId) const;
  f32 GetPopulationGrowthPercent(u32 planetId) const;

  // Pollution
  i32 GetPollutionProduced(u32 planetId) const;  // below 0 where the colony cleans up; the effects are percentages
  f32 GetPollutionEffectOnPopulation(u32 planetId) const;
  f32 GetPollutionEffectOnWorkforce(u32 planetId) const;  // asked by no rule: workers are lost as people are
  static f32 GetPollutionEffectOnFarming(u32 planetId);
  static f32 GetPollutionEffectOnTourism(u32 planetId);
  i32 GetFarmingEfficiency(u32 planetId) const;

  // Production. Whoever explains a figure asks for the shares that made it; a turn needs the figure alone.
  ProductionBreakdown GetWorkerProductionRatio(u32 planetId, bool applyWaste = true, bool withShares = false) const;
  f32 GetFarmerProductionRatio(u32 planetId) const;
  ProductionBreakdown GetResearchProductionRatio(u32 planetId, bool withShares = false) const;
  ShipProductionBreakdown GetShipProductionRatio(u32 planetId, bool withShares = false) const;
  i32 GetWasteRatio(u32 planetId) const;

  i32 GetFoodProduced(u32 planetId) const;
  u32 GetFoodConsumption(u32 planetId) const;
  GoodsBreakdown GetGoodsProduced(u32 planetId, bool withShares = false) const;
  ResearchBreakdown GetResearchProduced(u32 planetId, bool withShares = false) const;
  u32 GetResearchRatio() const;
  i32 GetTotalResearch(u32 planetId = 0) const;  // 0: all colonies
  // The traffic from this race's colonies to a planet of any race.
  i32 GetTourismTraffic(u32 planetId, u32 percent, const TrafficSums& sums) const;
  i32 GetTraderTraffic(u32 planetId, const TrafficSums& sums) const;
  void AssignWorkforce();

  // --- src/race/money/

  TaxBreakdown GetTaxIncome(u32 planetId) const;
  i32 GetTraderIncome(u32 planetId) const;
  i32 GetTourismIncome(u32 planetId) const;
  i32 GetFoodSurplus(u32 planetId) const;
  i32 GetFoodTrade(u32 planetId) const;
  GoodsTradeBreakdown GetGoodsTrade(u32 planetId) const;
  i32 GetPlanetIncome(u32 planetId) const;
  i32 GetPlanetNetIncome(u32 planetId) const;
  i32 GetTotalIncome() const;
  i32 GetTerraformingCosts() const;
  i32 GetReportedIncome() const;
  i32 GetReportedIncomeKind1() const;  // the reported expenses
  i32 GetTotalExpenses() const;        // bound by construction under way
  void ReturnPendingPurchases();

  bool IsOnWarFooting() const;
  const BudgetShares& GetBudgetShares() const;

  // --- src/race/building/

  void FireBuildingUpgrade(u32 planetId, Building building, int level) const;
  bool CheckConstructionAccident(u32 planetId, Facility facility);
  void BuildFacility(u32 planetId, Facility kind, f32 workRatio);

  i32 BuyBuildings(i32 budget, i32 spent);  // each returns the new spent amount
  i32 BuyDefences(i32 budget, i32 spent);
  i32 BuyOrbitals(i32 budget, i32 spent);
  i32 BuildFacilityStep(u32 planetId, Facility kind, i32 budget, i32 spent);
  int NextLevelAvailable(Facility kind, int level) const;

  // --- src/race/research/

  void InitStartingTechs();
  i32 GetPropulsionTechLevel(int tech) const;
  i32 GetArmorTechLevel(int tech) const;
  i32 GetElectronicsTechLevel(int tech) const;
  i32 GetConstructionTechLevel(int tech) const;
  i32 GetWeaponsTechLevel(int tech) const;
  i32 GetComponentTechLevel(Special componentId) const;
  i32 GetTechLevel(ResearchField field, int tech) const;  // 0 outside the tables
  i32 GetTechLevel(Technology technology) const { return GetTechLevel(technology.field, technology.tech); }
  u32 IsTechListed(ResearchField field, int tech) const;
  void SetTechListed(ResearchField field, int tech, bool listed);
  int GetTechFocus(ResearchField field) const;
  bool IsFocusedTech(ResearchField field, int tech) const;
  void ClearTechFocus(ResearchField field);
  bool SetTechFocus(int tech, ResearchField field);
  void SetTechFieldFocus(ResearchField field, bool keep);
  i32 CountResearchableTechs(ResearchField field) const;
  i32 GetFieldResearchShare(ResearchField field) const;
  int RollBreakthrough(ResearchField field, int bonus) const;
  int PickTechToResearch(ResearchField field) const;
  void ChooseResearchFocus();
  u32 GetResearchCost(int tech, ResearchField field) const;
  bool MakeTechAvailable(int tech, ResearchField field);
  bool SetTechLevelForQuest(ResearchField field, int tech, int level, bool force);
  void OnTechLevelUp(int race, ResearchField field, int level, int tech);
  void QueueTechReport(TurnMessageId kind, ResearchField field, int tech) const;
  void ListTechnologies(std::vector<Technology>& out) const;

  // --- src/race/forces/

  u32 GetGroundCombatBonus(bool defender, Climate climate, int weaponMode, bool withEquipment) const;
  u32 GetBestSoldierTechBonus(int weaponMode) const;
  int GetBestSoldierTech(int weaponMode) const;
  TextCells GetGroundCombatTooltip(Climate climate, bool defending, int troopMode, bool withTotal) const;

  // --- src/race/diplomacy/

  Relation GetRelation(int otherRace) const;  // Unknown outside the slots
  void SetTolerance(int otherRace, i32 value);
  void ApplyRelationIncident(int otherRace, Incident incident);
  void RelationsChange(int otherRace, Relation relation);  // this side only
  void MakeContact(int otherRace);
  void SetLastStatement(int otherRace, RaceEventText textId, const std::vector<std::string>& values);

  bool ConsumePatience(int otherRace);
  void RestorePatience(int otherRace);
  void SetPatience(int otherRace, i32 value);

  // Agreements
  void ApplyProposal(DiplomaticOption option, int otherRace, int value, int target, int extra2 = 0, int extra3 = 0,
                     int extra4 = 0);
  void ClearAgreement(int otherRace, Agreement type);
  void ForgetRace(int race);
  AgreementBlock CopyAgreements(int otherRace) const;
  void ExpireMonetaryAid(int otherRace);
  void ExpireSuppliesAid(int otherRace);
  bool HasAgreement(int otherRace, Agreement type) const;      // in force
  i32 GetAgreementTerms(int otherRace, Agreement type) const;  // 0 unless in force
  i32 GetAgreementTurnsLeft(int otherRace, Agreement type) const;

  bool PaysTributeTo(int otherRace) const;
  bool GivesMonetaryAidTo(int otherRace) const;
  bool SuppliesRace(int otherRace) const;
  bool ReceivesSuppliesFrom(int otherRace) const;
  bool PaysReparationsTo(int otherRace) const;
  bool ReceivesTechFrom(int otherRace) const;
  bool IsEmbargoedBy(int otherRace, bool countWar) const;          // true for the race that has declared the embargo
  bool HasEmbargoAgainstSelf(int otherRace, bool countWar) const;  // true for the race that it is against
  bool IsAtWarWith(int otherRace) const;
  bool HasSeveralTreaties(int otherRace) const;
  int GetSurrenderState(int otherRace) const;  // 0 none, 1, 2
  int GetMercyState(int otherRace) const;
  u32 GetAttackAidTarget(int otherRace) const;  // planets and systems: 0 none
  u32 GetDefenseAidTarget(int otherRace) const;
  u32 GetBlockadeTarget(int otherRace) const;
  u32 GetSurrenderSystemTarget(int otherRace) const;
  int GetEmbargoTarget(int otherRace) const;  // races: -1 none
  int GetMakePeaceTarget(int otherRace) const;
  int GetDeclareWarTarget(int otherRace) const;
  int GetBreakAllianceTarget(int otherRace) const;
  int GetStopHelpingTarget(int otherRace) const;

  // --- src/fleet/combat/

  i32 GetPowerPerRound(u32 shipId) const;
  static void RecallFighters(u32 carrierId);
  Order GetEncounterReaction(u32 ownShip, u32 otherShip) const;  // AttackTarget or ResumeMission

  // --- src/fleet/invasion/

  bool WouldLiberate(int race) const;
  int ChooseInvasionOutcome(int assimilate, int subjugate, int exterminate) const;  // one of the three

  // --- src/fleet/task_forces/

  u32 FindPlanetToSurvey(u32 tfId) const;
  u32 FindColonisationTarget(u32 tfId, u32 minWorth) const;
  u32 FindSystemToExplore(u32 tfId) const;

  void CountScoutMissions();
  void CountColonyShipMissions();

  // --- src/ai/

  bool CheckIfWarIsAGoodIdea(int race, bool ignoreWar = false) const;  // no for a war that is on, unless ignored
  bool PrefersPeaceWith(int race) const;
  bool IsPeaceAcceptable(int otherRace, int threshold, bool strict) const;
  bool WouldMakePeace(int otherRace) const;

  u32 GetCouncilVotes() const;
  bool HasHistoryFlagA(int race) const;  // it attacked our ships in the last turn
  bool HasHistoryFlagB(int race) const;  // our colonies
  bool HasHistoryGrowth(int race) const;
  bool FindShipsNearColonies(int race, std::vector<u32>* ships = nullptr) const;
  f32 GetSeenStrength(int race) const;
  bool HasCrowdedColony(int race) const;
  f32 GetNearestColonySystemDistance(u32 starId) const;
  f32 GetTotalColonySystemSpacing() const;

  // --- src/ai/talks/

  Sweetener PickSweetenedDealKind(const AiDialogOption& deal, int otherRace) const;
  bool CheckForAnyAvailableSystems(u32 systemId, int otherRace) const;
  u32 PickSweetenedDealSystem(int otherRace) const;
  bool CheckForAnyAvailableTechs(int otherRace) const;
  bool CheckForAnyTechsToOffer(int otherRace) const;
  std::vector<Technology> ListofAvailableTechs(int otherRace) const;
  Technology PickSweetenedDealTech(int otherRace) const;  // technology 0: none
  Technology PickTechToOffer(int otherRace) const;
  std::pair<u32, u32> GetCounterOfferTerms(DiplomaticOption optionKind) const;  // the second stored value first
  Technology GetProposalTechPair(int otherRace) const;
  std::pair<u32, u32> GetProposalPlace(int otherRace) const;  // sector, sub-sector

  f32 GetDialogAcceptanceChance(int proposer, DiplomaticOption matter, DiplomaticOption optionKind, int value) const;
  Reply RespondToProposal(int proposer, DiplomaticOption optionKind, DiplomaticOption matter, int value, int value2);
  DiplomaticOption GetPendingDialogKind(int race) const;
  Greeting GetGreetingKind(int race, bool answered) const;
  Reply PickOptionReplyLine(int race, DiplomaticOption optionKind, int value);
  Reply AnswerPlayerResponse(int race, DiplomaticOption optionKind, ProposalResponse choice, int value);

  // --- src/ai/turn/

  void ProcessAiTurn();
  void HoldAiDialogue(int otherRace);

  i32 GetSpareCommandPoints() const;
  i32 GetQueuedCommandPoints() const;
  void QueueShipBuilds(const ShipRequest& request, DesignBranch designSlot, i32& budget, i32& committed);
  bool QueueScout(DesignBranch slot);
  bool QueueTransport(DesignBranch slot);
  bool QueueCruiser(DesignBranch slot);
  bool QueueMothership(DesignBranch slot);
  ShipRequest AssembleTaskForce(TaskForceType mission, const ShipRequest& request, u32 homePlanet);

  void CountTransports();
  bool SendColonyShips(u32 homePlanet);
  void SendPlanetScouts(u32 homePlanet);
  void SendExplorerScouts(u32 homePlanet);
  bool GuardCapital(u32 homePlanet);
  bool GuardColonySystems(u32 homePlanet);
  void RankShipyards();
  void AssignShipQueues();
  void BuyConstruction();

  // `log` changes nothing.
  std::vector<ColonyThreat> GetColonyThreats(bool log, const ThreatFilter& filter) const;
  void GetThreatCandidates(bool takeAll, std::vector<u32>& out) const;  // that it sees, or all
  void GetShipsNearPlanet(std::vector<u32>& out, u32 planetId, f32 radius) const;

  // --- src/game/turn/

  void ProcessColonyTurn();

  i32 GetFleetStrength() const;
  i32 GetFoodFigure() const;
  i32 GetGoodsTotal() const;
  i32 GetPopulationTotal() const;
  i32 GetTechnologyScore() const;
  i32 GetTourismTotal() const;
  i32 GetTradeTotal() const;

  // --- State

  ByStoryBonus<u32> storyLineSpecials = {};
  u32 systemCount = 0;
  SystemKnowledge systems[300] = {};  // entry s - 1 is star system s
  i32 scoutMissions = 0, colonyShipMissions = 0;
  i32 scoutMissionLimit = 0, colonyShipMissionLimit = 0;
  ByShipClass<ShipBuildQueue> buildQueues = {};
  u32 topShipyards[10] = {};      // planets, best ship production first
  u32 colonies[maxPlanets] = {};  // the first colonyCount count
  u32 colonyCount = 0;
  int playerRaceId;
  int raceId;
  u32 capitalPlanet = 0;
  u32 gameVariation = 0;
  std::string governmentName, name, homeSystemName, homeWorldName;
  u32 needsFood = 1;

  Relation relation[raceSlots] = {};
  u32 toleranceChanged[raceSlots] = {};
  i32 tolerance[raceSlots] = {};
  i32 previousTolerance[raceSlots] = {};
  AgreementBlock agreements[raceSlots] = {};
  u8 contactCount = 0;
  u32 contactList[raceSlots] = {};  // the first contactCount count
  ToleranceModifierList toleranceModifiers;
  RelationMemory relationMemory[raceSlots];

  ByOption<Reply> dialogAnswers[raceSlots] = {};  // by proposing race
  ByOption<u32[2]> counterOfferTerms = {};
  u32 proposalTech[raceSlots][2] = {};  // terms of this race's proposal toward each race
  i32 proposalColony[raceSlots] = {};
  i32 proposalRace[raceSlots] = {};
  i32 proposalTributePercent[raceSlots] = {};
  u32 proposalLocation[raceSlots][2] = {};
  i32 proposalSystem[raceSlots] = {};
  DiplomaticOption pendingPlayerDialog = DiplomaticOption::None;
  i32 lastDialogTurn[raceSlots] = {};
  std::vector<DialogueRecord> dialogHistory[raceSlots];
  u32 greetingVariant[raceSlots] = {};
  u32 transmissionOpen[raceSlots] = {};
  u32 outOfPatience[raceSlots] = {};
  u8 patience[raceSlots] = {};
  u32 firstContactPending[raceSlots] = {};
  u32 diplomacyScreenFlags[raceSlots] = {};
  u32 wantsPlayerDialog[raceSlots] = {};

  u32 presence[maxCells][raceSlots] = {};

  f32 turnResearch = 0;  // points of this turn's colonies
  i32 treasury = 0;
  i32 turnIncome = 0;
  Temperament temperament = Temperament::Passive;
  Behaviour behaviour = Behaviour::Isolationist;
  // Open and shown; the technologies of the research fields, field after field.
  u32 techListed[researchedTechnologies] = {};
  u32 techNew[researchedTechnologies] = {};
  u32 researchAllocation[6] = {};
  u32 focusedTech[6] = {};  // 0 none
  ResearchField focusedField = ResearchField::None;
  i32 researchBonus[7] = {};  // points for this turn
  u32 knowsGalacticCenters = 0, knowsAgronomicCenters = 0, knowsRoboticFactories = 0;
  u32 knowsCyberneticCenters = 0, knowsEntertainmentMecca = 0;
  u32 knowsPlanetaryBeamDefense = 0, knowsStargates = 0;

  i32 colonisationBudget = 0, securityBudget = 0, warBudget = 0, developmentBudget = 0;
  i32 colonisationSpent = 0, securitySpent = 0, warSpent = 0, developmentSpent = 0;
  i32 transportCount = 0, transportTarget = 0;

  CRace** raceRegistry;
  i32 councilVote = -3;  // -3 not cast, -1 abstains, else a race
  std::shared_ptr<BaseAdvisor> advisor;
  std::shared_ptr<BaseTactician> tactician;
  std::set<SubSector> engageSectors;  // where its ships were ordered to engage
  RaceLossRecord lossRecord = {0, 0, LossReason::None, 0, -1};

 private:
  void InitRaceDetails();
};
