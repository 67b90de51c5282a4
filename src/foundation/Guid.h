// 16-byte ids that outlive a record's reuse.
#pragma once

#include <string>
#include <string_view>

#include "foundation/Ids.h"

struct GUID {
  u32 a;
  u16 b, c;
  u8 d[8];
};

GUID NewGuid();
// From then on NewGuid gives the same row for the same text. For tests: the quests walk their ships in the order of
// their GUIDs. Who loads a game needs another text than the one who made it.
void SeedGuids(std::string_view text);
bool IsEqualGuid(const GUID& a, const GUID& b);

// "{XXXXXXXX-XXXX-XXXX-XXXX-XXXXXXXXXXXX}" in upper case.
std::string GuidToString(const GUID& guid);

// Exactly that form, in either letter case. False leaves the target alone.
bool StringToGuid(std::string_view text, GUID& guid);
