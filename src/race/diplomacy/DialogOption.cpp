#include "race/diplomacy/DialogOption.h"

#include <algorithm>
#include <optional>

#include "data/DiplomacyMenus.h"
#include "foundation/Stream.h"

namespace {

// The first row of a menu about that agreement.
std::optional<u32> FindRow(const DiplomacyMenu& menu, Agreement agreementType) {
  for (u32 row = 0; row < menu.size(); ++row) {
    if (menu[row].agreementType == agreementType) return row;
  }
  return {};
}

// The first option of a type in a menu, when a row speaks of its agreement.
std::optional<AiDialogOption> FindInMenu(DialogMenu menu, DiplomaticOption type) {
  for (const DiplomacyMenuRow& option : diplomacyMenus[menu]) {
    const std::optional<u32> row = FindRow(diplomacyMenus[menu], option.agreementType);
    if (option.optionType != type || !row) continue;
    return AiDialogOption(menu, option.agreementType, option.concernsThirdRace, type, *row);
  }
  return {};
}

const bool savedInBags = [] {
  RegisterAnyType<AiDialogOption>(
      "AiDialogOption", [](std::ostream& out, const AiDialogOption& option) { option.Save(out); },
      [](std::istream& in, AiDialogOption& option) { return option.Load(in); });
  return true;
}();

}  // namespace

AiDialogOption::AiDialogOption(DialogMenu menu, Agreement agreementType, bool concernsThirdRace,
                               DiplomaticOption optionType, u32 rowIndex)
    : concernsThirdRace(concernsThirdRace),
      agreementType(agreementType),
      optionType(optionType),
      rowIndex(rowIndex),
      menu(menu) {}

AiDialogOption::AiDialogOption(DialogMenu menu, u32 rowIndex) {
  const DiplomacyMenu& rows = diplomacyMenus[menu];
  if (rowIndex >= rows.size()) return;
  for (const DiplomacyMenuRow& option : rows) {
    if (option.agreementType != rows[rowIndex].agreementType) continue;
    *this = AiDialogOption(menu, option.agreementType, option.concernsThirdRace, option.optionType, rowIndex);
    return;
  }
}

void AiDialogOption::Save(std::ostream& out) const {
  WriteValue(out, u8(concernsThirdRace));
  WriteValue(out, agreementType);
  WriteValue(out, optionType);
  WriteValue(out, rowIndex);
  WriteValue(out, menu);
  SaveAttributes(out);
}

bool AiDialogOption::Load(std::istream& in) {
  u8 third = 0;
  if (!ReadValue(in, third) || !ReadValue(in, agreementType) || !ReadValue(in, optionType) ||
      !ReadValue(in, rowIndex) || !ReadValue(in, menu)) {
    return false;
  }
  concernsThirdRace = third != 0;
  if (menu > DialogMenu::Threats || rowIndex >= diplomacyMenus[menu].size()) menu = DialogMenu::None, rowIndex = 0;
  return LoadAttributes(in);
}

void FindOptionByType(DiplomaticOption type, AiDialogOption& out) {
  for (const DialogMenu menu : allDialogMenus) {
    if (const std::optional<AiDialogOption> found = FindInMenu(menu, type)) {
      out = *found;
      return;
    }
  }
}

bool IsOptionAvailableAtRelation(DiplomaticOption type, Relation relation) {
  if (type == DiplomaticOption::FirstContactWaits || type == DiplomaticOption::FirstContact) return true;
  if (!IsRelation(relation)) return false;
  for (const DialogMenu menu : allDialogMenus) {
    const std::optional<AiDialogOption> found = FindInMenu(menu, type);
    if (found && diplomacyMenus[menu][found->rowIndex].availableAt[relation] == 1) return true;
  }
  return false;
}

const char* GetOptionText(const AiDialogOption& option) {
  const DiplomacyMenuRow* row = diplomacyMenus[option.menu].Find(option.rowIndex);
  return row ? row->text : "";
}
