// The screen of the report about one race.
#pragma once

class CAsh;
class Window;

void RaceReportView(CAsh& game, int race);  // its id is the current one already
void RegisterRaceReportScreen();

namespace raceReportView {
Window* GetReportWindow();  // of the last report; null before the first
}
