#include "foundation/Attributes.h"

#include <algorithm>
#include <istream>

#include "foundation/Stream.h"

namespace {

constexpr int deepestBag = 16;
int loadDepth = 0;

// Counts how deep bags lie in bags, so that a damaged file can't exhaust the stack.
struct LoadScope {
  LoadScope() { ++loadDepth; }
  ~LoadScope() { --loadDepth; }
};

}  // namespace

Any* Attributes::SetAny(std::string_view name, Any any) {
  return &values_.insert_or_assign(std::string(name), std::move(any)).first->second;
}

void Attributes::Erase(std::string_view name) {
  if (const auto found = values_.find(name); found != values_.end()) values_.erase(found);
}

Any* Attributes::Find(std::string_view name) {
  const auto found = values_.find(name);
  return found == values_.end() ? nullptr : &found->second;
}

void Attributes::SaveAttributes(std::ostream& out) const {
  const auto hasForm = [](const auto& entry) { return HasAnyForm(entry.second); };
  WriteValue(out, u32(std::count_if(begin(), end(), hasForm)));
  for (const auto& entry : values_) {
    if (!hasForm(entry)) continue;
    WriteString(out, entry.first);
    SaveAny(out, entry.second);
  }
}

bool Attributes::LoadAttributes(std::istream& in) {
  Clear();
  const LoadScope scope;
  u32 count = 0;
  if (loadDepth > deepestBag) in.setstate(std::ios::failbit);
  if (!ReadValue(in, count)) return false;
  for (u32 i = 0; i < count; ++i) {
    std::string name;
    Any any;
    if (!ReadString(in, name) || !LoadAny(in, any)) return false;
    SetAny(name, std::move(any));
  }
  return true;
}
