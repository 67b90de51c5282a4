// Where the player's transmission with another race stands. It is set up by talks::Open and means nothing outside one.
#pragma once

#include "data/codes/DiplomaticOption.h"
#include "data/codes/Technology.h"
#include "foundation/Ids.h"

// What the player can say next.
enum class TalkPage {
  Closing = 10,
  FirstContact = 11,
  IncomingCall = 20,
  PartnersProposal = 22,
  Tone = 51,
  Greeted = 99,  // the caller's matter comes next
  Main = 100,
  Treaties = 200,
  Cancellations = 300,
  Demands = 400,
  PeaceWith = 401,
  WarOn = 402,
  BreakWith = 403,
  StopHelping = 405,
  TributeWanted = 406,
  TechWanted = 407,
  TechOffered = 408,
  LiftEmbargoOn = 412,
  Offers = 500,
  TributeOffered = 501,
  Declarations = 600,
  CounterOffer = 700,
  Requests = 800,
  Colony = 1000,
  EmbargoOn = 1100,
  Sector = 1200,
  SystemWanted = 1300,
  SystemOffered = 1301,
  Threats = 1400,
};

// What the partner is saying; for four of them, from which table speechLineId takes it.
enum class SpeechKind { NotOpen, Greeting, Proposal, Answer, CounterOffer, Request = 7, Silent = 99 };

// Which film of the envoy runs. With None his emblem shows; Unmoved plays as Idle.
enum class VideoMood { Unmoved = -1, None = 0, Angry = 25, Talk = 50, Idle = 75 };

struct DiplomacyContext {
  int partnerRaceId = -1;
  bool raceInitiated = false;  // the partner has called
  bool RepulsiveContactFlag = false;
  DiplomaticOption PendingAiDialogOption = DiplomaticOption::None;  // the tone in which the player greeted

  TalkPage page = TalkPage::Main;
  int listPage = 0;  // of the technologies
  SpeechKind speechKind = SpeechKind::Greeting;
  int speechLineId = -1;
  VideoMood videoMood = VideoMood::None;

  // What is under discussion; -1 none.
  DiplomaticOption proposal = DiplomaticOption::None;
  i32 selectedSystemId = -1, selectedPlanetId = -1;
  i32 selectedSector = -1, selectedSubSector = -1;
  int thirdRace = -1;
  Technology selectedTech{ResearchField::None, 0};
};

extern DiplomacyContext diplomacyContext;
