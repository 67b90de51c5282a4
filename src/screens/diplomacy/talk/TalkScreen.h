// The diplomacy screen: the picture of a transmission, whose rules stand in ai/talks. It keeps no controls; each
// frame is drawn anew from diplomacyContext.
#pragma once

#include <string>
#include <vector>

#include "data/codes/Agreement.h"
#include "data/rows/DiplomacyRows.h"
#include "screens/common/ScreenPointer.h"
#include "screens/diplomacy/TextColours.h"
#include "screens/diplomacy/talk/TalkLayout.h"

class CAsh;

void DiplomacyView(CAsh& game, int race, bool raceInitiated);  // its id is the current one already
// Between two turns: opens the screen if a computer race calls, and tells whether it did.
bool OpenPendingTransmission(CAsh& game);
void RegisterDiplomacyScreen();

namespace talkView {

using namespace diplomacyColours;
constexpr u32 litColour = 0x0000ff, paleRed = 0x6060ff;
constexpr int talkLayer = 50;

// --- TalkScreen.cpp

void DiplomacySelection(CAsh& game, int x, int y);
void EndTransmission(CAsh& game);
void CloseTransmission(CAsh& game);

// --- TalkFrame.cpp

void BuildGround(CAsh& game);
void DiplomacyTime(CAsh& game, const ScreenPointer& pointer);

void Write(CAsh& game, const std::string& text, int x, int y, float size, u32 colour = textColour);
// In virtual units, as the text will be drawn on this screen.
int MeasureWritten(CAsh& game, const std::string& text, float size, bool bold = false);
// Ends it with a full stop where it would be wider.
std::string Shorten(CAsh& game, const std::string& text, float size, int width);
// In smaller letters where it would be wider, and shortened when that isn't enough.
void WriteWithin(CAsh& game, const std::string& text, int x, int y, float size, int width, u32 colour = textColour);
// For the tooltip of this frame. Rows share descriptions, so it goes only when none asks for it.
void ShowDescription(const std::string& text);

// --- SpeechPanel.cpp

struct SpeechBlock {
  std::vector<std::string> lines;
  IntRect area;
};
SpeechBlock LayOutSpeech(CAsh& game, const std::string& text);
void DrawSpeech(CAsh& game);
void DrawOptions(CAsh& game, const ScreenPointer& pointer);

// --- TreatiesPanel.cpp

void DrawTreatiesPanel(CAsh& game, const ScreenPointer& pointer);

// --- SmallMap.cpp, PlaceDescription.cpp

constexpr const char* mapBatchName = "DiplomacyGalaxyMap";
void BuildDiplomacyGalaxyMap(CAsh& game);
void DrawPlaceDescription(CAsh& game, const ScreenPointer& pointer);

// --- TalkPrompts.cpp

void ShowGiveSystemPrompt(CAsh& game, bool demanded, MapCell cell);
void ShowSurrenderPrompt(CAsh& game, bool demanded);

// --- PartnerVideo.cpp

void CreatePartnerClips(CAsh& game);
void StartPartnerVideo(CAsh& game);
void DrawPartner(CAsh& game);       // his emblem, or the next picture of his film
float GetDiplomacyVideoProgress();  // percent

}  // namespace talkView
