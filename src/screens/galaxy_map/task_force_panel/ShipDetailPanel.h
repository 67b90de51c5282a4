// The panel of the ship that the pointer rests on: its class, crew, systems and weapons. While the player carries a
// ship it tells where he can put it down.
#pragma once

namespace galaxyMapView {

void BuildShipDetailPanel();

}  // namespace galaxyMapView
