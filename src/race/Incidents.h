// What an incident between two races does to the tolerance of the one that takes it.
#pragma once

struct IncidentEffect {
  enum Way { nothing, atOnce, spread, toZero } way;
  float change;
  int turns;
};

// Kind 0: the other race destroyed or attacked an object of this type; 50: it did so to an enemy; 1: a diplomatic
// option; every other kind is the code itself.
int GetIncidentCode(int kind, int detail);
IncidentEffect GetIncidentEffect(int code);
