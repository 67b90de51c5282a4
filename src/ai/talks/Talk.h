// The player's transmission with another race, without its picture: what he can say, what the partner says, and what
// comes of it. All of it reads and writes diplomacyContext. The screen draws the rows and hands back the one chosen.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "race/diplomacy/DiplomacyContext.h"

class CRace;

namespace talks {

// --- Beginning and end (Talk.cpp)

bool CanTalkTo(int race);  // another race, in play and not defeated
// The next race that calls the player with a matter that still makes sense. Calls that don't are dropped on the way.
std::optional<int> TakePendingCall();
void Open(int race, bool raceInitiated);

CRace& GetPartner();
bool IsTranslated();

bool CanCloseTransmission();  // a caller has to be heard out
// Whether another screen may be entered without closing: not while the rest of the turn or a surrender waits for that.
bool CanWalkAway();
void EndFirstContact();
void BreakOff();  // leaving in the middle of a first contact is taken amiss
// Carries out a surrender that was agreed in the talk. True: it was the player's, and his game is over.
bool SettleSurrender();

// --- The page (TalkPages.cpp)

struct TalkRow {
  enum Action { choice, cancel, nextPage, previousPage, hint };

  std::string text;
  Action action = choice;
  int kind = 0;  // of a choice: the row of the page's table, a race or a percentage
  std::string description = {};
  Technology tech = {};
};

// The rows of pc_mainProposal.
enum class OptionGroup { Treaty, CancelTreaty, Request, Demand, Offer, Declaration, Threat, End };

std::vector<TalkRow> GetRows();
bool IsOptionGroupAvailable(OptionGroup group);
std::string GetDiplomacyOptionDescription(DialogMenu menu, u32 row);
DialogMenu GetPageMenu(TalkPage page);     // None for a page that isn't one of the seven lists
TalkPage GetGroupPage(OptionGroup group);  // End has none

// --- The player's choice (TalkChoices.cpp)

// What is left to the screen after a choice.
enum class TalkStep {
  GoOn,
  EnvoyAppears,
  Close,
  AskOwnSurrender,  // these four want a yes or no
  AskDemandedSurrender,
  AskGiveSystem,
  AskDemandSystem,
};

// A row of GetRows by its place; nothing for a click beside them.
TalkStep Choose(std::optional<int> row);
void AnswerOwnSurrender(bool yes);  // PlayerProposals.cpp
void AgreeToSurrender();            // PartnerProposals.cpp

// --- Places on the small map (TalkPlaces.cpp)

bool IsMapPage(TalkPage page);
bool IsSystemShown(u32 systemId);             // the player knows it, or all stars are shown
bool IsSystemPicked();                        // the player has picked it, and looks at its planets
bool DiplomacyMapSystemFilter(u32 systemId);  // shown, and on a map page open to a pick
bool DiplomacyMapSectorFilter(u32 sector, u32 subSector);
bool IsPartnersShipShown(u32 objectId);
TalkStep PickCell(u32 sector, u32 subSector);
void ConfirmSystem(u32 systemId, u32 sector, u32 subSector);
void PickPlanet(u32 orbitIndex);  // of the picked system, from 0

// --- The partner's words (Speech.cpp)

std::string GetSpeechText();
std::string GarbleUntranslatedText(const std::string& text);
VideoMood GetPartnerMood();
std::optional<float> GetGreetingChance();  // percent: how well the partner takes the player's tone

}  // namespace talks
