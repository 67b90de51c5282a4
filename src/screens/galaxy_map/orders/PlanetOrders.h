// The orders that the player gives by a click on a planet, a star or a cell of the map. Each is confirmed, or refused
// with a reason, and then the choice goes on waiting for another target.
#pragma once

#include <functional>

#include "foundation/Ids.h"
#include "gui/ModalDialogue.h"
#include "screens/galaxy_map/orders/OrderKind.h"

namespace galaxyMapView {

bool IsPlanetOrder(OrderKind orderKind);  // waits for a click on a planet

// The pending order of the selected task force.
void OrderToPlanet(u32 planetId);
void OrderToStar(u32 systemId);  // to survey all of it
void OrderToCell(const SubSector& cell);
bool AcceptMove(const SubSector& target);

// Whether a colony of a race that is no enemy is to be bombarded.
class BombardPlanetModalCallBack : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override;
  static BombardPlanetModalCallBack instance;

  std::function<void()> bombard;
};

}  // namespace galaxyMapView
