// The news that wait for the next broadcast.
#pragma once

#include <deque>
#include <iosfwd>
#include <string>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class GuiControl;

struct NewsItem {
  u32 priority = 0;                   // 1 filler, 2 relations, 3 events, 6 defeats; the higher, the earlier
  u32 contentKind = 0;                // 0 pictures from paths, 1 relation report, 2 statistics
  GuiControl* mainDisplay = nullptr;  // both made by the broadcast and owned by the interface
  GuiControl* subDisplay = nullptr;
  std::string mainDisplayPath, subDisplayPath;
  IntRect mainDisplayRect = {0, 0, 512, 384}, subDisplayRect = {0, 0, 512, 384};
  std::string videoName;
  std::deque<std::string> lines;

  void Write(std::ostream& stream) const;
  bool Read(std::istream& stream, const GameVersion& version);
};

// Null when the queue refuses the item; otherwise fill its pictures and lines at once.
NewsItem* QueueNewsItem(int priority, const std::string& videoName, GuiControl* mainDisplay, GuiControl* subDisplay,
                        int contentKind);

// War or alliance between two races, called by the one whose relation changes (the third).
void QueueRelationNews(int otherRace, int newRelation, int race, int oldRelation);

void QueueStatisticsNews();

// Screen 23 must be current.
void BroadcastView();
