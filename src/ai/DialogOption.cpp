#include "ai/DialogOption.h"

#include "data/DiplomacyMenus.h"

namespace {

// The first row of a menu about that agreement; none gives the number of rows.
u32 FindRow(const DiplomacyMenu& menu, u32 agreementType) {
  u32 row = 0;
  while (row < menu.rowCount && menu.rows[row].agreementType != agreementType) ++row;
  return row;
}

}  // namespace

void FindOptionByType(int type, AiDialogOption& out) {
  for (u32 menu = MenuTreaty; menu <= MenuThreats; ++menu) {
    const DiplomacyMenu& entry = diplomacyMenus[menu];
    for (u32 i = 0; i < entry.rowCount; ++i) {
      const DiplomacyMenuOption& option = entry.options[i];
      const u32 row = FindRow(entry, option.agreementType);
      if (option.optionType != static_cast<u32>(type) || row == entry.rowCount) continue;
      out.menu = menu;
      out.agreementType = static_cast<i32>(option.agreementType);
      out.concernsThirdRace = option.concernsThirdRace != 0;
      out.optionType = type;
      out.rowIndex = row;
      return;
    }
  }
}

const char* GetOptionText(const AiDialogOption& option) {
  return diplomacyMenus[option.menu].rows[option.rowIndex].text;
}
