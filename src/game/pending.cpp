// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "game/News.h"

void NewsItem::Write(std::ostream&) const {}
bool NewsItem::Read(std::istream&, const GameVersion&) {
  return false;
}
NewsItem* QueueNewsItem(NewsPriority, const std::string&, GuiControl*, GuiControl*, NewsContent) {
  return nullptr;
}
NewsItem* CAsh::EnqueueNews(const NewsItem&) {
  return nullptr;
}
void QueueRelationNews(int, Relation, int, Relation) {}
void QueueStatisticsNews() {}
