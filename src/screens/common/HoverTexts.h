// Money and tables as the hover texts show them.
#pragma once

#include <string>

#include "gui/controls/TextGrid.h"

namespace planetview_helpers {

std::string FormatMoney(double amount);
// Measured with the font of the hover text.
std::string FormatForTooltip(const TextCells& cells, int spacing);

}  // namespace planetview_helpers
