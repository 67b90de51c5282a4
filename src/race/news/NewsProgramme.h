// What a broadcast says, and in which order: the waiting news line by line, then the reports of the laboratory. Showing
// it is the screen's affair.
#pragma once

#include <functional>
#include <optional>
#include <string>

struct TechReport;

// Fills a quiet time with statistics when their year has come. True when there is something to broadcast.
bool PrepareBroadcast();

// Puts the anchor's greeting before the news, if any are due.
void GreetViewers();

// The next line, which belongs to the item that is then the first of the queue; none when no news are due any more.
// The function hears of each item that has nothing left to say, before that goes.
std::optional<std::string> TakeNewsLine(const std::function<void()>& itemEnded);

// False for a report that names no technology of a research field.
bool IsSoundReport(const TechReport& report);
// What the laboratory says about it; empty for an unknown kind.
std::string GetTechAnnouncement(const TechReport& report);

// After a broadcast: the next filler is due some years later.
void CloseNewsYear();
