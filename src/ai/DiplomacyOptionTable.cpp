#include "ai/DiplomacyOptionTable.h"

#include <algorithm>
#include <initializer_list>
#include <ranges>

#include "data/DiplomacyMenus.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Random.h"

namespace {

using enum DiplomaticOption;

constexpr std::optional<Philosophy> any;

using TypeValues = std::initializer_list<std::pair<DiplomaticOption, float>>;

// The option that a type means in the table: of the types with two rows the offer.
AiDialogOption OptionOfType(DiplomaticOption type) {
  for (const DialogMenu menu : allDialogMenus | std::views::reverse) {
    const DiplomacyMenu& entry = diplomacyMenus[menu];
    for (u32 i = 0; i < entry.rowCount; ++i) {
      const DiplomacyMenuOption& option = entry.options[i];
      if (option.optionType == type) {
        return {menu, option.agreementType, option.concernsThirdRace, type, i};
      }
    }
  }
  return {};
}

DiplomacyOptionTable::OptionValues Values(TypeValues list) {
  DiplomacyOptionTable::OptionValues values;
  for (const auto& [type, value] : list) values[OptionOfType(type).GetKey()] = value;
  return values;
}

// The treaties that a grievance makes a race cancel, with what else it does.
DiplomacyOptionTable::PhilosophyValues WithCancelling(TypeValues list) {
  DiplomacyOptionTable::OptionValues values = Values({{CancelTradeTreaty, 5},
                                                      {CancelFreeTrade, 30},
                                                      {CancelFreeTravel, 30},
                                                      {CancelIntelligenceSharing, 30},
                                                      {CancelResearchSharing, 30},
                                                      {CancelArmistice, 3},
                                                      {CancelPeace, 1},
                                                      {CancelNonAggression, 3},
                                                      {CancelAlliance, 0.1f},
                                                      {CancelTribute, 30},
                                                      {CancelMonetaryAid, 30},
                                                      {CancelSupplies, 30}});
  values.merge(Values(list));
  return {{any, values}};
}

template <typename Rows>
float LookUp(const Rows& values, typename Rows::key_type key, const AiDialogOption& option, float otherwise) {
  const auto row = values.find(key);
  if (row == values.end()) return otherwise;
  const auto value = row->second.find(option.GetKey());
  return value == row->second.end() ? otherwise : value->second;
}

template <typename First, typename Second = First>
struct Pair {
  First first;
  Second second;
  float value;
};

template <typename First, typename Second, std::size_t count>
float FindPair(const Pair<First, Second> (&pairs)[count], First first, Second second) {
  for (const auto& pair : pairs) {
    if (pair.first == first && pair.second == second) return pair.value;
  }
  return 0;
}

constexpr Pair<Philosophy> philosophyAffinity[] = {{Philosophy::Expansionist, Philosophy::Expansionist, -0.25f},
                                                   {Philosophy::Warrior, Philosophy::Warrior, 0.25f},
                                                   {Philosophy::Industrialist, Philosophy::Industrialist, 0.25f},
                                                   {Philosophy::Agrarian, Philosophy::Agrarian, 0.25f},
                                                   {Philosophy::Trader, Philosophy::Trader, 0.25f},
                                                   {Philosophy::Scholar, Philosophy::Scholar, 0.25f},
                                                   {Philosophy::Technologist, Philosophy::Technologist, 0.25f},
                                                   {Philosophy::Agrarian, Philosophy::Industrialist, -0.25f},
                                                   {Philosophy::Industrialist, Philosophy::Agrarian, -0.25f},
                                                   {Philosophy::Expansionist, Philosophy::Warrior, -0.25f},
                                                   {Philosophy::Warrior, Philosophy::Expansionist, -0.25f},
                                                   {Philosophy::Warrior, Philosophy::Scholar, -0.25f},
                                                   {Philosophy::Scholar, Philosophy::Warrior, -0.25f}};
constexpr Pair<Behaviour> behaviourAffinity[] = {{Behaviour::Isolationist, Behaviour::Social, -0.25f}};
constexpr Pair<int> racePairWeights[] = {{rezidivRace, rivozadRace, -1},
                                         {kamzakRace, vudazizRace, -1},
                                         {vudazizRace, kamzakRace, -1},
                                         {doveviRace, lezgoonRace, -1},
                                         {lezgoonRace, doveviRace, -1}};
// Old enemies of the scenario with races of their own histories.
constexpr Pair<int> scenarioRacePairs[] = {
    {rezidivRace, rivozadRace, -1}, {kamzakRace, vudazizRace, -1}, {doveviRace, lezgoonRace, -1}};
constexpr FigureList<float, allRelations.size(), Relation> relationAcceptance = {{0, 0, 45, 35, 25, 15, 10, 0}};
// By the player's greeting and the philosophy of who hears it.
constexpr Pair<DiplomaticOption, Philosophy> greetingAcceptance[] = {
    {FriendlyGreeting, Philosophy::Industrialist, 25}, {FriendlyGreeting, Philosophy::Agrarian, 25},
    {FriendlyGreeting, Philosophy::Trader, 25},        {WaryGreeting, Philosophy::Warrior, -25},
    {WaryGreeting, Philosophy::Industrialist, -25},    {WaryGreeting, Philosophy::Scholar, 25},
    {WaryGreeting, Philosophy::Technologist, 25},      {ProudGreeting, Philosophy::Expansionist, 25},
    {ProudGreeting, Philosophy::Warrior, 25},          {ProudGreeting, Philosophy::Industrialist, -25},
    {ProudGreeting, Philosophy::Scholar, -25},         {ProudGreeting, Philosophy::Technologist, -25}};

// First lines of the blocks with which a race says yes and no.
struct ReplyRange {
  DiplomaticOption type;
  Reply accepts, refuses = Reply::None;
};

constexpr ReplyRange replyRanges[] = {
    {TradeTreaty, Reply::TradeTreatyAccepted},
    {CancelTradeTreaty, Reply::TradeTreatyEnded, Reply::TradeTreatyEndsAll},
    {FreeTrade, Reply::FreeTradeAccepted},
    {CancelFreeTrade, Reply::FreeTradeEnded, Reply::FreeTradeEndsAll},
    {FreeTravel, Reply::FreeTravelAccepted},
    {CancelFreeTravel, Reply::FreeTravelEnded, Reply::FreeTravelEndsAll},
    {IntelligenceSharing, Reply::IntelligenceSharingAccepted},
    {CancelIntelligenceSharing, Reply::IntelligenceSharingEnded, Reply::IntelligenceSharingEndsAlliance},
    {ResearchSharing, Reply::ResearchSharingAccepted},
    {CancelResearchSharing, Reply::ResearchSharingEnded, Reply::ResearchSharingEndsAlliance},
    {Armistice, Reply::ArmisticeAccepted},
    {CancelArmistice, Reply::ArmisticeEnded, Reply::ArmisticeEnded},
    {Peace, Reply::PeaceAccepted},
    {CancelPeace, Reply::PeaceEnded, Reply::PeaceEnded},
    {NonAggression, Reply::NonAggressionAccepted},
    {CancelNonAggression, Reply::NonAggressionEnded, Reply::NonAggressionEndsInWar},
    {Alliance, Reply::AllianceAccepted},
    {CancelAlliance, Reply::AllianceEnded, Reply::AllianceEndsInWar},
    {MakePeaceWith, Reply::MakesPeace},
    {DemandSurrender, Reply::Surrenders},
    {DemandReparations, Reply::PaysReparations},
    {DemandTribute, Reply::PaysTribute},
    {DemandSystem, Reply::GivesSystem},
    {RemoveShips, Reply::RemovesShips},
    {LiftBlockade, Reply::LiftsBlockade},
    {LiftEmbargo, Reply::LiftsEmbargo},
    {OfferTribute, Reply::TakesTribute},
    {OfferSystem, Reply::TakesSystem},
    {ImposeEmbargo, Reply::EmbargoBorne, Reply::EmbargoMeansWar},
    {BegForMercy, Reply::MercyGranted, Reply::MercyRefused},
    {DeclareWar, Reply::WarAccepted, Reply::WarAccepted},
    {Surrender, Reply::SurrenderAccepted, Reply::SurrenderAccepted},
    {CancelTribute, Reply::TributeEnded, Reply::TributeEnded},
    {RequestMonetaryAid, Reply::MonetaryAidGranted},
    {CancelMonetaryAid, Reply::MonetaryAidEnded, Reply::MonetaryAidEnded},
    {RequestSupplies, Reply::SuppliesGranted},
    {CancelSupplies, Reply::SuppliesEnded, Reply::SuppliesEnded},
    {AttackColony, Reply::AttackAgreed, Reply::AttackRefused},
    {DefendColony, Reply::DefenceAgreed, Reply::DefenceRefused},
    {BlockadeColony, Reply::BlockadeAgreed, Reply::BlockadeRefused},
    {EmbargoRace, Reply::EmbargoAgreed},
    {DeclareWarOn, Reply::DeclaresWar},
    {BreakAllianceWith, Reply::BreaksAlliance},
    {StopHelping, Reply::StopsHelping},
    {DemandTech, Reply::GivesTech},
    {OfferTech, Reply::TakesTech},
    {OfferMonetaryAid, Reply::TakesMonetaryAid},
    {OfferSupplies, Reply::TakesSupplies},
    {StopTrespassing, Reply::StopsTrespassing, Reply::ContinuesTrespassing},
    {StopAttacksOnShips, Reply::StopsAttacksOnShips, Reply::ContinuesAttacksOnShips},
    {StopAttacksOnColonies, Reply::StopsAttacksOnColonies, Reply::ContinuesAttacksOnColonies},
    {StopEspionage, Reply::StopsEspionage, Reply::ContinuesEspionage},
    {StopSabotage, Reply::StopsSabotage, Reply::ContinuesSabotage},
    {StopBioWeapons, Reply::StopsBioWeapons, Reply::ContinuesBioWeapons},
    {StopHostilities, Reply::StopsHostilities, Reply::ContinuesHostilities},
    {StopExpansion, Reply::StopsExpansion, Reply::ContinuesExpansion},
    {LiftEmbargoOn, Reply::LiftsEmbargoOn},
    {LiftBlockadeOn, Reply::LiftsBlockadeOn}};

// One of the lines in use of the block that begins there.
Reply PickLine(Reply first) {
  const int block = first == Reply::Refusal ? 0
                    : first == Reply::TradeTreatyAccepted
                        ? 1
                        : (ToNumber(first) - ToNumber(Reply::TradeTreatyAccepted)) / wordingsPerReply;
  return Wording(first, RandomInt(0, std::max<int>(responseCounts[block], 1) - 1));
}

const ReplyRange* FindReplyRange(DiplomaticOption type) {
  const ReplyRange* range =
      std::find_if(std::begin(replyRanges), std::end(replyRanges), [&](const ReplyRange& r) { return r.type == type; });
  return range == std::end(replyRanges) ? nullptr : range;
}

}  // namespace

