// The system panel while it is being filled: the row cursor, the fonts and the width that its rows need. One part adds
// the cell and its star, another the planets.
#pragma once

#include <memory>
#include <string>

#include "foundation/Ids.h"

class CFontRender;
class GuiControl;
class ImageButton;
class Label;
class Window;

namespace galaxyMapView {

inline constexpr u32 nameColour = 0xf9ca7b, plainColour = 0xbdba9b, shipColour = 0xbde7ff;

inline constexpr float panelRoom = 12;  // above and below the panel for its ornaments, x scale

// --- SystemPanel.cpp
struct SystemSheet {
  SystemSheet(Window& headerWindow, Window& infoWindow, u32 cellSector, u32 cellSubSector, bool makesModels);

  Window &header, &info;
  u32 sector, subSector;
  u32 system;         // 0: deep space
  bool known;         // the player has explored the system
  u32 taskForceId;    // whose view it is: the selected one or the one under the pointer; 0 none
  int presence = -1;  // the one race there; -1 none, -2 several
  bool rebuildsModels;

  float scale;
  CFontRender *font10, *font11, *font12;
  float lineHeight, margin;
  float y, width = 200, rowHeight = 64;
  float textRight = 0;  // where the rows beside the star end

  // A text at the cursor that widens the panel; the cursor goes on to the next line.
  Label& AddLine(float x, CFontRender* font, const std::string& text, u32 colour, float room);
  Label& AddText(float x, CFontRender* font, const std::string& text, u32 colour);
  void Widen(float right) { width = right > width ? right : width; }
};

std::shared_ptr<ImageButton> MakePicture(int texture, const struct IntRect& rect, float width, float height);

// --- SystemSummary.cpp
void AddTitle(SystemSheet& sheet);
void AddCellRows(SystemSheet& sheet);
void AddStar(SystemSheet& sheet);
void AddRaceEmblem(SystemSheet& sheet);
void AddStarDescription(SystemSheet& sheet);

// --- PlanetRows.cpp
void AddPlanetRows(SystemSheet& sheet);  // of an explored system

// --- PlanetStatus.cpp
// The second column of a planet's row.
void AddPlanetStatus(SystemSheet& sheet, u32 planetId, float x);
std::string DescribePopulation(u32 planetId);

}  // namespace galaxyMapView
