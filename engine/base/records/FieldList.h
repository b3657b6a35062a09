// RECORD, FIELD and their kind: a class lists its fields once, in its .cpp.
//
//   RECORD(StoreItemData,
//     FIELD(Id, "id"),
//     FIELD(PurchaseLimit, "purchase_limit", OMIT_UNSET))
//
// Include it only where such a list stands.
#pragma once
#include <bit>

#include "engine/base/records/Codec.h"

namespace Engine {
// A field's name, which is the member's own or the one it travels by, and its marks.
struct FieldLabel {
  char text[62]{};
  unsigned char marks = 0;

  consteval FieldLabel(const char* member, const char* wireName, int marks = 0)
      : marks((unsigned char)marks) {
    const char* name = wireName ? wireName : member;
    for (size_t i = 0; name[i]; ++i) text[i] = name[i];  // a longer name doesn't compile
  }
  consteval FieldLabel(const char* member, int marks = 0) : FieldLabel(member, nullptr, marks) {}
};
// The label of a property. `Opacity` is authored as `opacity`.
struct PropertyLabel : FieldLabel {
  consteval PropertyLabel(const char* property) : FieldLabel(property) {
    if (text[0] >= 'A' && text[0] <= 'Z') text[0] += 'a' - 'A';
  }
};

template <class Self, class Part>
std::ptrdiff_t BaseOffset() {
  auto* const whole = reinterpret_cast<Self*>(std::uintptr_t(1) << 16);  // only its address counts
  return reinterpret_cast<char*>(static_cast<Part*>(whole)) - reinterpret_cast<char*>(whole);
}

template <class Self, auto MEMBER, FieldLabel LABEL>
struct FieldItem {
  template <class Value>
  static FieldTable::Item Make(Value Self::* member) {
    static_assert(sizeof member == sizeof(std::ptrdiff_t));
    const ValueKind* kind = &KIND_OF<Value>;
    if constexpr (std::is_enum_v<Value>)
      if (LABEL.marks & AS_NAME) kind = &NAMED_KIND_OF<Value>;
    return {.name = LABEL.text,
            .kind = kind,
            .offset = std::bit_cast<std::ptrdiff_t>(member),
            .marks = LABEL.marks};
  }
  static FieldTable::Item Make() { return Make(Own(MEMBER)); }

 private:
  // An inherited member is known by the class that has it.
  template <class Value, class Owner>
  static Value Self::* Own(Value Owner::* member) {
    return member;
  }
};

template <class Self, auto GET, auto SET, PropertyLabel LABEL>
struct PropertyItem {
  using Value = std::remove_cvref_t<std::invoke_result_t<decltype(GET), const Self&>>;

  static void Read(void* owner, const Json& json, Reading& reading) {
    Value value = (static_cast<const Self*>(owner)->*GET)();
    KIND_OF<Value>.read(&value, json, reading);
    (static_cast<Self*>(owner)->*SET)(std::move(value));
  }
  static void Write(const void* owner, Json& json) {
    Codec<Value>::Write((static_cast<const Self*>(owner)->*GET)(), json);
  }
  static void Copy(void* to, const void* from) {
    (static_cast<Self*>(to)->*SET)((static_cast<const Self*>(from)->*GET)());
  }
  static void Relink(void* owner, const Copies& copies) {
    Value value = (static_cast<const Self*>(owner)->*GET)();
    RelinkValue<Value>(&value, copies);
    (static_cast<Self*>(owner)->*SET)(std::move(value));
  }
  static void Get(void* value, const void* owner) {
    *static_cast<Value*>(value) = (static_cast<const Self*>(owner)->*GET)();
  }
  static void Set(void* owner, const void* value) {
    (static_cast<Self*>(owner)->*SET)(*static_cast<const Value*>(value));
  }
  static constexpr ValueKind KIND{
      &typeid(Value), &Read, &Write, &Copy, Codec<Value>::HOLDS_REFERENCES ? &Relink : nullptr, &Get, &Set};

  static FieldTable::Item Make() { return {.name = LABEL.text, .kind = &KIND}; }
};

// A property that follows from other fields. Animations use it, but it is of no use to a copy.
template <class Self, auto GET, auto SET, PropertyLabel LABEL>
struct DerivedItem {
  static FieldTable::Item Make() {
    static constexpr ValueKind KIND = [] {
      ValueKind kind = PropertyItem<Self, GET, SET, LABEL>::KIND;
      kind.copy = [](void*, const void*) {};
      return kind;
    }();
    return {.name = LABEL.text, .kind = &KIND};
  }
};

// A field with a setter, by which others follow its value. Only animations use the setter. Content and copies
// fill in the field as it is, since the others may not be there yet.
template <class Self, auto MEMBER, auto SET, FieldLabel LABEL>
struct StateItem {
  using Value = std::remove_cvref_t<std::invoke_result_t<decltype(MEMBER), Self&>>;

