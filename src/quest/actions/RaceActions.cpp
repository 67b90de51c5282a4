// What scripts do to races and to the course of the game.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "quest/actions/Handlers.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

namespace {

void AddTolerance(CRace& race, const CRace& other, int change) {
  const i64 sum = i64{race.tolerance[other.raceId]} + change;
  race.SetTolerance(other.raceId, i32(std::clamp<i64>(sum, -maxTolerance, maxTolerance)));
}

}  // namespace

namespace action_listener {

void HandleSetRelations(const ActionCall& call) {
  CRace &first = call.NeedRace("race1"), &second = call.NeedRace("race2");
  const int number = call.Need<int>("relation");
  const std::optional<Relation> relation = ToCode(number, Relation::Unknown, Relation::AtWar);
  if (!relation) StopAction(FormatString("Could not set relation '%1%' : invalid relation id", ToString(number)));
  const bool makesStrangers =
      *relation <= Relation::NoContact && first.GetRelation(second.raceId) > Relation::NoContact;
  if (makesStrangers && !call.Get<bool>("force").value_or(false)) return;
  first.RelationsChange(second.raceId, *relation);
  second.RelationsChange(first.raceId, *relation);
}

void HandleAddInfluence(const ActionCall& call) {
  CRace &first = call.NeedRace("race1"), &second = call.NeedRace("race2");
  const int change = call.Need<int>("value");
  AddTolerance(first, second, change);
  AddTolerance(second, first, change);
}

void HandleSetMorale(const ActionCall& call) {
  constexpr int highestAptitude = 2;
  const std::string text = call.Need("level");
  if (!call.Get("race")) return;
  CRace& race = call.NeedRace();
  const int level = ParseAptitudeLevel(text);
  if (level > highestAptitude) {
    StopAction(FormatString("Failed to e set morale for %1%: Aptitude level %2% is invalid.",
                            quorvex_helpers::GetRaceName(race.raceId), text));
  }
  race.SetMoraleAptitude(level);
  race.UpdateAllColonyMorale();
}

void HandleStoryLineSpecial(const ActionCall& call) {
  CRace& race = call.NeedRace();
  const StoryBonus bonus = CheckCode("type", call.Need<int>("type"), allStoryBonuses.front(), allStoryBonuses.back());
  race.storyLineSpecials[bonus] = call.Need<bool>("enabled");
}

void HandleEliminateRace(const ActionCall& call) {
  CRace& race = call.NeedRace();
  if (!pAsh->DefeatRace(race.raceId)) return;
  race.lossRecord.lostPlanet = 0;
  race.lossRecord.lostPlanetWasCapital = race.GetCapitalPlanet() == 0;
  race.lossRecord.lossReason = LossReason::Silent;
  race.lossRecord.lossCausedBy = pAsh->playerRaceId;
}

void HandleEndGame(const ActionCall& call) {
  gameState.endingKind = CheckCode("type", call.Need<int>("type"), EndingKind::FinalDefeat, EndingKind::Done);
  gameState.gameWon = true;
  gameState.continueAfterVictory = false;
}

void HandleSetInterrupt(const ActionCall& call) {
  // Where nobody watches, nobody could give the orders that the rounds would stop for.
  tactical.tacticalManualMode = call.Need<bool>("value") && GetDoor().ShowsRounds();
}

void HandleUnlockAchievement(const ActionCall& call) {
  GetDoorSignals().achievementEarned.Emit(call.Need("value"));
}

}  // namespace action_listener
