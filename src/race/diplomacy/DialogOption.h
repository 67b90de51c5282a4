// One diplomatic option: a row of one of the seven menus of what a race can say to another, with the particulars of a
// concrete proposal ("ConcerningRaceId", "ConcerningRaceColonyId", "ProtectedColonyId", "SystemId").
#pragma once

#include <iosfwd>

#include "data/codes/Agreement.h"
#include "data/codes/DiplomaticOption.h"
#include "data/codes/Relation.h"
#include "foundation/Attributes.h"
#include "foundation/Ids.h"

class AiDialogOption : public Attributes {
 public:
  AiDialogOption() = default;
  AiDialogOption(DialogMenu menu, Agreement agreementType, bool concernsThirdRace, DiplomaticOption optionType,
                 u32 rowIndex);
  AiDialogOption(DialogMenu menu, u32 rowIndex);  // the option of a menu's row

  bool concernsThirdRace = false;
  Agreement agreementType = Agreement::None;
  DiplomaticOption optionType = DiplomaticOption::None;
  u32 rowIndex = 0;
  DialogMenu menu = DialogMenu::None;

  bool IsComplete() const {
    return menu != DialogMenu::None && agreementType > Agreement::None && optionType > DiplomaticOption::None;
  }
  // The same for two options that differ only in type, row or particulars.
  u32 GetKey() const { return ToNumber(menu) << 16 | (u32(agreementType) & 0x7fff) << 1 | concernsThirdRace; }

  void Save(std::ostream& out) const;
  bool Load(std::istream& in);
};

inline bool operator==(const AiDialogOption& a, const AiDialogOption& b) {
  return a.GetKey() == b.GetKey();
}

void FindOptionByType(DiplomaticOption type, AiDialogOption& out);  // out stays when no row has the type
bool IsOptionAvailableAtRelation(DiplomaticOption type, Relation relation);
const char* GetOptionText(const AiDialogOption& option);