DiplomacyOptionTable::DiplomacyOptionTable()
    : philosophyWeights{{any, Values({{TradeTreaty, 10},
                                      {FreeTrade, 10},
                                      {FreeTravel, 10},
                                      {IntelligenceSharing, 10},
                                      {ResearchSharing, 10},
                                      {Armistice, 5},
                                      {Peace, 3},
                                      {NonAggression, 10},
                                      {DemandTech, 5},
                                      {DemandTribute, 3},
                                      {DemandSystem, 3},
                                      {DemandSurrender, 3},
                                      {OfferTech, 1},
                                      {OfferTribute, 1},
                                      {OfferSystem, 0},
                                      {ImposeEmbargo, 5}})},
                        {Philosophy::Expansionist, Values({{DemandSystem, 5}, {OfferSystem, 0}})},
                        {Philosophy::Warrior, Values({{DemandTribute, 10}, {OfferSystem, 0}})},
                        {Philosophy::Agrarian,
                         Values({{Armistice, 10}, {Peace, 10}, {NonAggression, 10}, {OfferTribute, 10}})},
                        {Philosophy::Trader, Values({{TradeTreaty, 30}, {FreeTrade, 30}})},
                        {Philosophy::Scholar, Values({{ResearchSharing, 30}})},
                        {Philosophy::Technologist, Values({{ResearchSharing, 30}, {DemandTech, 20}, {OfferTech, 3}})}},
      highRatioWeights{{any, Values({{ImposeEmbargo, 20}, {BlockadeColony, 20}, {AttackColony, 20}})}},
      controversyWeights{
          {EControversies::EnemyNotFought, {{any, Values({{DeclareWarOn, 50}})}}},
          {EControversies::EnemyNotEmbargoed, {{any, Values({{EmbargoRace, 50}})}}},
          {EControversies::RecklessExpansion,
           {{any, Values({{StopExpansion, 10000},
                          {CancelTribute, 10},
                          {CancelMonetaryAid, 10},
                          {CancelSupplies, 10},
                          {DeclareWar, 1}})}}},
          {EControversies::Trespassing, {{any, Values({{StopTrespassing, 10000}})}}},
          {EControversies::WarOnOurAlly, WithCancelling({{MakePeaceWith, 50}})},
          {EControversies::HelpsOurEnemy, WithCancelling({{StopHelping, 50}, {DeclareWar, 3}})},
          {EControversies::AlliedToOurEnemy,
           {{any, Values({{DeclareWarOn, 5}, {BreakAllianceWith, 50}, {DeclareWar, 0.1f}})}}},
          {EControversies::ThreatensOurColonies, {{any, Values({{LiftBlockade, 50}})}}},
          {EControversies::ThreatensAllyColonies, WithCancelling({{DeclareWar, 3}, {LiftBlockadeOn, 50}})},
          {EControversies::EmbargoesUs, {{any, Values({{LiftEmbargo, 50}})}}},
          {EControversies::EmbargoesOurAlly, WithCancelling({{DeclareWar, 3}, {LiftEmbargoOn, 50}})},
          {EControversies::AttacksOurShips, {{any, Values({{StopAttacksOnShips, 10000}, {CancelArmistice, 10000}})}}},
          {EControversies::AttacksOurColonies,
           {{any, Values({{StopAttacksOnColonies, 10000}, {CancelArmistice, 10000}})}}}},
      urgentMatterWeights{{UrgentMatters::LowTreasury,
                           {{any, Values({{RequestMonetaryAid, 30}, {CancelMonetaryAid, 30}, {CancelTribute, 30}})}}},
                          {UrgentMatters::LastColonyThreatened,
                           {{any, Values({{Armistice, 30},
                                          {Peace, 30},
                                          {Alliance, 0},
                                          {EmbargoRace, 5},
                                          {BlockadeColony, 5},
                                          {AttackColony, 10},
                                          {DefendColony, 30},
                                          {DeclareWarOn, 30},
                                          {Surrender, 5},
                                          {BegForMercy, 20}})},
                            {Philosophy::Warrior, Values({{Armistice, 3},
                                                          {Peace, 3},
                                                          {AttackColony, 30},
                                                          {DefendColony, 5},
                                                          {Surrender, -10000},
                                                          {BegForMercy, -10000}})},
                            {Philosophy::Agrarian, Values({{AttackColony, -10000}, {BegForMercy, 30}})}}},
                          {UrgentMatters::TooManyWars, {{any, Values({{Armistice, 30}, {Peace, 30}})}}}},
      temperamentFactors{{Temperament::Passive, Values({{DemandTech, 0.5f}, {DemandSystem, 0.5f}})},
                         {Temperament::Aggressive, Values({{TradeTreaty, 2},
                                                           {FreeTrade, 2},
                                                           {FreeTravel, 2},
                                                           {IntelligenceSharing, 2},
                                                           {ResearchSharing, 2},
                                                           {DemandTech, 2},
                                                           {DemandTribute, 2},
                                                           {StopHelping, 2},
                                                           {BreakAllianceWith, 2},
                                                           {DeclareWarOn, 2},
                                                           {MakePeaceWith, 2},
                                                           {DemandSystem, 2},
                                                           {StopExpansion, 2}})}},
      racePairFactors{{false, Values({{TradeTreaty, 0},
                                      {FreeTrade, 0},
                                      {FreeTravel, 0},
                                      {IntelligenceSharing, 0},
                                      {ResearchSharing, 0},
                                      {Peace, 0},
                                      {Alliance, 0},
                                      {DemandTribute, 2},
                                      {DemandTech, 2},
                                      {DemandSystem, 2},
                                      {OfferMonetaryAid, 0},
                                      {OfferSupplies, 0},
                                      {OfferTech, 0},
                                      {OfferSystem, 0},
                                      {ImposeEmbargo, 1.5f},
                                      {DeclareWar, 2},
                                      {StopTrespassing, 2},
                                      {StopExpansion, 2}})},
                      {true, Values({{OfferTech, 2},
                                     {DemandTech, 0.5f},
                                     {DemandSystem, 0.5f},
                                     {DeclareWar, 0.5f},
                                     {StopTrespassing, 0.5f},
                                     {StopExpansion, 0.5f}})}},
      councilLeaderFactors{{true, Values({{Peace, 0},
                                          {NonAggression, 0},
                                          {Alliance, 0},
                                          {Armistice, 0},
                                          {CancelPeace, 0},
                                          {CancelNonAggression, 0},
                                          {CancelAlliance, 0},
                                          {CancelArmistice, 0},
                                          {MakePeaceWith, 0},
                                          {DeclareWarOn, 0},
                                          {BreakAllianceWith, 0},
                                          {OfferTribute, 0},
                                          {DeclareWar, 0}})}},
      controversyFactors{{EControversies::RecklessExpansion, Values({{DemandSystem, -8}, {StopExpansion, -8}})},
                         {EControversies::Trespassing, Values({{StopAttacksOnShips, -4}, {StopTrespassing, -8}})},
                         {EControversies::AttacksOurShips, Values({{StopAttacksOnShips, -8}})},
                         {EControversies::AttacksOurColonies, Values({{StopAttacksOnColonies, -8}})}},
      urgentMatterFactors{{UrgentMatters::LowTreasury, Values({{TradeTreaty, 4},
                                                               {FreeTrade, 4},
                                                               {FreeTravel, 4},
                                                               {DemandTribute, -8},
                                                               {RequestMonetaryAid, -8},
                                                               {EmbargoRace, -8}})},
                          {UrgentMatters::LastColonyThreatened, Values({{Armistice, 4},
                                                                        {Peace, 4},
                                                                        {Alliance, 4},
                                                                        {BlockadeColony, -8},
                                                                        {AttackColony, -8},
                                                                        {DefendColony, -8},
                                                                        {MakePeaceWith, 4},
                                                                        {DeclareWarOn, -8},
                                                                        {BreakAllianceWith, -8}})},
                          {UrgentMatters::TooManyWars, Values({{Armistice, 4}, {Peace, 4}, {DeclareWarOn, -8}})}},
      thirdRaceRelationAcceptance{
          {Relation::Alliance, Values({{BlockadeColony, 50},
                                       {DeclareWarOn, 50},
                                       {AttackColony, 50},
                                       {BreakAllianceWith, 50},
                                       {StopHelping, 50}})},
          {Relation::Friendly,
           Values({{BlockadeColony, 10}, {DeclareWarOn, 10}, {AttackColony, 10}, {StopHelping, 10}})},
          {Relation::AtWar, Values({{MakePeaceWith, 20}})}},
      repulsiveAllowed{{Relation::Alliance, Values({{DeclareWar, 1}})},
                       {Relation::Friendly, Values({{DeclareWar, 1}})},
                       {Relation::Neutral, Values({{DeclareWar, 1}})},
                       {Relation::Hostile, Values({{DeclareWar, 1}})},
                       {Relation::AtWar, Values({{Surrender, 1}, {Peace, 1}, {Armistice, 1}, {CancelArmistice, 1}})}},
      acceptanceFactors(Values({{NonAggression, 0.5f},
                                {Alliance, 0.25f},
                                {RequestSupplies, 0.75f},
                                {RequestMonetaryAid, 0.75f},
                                {EmbargoRace, 0.75f},
                                {BegForMercy, 2},
                                {DemandSurrender, 0},
                                {DemandTech, 0.25f},
                                {DeclareWarOn, 0.5f},
                                {CancelTradeTreaty, 0.5f},
                                {CancelFreeTrade, 0.5f},
                                {CancelFreeTravel, 0.5f},
                                {CancelIntelligenceSharing, 0.5f},
                                {CancelResearchSharing, 0.5f},
                                {CancelArmistice, 0.2f},
                                {CancelPeace, 0.1f}})) {
  for (const DiplomaticOption treaty : {TradeTreaty, FreeTrade, FreeTravel, IntelligenceSharing, ResearchSharing,
                                        Armistice, Peace, NonAggression, Alliance}) {
    counterOptions[OptionOfType(treaty).GetKey()] = OptionOfType(treaty);
  }
  constexpr std::pair<DiplomaticOption, DiplomaticOption> counterparts[] = {
      {DemandTribute, OfferTribute},    {RequestMonetaryAid, OfferMonetaryAid},
      {RequestSupplies, OfferSupplies}, {DemandTech, OfferTech},
      {DemandSystem, OfferSystem},      {DemandSurrender, Surrender}};
  for (const auto& [asked, offered] : counterparts)
    counterOptions[OptionOfType(asked).GetKey()] = OptionOfType(offered);
}

