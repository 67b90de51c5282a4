// The news that wait for the next broadcast.
#pragma once

#include <deque>
#include <iosfwd>
#include <string>

#include "data/codes/Relation.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// The higher, the earlier in the broadcast.
enum class NewsPriority : u32 { None, Filler, Relations, Event, Defeat = 6 };

enum class NewsContent : u32 { Pictures, RelationReport, Statistics };

inline constexpr const char* newsAnchorFilm = "news_anchor.ogv";

struct NewsItem {
  NewsPriority priority = NewsPriority::None;
  NewsContent contentKind = NewsContent::Pictures;
  std::string mainDisplayPath, subDisplayPath;
  IntRect mainDisplayRect = {0, 0, 512, 384}, subDisplayRect = {0, 0, 512, 384};
  std::string videoName = newsAnchorFilm;
  std::deque<std::string> lines;

  void Write(std::ostream& stream) const;
  bool Read(std::istream& stream, const GameVersion& version);
};

// Null when the queue refuses the item; otherwise fill its pictures and lines at once.
NewsItem* QueueNewsItem(NewsPriority priority, NewsContent contentKind);
// With the race's emblem beside the picture, or alone without one.
void QueueRaceNews(NewsPriority priority, int race, const char* picture, const std::deque<std::string>& lines);

// War or alliance between two races, called by the one whose relation changes (the third).
void QueueRelationNews(int otherRace, Relation newRelation, int race, Relation oldRelation);

void QueueStatisticsNews();
