// One diplomatic option: a row of one of the seven menus of what a race can say to another, with the particulars of a
// concrete proposal ("ConcerningRaceId", "ConcerningRaceColonyId", "ProtectedColonyId", "SystemId").
#pragma once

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
  bool concernsThirdRace = false;
  i32 agreementType = -1;
  i32 optionType = -1;
  u32 rowIndex = 0;
  u32 menu = MenuNone;

  bool IsComplete() const { return menu != MenuNone && agreementType >= 0 && optionType >= 0; }
};

// The same option, whatever its type, row and particulars.
inline bool operator==(const AiDialogOption& a, const AiDialogOption& b) {
  return a.menu == b.menu && a.agreementType == b.agreementType && a.concernsThirdRace == b.concernsThirdRace;
}

void FindOptionByType(int type, AiDialogOption& out);  // out stays when no row has the type
const char* GetOptionText(const AiDialogOption& option);
