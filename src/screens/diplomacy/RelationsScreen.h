// The screen of the races: a block for each of them with its portrait, how it stands to the player, and what the player
// can do about it. The rules are the races'; the screen shows and asks. It is built anew whenever it is entered and
// after a declaration of war.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/AnimationSet.h"
#include "gui/Window.h"

class CAsh;
class ImageButton;
class InterfaceButton;

// noFade: it only shows what has changed.
void RelationsView(CAsh& game, bool noFade);
void RegisterRelationsScreen();

namespace relationsView {

struct RaceBlock {
  explicit RaceBlock(int race);

  int race;
  std::shared_ptr<Window> window;
  std::shared_ptr<ImageButton> portrait;  // null: nothing moves
  std::shared_ptr<InterfaceButton> communicateButton, reportButton, declareWarButton;
  std::string frameTextureName, tooltipText;
  AnimationSet animation;
  float buttonOpacity = 0;  // percent
  double idleTimer;         // seconds since the portrait thought of talking
  bool outOfRange = true;   // neither race's planets hear the other
};

struct RelationsState {
  std::shared_ptr<Window> backgroundWindow, contentWindow;
  std::vector<RaceBlock> raceBlocks;
  float blockWidth = 0;
  float talkChance = 50;  // percent, each time
};
extern RelationsState screen;

// --- RaceBlocks.cpp

void BuildRaceBlocks(CAsh& game);  // into the rows of the content window

// --- RaceBlockUpdate.cpp

void UpdateRaceBlock(CAsh& game, RaceBlock& block, float seconds);

std::string BuildRaceTooltip(CAsh& game, const RaceBlock& block);

// --- RaceBlockButtons.cpp

// What the buttons do; each bears its race's id as its name.
extern GuiControlCallback &ReportClickCallback, &CommunicationClickCallback, &DeclareWarClickCallback;

}  // namespace relationsView
