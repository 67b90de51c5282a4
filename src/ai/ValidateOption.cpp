#include "ai/ValidateOption.h"

#include <algorithm>
#include <optional>

#include "ai/OpenOptions.h"
#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Agreements.h"
#include "race/diplomacy/DialogOption.h"

namespace {

constexpr u32 longMemory = 10, shortMemory = 3;  // turns

bool WasRaisedLately(const CRace& own, int addressee, DiplomaticOption optionType, u32 turns = longMemory) {
  const std::vector<DialogueRecord>& records = own.dialogHistory[addressee];
  const std::size_t looked = std::min<std::size_t>(records.size(), 10);
  return std::any_of(records.rbegin(), records.rbegin() + std::ptrdiff_t(looked), [&](const DialogueRecord& record) {
    return record.raisedByThisRace && record.optionType == optionType && record.turn + turns > gameState.turn;
  });
}

// The giver's systems that the other race knows, one entry for every colony. The giver keeps his capital.
std::optional<u32> DrawSystem(const CRace& giver, const CRace* knownTo) {
  WeightedList<u32> systems;
  for (const u32 id : ColoniesOf(giver)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet || !giver.CheckForAnyAvailableSystems(planet->starId, giver.raceId)) continue;
    if (!knownTo || knownTo->systems[planet->starId - 1].known) systems.emplace_back(1, planet->starId);
  }
  u32 system = 0;
  return WeightedRandomPick(systems, system) ? std::optional(system) : std::nullopt;
}

// Fills a term from the particulars of the option; false when they lack it.
bool TakeTerm(const AiDialogOption& option, const char* key, i32& term) {
  const u32* value = option.Get<u32>(key);
  if (value) term = i32(*value);
  return value != nullptr;
}

bool SetSystem(CRace& own, CRace& addressee, const AiDialogOption& option) {
  i32& term = own.proposalSystem[addressee.raceId];
  if (option.optionType == DiplomaticOption::DemandSystem && TakeTerm(option, "SystemId", term)) {
    return addressee.CheckForAnyAvailableSystems(u32(term), addressee.raceId);
  }
  const bool demanded = option.optionType == DiplomaticOption::DemandSystem;
  const std::optional<u32> system = DrawSystem(demanded ? addressee : own, demanded ? &own : nullptr);
  if (system) term = i32(*system);
  return system.has_value();
}

bool SetTech(CRace& own, int addressee, bool offered) {
  if (offered ? !own.CheckForAnyTechsToOffer(addressee) : !own.CheckForAnyAvailableTechs(addressee)) return false;
  const auto [field, tech] = offered ? own.PickTechToOffer(addressee) : own.PickSweetenedDealTech(addressee);
  own.proposalTech[addressee][0] = ToNumber(field);
  own.proposalTech[addressee][1] = tech;
  return tech != 0;
}

bool MaySurrender(const CRace& own, int addressee, const AiDialogOption& option) {
  i32 threat = -1;
  const bool bound = own.raceId == rivozadRace && pAsh->preferences->GetBool(questsKey);
  return !bound && TakeTerm(option, "ConcerningRaceId", threat) && threat == addressee;
}

}  // namespace

bool MustKeepPeace(const CRace& own, int other) {
  if (own.HasAgreement(other, Agreement::Armistice)) return true;  // as after a plea for mercy
  const bool attacked = own.HasHistoryFlagA(other) || own.HasHistoryFlagB(other);
  const u32 years = attacked ? shortMemory : longMemory;
  const bool atPeace = HasPeaceTreaty(own, other) || own.HasAgreement(other, Agreement::Alliance);
  const bool granted = atPeace && WasRaisedLately(*pAsh->races[other], own.raceId, DiplomaticOption::Peace, years);
  return granted || WasRaisedLately(own, other, DiplomaticOption::Peace, years);
}

