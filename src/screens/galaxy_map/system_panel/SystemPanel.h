// The panel of the displayed cell: its star system, planets and troops.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/codes/StarType.h"
#include "engine/AnimationSet.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class CelestialBody;
class ImageButton;
class Label;

namespace galaxyMapView {

// The arrows with which troops of a task force board and leave a planet.
struct TroopWidget {
  u32 planetId = 0;
  std::shared_ptr<ImageButton> unloadArrow, loadArrow;
  Label* troopCount = nullptr;
  std::vector<u32> shipIds;
};

// What the panel shows beyond its controls; the frame draws it over them.
struct SystemPanelState {
  int systemPanelSector = -1, systemPanelSubSector = -1;  // of the last build
  StarType starPictureType = StarType::None;
  float starPictureSize = -1;
  Vector2 starPictureCentre;                                 // inside the panel
  AnimationSet starAnimation;                                // of a black hole or a neutron star
  std::string loadedStarFile;                                // the one of its files that is loaded
  std::vector<std::shared_ptr<CelestialBody>> planetModels;  // one a planet row
  std::vector<std::shared_ptr<ImageButton>> taskForceMarkers;
  std::map<u32, TroopWidget> troopWidgets;  // by planet
  bool planetClickInProgress = false;       // the panel must not be rebuilt now
  bool starHoverHighlight = false;
  bool placeRestored = false;
};
extern SystemPanelState systemPanel;

// A cell outside the galaxy hides the panel.
void UpdateSystemPanel(int sector, int subSector, bool forceRefresh, bool rebuildModels);
void RefreshSystemPanel();  // of the displayed cell, when what it tells has changed

}  // namespace galaxyMapView
