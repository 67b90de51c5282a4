// What a race says in a conversation.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// An answer is a line of `responses`. Those named here are the first of their meaning; up to five wordings follow
// each other from Refusal, FirmRefusal, TradeTreatyAccepted and every name from NonAggressionAccepted on. Saved as it
// stands.
enum class Reply : i32 {
  None = 0,
  ConnectionEstablished = 5,
  ConnectionRefused = 6,
  Settled = 7,       // two wordings, after the player agreed
  Disappointed = 9,  // two wordings, after he refused
  Refusal = 11,
  FirmRefusal = 16,
  AddsMoney = 21,
  AddsTech = 22,
  AddsSystem = 23,
  AddsSmallTribute = 24,
  AddsLargeTribute = 25,
  TradeTreatyAccepted = 26,  // four wordings
  WantsMoney = 31,
  WantsSystem = 32,
  WantsTech = 33,
  WantsSmallTribute = 34,
  WantsLargeTribute = 35,
  NonAggressionAccepted = 36,
  FreeTradeAccepted = 41,
  FreeTravelAccepted = 46,
  ArmisticeAccepted = 51,
  PeaceAccepted = 56,
  AllianceAccepted = 61,
  IntelligenceSharingAccepted = 66,
  ResearchSharingAccepted = 71,
  TradeTreatyEnded = 76,
  TradeTreatyEndsAll = 81,
  NonAggressionEnded = 86,
  NonAggressionEndsInWar = 91,
  FreeTradeEnded = 96,
  FreeTradeEndsAll = 101,
  FreeTravelEnded = 106,
  FreeTravelEndsAll = 111,
  ArmisticeEnded = 116,
  PeaceEnded = 121,
  AllianceEnded = 126,
  AllianceEndsInWar = 131,
  IntelligenceSharingEnded = 136,
  IntelligenceSharingEndsAlliance = 141,
  ResearchSharingEnded = 146,
  ResearchSharingEndsAlliance = 151,
  TributeEnded = 156,
  TributeEndsInWar = 161,
  MonetaryAidGranted = 166,
  SuppliesGranted = 171,
  MonetaryAidEnded = 176,
  SuppliesEnded = 181,
  AttackAgreed = 186,
  AttackRefused = 191,
  DefenceAgreed = 196,
  DefenceRefused = 201,
  BlockadeAgreed = 206,
  BlockadeRefused = 211,
  EmbargoAgreed = 216,
  EmbargoRefused = 221,
  MakesPeace = 226,
  DeclaresWar = 231,
  BreaksAlliance = 236,
  StopsHelping = 241,
  PaysReparations = 246,
  PaysTribute = 251,
  GivesTech = 256,
  RemovesShips = 261,
  LiftsBlockade = 266,
  LiftsEmbargo = 271,
  GivesSystem = 276,
  Surrenders = 281,
  TakesTribute = 286,
  TakesSystem = 291,
  TakesTech = 296,
  TakesMonetaryAid = 301,
  TakesSupplies = 306,
  EmbargoBorne = 311,
  EmbargoMeansWar = 316,
  WarAccepted = 321,
  MercyGranted = 326,
  MercyRefused = 331,
  SurrenderAccepted = 336,
  ContinuesTrespassing = 341,
  StopsTrespassing = 346,
  ContinuesAttacksOnShips = 351,
  StopsAttacksOnShips = 356,
  ContinuesAttacksOnColonies = 361,
  StopsAttacksOnColonies = 366,
  ContinuesEspionage = 371,
  StopsEspionage = 376,
  ContinuesSabotage = 381,
  StopsSabotage = 386,
  ContinuesBioWeapons = 391,
  StopsBioWeapons = 396,
  ContinuesHostilities = 401,
  StopsHostilities = 406,
  ContinuesExpansion = 411,
  StopsExpansion = 416,
  LiftsEmbargoOn = 421,
  LiftsBlockadeOn = 426,
};

constexpr int wordingsPerReply = 5;

// Another wording of the same answer; 0 is the first.
constexpr Reply Wording(Reply first, int wording) {
  return Reply(ToNumber(first) + wording);
}
// The first of the five lines among which this one stands.
constexpr Reply FirstWording(Reply line) {
  return Reply(ToNumber(line) - (ToNumber(line) + wordingsPerReply - 1) % wordingsPerReply);
}
constexpr bool IsCounterOffer(Reply line) {
  return line >= Reply::WantsMoney && line <= Reply::WantsLargeTribute;
}

// One of a race's ten lines of `greetings`.
enum class Greeting : i32 {
  None = 0,
  Warm = 1,
  Cool = 2,
  WarmAnswer = 3,
  CoolAnswer = 4,
  FirstFriendly = 5,
  FirstNeutral = 6,
  FirstHostile = 7,
  NotAvailable = 8,
  NoLongerSpeaking = 9,
  OutOfPatience = 10,
};
