#include "race/Incidents.h"

#include <algorithm>
#include <iterator>

namespace {

struct Code {
  int first, last, code;
};

constexpr Code attackedTypes[] = {{0, 0, 2}, {1, 1, 3}, {2, 2, 4}, {3, 3, 5},
                                  {4, 4, 6}, {5, 5, 8}, {6, 6, 9}, {10, 10, 2}};
constexpr Code enemyTypes[] = {{0, 0, 51}, {1, 1, 52}, {2, 2, 53}, {3, 3, 54}, {10, 10, 51}};
constexpr Code options[] = {
    {0, 0, 2000},   {1, 1, 1100},   {2, 2, 2100},   {3, 3, 1300},   {4, 4, 2300},   {5, 5, 1400},   {6, 6, 2400},
    {7, 7, 1700},   {8, 8, 2700},   {9, 9, 1800},   {10, 10, 2800}, {11, 11, 1500}, {12, 12, 500},  {13, 13, 1000},
    {14, 14, 500},  {15, 15, 1200}, {16, 16, 2200}, {17, 17, 1600}, {18, 18, 2600}, {19, 19, 4300}, {20, 20, 4303},
    {21, 21, 4380}, {22, 22, 4310}, {23, 23, 4320}, {24, 24, 4370}, {25, 25, 4340}, {26, 26, 4350}, {27, 27, 4360},
    {28, 28, 4320}, {29, 29, 4370}, {31, 31, 4202}, {33, 33, 500},  {34, 34, 4380}, {41, 41, 3000}, {42, 42, 4000},
    {43, 43, 4001}, {44, 44, 4100}, {45, 45, 4101}, {46, 49, 4200}, {50, 50, 4301}, {51, 51, 4302}, {52, 52, 4303},
    {53, 54, 4330}, {55, 55, 4000}, {56, 56, 4100}, {60, 67, 4600}, {68, 68, 4361}, {69, 69, 4351}};

template <int count>
int FindCode(const Code (&codes)[count], int detail, int otherwise) {
  for (const Code& entry : codes) {
    if (detail >= entry.first && detail <= entry.last) return entry.code;
  }
  return otherwise;
}

struct Effect {
  int first, last;
  IncidentEffect effect;
};

constexpr IncidentEffect none = {IncidentEffect::nothing, 0, 0};
constexpr IncidentEffect AtOnce(float change) {
  return {IncidentEffect::atOnce, change, 0};
}
constexpr IncidentEffect Over(float change, int turns) {
  return {IncidentEffect::spread, change, turns};
}

constexpr Effect effects[] = {
    {2, 2, Over(-1, 1)},
    {3, 3, Over(-2, 1)},
    {4, 4, Over(-4, 1)},
    {5, 5, Over(-8, 1)},
    {6, 6, AtOnce(-20)},
    {8, 9, AtOnce(-20)},
    {10, 10, Over(9, 5)},
    {11, 15, AtOnce(-20)},
    {20, 20, Over(-1, 5)},
    {52, 52, Over(2, 5)},
    {53, 53, Over(4, 5)},
    {54, 54, Over(8, 5)},
    {150, 152, none},
    {500, 500, AtOnce(-20)},
    {900, 900, Over(1, 8)},
    {901, 901, Over(-0.5f, 8)},
    {902, 902, Over(-4, 5)},
    {1000, 1000, Over(2, 8)},
    {1100, 1100, Over(3, 8)},
    {1200, 1200, Over(3, 8)},
    {1300, 1300, Over(2, 8)},
    {1400, 1400, Over(2, 8)},
    {1500, 1500, Over(2, 8)},
    {1600, 1600, AtOnce(10)},
    {1700, 1700, Over(2, 8)},
    {1800, 1800, Over(2, 8)},
    {2000, 2000, Over(-8, 5)},
    {2100, 2100, Over(-4, 5)},
    {2200, 2200, Over(-4, 5)},
    {2300, 2300, Over(-4, 5)},
    {2400, 2400, Over(-4, 5)},
    {2600, 2600, Over(-10, 5)},
    {2700, 2700, Over(-4, 5)},
    {2800, 2800, Over(-4, 5)},
    {3000, 3000, Over(-6, 5)},
    {4000, 4000, Over(2, 5)},
    {4001, 4001, Over(-1, 5)},
    {4100, 4100, Over(2, 5)},
    {4101, 4101, Over(-1, 5)},
    {4202, 4202, Over(-3, 5)},
    {4320, 4320, Over(2, 5)},
    {4321, 4321, Over(3, 5)},
    {4340, 4340, Over(2, 5)},
    {4350, 4350, Over(2, 5)},
    {4360, 4360, Over(2, 5)},
    {4370, 4370, Over(5, 3)},
    {4380, 4380, none},
    {4400, 4400, {IncidentEffect::toZero, 0, 0}},
    {4401, 4401, Over(-10, 5)},
    {4500, 4500, Over(-3, 5)},
    {4501, 4501, Over(0.5f, 5)},
    {4510, 4510, Over(-3, 5)},
    {4511, 4511, Over(0.5f, 5)},
    {4512, 4512, Over(-3, 5)},
    {4513, 4513, Over(0.5f, 5)},
    {4520, 4520, Over(-3, 5)},
    {4521, 4521, Over(0.5f, 5)},
    {4530, 4530, Over(-3, 5)},
    {4531, 4531, Over(0.5f, 5)},
    {4540, 4540, Over(-3, 5)},
    {4541, 4541, Over(0.5f, 5)},
    {4550, 4550, Over(-3, 5)},
    {4551, 4551, Over(0.5f, 5)},
    {4560, 4560, Over(-3, 5)},
    {4561, 4561, Over(0.5f, 5)},
    {4600, 4600, Over(-3, 5)},
    {5001, 5001, Over(-1, 5)},
    {6000, 6000, Over(5, 5)},
    {6001, 6001, Over(-5, 5)},
    {6002, 6002, Over(-2, 5)},
    {6003, 6003, Over(3, 5)},
};

}  // namespace

int GetIncidentCode(int kind, int detail) {
  switch (kind) {
    case 0:
      return FindCode(attackedTypes, detail, 0);
    case 1:
      return FindCode(options, detail, 900);
    case 50:
      return FindCode(enemyTypes, detail, 50);
    default:
      return kind;
  }
}

IncidentEffect GetIncidentEffect(int code) {
  for (const Effect& entry : effects) {
    if (code >= entry.first && code <= entry.last) return entry.effect;
  }
  return Over(1, 5);
}
