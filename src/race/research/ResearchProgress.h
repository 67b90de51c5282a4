#pragma once

class CRace;

// Spends the year's points on the technologies under research.
void ProgressResearch(CRace& race);
