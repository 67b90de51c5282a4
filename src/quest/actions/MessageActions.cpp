// How quests speak besides their dialogues: a line in the office window, a report in the news, the journal.

#include "app/CAsh.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Markup.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "quest/ScriptCalls.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/Notices.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

using Link = std::shared_ptr<MessageLink>;

// A link gives away nothing that the player doesn't know.
Link ReadShipLink(const ActionCall& call, Screen screen) {
  const std::optional<GUID> guid = GetGuidParameter("guid", *call.parameters, true);
  if (!guid) throw ActionStopped();
  const u32 id = quorvex_helpers::FindObjectByGuid(*guid);
  return id && IsSeenBy(*FindObject(id), pAsh->playerRaceId) ? MakeShipLink(screen, id) : nullptr;
}

Link ReadPlanetLink(const ActionCall& call, Screen screen) {
  const u32 id = call.NeedPlanet();
  const bool known = CheckRace(GetPlayerId()).systems[FindPlanet(id)->starId - 1].known;
  return known ? MakePlanetLink(screen, id) : nullptr;
}

Link ReadTechLink(const ActionCall& call, Screen screen) {
  const Technology technology = call.NeedTechnology();
  return MakeTechLink(screen, technology.tech, technology.field);
}

Link ReadRaceLink(const ActionCall& call, Screen screen) {
  return MakeRaceLink(screen, call.NeedRace().raceId);
}

Link ReadSectorLink(const ActionCall& call, Screen screen) {
  const SubSector cell = call.NeedCell();
  return MakeSectorLink(screen, int(cell.sector), int(cell.subSector));
}

Link ReadLink(const ActionCall& call) {
  constexpr Link (*readers[])(const ActionCall&, Screen) = {ReadShipLink, ReadPlanetLink, ReadTechLink, ReadRaceLink,
                                                            ReadSectorLink};  // by "linkType", from 1
  const int type = call.Get<int>("linkType").value_or(0);
  if (type < 1 || type > std::ssize(readers)) return nullptr;
  return readers[type - 1](call, Screen(call.Get<int>("screen").value_or(ToNumber(Screen::GalaxyMap))));
}

MessageCategory GetKnownCategory(const std::string& name) {
  if (const auto category = FindMessageCategory(name)) return *category;
  LogScriptError(FormatString("Unknown message category '%1%', using 'Generic'", name));
  return MessageCategory::Generic;
}

TurnMessageId GetMessageId(const std::optional<std::string>& priority) {
  if (priority == "low") return TurnMessageId::MinorNotice;
  return priority == "critical" ? TurnMessageId::UrgentNotice : TurnMessageId::PlainText;
}

JournalRequest::Edge ReadEdge(const std::string& word, const char* near, const char* far) {
  using enum JournalRequest::Edge;
  return word == near ? Near : word == far ? Far : Stay;
}

}  // namespace

namespace action_listener {

void HandleAddOfficeMessage(const ActionCall& call) {
  const std::string category = call.Need("id"), text = quorvex_helpers::ReplaceScriptVariables(call.Need("value"));
  const Link link = ReadLink(call);
  AddTurnMessage(GetKnownCategory(category), link, GetMessageId(call.Get("priority")), text);
}

void HandleAddNewsReport(const ActionCall& call) {
  NewsItem item;
  item.priority = NewsPriority::Event;
  item.mainDisplayPath = SafeImagePath(call.Get("mainDisplayPath").value_or(""));
  item.subDisplayPath = SafeImagePath(call.Get("subDisplayPath").value_or(""));
  item.mainDisplayRect = call.Get<IntRect>("mainDisplayRect").value_or(item.mainDisplayRect);
  item.subDisplayRect = call.Get<IntRect>("subDisplayRect").value_or(item.subDisplayRect);
  for (const std::string& line : call.ExpectValues()) item.lines.push_back(line);
  pAsh->EnqueueNews(item);
}

void HandleOpenJournal(const ActionCall& call) {
  std::vector<std::string> position = SplitScriptList(call.Get("position").value_or(""));
  position.resize(2);
  GetDoorSignals().journalWanted.Emit(
      {call.Get("entry").value_or(""), ReadEdge(position[0], "left", "right"), ReadEdge(position[1], "top", "bottom")});
}

}  // namespace action_listener
