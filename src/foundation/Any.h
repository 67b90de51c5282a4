// One value of any copyable type, which can be saved when its type has a registered form.
#pragma once

#include <any>
#include <concepts>
#include <functional>
#include <iosfwd>
#include <string>
#include <type_traits>
#include <utility>

// Holds nothing or one value; copying copies the value. int and unsigned int stand for each other in Get, because
// callers mix them. A text literal is held as std::string.
class Any {
 public:
  Any() = default;

  template <class T>
  requires(!std::same_as<T, Any>) explicit Any(T value) { Assign(std::move(value)); }

  template <class T>
  Any& Assign(T value) {
    value_ = std::move(value);
    return *this;
  }
  Any& Assign(const char* text) { return Assign(std::string(text)); }

  bool IsEmpty() const { return !value_.has_value(); }

  // Null when it is empty or holds another type.
  template <class T>
  T* Get() {
    return const_cast<T*>(std::as_const(*this).template Get<T>());
  }
  template <class T>
  const T* Get() const {
    if (const T* value = std::any_cast<T>(&value_)) return value;
    if constexpr (std::same_as<T, int>) {
      return reinterpret_cast<const T*>(std::any_cast<unsigned>(&value_));
    } else if constexpr (std::same_as<T, unsigned>) {
      return reinterpret_cast<const T*>(std::any_cast<int>(&value_));
    } else {
      return nullptr;
    }
  }

  const std::type_info& Type() const { return value_.type(); }

 private:
  std::any value_;
};

using AnySaver = std::function<void(std::ostream&, const Any&)>;
using AnyLoader = std::function<bool(std::istream&, Any&)>;
void RegisterAnyForm(const std::type_info& type, const std::string& name, AnySaver save, AnyLoader load);

// Gives a type of another room its form in saves: save(ostream&, const T&), load(istream&, T&) -> bool. The name is
// written into the files and never changes. Call it before anything is loaded.
template <class T, class Save, class Load>
void RegisterAnyType(const std::string& name, Save save, Load load) {
  RegisterAnyForm(
      typeid(T), name, [save](std::ostream& out, const Any& any) { save(out, *any.Get<T>()); },
      [load](std::istream& in, Any& any) {
        T value{};
        if (!load(in, value)) return false;
        any.Assign(std::move(value));
        return true;
      });
}

// Whether the value has a form in saves. Pointers, callbacks and empty values have none.
bool HasAnyForm(const Any& any);

// Throws a std::runtime_error for a type without a form.
void SaveAny(std::ostream& out, const Any& any);

// Throws a std::runtime_error for an unknown type name; false on a short read and for bags that lie too deep in bags.
bool LoadAny(std::istream& in, Any& any);
