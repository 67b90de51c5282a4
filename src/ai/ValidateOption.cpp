// Whether a chosen option may be put to the other race now, and with which terms.
#include <algorithm>
#include <optional>

#include "ai/Diplomacy.h"
#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "game/GameState.h"
#include "race/CRace.h"

namespace {

// The same proposal is not repeated within ten turns.
bool WasRaisedLately(const CRace& own, int addressee, int optionType) {
  const std::vector<DialogueRecord>& records = own.dialogHistory[addressee];
  const std::size_t looked = std::min<std::size_t>(records.size(), 10);
  return std::any_of(records.rbegin(), records.rbegin() + static_cast<std::ptrdiff_t>(looked),
                     [&](const DialogueRecord& record) {
                       return record.raisedByThisRace && record.optionType == static_cast<u32>(optionType) &&
                              record.turn + 10 > gameState.turn;
                     });
}

// The giver's systems that the other race knows, one entry for every colony. The giver keeps his capital.
std::optional<u32> DrawSystem(const CRace& giver, const CRace* knownTo) {
  WeightedList<u32> systems;
  for (u32 i = 0; i < giver.colonyCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(giver.colonies[i]);
    if (!planet || !giver.CheckForAnyAvailableSystems(planet->starId, giver.raceId)) continue;
    if (!knownTo || knownTo->systems[planet->starId - 1].known) systems.emplace_back(1, planet->starId);
  }
  u32 system = 0;
  return WeightedRandomPick(systems, system) ? std::optional(system) : std::nullopt;
}

// Fills a term from the particulars of the option; false when they lack it.
bool TakeTerm(const AiDialogOption& option, const char* key, i32& term) {
  const u32* value = option.Get<u32>(key);
  if (value) term = static_cast<i32>(*value);
  return value != nullptr;
}

bool SetSystem(CRace& own, CRace& addressee, const AiDialogOption& option) {
  i32& term = own.proposalSystem[addressee.raceId];
  if (option.optionType == 24 && TakeTerm(option, "SystemId", term)) {
    return addressee.CheckForAnyAvailableSystems(static_cast<u32>(term), addressee.raceId);
  }
  const bool demanded = option.optionType == 24;
  const std::optional<u32> system = DrawSystem(demanded ? addressee : own, demanded ? &own : nullptr);
  if (system) term = static_cast<i32>(*system);
  return system.has_value();
}

bool SetTech(CRace& own, int addressee, bool offered) {
  if (offered ? !own.CheckForAnyTechsToOffer(addressee) : !own.CheckForAnyAvailableTechs(addressee)) return false;
  const auto [field, tech] = offered ? own.PickTechToOffer(addressee) : own.PickSweetenedDealTech(addressee);
  own.proposalTech[addressee][0] = field;
  own.proposalTech[addressee][1] = tech;
  return tech != 0;
}

bool MaySurrender(const CRace& own, int addressee, const AiDialogOption& option) {
  i32 threat = -1;
  const bool bound = own.raceId == 10 && pAsh->preferences->GetBool("Preference_QuestsEnabled");
  return !bound && TakeTerm(option, "ConcerningRaceId", threat) && threat == addressee;
}

}  // namespace

bool ValidateDialogOption(int ownId, int addresseeId, const AiDialogOption& option) {
  CRace &own = *pAsh->races[ownId], &addressee = *pAsh->races[addresseeId];
  if (WasRaisedLately(own, addresseeId, option.optionType)) return false;
  const bool leader = gameState.councilWinnerRace >= 0;
  const bool armistice = own.agreements[addresseeId].value[AgreementArmistice] == 1;
  i32 &race = own.proposalRace[addresseeId], &colony = own.proposalColony[addresseeId];
  switch (option.optionType) {
    case 11:
    case 13:
      return !armistice && !leader;
    case 12:
    case 14:
    case 16:
    case 17:
    case 18:
      return !leader;
    case 15:
      return own.WouldMakePeace(addresseeId);
    case 19:
    case 50:
    case 51:
      return !leader && TakeTerm(option, "ConcerningRaceId", race);
    case 49:
    case 52:
    case 68:
      return TakeTerm(option, "ConcerningRaceId", race);
    case 69:
      return TakeTerm(option, "ConcerningRaceId", race) && TakeTerm(option, "ProtectedColonyId", colony);
    case 26:
    case 47:
      return TakeTerm(option, "ProtectedColonyId", colony);
    case 46:
    case 48:
      return TakeTerm(option, "ConcerningRaceColonyId", colony);
    case 21:
      return !armistice;
    case 23:
    case 28:
      own.proposalTributePercent[addresseeId] = RandomFloat(0, 100) >= 90 ? 10 : 5;
      return true;
    case 24:
    case 29:
      return SetSystem(own, addressee, option);
    case 25:
      return false;
    case 34:
      return MaySurrender(own, addresseeId, option);
    case 41:
      return own.PaysTributeTo(addresseeId);
    case 43:
      return own.GivesMonetaryAidTo(addresseeId);
    case 45:
      return own.SuppliesRace(addresseeId);
    case 53:
    case 54:
      return SetTech(own, addresseeId, option.optionType == 54);
    default:
      return true;
  }
}