const DiplomacyOptionTable& DiplomacyOptionTable::Get() {
  static const DiplomacyOptionTable table;
  return table;
}

float DiplomacyOptionTable::GetWeight(Philosophy philosophy, const AiDialogOption& option,
                                      const PhilosophyValues& weights) {
  return LookUp(weights, philosophy, option, LookUp(weights, any, option, 0));
}

float DiplomacyOptionTable::GetTemperamentFactor(Temperament temperament, const AiDialogOption& option) const {
  return LookUp(temperamentFactors, temperament, option, 1);
}

float DiplomacyOptionTable::GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const {
  const float standing = FindPair(scenarioRacePairs, raceA, raceB);
  return standing == 0 ? 1 : LookUp(racePairFactors, standing > 0, option, 1);
}

float DiplomacyOptionTable::GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const {
  return LookUp(councilLeaderFactors, elected, option, 1);
}

AiDialogOption DiplomacyOptionTable::GetCounterOption(const AiDialogOption& option) const {
  const auto counterpart = counterOptions.find(option.GetKey());
  return counterpart == counterOptions.end() ? AiDialogOption() : counterpart->second;
}

float DiplomacyOptionTable::GetMatterWeight(UrgentMatters matter, Philosophy philosophy,
                                            const AiDialogOption& option) const {
  const auto weights = urgentMatterWeights.find(matter);
  return weights == urgentMatterWeights.end() ? 0 : GetWeight(philosophy, option, weights->second);
}

