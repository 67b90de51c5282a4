// What one race can sensibly say to another right now.
#include "ai/Diplomacy.h"
#include "ai/DiplomacyOptionTable.h"
#include "app/CAsh.h"
#include "data/DiplomacyMenus.h"
#include "race/CRace.h"

namespace {

bool IsEligible(const DiplomacyMenuRow& row, u32 menu, const CRace& proposer, int addressee) {
  const int type = static_cast<int>(row.agreementType);
  const AgreementBlock& block = proposer.agreements[addressee];
  if (block.value[type] != (menu == MenuCancelTreaty ? 1 : 0) || !row.availableAt[proposer.relation[addressee]])
    return false;
  // Only the giving side may end tribute or aid.
  const bool payment = type == AgreementTribute || type == AgreementMonetaryAid || type == AgreementSuppliesAid;
  return menu != MenuCancelTreaty || !payment || block.terms[type] < 0;
}

}  // namespace

void BuildDialogOptionList(int proposer, int addressee, bool canCommunicate, std::vector<AiDialogOption>& out) {
  out.clear();
  const CRace& own = *pAsh->races[proposer];
  const int relation = own.relation[addressee];
  const bool onlyRepulsive = (own.Has(AbilityRepulsive) || HasAbility(addressee, AbilityRepulsive)) &&
                             relation != RelationAlliance && relation != RelationFriendly;
  for (u32 menu = MenuTreaty; menu <= MenuThreats; ++menu) {
    const DiplomacyMenu& entry = diplomacyMenus[menu];
    for (u32 row = 0; row < entry.rowCount; ++row) {
      if (!canCommunicate && entry.rows[row].agreementType != AgreementDeclareWar) continue;
      if (!IsEligible(entry.rows[row], menu, own, addressee)) continue;
      for (u32 i = 0; i < entry.rowCount; ++i) {
        const DiplomacyMenuOption& kind = entry.options[i];
        if (kind.agreementType != entry.rows[row].agreementType) continue;
        const AiDialogOption option(menu, static_cast<i32>(kind.agreementType), kind.concernsThirdRace != 0,
                                    static_cast<i32>(kind.optionType), row);
        if (!onlyRepulsive || DiplomacyOptionTable::Get().IsAllowedForRepulsive(relation, option)) {
          out.push_back(option);
        }
      }
    }
  }
}

bool IsThirdRaceOptionSensible(int proposer, int addressee, int optionType) {
  switch (optionType) {
    case 19:
    case 46:
    case 48:
    case 49:
    case 50:
    case 51:
    case 52:
    case 68:
    case 69:
      break;
    default:
      return true;
  }
  const int third = pAsh->races[proposer]->proposalRace[addressee];
  if (third < 0 || third >= raceSlots || !pAsh->races[third]) return true;
  if (pAsh->races[third]->DefeatCheck()) return false;
  const CRace& other = *pAsh->races[addressee];
  const int relation = pAsh->races[third]->relation[addressee];
  switch (optionType) {
    case 19:
      return relation == RelationAtWar;
    case 49:
      return !other.IsEmbargoedBy(third, false);
    case 50:
      return relation != RelationAtWar;
    case 51:
      return relation == RelationAlliance;
    case 52:
      return other.GivesMonetaryAidTo(third) || other.GetAgreementTerms(third, AgreementSuppliesAid) < 0;
    case 68:
      return other.IsEmbargoedBy(third, false);
    default:
      return true;
  }
}
