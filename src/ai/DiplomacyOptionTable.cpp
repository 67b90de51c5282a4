#include "ai/DiplomacyOptionTable.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <type_traits>
#include <utility>

#include "data/DiplomacyMenus.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Random.h"

namespace {

using enum DiplomaticOption;
using enum EControversies;
using enum UrgentMatters;

// The option that a type means in the table: of the types with two rows the offer.
AiDialogOption OptionOfType(DiplomaticOption type) {
  for (const DialogMenu menu : allDialogMenus | std::views::reverse) {
    const DiplomacyMenu& entry = diplomacyMenus[menu];
    for (u32 i = 0; i < entry.size(); ++i) {
      const DiplomacyMenuRow& option = entry[i];
      if (option.optionType == type) {
        return {menu, option.agreementType, option.concernsThirdRace, type, i};
      }
    }
  }
  return {};
}

u32 GetKeyOfType(DiplomaticOption type) {
  static const ByOption<u32> keys = [] {
    ByOption<u32> all;
    for (int i = 0; i < int(all.size()); ++i) all[DiplomaticOption(i)] = OptionOfType(DiplomaticOption(i)).GetKey();
    return all;
  }();
  return keys[type];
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

struct Figure {
  DiplomaticOption type;
  float value;
};

template <std::size_t count>
float FindFigure(const Figure (&figures)[count], const AiDialogOption& option, float otherwise) {
  for (const auto& [type, value] : figures) {
    if (GetKeyOfType(type) == option.GetKey()) return value;
  }
  return otherwise;
}

// The same for a table whose figures depend on something else too.
template <typename Key, std::size_t count>
float FindFigure(const Pair<Key, DiplomaticOption> (&figures)[count], std::type_identity_t<Key> key,
                 const AiDialogOption& option, float otherwise) {
  for (const auto& figure : figures) {
    if (figure.first == key && GetKeyOfType(figure.second) == option.GetKey()) return figure.value;
  }
  return otherwise;
}

// --- What a race likes to propose. Weights add up, and an option that isn't listed has none.

using PhilosophyOrAny = std::optional<Philosophy>;
constexpr PhilosophyOrAny any;

// A race's own philosophy goes before any.
constexpr Pair<PhilosophyOrAny, DiplomaticOption> philosophyWeights[] = {
    {any, TradeTreaty, 10},
    {any, FreeTrade, 10},
    {any, FreeTravel, 10},
    {any, IntelligenceSharing, 10},
    {any, ResearchSharing, 10},
    {any, Armistice, 5},
    {any, Peace, 3},
    {any, NonAggression, 10},
    {any, DemandTech, 5},
    {any, DemandTribute, 3},
    {any, DemandSystem, 3},
    {any, DemandSurrender, 3},
    {any, OfferTech, 1},
    {any, OfferTribute, 1},
    {any, OfferSystem, 0},
    {any, ImposeEmbargo, 5},
    {Philosophy::Expansionist, DemandSystem, 5},
    {Philosophy::Expansionist, OfferSystem, 0},
    {Philosophy::Warrior, DemandTribute, 10},
    {Philosophy::Warrior, OfferSystem, 0},
    {Philosophy::Agrarian, Armistice, 10},
    {Philosophy::Agrarian, Peace, 10},
    {Philosophy::Agrarian, NonAggression, 10},
    {Philosophy::Agrarian, OfferTribute, 10},
    {Philosophy::Trader, TradeTreaty, 30},
    {Philosophy::Trader, FreeTrade, 30},
    {Philosophy::Scholar, ResearchSharing, 30},
    {Philosophy::Technologist, ResearchSharing, 30},
    {Philosophy::Technologist, DemandTech, 20},
    {Philosophy::Technologist, OfferTech, 3}};

// Of a race with many votes in the council.
constexpr Figure highRatioWeights[] = {{ImposeEmbargo, 20}, {BlockadeColony, 20}, {AttackColony, 20}};

constexpr Pair<EControversies, DiplomaticOption> controversyWeights[] = {
    {EnemyNotFought, DeclareWarOn, 50},
    {EnemyNotEmbargoed, EmbargoRace, 50},
    {RecklessExpansion, StopExpansion, 10000},
    {RecklessExpansion, CancelTribute, 10},
    {RecklessExpansion, CancelMonetaryAid, 10},
    {RecklessExpansion, CancelSupplies, 10},
    {RecklessExpansion, DeclareWar, 1},
    {Trespassing, StopTrespassing, 10000},
    {WarOnOurAlly, MakePeaceWith, 50},
    {HelpsOurEnemy, StopHelping, 50},
    {HelpsOurEnemy, DeclareWar, 3},
    {AlliedToOurEnemy, DeclareWarOn, 5},
    {AlliedToOurEnemy, BreakAllianceWith, 50},
    {AlliedToOurEnemy, DeclareWar, 0.1f},
    {ThreatensOurColonies, LiftBlockade, 50},
    {ThreatensAllyColonies, DeclareWar, 3},
    {ThreatensAllyColonies, LiftBlockadeOn, 50},
    {EmbargoesUs, LiftEmbargo, 50},
    {EmbargoesOurAlly, DeclareWar, 3},
    {EmbargoesOurAlly, LiftEmbargoOn, 50},
    {AttacksOurShips, StopAttacksOnShips, 10000},
    {AttacksOurShips, CancelArmistice, 10000},
    {AttacksOurColonies, StopAttacksOnColonies, 10000},
    {AttacksOurColonies, CancelArmistice, 10000}};

// These four also make it cancel its treaties.
constexpr EControversies cancellingControversies[] = {WarOnOurAlly, HelpsOurEnemy, ThreatensAllyColonies,
                                                      EmbargoesOurAlly};

constexpr Figure cancellationWeights[] = {
    {CancelTradeTreaty, 5},      {CancelFreeTrade, 30}, {CancelFreeTravel, 30},  {CancelIntelligenceSharing, 30},
    {CancelResearchSharing, 30}, {CancelArmistice, 3},  {CancelPeace, 1},        {CancelNonAggression, 3},
    {CancelAlliance, 0.1f},      {CancelTribute, 30},   {CancelMonetaryAid, 30}, {CancelSupplies, 30}};

using MatterAndPhilosophy = std::pair<UrgentMatters, PhilosophyOrAny>;
constexpr Pair<MatterAndPhilosophy, DiplomaticOption> urgentMatterWeights[] = {
    {{LowTreasury, any}, RequestMonetaryAid, 30},
    {{LowTreasury, any}, CancelMonetaryAid, 30},
    {{LowTreasury, any}, CancelTribute, 30},
    {{LastColonyThreatened, any}, Armistice, 30},
    {{LastColonyThreatened, any}, Peace, 30},
    {{LastColonyThreatened, any}, Alliance, 0},
    {{LastColonyThreatened, any}, EmbargoRace, 5},
    {{LastColonyThreatened, any}, BlockadeColony, 5},
    {{LastColonyThreatened, any}, AttackColony, 10},
    {{LastColonyThreatened, any}, DefendColony, 30},
    {{LastColonyThreatened, any}, DeclareWarOn, 30},
    {{LastColonyThreatened, any}, Surrender, 5},
    {{LastColonyThreatened, any}, BegForMercy, 20},
    {{LastColonyThreatened, Philosophy::Warrior}, Armistice, 3},
    {{LastColonyThreatened, Philosophy::Warrior}, Peace, 3},
    {{LastColonyThreatened, Philosophy::Warrior}, AttackColony, 30},
    {{LastColonyThreatened, Philosophy::Warrior}, DefendColony, 5},
    {{LastColonyThreatened, Philosophy::Warrior}, Surrender, -10000},
    {{LastColonyThreatened, Philosophy::Warrior}, BegForMercy, -10000},
    {{LastColonyThreatened, Philosophy::Agrarian}, AttackColony, -10000},
    {{LastColonyThreatened, Philosophy::Agrarian}, BegForMercy, 30},
    {{TooManyWars, any}, Armistice, 30},
    {{TooManyWars, any}, Peace, 30}};

// --- How it judges options. Factors multiply, and that of an option that isn't listed is 1.

constexpr Pair<Temperament, DiplomaticOption> temperamentFactors[] = {
    {Temperament::Passive, DemandTech, 0.5f},        {Temperament::Passive, DemandSystem, 0.5f},
    {Temperament::Aggressive, TradeTreaty, 2},       {Temperament::Aggressive, FreeTrade, 2},
    {Temperament::Aggressive, FreeTravel, 2},        {Temperament::Aggressive, IntelligenceSharing, 2},
    {Temperament::Aggressive, ResearchSharing, 2},   {Temperament::Aggressive, DemandTech, 2},
    {Temperament::Aggressive, DemandTribute, 2},     {Temperament::Aggressive, StopHelping, 2},
    {Temperament::Aggressive, BreakAllianceWith, 2}, {Temperament::Aggressive, DeclareWarOn, 2},
    {Temperament::Aggressive, MakePeaceWith, 2},     {Temperament::Aggressive, DemandSystem, 2},
    {Temperament::Aggressive, StopExpansion, 2}};

// Between old enemies.
constexpr Figure racePairFactors[] = {
    {TradeTreaty, 0},     {FreeTrade, 0},    {FreeTravel, 0},       {IntelligenceSharing, 0},
    {ResearchSharing, 0}, {Peace, 0},        {Alliance, 0},         {DemandTribute, 2},
    {DemandTech, 2},      {DemandSystem, 2}, {OfferMonetaryAid, 0}, {OfferSupplies, 0},
    {OfferTech, 0},       {OfferSystem, 0},  {ImposeEmbargo, 1.5f}, {DeclareWar, 2},
    {StopTrespassing, 2}, {StopExpansion, 2}};

// Once the council has elected a leader.
constexpr Figure councilLeaderFactors[] = {{Peace, 0},          {NonAggression, 0},     {Alliance, 0},
                                           {Armistice, 0},      {CancelPeace, 0},       {CancelNonAggression, 0},
                                           {CancelAlliance, 0}, {CancelArmistice, 0},   {MakePeaceWith, 0},
                                           {DeclareWarOn, 0},   {BreakAllianceWith, 0}, {OfferTribute, 0},
                                           {DeclareWar, 0}};

constexpr Pair<EControversies, DiplomaticOption> controversyFactors[] = {
    {RecklessExpansion, DemandSystem, -8},     {RecklessExpansion, StopExpansion, -8},
    {Trespassing, StopAttacksOnShips, -4},     {Trespassing, StopTrespassing, -8},
    {AttacksOurShips, StopAttacksOnShips, -8}, {AttacksOurColonies, StopAttacksOnColonies, -8}};

constexpr Pair<UrgentMatters, DiplomaticOption> urgentMatterFactors[] = {{LowTreasury, TradeTreaty, 4},
                                                                         {LowTreasury, FreeTrade, 4},
                                                                         {LowTreasury, FreeTravel, 4},
                                                                         {LowTreasury, DemandTribute, -8},
                                                                         {LowTreasury, RequestMonetaryAid, -8},
                                                                         {LowTreasury, EmbargoRace, -8},
                                                                         {LastColonyThreatened, Armistice, 4},
                                                                         {LastColonyThreatened, Peace, 4},
                                                                         {LastColonyThreatened, Alliance, 4},
                                                                         {LastColonyThreatened, BlockadeColony, -8},
                                                                         {LastColonyThreatened, AttackColony, -8},
                                                                         {LastColonyThreatened, DefendColony, -8},
                                                                         {LastColonyThreatened, MakePeaceWith, 4},
                                                                         {LastColonyThreatened, DeclareWarOn, -8},
                                                                         {LastColonyThreatened, BreakAllianceWith, -8},
                                                                         {TooManyWars, Armistice, 4},
                                                                         {TooManyWars, Peace, 4},
                                                                         {TooManyWars, DeclareWarOn, -8}};

constexpr Figure acceptanceFactors[] = {{NonAggression, 0.5f},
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
                                        {CancelPeace, 0.1f}};

// Taken from the chance, by the relation to the third race.
constexpr Pair<Relation, DiplomaticOption> thirdRaceRelationAcceptance[] = {
    {Relation::Alliance, BlockadeColony, 50}, {Relation::Alliance, DeclareWarOn, 50},
    {Relation::Alliance, AttackColony, 50},   {Relation::Alliance, BreakAllianceWith, 50},
    {Relation::Alliance, StopHelping, 50},    {Relation::Friendly, BlockadeColony, 10},
    {Relation::Friendly, DeclareWarOn, 10},   {Relation::Friendly, AttackColony, 10},
    {Relation::Friendly, StopHelping, 10},    {Relation::Friendly, EmbargoRace, 10},
    {Relation::AtWar, MakePeaceWith, 20}};

// All that can be said when one of the two is repulsive. Allies and friends say anything.
constexpr Pair<Relation, DiplomaticOption> repulsiveAllowed[] = {
    {Relation::Neutral, DeclareWar, 1}, {Relation::Hostile, DeclareWar, 1}, {Relation::AtWar, Surrender, 1},
    {Relation::AtWar, Peace, 1},        {Relation::AtWar, Armistice, 1},    {Relation::AtWar, CancelArmistice, 1}};

// The same deal as the other side sees it; treaties are the same for both.
constexpr std::pair<DiplomaticOption, DiplomaticOption> counterparts[] = {{TradeTreaty, TradeTreaty},
                                                                          {FreeTrade, FreeTrade},
                                                                          {FreeTravel, FreeTravel},
                                                                          {IntelligenceSharing, IntelligenceSharing},
                                                                          {ResearchSharing, ResearchSharing},
                                                                          {Armistice, Armistice},
                                                                          {Peace, Peace},
                                                                          {NonAggression, NonAggression},
                                                                          {Alliance, Alliance},
                                                                          {DemandTribute, OfferTribute},
                                                                          {RequestMonetaryAid, OfferMonetaryAid},
                                                                          {RequestSupplies, OfferSupplies},
                                                                          {DemandTech, OfferTech},
                                                                          {DemandSystem, OfferSystem},
                                                                          {DemandSurrender, Surrender}};

// --- How races like each other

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
constexpr FigureList<float, allRelations.size(), Relation> relationAcceptance = {{0, 25, 45, 35, 25, 15, 10, 0}};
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

const DiplomacyOptionTable& DiplomacyOptionTable::Get() {
  static const DiplomacyOptionTable table;
  return table;
}

float DiplomacyOptionTable::GetPhilosophyWeight(Philosophy philosophy, const AiDialogOption& option) const {
  return FindFigure(philosophyWeights, philosophy, option, FindFigure(philosophyWeights, any, option, 0));
}

float DiplomacyOptionTable::GetHighRatioWeight(const AiDialogOption& option) const {
  return FindFigure(highRatioWeights, option, 0);
}

float DiplomacyOptionTable::GetTemperamentFactor(Temperament temperament, const AiDialogOption& option) const {
  return FindFigure(temperamentFactors, temperament, option, 1);
}

float DiplomacyOptionTable::GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const {
  return FindPair(scenarioRacePairs, raceA, raceB) < 0 ? FindFigure(racePairFactors, option, 1) : 1;
}

float DiplomacyOptionTable::GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const {
  return elected ? FindFigure(councilLeaderFactors, option, 1) : 1;
}

AiDialogOption DiplomacyOptionTable::GetCounterOption(const AiDialogOption& option) const {
  const auto row =
      std::ranges::find(counterparts, option.GetKey(), [](const auto& pair) { return GetKeyOfType(pair.first); });
  return row == std::end(counterparts) ? AiDialogOption() : OptionOfType(row->second);
}

float DiplomacyOptionTable::GetMatterWeight(UrgentMatters matter, Philosophy philosophy,
                                            const AiDialogOption& option) const {
  const float usual = FindFigure(urgentMatterWeights, {matter, any}, option, 0);
  return FindFigure(urgentMatterWeights, {matter, philosophy}, option, usual);
}

float DiplomacyOptionTable::GetMatterFactor(UrgentMatters matter, const AiDialogOption& option) const {
  return FindFigure(urgentMatterFactors, matter, option, 1);
}

float DiplomacyOptionTable::GetControversyWeight(EControversies controversy, const AiDialogOption& option) const {
  const bool cancels = std::ranges::count(cancellingControversies, controversy) > 0;
  return FindFigure(controversyWeights, controversy, option, cancels ? FindFigure(cancellationWeights, option, 0) : 0);
}

float DiplomacyOptionTable::GetControversyFactor(EControversies controversy, const AiDialogOption& option) const {
  return FindFigure(controversyFactors, controversy, option, 1);
}

float DiplomacyOptionTable::GetRelationAcceptance(Relation relation) const {
  return relationAcceptance[relation];
}

float DiplomacyOptionTable::GetAcceptanceFactor(const AiDialogOption& option) const {
  return FindFigure(acceptanceFactors, option, 1);
}

float DiplomacyOptionTable::GetThirdRaceRelationWeight(Relation relation, const AiDialogOption& option) const {
  return FindFigure(thirdRaceRelationAcceptance, relation, option, 0);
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
         FindFigure(repulsiveAllowed, relation, option, 0) != 0;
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
