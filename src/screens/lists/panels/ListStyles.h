// The one look of the object lists' grids.
#pragma once

#include "foundation/Ids.h"
#include "gui/tables/DataGridView.h"

namespace objectListsView {

constexpr u32 frameColour = 0x754e35;
constexpr IntRect headerPlate{1480, 711, 1627, 770};

void SetNormalCellStyle(DataGridViewCellStyle& style);
void SetDimmedCellStyle(DataGridViewCellStyle& style);  // these two change only colours
void SetActiveCellStyle(DataGridViewCellStyle& style);
DataGridViewCellStyle MakeHeaderStyle();

// For grids that only tell something: they don't light up.
void RemoveHeaderHighlight(DataGridView& view);
void RemoveHighlight(DataGridView& view);

}  // namespace objectListsView
