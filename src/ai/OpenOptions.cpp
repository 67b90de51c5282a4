#include "ai/OpenOptions.h"

#include "ai/DiplomacyOptionTable.h"
#include "app/CAsh.h"
#include "data/DiplomacyMenus.h"
#include "race/CRace.h"

namespace {

bool IsEligible(const DiplomacyMenuRow& row, DialogMenu menu, const CRace& proposer, int addressee) {
  const Agreement type = row.agreementType;
  const AgreementBlock& block = proposer.agreements[addressee];
  const bool open = row.optionType == DiplomaticOption::LiftEmbargo
                        ? proposer.HasEmbargoAgainstSelf(addressee, false)
                        : block.value[type] == (menu == DialogMenu::CancelTreaty ? 1 : 0);
  if (!open || !row.availableAt[proposer.relation[addressee]]) return false;
  // Only the giving side may end tribute or aid.
  const bool payment = type == Agreement::Tribute || IsAid(type);
  return menu != DialogMenu::CancelTreaty || !payment || block.terms[type] < 0;
}

}  // namespace

void BuildDialogOptionList(int proposer, int addressee, bool canCommunicate, std::vector<AiDialogOption>& out) {
  out.clear();
  const CRace& own = *pAsh->races[proposer];
  const Relation relation = own.relation[addressee];
  const bool repulsive = own.Has(Ability::Repulsive) || HasAbility(addressee, Ability::Repulsive);
  for (const DialogMenu menu : allDialogMenus) {
    const DiplomacyMenu& rows = diplomacyMenus[menu];
    for (u32 row = 0; row < rows.size(); ++row) {
      if (!canCommunicate && rows[row].agreementType != Agreement::DeclareWar) continue;
      if (!IsEligible(rows[row], menu, own, addressee)) continue;
      for (const DiplomacyMenuRow& kind : rows) {
        if (kind.agreementType != rows[row].agreementType) continue;
        out.emplace_back(menu, kind.agreementType, kind.concernsThirdRace, kind.optionType, row);
        if (repulsive && !DiplomacyOptionTable::Get().IsAllowedForRepulsive(relation, out.back())) out.pop_back();
      }
    }
  }
}

bool IsThirdRaceOptionSensible(int proposer, int addressee, DiplomaticOption optionType) {
  switch (optionType) {
    case DiplomaticOption::MakePeaceWith:
    case DiplomaticOption::AttackColony:
    case DiplomaticOption::BlockadeColony:
    case DiplomaticOption::EmbargoRace:
    case DiplomaticOption::DeclareWarOn:
    case DiplomaticOption::BreakAllianceWith:
    case DiplomaticOption::StopHelping:
    case DiplomaticOption::LiftEmbargoOn:
    case DiplomaticOption::LiftBlockadeOn:
      break;
    default:
      return true;
  }
  const int third = pAsh->races[proposer]->proposalRace[addressee];
  if (!IsRaceSlot(third) || !pAsh->races[third]) return true;
  if (pAsh->races[third]->DefeatCheck()) return false;
  const CRace& other = *pAsh->races[addressee];
  const Relation relation = pAsh->races[third]->relation[addressee];
  switch (optionType) {
    case DiplomaticOption::MakePeaceWith:
      return relation == Relation::AtWar;
    case DiplomaticOption::EmbargoRace:  // an embargo would end a war
      return IsInContact(relation) && !other.IsEmbargoedBy(third, true);
    case DiplomaticOption::DeclareWarOn:
      return IsInContact(relation) && relation != Relation::AtWar;
    case DiplomaticOption::BreakAllianceWith:
      return relation == Relation::Alliance;
    case DiplomaticOption::StopHelping:
      return other.GivesMonetaryAidTo(third) || other.GetAgreementTerms(third, Agreement::SuppliesAid) < 0;
    case DiplomaticOption::LiftEmbargoOn:
      return other.IsEmbargoedBy(third, false);
    default:
      return true;
  }
}
