// What a colony is known for, by its buildings.
#pragma once

enum class ColonyKind : int {
  Plain,
  Capital,
  Trade,
  Entertainment,
  Agricultural,
  Industrial,
  Mining,
  Research,
  SupplyBase,
  ArmedSupplyBase,
  Outpost,
  ArmedOutpost,
};
