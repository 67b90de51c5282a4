// One field of a race's definition, figure or code, as the number that a file or a list of choices holds for it.
#pragma once

#include <type_traits>
#include <variant>

#include "data/Records.h"
#include "data/codes/Climate.h"
#include "data/codes/StarType.h"

class RaceNumber {
 public:
  template <typename T>
  constexpr RaceNumber(T RACE::*field) : field_(field) {}

  u32 Get(const RACE& race) const {
    return std::visit([&](auto field) { return u32(race.*field); }, field_);
  }
  void Set(RACE& race, u32 number) const {
    std::visit([&](auto field) { race.*field = std::remove_reference_t<decltype(race.*field)>(number); }, field_);
  }

 private:
  std::variant<u32 RACE::*, Government RACE::*, Philosophy RACE::*, Temperament RACE::*, Behaviour RACE::*,
               Climate RACE::*, StarType RACE::*>
      field_;
};
