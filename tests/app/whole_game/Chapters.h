// The chapters of the whole game, in their order. Each throws when it can't be played to its end.
#pragma once

#include "app/whole_game/Strategy.h"

// Beginning.cpp
void WatchLogos(Ruler& ruler);
void TakeTutorial(Ruler& ruler);
void SetUpOwnGame(Ruler& ruler);

// Peace.cpp
void FoundColony(Ruler& ruler);
void DesignWarship(Ruler& ruler);
void ResearchTranslator(Ruler& ruler);
void MeetRival(Ruler& ruler);
void SignTreaty(Ruler& ruler);
void SaveAndLoad(Ruler& ruler);

// War.cpp
void Arm(Ruler& ruler);
void DeclareWar(Ruler& ruler);
void Conquer(Ruler& ruler);
void WatchCredits(Ruler& ruler);