float DiplomacyOptionTable::GetMatterFactor(UrgentMatters matter, const AiDialogOption& option) const {
  return LookUp(urgentMatterFactors, matter, option, 1);
}

float DiplomacyOptionTable::GetControversyWeight(EControversies controversy, Philosophy philosophy,
                                                 const AiDialogOption& option) const {
  const auto weights = controversyWeights.find(controversy);
  return weights == controversyWeights.end() ? 0 : GetWeight(philosophy, option, weights->second);
}

float DiplomacyOptionTable::GetControversyFactor(EControversies controversy, const AiDialogOption& option) const {
  return LookUp(controversyFactors, controversy, option, 1);
}

float DiplomacyOptionTable::GetRelationAcceptance(Relation relation) const {
  return relationAcceptance[relation];
}

float DiplomacyOptionTable::GetAcceptanceFactor(const AiDialogOption& option) const {
  const auto factor = acceptanceFactors.find(option.GetKey());
  return factor == acceptanceFactors.end() ? 1 : factor->second;
}

float DiplomacyOptionTable::GetThirdRaceRelationWeight(Relation relation, const AiDialogOption& option) const {
  return LookUp(thirdRaceRelationAcceptance, relation, option, 0);
}

float DiplomacyOptionTable::GetGreetingWeight(DiplomaticOption greeting, Philosophy philosophy) const {
  return FindPair(greetingAcceptance, greeting, philosophy);
}

