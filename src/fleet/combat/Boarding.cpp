// Sends a part of a ship's crew to another ship: as attackers, or as reinforcements of an ally.
#include "fleet/combat/Boarding.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/ShipNames.h"
#include "foundation/Numbers.h"
#include "foundation/Timers.h"
#include "galaxy/CommandLines.h"
#include "galaxy/Cues.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

namespace {

void ReturnCrew(const BoardingRecord& party) {
  if (OBJ_DEF* source = FindSameObject(party.shipId, party.guid)) source->crew += u32(std::max(0, party.amount));
}

void PostRefusal(u32 boarderId, CommandMessage message, const std::vector<SubSector>& places = {}) {
  const OBJ_DEF& boarder = *FindObject(boarderId);
  PostCommandMessage({}, places, message, int(tactical.tacticalRound), CommandStyle::Normal,
                     quorvex_helpers::GetRaceName(int(boarder.owner)), ReadText(boarder.name));
}

// The reach of a working device aboard; nothing without one.
std::optional<i32> GetDeviceRange(const OBJ_DEF& ship, Special device, TechStat stat) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != device || !IsWorking(ship.specialStatus[slot])) continue;
    return quorvex_helpers::GetTechMiscStat(TechnologyOf(device), int(ship.owner), stat, ship.shipType,
                                            int(ship.specialLevel[slot]));
  }
  return std::nullopt;
}

i32 CrewCapacity(ShipType shipType) {
  return i32(listHulls[shipType].crew);
}

i32 CountUnits(const BoardingGroup& group) {
  i32 units = 0;
  for (const BoardingRecord& party : group.parties) units += party.amount;
  return units;
}

bool IsUnderAttack(u32 shipId) {
  const auto& groups = GetObjectExtension(shipId).boardingParties;
  return std::ranges::any_of(groups,
                             [](const auto& entry) { return entry.second.total && CountUnits(entry.second) > 0; });
}

// Room aboard for more units of that owner; nothing when strangers are already fighting for the ship.
std::optional<i32> GetRoomAboard(u32 targetId, int owner, bool defend) {
  const OBJ_DEF& target = *FindObject(targetId);
  i32 counted = defend ? i32(target.crew) : 0;
  for (const auto& [race, group] : GetObjectExtension(targetId).boardingParties) {
    if ((group.total == 0) != defend || CountUnits(group) <= 0) continue;
    if (!defend && !quorvex_helpers::AreAllied(owner, race)) return std::nullopt;
    counted += CountUnits(group);
  }
  return CrewCapacity(target.shipType) - counted;
}

CommandMessage GetBoardingMessage(bool defend, bool beamed) {
  if (beamed) return defend ? CommandMessage::DefendersBeamed : CommandMessage::AttackersBeamed;
  return defend ? CommandMessage::DefendersBoarding : CommandMessage::AttackersBoarding;
}

void MoveUnits(u32 targetId, u32 boarderId, i32 units, bool defend) {
  OBJ_DEF& boarder = *FindObject(boarderId);
  BoardingGroup& group = GetObjectExtension(targetId).boardingParties[int(boarder.owner)];
  group.total = !defend;
  auto party = std::ranges::find_if(group.parties, [&](const BoardingRecord& record) {
    return record.shipId == boarderId && IsEqualGuid(record.guid, boarder.guid);
  });
  if (party == group.parties.end()) party = group.parties.insert(party, {boarderId, 0, 0, boarder.guid});
  party->amount += units;
  party->value = u32(units);
  boarder.crew -= u32(units);
  boarder.movementPoints = 0;
  SetMayStillBoard(boarder, false);
}

}  // namespace

std::vector<int> OwnersInBoardingOrder() {
  std::vector<int> owners(GetRaceList().begin(), GetRaceList().end());
  for (int owner = raceSlots; owner < maxOwners; ++owner) owners.push_back(owner);
  return owners;
}

i32 GetLeastCrew(ShipType shipType) {
  return CrewCapacity(shipType) * 20 / 100;
}

bool CanFlee(const OBJ_DEF& ship) {
  const auto works = [&](CoreSlot slot) { return ship.coreComponent[slot] && CanBeHarmed(ship.coreState[slot]); };
  return works(CoreSlot::Engine) && works(CoreSlot::Generator) && ship.crew > 0;
}

