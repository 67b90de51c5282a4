// The screens about one race. Their id is the current one already when they are entered.
#pragma once

class CAsh;

void RaceReportView(CAsh& game, int race);
void DiplomacyView(CAsh& game, int race, bool raceInitiated);

void RegisterRaceReportScreen();
