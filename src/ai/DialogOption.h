// One diplomatic option: a row of one of the seven menus of what a race can say to another, with the particulars of a
// concrete proposal ("ConcerningRaceId", "ConcerningRaceColonyId", "ProtectedColonyId", "SystemId").
#pragma once

#include <iosfwd>

#include "foundation/Attributes.h"
#include "foundation/Ids.h"

enum DialogMenu : u32 {
  MenuNone,
  MenuTreaty,
  MenuCancelTreaty,
  MenuRequests,
  MenuDemands,
  MenuOffers,
  MenuDeclarations,
  MenuThreats
};

constexpr i32 firstContactOption = 989898;

class AiDialogOption : public Attributes {
 public:
  AiDialogOption() = default;
  AiDialogOption(u32 menu, i32 agreementType, bool concernsThirdRace, i32 optionType, u32 rowIndex);
  AiDialogOption(u32 menu, u32 rowIndex);  // the option of a menu's row

  bool concernsThirdRace = false;
  i32 agreementType = -1;
  i32 optionType = -1;
  u32 rowIndex = 0;
  u32 menu = MenuNone;

  bool IsComplete() const { return menu != MenuNone && agreementType >= 0 && optionType >= 0; }
  // The same for two options that differ only in type, row or particulars.
  u32 GetKey() const { return menu << 16 | (static_cast<u32>(agreementType) & 0x7fff) << 1 | concernsThirdRace; }

  void Save(std::ostream& out) const;
  bool Load(std::istream& in);
};

inline bool operator==(const AiDialogOption& a, const AiDialogOption& b) {
  return a.GetKey() == b.GetKey();
}

void FindOptionByType(int type, AiDialogOption& out);  // out stays when no row has the type
bool IsOptionAvailableAtRelation(int type, int relation);
const char* GetOptionText(const AiDialogOption& option);
