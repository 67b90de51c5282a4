// The hall of the galactic council. It shows a session and hands it the player's clicks; the session decides.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>

#include "engine/AnimationSet.h"
#include "foundation/Timers.h"
#include "game/Council.h"
#include "screens/common/ScreenDrawing.h"

class CAsh;
class GuiControl;
class GuiControlCallback;
class ImageButton;
class Label;
class Window;

namespace galacticAllianceView {

enum Pad : int { playerPad, speakerPad, leftNomineePad, rightNomineePad, padCount };

// A place in the hall on which an envoy stands.
struct CouncilPad {
  int race = nobody;
  AnimationSet animation;
  std::shared_ptr<ImageButton> figure, glow;  // null while nobody stands there
  CountdownTimer highlight;
};

// The emblem of a race that may vote: in the row at the top, or beside the candidate of its choice.
struct VoterMarker {
  Vector2 start{0, 0}, position{0, 0}, target{0, 0};
  float progress = 100, opacity = 100;  // percent
  bool pulses = false, brightens = false;
};

struct CouncilState {
  std::optional<CouncilSession> session;  // none outside the screen
  std::shared_ptr<Window> CouncilWindow;
  std::shared_ptr<GuiControl> AbstainButton;
  std::shared_ptr<Label> dialogueLabel;
  std::array<CouncilPad, padCount> pads;
  std::map<int, VoterMarker> markers;  // by race
  std::set<std::string> textures;      // to unload on leaving
  SharedHoverText tooltip;
  IntPoint lastLineClick;  // where the click fell that brought the last line, until the next choice or double click
  int HighlightPad = playerPad;
  CountdownTimer HighlightTimer;
  bool CouncilClosing = false;  // the game ends here
  float ClosingProgress = 0;    // percent of the fade to black
};
extern CouncilState screen;

// --- CouncilScreen.cpp

int LoadSessionTexture(const std::string& name);
Vector2 HallToScreen(const Vector2& point);  // from the 1920 x 1080 picture of the hall
bool IsPointerIn(const FLOATRECT& rect);     // never under a dialogue
void LeaveCouncil(CAsh& game);

// --- CouncilActions.cpp

GuiControlCallback* GetMainMouseButtonCallback();
GuiControlCallback* GetPadMouseButtonCallback();
GuiControlCallback* GetAbstainClickCallback();
void AskAboutLeader(CAsh& game);

// --- CouncilPads.cpp and VoterMarkers.cpp. The updates draw too, and give the tooltip of what the pointer is over.

void ResetPads();
std::string UpdatePads(CAsh& game, float seconds);
Vector2 GetVoterPlace(int slot, int number, float emblemWidth);
void MakeVoterMarkers(const CAsh& game);
std::string UpdateVoterMarkers(CAsh& game, float seconds);

// --- CouncilTooltips.cpp

std::string BuildRaceTooltip(const CouncilSession& session, int race);
std::string BuildCandidateTooltip(const CouncilSession& session, int slot, bool withProjection);

}  // namespace galacticAllianceView

void GalacticCouncilView(CAsh& game);  // its screen is the current one already
// Between two turns: opens the screen if the council meets, and tells whether it did.
bool OpenCouncilIfDue(CAsh& game);
void RegisterCouncilScreen();