  static Value& In(void* owner) { return static_cast<Self*>(owner)->*MEMBER; }
  static const Value& In(const void* owner) { return static_cast<const Self*>(owner)->*MEMBER; }

  static void Read(void* owner, const Json& json, Reading& reading) {
    KIND_OF<Value>.read(&In(owner), json, reading);
  }
  static void Write(const void* owner, Json& json) { Codec<Value>::Write(In(owner), json); }
  static void Copy(void* to, const void* from) { In(to) = In(from); }
  static void Get(void* value, const void* owner) { *static_cast<Value*>(value) = In(owner); }
  static void Set(void* owner, const void* value) {
    (static_cast<Self*>(owner)->*SET)(*static_cast<const Value*>(value));
  }
  static constexpr ValueKind KIND{&typeid(Value), &Read, &Write, &Copy, nullptr, &Get, &Set};

  static FieldTable::Item Make() { return {.name = LABEL.text, .kind = &KIND}; }
};

void ReadArgument(const Argument& argument, bool& value);
void ReadArgument(const Argument& argument, double& value);
void ReadArgument(const Argument& argument, std::string& value);
template <class T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
void ReadArgument(const Argument& argument, T& value) {
  double number = 0;
  ReadArgument(argument, number);
  value = T(number);
}

template <class Self, auto METHOD_POINTER, FieldLabel LABEL>
struct MethodItem {
  template <class Result, class Owner>
  static void Call(Self& self, Result (Owner::*method)(), const Argument&) {
    (void)(self.*method)();
  }
  template <class Result, class Owner, class A>
  static void Call(Self& self, Result (Owner::*method)(A), const Argument& argument) {
    std::remove_cvref_t<A> value{};
    ReadArgument(argument, value);
    (void)(self.*method)(std::move(value));
  }
  static FieldTable::Item Make() {
    return {.name = LABEL.text, .call = [](Object& object, const Argument& argument) {
              Call(dynamic_cast<Self&>(object), METHOD_POINTER, argument);
            }};
  }
};

template <class Self, class Part>
struct BaseItem {
  static FieldTable::Item Make() { return {.base = &TableOf<Part>, .offset = BaseOffset<Self, Part>()}; }
};

template <class Self, class... Items>
const FieldTable& ListFields() {
  static const FieldTable table(typeid(Self), {Items::Make()...});
  return table;
}
}  // namespace Engine

#define FIELD(member, ...) \
  ::Engine::FieldItem<Self, &Self::member, ::Engine::FieldLabel(#member __VA_OPT__(, ) __VA_ARGS__)>
// Lists a property with GetOpacity() and SetOpacity() as the authored field `opacity`.
#define PROPERTY(name) ::Engine::PropertyItem<Self, &Self::Get##name, &Self::Set##name, #name>
// Lists a flag with IsEnabled() and SetEnabled() as the authored field `enabled`.
#define FLAG(name) ::Engine::PropertyItem<Self, &Self::Is##name, &Self::Set##name, #name>
// Lists the field `value`, which animations set through SetValue().
#define STATE(member, setter) ::Engine::StateItem<Self, &Self::member, &Self::setter, #member>
#define METHOD(member) ::Engine::MethodItem<Self, &Self::member, #member>
#define BASE(...) ::Engine::BaseItem<Self, __VA_ARGS__>

#define ENGINE_JOIN2(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
// Private members may be listed: an explicit instantiation is exempt from access checks. The type is an
// argument too, or the linker would take two empty lists for one.
#define ENGINE_TABLE(TypeNamed, registration, ...)                               \
  namespace ENGINE_JOIN(Table, __COUNTER__) {                                    \
  using Self = TypeNamed;                                                        \
  template <class, class... Items>                                               \
  struct List {                                                                  \
    static const ::Engine::FieldTable& Table() {                                 \
      static const ::Engine::FieldTable table(typeid(Self), {Items::Make()...}); \
      return table;                                                              \
    }                                                                            \
    static inline const bool listed = (registration, true);                      \
  };                                                                             \
  template struct List<Self __VA_OPT__(, ) __VA_ARGS__>;                         \
  }
// For a class template, which has no .cpp: lists the fields of each class that is made from it.
#define TEMPLATE_FIELDS(Type, ...)                                            \
  static const ::Engine::FieldTable& ListedFields(std::type_identity<Type>) { \
    using Self = Type;                                                        \
    return ::Engine::ListFields<Self, __VA_ARGS__>();                         \
  }
#define RECORD(Type, ...) \
  ENGINE_TABLE(Type, ::Engine::FieldTable::Register(typeid(Self), &Table), __VA_ARGS__)
