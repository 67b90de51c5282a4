#include "foundation/Any.h"

#include <map>
#include <stdexcept>
#include <typeindex>

#include "foundation/Ids.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"

namespace {

struct Form {
  std::string name;
  AnySaver save;
  AnyLoader load;
};

struct Forms {
  std::map<std::string, Form, std::less<>> byName;
  std::map<std::type_index, const Form*> byType;

  void Add(const std::type_info& type, const std::string& name, AnySaver save, AnyLoader load) {
    Form& form = byName[name];
    form = {name, std::move(save), std::move(load)};
    byType[type] = &form;
  }

  template <class T>
  void AddValue(const std::string& name) {
    Add(
        typeid(T), name, [](std::ostream& out, const Any& any) { WriteValue(out, *any.Get<T>()); },
        [](std::istream& in, Any& any) {
          T value{};
          if (!ReadValue(in, value)) return false;
          any.Assign(value);
          return true;
        });
  }

  template <class Tag>
  void AddId(const std::string& name) {
    using Id = strong_type<int, Tag>;
    Add(
        typeid(Id), name, [](std::ostream& out, const Any& any) { WriteValue<int>(out, *any.Get<Id>()); },
        [](std::istream& in, Any& any) {
          int value = 0;
          if (!ReadValue(in, value)) return false;
          any.Assign(Id(value));
          return true;
        });
  }

  Forms() {
    AddValue<int>("int");
    AddValue<unsigned>("unsigned int");
    AddValue<float>("float");
    AddValue<bool>("bool");
    AddId<tag_raceId>("strong_type<int,tag_raceId>");
    AddId<tag_techId>("strong_type<int,tag_techId>");
    AddId<tag_techFieldId>("strong_type<int,tag_techFieldId>");
    Add(
        typeid(std::string), "std::string",
        [](std::ostream& out, const Any& any) { WriteString(out, *any.Get<std::string>()); },
        [](std::istream& in, Any& any) {
          std::string value;
          if (!ReadString(in, value)) return false;
          any.Assign(std::move(value));
          return true;
        });
  }
};

Forms& GetForms() {
  static Forms forms;
  return forms;
}

const Form* FindForm(const Any& any) {
  const auto found = GetForms().byType.find(any.Type());
  return found == GetForms().byType.end() ? nullptr : found->second;
}

}  // namespace

void RegisterAnyForm(const std::type_info& type, const std::string& name, AnySaver save, AnyLoader load) {
  GetForms().Add(type, name, std::move(save), std::move(load));
}

bool HasAnyForm(const Any& any) {
  return FindForm(any) != nullptr;
}

void SaveAny(std::ostream& out, const Any& any) {
  const Form* form = FindForm(any);
  if (!form) throw std::runtime_error(FormatString("Type %1% is not supported by Any saving", any.Type().name()));
  WriteString(out, form->name);
  form->save(out, any);
}

bool LoadAny(std::istream& in, Any& any) {
  std::string name;
  if (!ReadString(in, name)) return false;
  const auto found = GetForms().byName.find(name);
  if (found == GetForms().byName.end()) {
    throw std::runtime_error(FormatString("Type %1% is not supported by Any loading", name));
  }
  return found->second.load(in, any);
}
