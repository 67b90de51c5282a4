#include "screens/common/HoverTexts.h"

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/TabStops.h"
#include "gui/Tooltip.h"

using namespace quorvex_helpers;

namespace planetview_helpers {

std::string FormatMoney(double amount) {
  return FormatNumber(moneyUnit, amount);
}

std::string FormatForTooltip(const TextCells& cells, int spacing) {
  return AlignColumns(pAsh->tooltip ? pAsh->tooltip->GetSizedFont() : nullptr, cells, spacing);
}

}  // namespace planetview_helpers