bool CAsh::CheckBoardingRange(u32 targetId, u32 boarderId, bool automatic) {
  const OBJ_DEF* target = FindObject(targetId);
  const OBJ_DEF* boarder = FindObject(boarderId);
  if (!target || !boarder) return false;
  const double distance =
      std::hypot(double(target->positionX) - boarder->positionX, double(target->positionY) - boarder->positionY);
  std::optional<i32> beam;
  if (quorvex_helpers::GetShipTechPower(boarderId))
    beam = GetDeviceRange(*boarder, Special::Transporters, TechStat::TransporterRange);
  const std::optional<i32> shuttles = GetDeviceRange(*boarder, Special::AssaultShuttles, TechStat::ShuttleRange);
  if ((beam && *beam >= distance) || (shuttles && *shuttles >= distance)) return true;

  const bool equipped = beam || shuttles;
  if (!automatic && quorvex_helpers::IsPlayerInvolved(boarderId, targetId)) {
    PostRefusal(boarderId, equipped ? CommandMessage::BoardingOutOfRange : CommandMessage::BoardingNeedsMeans,
                {GetObjectSubSector(boarderId), GetObjectSubSector(targetId)});
  }
  FireRaceEvent("OnCantBoard", {{"guid", GuidToString(target->guid)},
                                {"reason", equipped ? "notInBoardingRange" : "needTransportersOrAssaultShuttles"}});
  return false;
}

bool CAsh::BoardShip(u32 targetId, u32 boarderId, bool automatic) {
  const OBJ_DEF* target = FindLiveObject(targetId);
  const OBJ_DEF* boarder = FindLiveObject(boarderId);
  if (!target || !boarder || targetId == boarderId || !quorvex_helpers::CanShipBoard(boarderId)) return false;
  const auto refuse = [&](CommandMessage message) {
    if (!automatic) PostRefusal(boarderId, message);
    return false;
  };
  const bool suits = IsShipOrProbe(target->shipType) || target->shipType == ShipType::Station;
  if (IsGeneric(*target) || !suits) return refuse(CommandMessage::BoardingImpossible);
  if (IsUnderAttack(boarderId)) return refuse(CommandMessage::BoardingWhileBoarded);
  if (!MayStillBoard(*boarder)) return refuse(CommandMessage::BoardingOncePerRound);
  if (!CheckBoardingRange(targetId, boarderId, automatic)) return false;
  const i32 capacity = CrewCapacity(boarder->shipType);
  if (capacity <= 0 || i64(boarder->crew) * 100 / capacity <= 20) return refuse(CommandMessage::BoardingCrewTooSmall);
  const bool beams = quorvex_helpers::GetShipTechPower(boarderId) != 0;
  if (!beams && CanFlee(*target)) return refuse(CommandMessage::BoardingTargetMobile);
  if (std::ranges::all_of(target->shieldFacing, [](u32 facing) { return facing != 0; }))
    return refuse(CommandMessage::BoardingShieldsUp);

  const int owner = int(boarder->owner), otherOwner = int(target->owner);
  const bool defend = quorvex_helpers::AreAllied(owner, otherOwner);
  const std::optional<i32> room = GetRoomAboard(targetId, owner, defend);
  if (!room) return refuse(CommandMessage::BoardingByOthers);
  const i32 available = i32(boarder->crew) - GetLeastCrew(boarder->shipType);
  i32 sent = std::min(available, *room);
  if (sent <= 0 && target->shipType == ShipType::Probe) sent = available;
  if (sent <= 0) return refuse(CommandMessage::BoardingTooManyUnits);
  MoveUnits(targetId, boarderId, sent, defend);

  if (IsShipInView(boarderId)) {
    if (beams && tacticalMode != TacticalMode::SkipToEnd) PlayCue("cmbTeleportMarines");
    if (quorvex_helpers::IsPlayerInvolved(boarderId, targetId)) {
      PostCommandMessage({}, {}, GetBoardingMessage(defend, beams), int(tactical.tacticalRound), CommandStyle::Normal,
                         quorvex_helpers::FormatNumber(1, sent), quorvex_helpers::GetRaceName(otherOwner),
                         GetNameAfterOwner(*target));
    }
  }
  FireRaceEvent("OnBoardingShip",
                {{"guid", GuidToString(target->guid)}, {"race", quorvex_helpers::RaceIdToScriptValue(owner)}});
  return true;
}

void CAsh::SettleShipRecords(u32 shipId) {
  ObjDef_Extension* extension = FindObjectExtension(shipId);
  if (!extension) return;
  for (const auto& [owner, group] : extension->boardingParties) {
    for (const BoardingRecord& party : group.parties) ReturnCrew(party);
  }
  extension->boardingParties.clear();
}
