// The research screen: the player sees what his race can research, and chooses the field and the technologies that it
// concentrates on. The rules are the race's; the screen shows and asks.
#pragma once

#include <optional>
#include <vector>

#include "data/codes/Technology.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "screens/common/ScreenDrawing.h"

class CAsh;
struct ScreenPointer;

struct TechScreen {
  int viewRace = 0;
  ByResearchField<u32> techAllocation = {};
  ByResearchField<std::vector<int>> techList;  // what the race may see, ascending
  ByResearchField<int> techListScroll = {};    // the first shown row; kept between visits
  int balanceWarningTimer = 0;                 // frames
  bool leftButtonHeld = false;                 // a press on this screen waits for its release
  Technology techPicture{};                    // the one that is loaded
  SharedHoverText breakthroughText;
};
extern TechScreen techScreen;

// Where a field's list stands; what is drawn, hovered and clicked reads the same row.
struct TechListPlace {
  IntRect panel;  // edges included
  int rowsTop, visible;
  int upY, downY;  // of the arrows' pictures
  int hintY;       // of the text below the rows

  IntRect GetArrow(bool up) const {  // the part of the picture that shows it; edges included
    const int top = up ? upY + 2 : downY + 15;
    return {panel.left + 284, top, panel.left + 309, top + 22};
  }
};
extern const ByResearchField<TechListPlace> techListLayout;
// From the panel's left edge: name, level, progress, turns; the column that leads to the report; the arrows.
constexpr int techColumns[4] = {11, 199, 219, 259}, techDetailsColumn = 278, techArrowColumn = 283;
constexpr int techRowHeight = 15;
constexpr IntRect techReturnButton{760, 700, 910, 768};  // around its plate

// The shown row at that height, strictly between its edges.
std::optional<int> FindTechRow(ResearchField field, int y);
int GetTechAt(ResearchField field, int row);  // of a shown row

// One of the six labels at the left, by height alone.
bool IsOnFieldLabel(ResearchField field, int y);

void TechView(CAsh& game);
bool OpenTechDiscovery(CAsh& game, int tech, ResearchField field);
void RegisterTechScreen();

// --- The drawing passes

// TechHover.cpp
void TechViewDrawHover(CAsh& game, const ScreenPointer& pointer);
// TechDrawing.cpp
void TechViewRender(CAsh& game, const ScreenPointer& pointer);
// TechLists.cpp
void DrawTechLists(CAsh& game, const ScreenPointer& pointer, const ByResearchField<int>& shares, i32 totalResearch);
