#include "screens/galaxy_map/orders/OrderKind.h"

#include "data/texts/TextTables.h"

namespace galaxyMapView {

// The names follow the heading; the prompts come first in their table.
constexpr std::size_t headingRow = 0, firstNameRow = 1, releaseToMoveRow = allOrderKinds.size();

const char* GetOrdersHeading() {
  return GxyButtonText[headingRow];
}

const char* GetOrderName(OrderKind kind) {
  return GxyButtonText[firstNameRow + std::size_t(kind)];
}

const char* GetOrderPrompt(OrderKind kind) {
  return galaxyOrderPromptText[std::size_t(kind)];
}

const char* GetReleaseToMovePrompt() {
  return galaxyOrderPromptText[releaseToMoveRow];
}

}  // namespace galaxyMapView