float DiplomacyOptionTable::GetPhilosophyAffinity(Philosophy philosophyA, Philosophy philosophyB) const {
  return FindPair(philosophyAffinity, philosophyA, philosophyB);
}

float DiplomacyOptionTable::GetBehaviourAffinity(Behaviour behaviourA, Behaviour behaviourB) const {
  return FindPair(behaviourAffinity, behaviourA, behaviourB);
}

float DiplomacyOptionTable::GetRacePairWeight(int raceA, int raceB) const {
  return FindPair(racePairWeights, raceA, raceB);
}

int DiplomacyOptionTable::GetRaceDisposition(int raceA, int raceB, bool useScenarioPairs) const {
  if (useScenarioPairs) return int(FindPair(scenarioRacePairs, raceB, raceA));
  const RACE &a = raceDefinitions[raceA], &b = raceDefinitions[raceB];
  const auto sign = [](float value) { return (int(value) > 0) - (int(value) < 0); };
  const int sum =
      sign(GetBehaviourAffinity(b.behaviour, a.behaviour)) + sign(GetPhilosophyAffinity(b.philosophy, a.philosophy));
  return (sum > 0) - (sum < 0);
}

bool DiplomacyOptionTable::IsAllowedForRepulsive(Relation relation, const AiDialogOption& option) const {
  return relation == Relation::Alliance || relation == Relation::Friendly ||
         LookUp(repulsiveAllowed, relation, option, 0) != 0;
}

bool DiplomacyOptionTable::IsMenuRowAllowedForRepulsive(DialogMenu menu, Relation relation, int rowIndex) const {
  return IsAllowedForRepulsive(relation, AiDialogOption(menu, u32(rowIndex)));
}

Reply DiplomacyOptionTable::PickRandomLine(const AiDialogOption& option) const {
  const ReplyRange* range = FindReplyRange(option.optionType);
  return range ? PickLine(range->accepts) : Reply::None;
}

Reply DiplomacyOptionTable::PickRandomLineOrDefault(const AiDialogOption& option) const {
  const ReplyRange* range = FindReplyRange(option.optionType);
  return PickLine(range && range->refuses != Reply::None ? range->refuses : Reply::Refusal);
}
