#pragma once

class CRace;

int CountWars(const CRace& race);  // those it fights, without an armistice, and those it plans
// Its last colony is threatened, it has no money or too many wars.
bool HasUrgentMatters(int race);
