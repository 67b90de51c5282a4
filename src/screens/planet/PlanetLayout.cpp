#include "screens/planet/PlanetLayout.h"

namespace {

struct Corner {
  int left, top, bottom, crossY, textX;
};

// Pictures of 181 x 57 above a title, up to three figures, and the order.
BuildingColumnLayout LayOutColumn(const Corner& at) {
  const auto [left, top, bottom, crossY, textX] = at;
  const int lift = top < 400 ? 0 : 2, x = left + 6, statusY = top + 136;
  BuildingColumnLayout layout{};
  layout.slot = {left, top, left + 182, bottom};
  layout.description = {left, top - 24 + lift, left + 185, top + 87 + lift};
  layout.lower = {left, statusY - 3, left + 185, bottom};
  layout.motion = top < 400 ? IntRect{left - 7, 268, left + 187, 484} : IntRect{left - 7, 482, left + 187, 698};
  layout.title = {x, top + 66};
  layout.firstFigure = {x + 5, top + 86};
  layout.status = {x, statusY};
  layout.name = {x, top + 151};
  layout.cost = {x + 5, top + 166};
  layout.turns = {x + 89, top + 166};
  layout.crossPoint = {left + 168, crossY};
  layout.cross = {left + 158, crossY - 11, left + 185, crossY + 17 + lift};
  layout.rushPoint = {left + 154, top + 124 + lift};
  layout.rush = {left + 159, top + 129 + lift, left + 183, top + 153 + lift};
  layout.figureColumn = 101;
  layout.costColumn = 30;
  layout.turnsColumn = 33;
  return layout;
}

// Narrower ones, with the order below a picture.
BuildingColumnLayout LayOutFacility(const Corner& at) {
  const auto [left, top, bottom, crossY, x] = at;
  BuildingColumnLayout layout{};
  layout.slot = {left, top, left + 100, bottom};
  layout.description = {left + 4, top, left + 96, top + 111};
  layout.lower = {left, top + 121, left + 100, bottom};
  layout.motion = {left + 1, top + 1, left + 99, top < 400 ? 440 : 713};
  layout.title = {x, top + 106};
  layout.firstFigure = {x + 5, top + 126};
  layout.status = {x, top + 121};
  layout.name = {x, top + 136};
  layout.cost = {x + 5, top + 151};
  layout.turns = {x + 5, top + 161};
  layout.crossPoint = {left + 80, crossY};
  layout.cross = {left + 70, crossY - 10, left + 100, crossY + 10};
  layout.rushPoint = {left + 20, top + 15};
  layout.rush = {left + 25, top + 20, left + 59, top + 54};
  layout.costColumn = 30;
  layout.turnsColumn = 33;
  return layout;
}

}  // namespace

BuildingColumnLayout GetBuildingLayout(Building kind) {
  constexpr ByBuilding<Corner> corners = {{{43, 291, 470, 358, 0},
                                           {43, 503, 684, 570, 0},
                                           {473, 503, 684, 572, 0},
                                           {258, 503, 684, 572, 0},
                                           {258, 291, 470, 358, 0},
                                           {473, 291, 470, 358, 0},
                                           {807, 292, 472, 386, 811},
                                           {703, 292, 472, 386, 707},
                                           {910, 292, 472, 386, 912},
                                           {},
                                           {704, 505, 685, 599, 708},
                                           {808, 505, 685, 599, 808},
                                           {911, 505, 685, 599, 913}}};
  return IsFacility(kind) ? LayOutColumn(corners[kind]) : LayOutFacility(corners[kind]);
}