bool ValidateDialogOption(int ownId, int addresseeId, const AiDialogOption& option) {
  CRace &own = *pAsh->races[ownId], &addressee = *pAsh->races[addresseeId];
  if (WasRaisedLately(own, addresseeId, option.optionType)) return false;  // nobody repeats himself so soon
  // Nobody asks for peace in the year in which the war begins.
  if (option.menu == DialogMenu::Treaty && own.HasAgreement(addresseeId, Agreement::DeclareWar)) return false;
  const bool leader = gameState.councilWinnerRace >= 0;
  const bool armistice = own.agreements[addresseeId].value[Agreement::Armistice] == 1;
  i32 &race = own.proposalRace[addresseeId], &colony = own.proposalColony[addresseeId];
  const auto namesRace = [&] {
    return TakeTerm(option, "ConcerningRaceId", race) &&
           IsThirdRaceOptionSensible(ownId, addresseeId, option.optionType);
  };
  switch (option.optionType) {
    case DiplomaticOption::Armistice:
    case DiplomaticOption::Peace:
      return !armistice && !leader;
    case DiplomaticOption::CancelArmistice:
    case DiplomaticOption::CancelNonAggression:
    case DiplomaticOption::Alliance:
    case DiplomaticOption::CancelAlliance:
      return !leader;
    case DiplomaticOption::NonAggression:
      return own.WouldMakePeace(addresseeId);
    case DiplomaticOption::MakePeaceWith:
    case DiplomaticOption::DeclareWarOn:
    case DiplomaticOption::BreakAllianceWith:
      return !leader && namesRace();
    case DiplomaticOption::EmbargoRace:
    case DiplomaticOption::LiftEmbargoOn:
    case DiplomaticOption::StopHelping:  // who gives no aid but is its ally can only be asked to break the alliance
      return namesRace();
    case DiplomaticOption::LiftBlockadeOn:
      return TakeTerm(option, "ConcerningRaceId", race) && TakeTerm(option, "ProtectedColonyId", colony);
    case DiplomaticOption::LiftBlockade:
    case DiplomaticOption::DefendColony:
      return TakeTerm(option, "ProtectedColonyId", colony);
    case DiplomaticOption::AttackColony:
    case DiplomaticOption::BlockadeColony: {  // nobody turns against strangers
      const PLANET_DEF* planet = TakeTerm(option, "ConcerningRaceColonyId", colony) ? FindPlanet(u32(colony)) : nullptr;
      return planet && IsInContact(addressee.GetRelation(planet->owner));
    }
    case DiplomaticOption::CancelPeace:
      return !leader && !MustKeepPeace(own, addresseeId);
    case DiplomaticOption::DeclareWar:
      return !MustKeepPeace(own, addresseeId);
    case DiplomaticOption::ImposeEmbargo:  // it would end the armistice
    case DiplomaticOption::DemandSurrender:
      return !armistice;
    case DiplomaticOption::DemandTribute:
    case DiplomaticOption::OfferTribute:
      own.proposalTributePercent[addresseeId] = RandomFloat(0, 100) >= 90 ? largeTributePercent : smallTributePercent;
      return true;
    case DiplomaticOption::DemandSystem:
    case DiplomaticOption::OfferSystem:
      return SetSystem(own, addressee, option);
    case DiplomaticOption::RemoveShips:
      return false;
    case DiplomaticOption::Surrender:
      return MaySurrender(own, addresseeId, option);
    case DiplomaticOption::CancelTribute:
      return own.PaysTributeTo(addresseeId);
    case DiplomaticOption::CancelMonetaryAid:
      return own.GivesMonetaryAidTo(addresseeId);
    case DiplomaticOption::CancelSupplies:
      return own.SuppliesRace(addresseeId);
    case DiplomaticOption::DemandTech:
    case DiplomaticOption::OfferTech:
      return SetTech(own, addresseeId, option.optionType == DiplomaticOption::OfferTech);
    default:
      return true;
  }
}
