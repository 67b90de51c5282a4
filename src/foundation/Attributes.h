// A bag of named values.
#pragma once

#include <iosfwd>
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "foundation/Any.h"

// Named values of any type, in the order of their names: what a control, a report or a place carries along for whoever
// put it there. A reader that asks for another type than was stored gets null.
class Attributes {
 public:
  using Map = std::map<std::string, Any, std::less<>>;

  Attributes() = default;
  Attributes(const Attributes&) = default;
  Attributes(Attributes&&) = default;
  Attributes& operator=(const Attributes&) = default;
  Attributes& operator=(Attributes&&) = default;
  virtual ~Attributes() = default;

  // The pointer stays good until the entry is replaced or erased.
  template <class T>
  T* Set(std::string_view name, T value) {
    return SetAny(name, Any(std::move(value)))->template Get<T>();
  }
  std::string* Set(std::string_view name, const char* text) { return Set(name, std::string(text)); }
  Any* SetAny(std::string_view name, Any any);

  // Null when the name is missing, or its value is empty or of another type.
  template <class T>
  T* Get(std::string_view name) {
    Any* any = Find(name);
    return any ? any->Get<T>() : nullptr;
  }
  template <class T>
  const T* Get(std::string_view name) const {
    return const_cast<Attributes*>(this)->Get<T>(name);
  }

  void Erase(std::string_view name);
  void Clear() { values_.clear(); }

  Map::iterator begin() { return values_.begin(); }
  Map::iterator end() { return values_.end(); }
  Map::const_iterator begin() const { return values_.begin(); }
  Map::const_iterator end() const { return values_.end(); }

  // Entries without a form in saves are left out.
  void SaveAttributes(std::ostream& out) const;

  // Empties the bag first. False at the first failed read; throws for a value of an unknown type.
  bool LoadAttributes(std::istream& in);

 private:
  Any* Find(std::string_view name);

  Map values_;
};
