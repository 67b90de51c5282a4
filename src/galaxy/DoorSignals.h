// What the rules tell whoever shows the game. They go on in the same way whether somebody listens or not; what they
// need an answer to goes through galaxy/Door.h.
#pragma once

#include <string>

#include "data/Records.h"
#include "foundation/Signal.h"

struct CommandLine;
struct JournalRequest;
struct QuestPrompt;

enum class WeaponSound { Fire, Hit, Miss };

struct DoorSignals {
  // Sound. A cue is a key of map_sfx.ini.
  Signal<void(const std::string&cue)> cueStarted, cueStopped;
  Signal<void(Mount mount, WeaponSound sound, WeaponTech weapon)> weaponSounded;

  // The sector view
  Signal<void(u32 objectId)> shipExploded;  // the record still stands
  Signal<void(u32 objectId)> shipSystemDamaged;
  Signal<void()> moveRefused;  // the view should show the sub-sector as it is
  Signal<void(const CommandLine&)> commandMessagePosted;

  // The course of a turn, in this order
  Signal<void()> roundsBegun, roundsOver;
  Signal<void()> invasionSetUp;  // only of one for which the door has opened the screen
  Signal<void()> invasionsOver, turnEnding, yearClosed;
  Signal<void()> presentationsDue;  // films, calls, the council, the news

  // The player's affairs
  Signal<void()> playerTreasuryChanged;
  Signal<void(const std::string& statistic)> statisticCounted;  // one more, toward the achievements
  Signal<void()> officeLinesChanged;
  Signal<void(bool open)> officeWanted;
  Signal<void(const std::string& title, const std::string& message)> noticeGiven;
  Signal<void()> autoModeDisengaged;

  // Quests. The answer to a dialogue goes to QuorvexActionListener::AnswerDialogue.
  Signal<void(const QuestPrompt&)> questDialogueWanted;
  Signal<void()> dialogueDismissed;
  Signal<void(const JournalRequest&)> journalWanted;
  Signal<void(const std::string& achievement)> achievementEarned;

  // The life of a game
  Signal<void()> gameCleared, gameLoading, playerDefeated;
  Signal<void()> gameAbandoned;    // no game is left to show: back to the main menu
  Signal<void()> loadedGameReady;  // after AppSignals::gameLoaded has had all its slots
};

DoorSignals& GetDoorSignals();
