#include "foundation/Ids.h"

#include "foundation/Stream.h"
#include "foundation/Text.h"

bool ReadSubSector(std::istream& in, SubSector& place) {
  SubSector read;
  if (!read.LoadAttributes(in) || !ReadValue(in, read.sector) || !ReadValue(in, read.subSector)) return false;
  place = std::move(read);
  return true;
}

void WriteSubSector(std::ostream& out, const SubSector& place) {
  place.SaveAttributes(out);
  WriteValue(out, place.sector);
  WriteValue(out, place.subSector);
}

std::string FormatGameVersion(const GameVersion& version) {
  return FormatString("%1%.%2%.%3%.%4%", ToString(version.major), ToString(version.minor), ToString(version.build),
                      ToString(version.revision));
}

bool quorvex_helpers::CompareVersions(const GameVersion& a, const GameVersion& b) {
  return a.minor == b.minor && a >= b;
}
