// What lies over the film of the studio: the pictures of the item on the air, and the strip with the spoken line.
#pragma once

#include <string>

class CAsh;
struct NewsItem;

// Into the studio's two screens. They are made from the item's paths, or borrowed from the statistics, on first use.
void ShowNewsPictures(CAsh& game, const NewsItem& item);
void ReturnNewsPictures();          // whatever is on loan
void DrawNewsPictures(CAsh& game);  // each frame

// In as many rows as it needs. Without a text the strip is gone.
void ShowNewsTextLine(const std::string& text);
