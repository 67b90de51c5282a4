// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/presentation/News.h"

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
void BroadcastView() {}
void CAsh::PlayNextPresentation() {}
void CAsh::QueueMusic(int, bool) {}
void CAsh::SetMusicVolume(int, bool) {}

#include "screens/presentation/InvasionScene.h"
bool OpenInvasionScreen() {
  return false;
}
void BuildInvasionScene() {}
void UnloadInvasionUnitTextures() {}
