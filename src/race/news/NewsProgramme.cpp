#include "race/news/NewsProgramme.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Markup.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/research/TechFigures.h"

namespace {

constexpr u32 yearsBetweenFillers = 15;

bool HasNewsYearCome() {
  return gameState.newsDueYear <= gameState.turn;
}

// The anchor's choice of words never changes the game.
std::string PickPhrase(NewsText first, NewsText last) {
  return newsMsgs[NewsText(RandomInt(ToNumber(first), ToNumber(last), looksTwister))];
}

}  // namespace

bool PrepareBroadcast() {
  if (HasNewsYearCome() && pAsh->newsQueue.empty()) QueueStatisticsNews();
  return pAsh->IsNewsBroadcastDue() || !pAsh->techReports.empty();
}

void GreetViewers() {
  if (!pAsh->IsNewsBroadcastDue()) return;
  const bool urgent = pAsh->newsQueue.front().priority >= NewsPriority::Event;
  NewsItem& greeting = pAsh->newsQueue.emplace_front();
  greeting.priority = NewsPriority::Event;
  greeting.lines = {PickPhrase(NewsText::GreetingTrusted, NewsText::GreetingSpeedOfLight),
                    urgent ? PickPhrase(NewsText::SpecialReport, NewsText::BreakingNews)
                           : PickPhrase(NewsText::TopStory, NewsText::TodayInTheNews)};
}

std::optional<std::string> TakeNewsLine(const std::function<void()>& itemEnded) {
  std::deque<NewsItem>& queue = pAsh->newsQueue;
  while (pAsh->IsNewsBroadcastDue()) {
    if (std::deque<std::string>& lines = queue.front().lines; !lines.empty()) {
      const std::string line = quorvex_helpers::ReplaceScriptVariables(lines.front());
      lines.pop_front();
      return line;
    }
    itemEnded();
    queue.pop_front();
    if (queue.size() > 1) queue.front().lines.push_back(PickPhrase(NewsText::InOtherNews, NewsText::NextStory));
  }
  return std::nullopt;
}

bool IsSoundReport(const TechReport& report) {
  return IsResearchField(report.techField) && report.raceId < u32(raceSlots) &&
         quorvex_helpers::GetTechMiscName(int(report.techIndex), report.techField);
}

std::string GetTechAnnouncement(const TechReport& report) {
  constexpr std::pair<TurnMessageId, NewsText> announcements[] = {
      {TurnMessageId::TechImproved, NewsText::TechRefined},
      {TurnMessageId::TechDiscovered, NewsText::TechDiscovered},
      {TurnMessageId::TechBreakthrough, NewsText::TechBreakthrough}};
  for (const auto& [kind, text] : announcements)
    if (kind == report.kind) return FormatString(newsMsgs[text], techFields[report.techField]);
  return "";
}

void CloseNewsYear() {
  if (HasNewsYearCome()) gameState.newsDueYear = gameState.turn + yearsBetweenFillers;
}
