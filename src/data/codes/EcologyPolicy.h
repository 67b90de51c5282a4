// What a colony does about its environment. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// The last two have names in the texts, but are never offered.
enum class EcologyPolicy : u8 { Neglect, Maintain, Clean, Terraform, FirstUnoffered, LastUnoffered };

constexpr EcologyPolicy GetNextPolicy(EcologyPolicy policy) {
  return policy >= EcologyPolicy::LastUnoffered ? EcologyPolicy::Neglect : EcologyPolicy(ToNumber(policy) + 1);
}
