// 16-byte ids that outlive a record's reuse.
#pragma once

#include "foundation/Ids.h"

struct GUID {
  u32 a;
  u16 b, c;
  u8 d[8];
};
