// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/presentation/InvasionScene.h"
#include "screens/presentation/News.h"
#include "screens/presentation/Presentations.h"

void NewsItem::Write(std::ostream&) const {}
bool NewsItem::Read(std::istream&, const GameVersion&) {
  return false;
}
NewsItem* QueueNewsItem(int, const std::string&, GuiControl*, GuiControl*, int) {
  return nullptr;
}
NewsItem* CAsh::EnqueueNews(const NewsItem&) {
  return nullptr;
}
void QueueRelationNews(int, int, int, int) {}
void QueueStatisticsNews() {}
void BroadcastView() {
  pAsh->PlayNextPresentation();  // no news: what comes after them
}
bool OpenInvasionScreen() {
  return false;
}
void BuildInvasionScene() {}
void UnloadInvasionUnitTextures() {}
bool OpenBroadcastIfDue(CAsh&) {
  return false;
}
