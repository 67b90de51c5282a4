// What all families of codes share. A family is an enum class with the size and the values that records and files fix;
// it is declared once, in a small header of the room that owns it, with the questions that can be asked about it.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <type_traits>

template <typename T>
concept Code = std::is_enum_v<T>;

// The number that stands for a code in a file, a script or a link.
template <Code C>
constexpr std::underlying_type_t<C> ToNumber(C code) {
  return static_cast<std::underlying_type_t<C>>(code);
}

// For a number from outside: nothing unless it lies between the two codes, both included.
template <Code C>
constexpr std::optional<C> ToCode(std::int64_t number, C first, C last) {
  if (number < std::int64_t(first) || number > std::int64_t(last)) return std::nullopt;
  return static_cast<C>(number);
}

// The codes from first to last, both included, to loop over:
//   inline constexpr auto allMounts = CodesFromTo<Mount::Light, Mount::Special>();
template <auto first, decltype(first) last>
constexpr auto CodesFromTo() {
  std::array<decltype(first), std::int64_t(last) - std::int64_t(first) + 1> codes{};
  for (std::size_t i = 0; i < codes.size(); ++i) codes[i] = decltype(first)(std::int64_t(first) + std::int64_t(i));
  return codes;
}

// One value for each code of a family, laid out like a plain array, and reached by nothing but such a code.
template <Code C, typename T, std::size_t count>
struct CodeArray {
  using Value = T;
  T values[count];

  constexpr T& operator[](C code) { return values[std::size_t(code)]; }
  constexpr const T& operator[](C code) const { return values[std::size_t(code)]; }
  static constexpr std::size_t size() { return count; }
  constexpr T* begin() { return values; }
  constexpr T* end() { return values + count; }
  constexpr const T* begin() const { return values; }
  constexpr const T* end() const { return values + count; }
  constexpr bool operator==(const CodeArray&) const = default;
};

// One whose values are all written down. A code that has none is an error of the compiler, where braces alone would
// fill up with zeros and null pointers.
template <typename Array, typename... Values>
constexpr Array ListAllCodes(Values... values) {
  static_assert(sizeof...(values) == Array::size(), "every code needs its value");
  return {{typename Array::Value{values}...}};
}
