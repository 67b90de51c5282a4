#include "screens/common/HoverTexts.h"

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "gui/Tooltip.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

std::string FormatMoney(double amount) {
  return FormatNumber(moneyUnit, amount);
}

std::string FormatForTooltip(const TextCells& cells, int spacing) {
  return TextGrid{cells}.Format(pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr, spacing);
}

}  // namespace planetview_helpers
