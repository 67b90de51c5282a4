// The player declares war without a talk.
#pragma once

class CRace;

// On both sides the agreements end, and what was between the two turns to dislike.
void GoToWar(CRace& player, CRace& enemy);

// Not on a race that is out of contact or an enemy already, and no more once the council has chosen a leader.
bool CanDeclareWar(const CRace& player, int otherRace);
