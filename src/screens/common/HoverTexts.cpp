#include "screens/common/HoverTexts.h"

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/Tooltip.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

std::string FormatMoney(double amount) {
  return FormatNumber(moneyUnit, amount);
}

std::string FormatForTooltip(const TextGrid& grid, int spacing) {
  // The grid begins with a line break, which a hover text doesn't want.
  const std::string text = grid.Format(pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr, spacing);
  return text.starts_with('`') ? text.substr(1) : text;
}

}  // namespace planetview_helpers
