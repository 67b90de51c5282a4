// The number types, ids and small shared records that every room uses.
#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <iosfwd>
#include <string>

#include "foundation/Attributes.h"

using u8 = std::uint8_t;
using u16 = std::uint16_t;
using u32 = std::uint32_t;
using u64 = std::uint64_t;
using i32 = std::int32_t;
using i64 = std::int64_t;
using f32 = float;
using f64 = double;

// An id that is built from a plain number only explicitly and is one again by itself.
template <class T, class Tag>
class strong_type {
 public:
  constexpr strong_type() = default;
  constexpr explicit strong_type(T value) : value_(value) {}
  constexpr operator T() const { return value_; }

 private:
  T value_ = 0;
};

template <class T, class Tag>
struct std::hash<strong_type<T, Tag>> : std::hash<T> {};

struct tag_raceId;
struct tag_techId;
struct tag_techFieldId;
struct tag_shipId;
struct tag_tfId;
struct tag_planetId;

// A place in the galaxy: sector 1 to 6, sub-sector 1 to 100, both 0 for nowhere. The bag carries notes about the place;
// equality and order look only at the two numbers.
class SubSector : public Attributes {
 public:
  SubSector() = default;
  SubSector(u32 sectorNumber, u32 subSectorNumber) : sector(sectorNumber), subSector(subSectorNumber) {}

  u32 sector = 0, subSector = 0;
};

inline bool operator==(const SubSector& a, const SubSector& b) {
  return a.sector == b.sector && a.subSector == b.subSector;
}
inline std::strong_ordering operator<=>(const SubSector& a, const SubSector& b) {
  return a.sector != b.sector ? a.sector <=> b.sector : a.subSector <=> b.subSector;
}

bool ReadSubSector(std::istream& in, SubSector& place);
void WriteSubSector(std::ostream& out, const SubSector& place);

struct GameVersion {
  u32 major, minor, build, revision;
  auto operator<=>(const GameVersion&) const = default;
};

// This program's own version.
inline constexpr GameVersion programVersion{1, 0, 2, 136};

std::string FormatGameVersion(const GameVersion& version);

namespace quorvex_helpers {

// Whether something of version a can use what was made for b: the same minor number, and a not older.
bool CompareVersions(const GameVersion& a, const GameVersion& b);

}  // namespace quorvex_helpers
