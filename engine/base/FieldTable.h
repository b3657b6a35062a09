// FieldTable: a class lists its fields once, in its .cpp, and from that list they are read and written as
// JSON, cloned, and called by name in content.
//
//   RECORD(StoreItemData,
//     FIELD(Id, "id"),
//     FIELD(PurchaseLimit, "purchase_limit", OMIT_UNSET))
//
// Include it only where such a list stands.
#pragma once
#include <array>
#include <bit>
#include <boost/json.hpp>
#include <functional>
#include <map>
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Reading.h"
#include "engine/base/Record.h"
#include "engine/base/TypeName.h"
#include "engine/base/ValueJson.h"

namespace Engine {

// Which copy stands for which original, while a tree is cloned.
using Copies = std::unordered_map<const Object*, Object*>;

// What can be done with the values of one type.
struct ValueKind {
  const std::type_info* type;
  // For a field the pointer leads to the value itself. For a property it leads to the owner,
  // because PropertyItem's functions go through the getter and setter and there is no value to
  // point at. The pointers carry no type, so what is passed must match the kind exactly.
  void (*read)(void* value, const Json& json, Reading& reading);
  void (*write)(const void* value, Json& json);
  void (*copy)(void* to, const void* from);
  // Null when the codec's HOLDS_REFERENCES is false, so test it before a call.
  void (*relink)(void* value, const Copies& copies);  // leads references into the copied tree
  // A property's plain value, out of its owner and into it. Null for a field, which is copied.
  void (*get)(void* value, const void* owner) = nullptr;
  void (*set)(void* owner, const void* value) = nullptr;
};

// Bits that combine: OMIT_UNSET | AS_NAME is 1 | 4 = 5. The result is an int, which is why
// FieldLabel takes its marks as int and narrows them. A further mark needs a free bit and must fit
// an unsigned char.
enum FieldMark : unsigned char {
  OMIT_UNSET = 1,    // otherwise an unset optional is written as null
  UNSELECTABLE = 2,  // not among the fields that a request selects
  AS_NAME = 4,       // an enumeration travels by its name, not its number
};

struct Field {
  std::string_view name;
  const ValueKind* kind;
  std::ptrdiff_t offset;  // of the value in its owner; for a property, of the class that has it
  unsigned char marks = 0;
};

// A method that content may name as a listener.
struct NamedMethod {
  std::string_view name;
  void (*call)(Object& object, const Argument& argument);
};

class FieldTable {
 public:
  // What a list names: a field, a method or a base, whose table it takes over. Plain, since there are
  // thousands.
  struct Item {
    // Points into the label that is a template argument of the item. Such an object lives as long
    // as the program, so names may be kept as pointers or views without a copy.
    const char* name = nullptr;
    const ValueKind* kind = nullptr;
    void (*call)(Object& object, const Argument& argument) = nullptr;
    // The function rather than its table, so that listing a base doesn't yet build the base's
    // table.
    const FieldTable& (*base)() = nullptr;
    std::ptrdiff_t offset = 0;
    unsigned char marks = 0;
  };

  FieldTable(const std::type_info& type, std::initializer_list<Item> items);

  const std::type_info& Type() const { return *type; }
  const std::vector<Field>& Fields() const { return fields; }  // own, then each base's
  const Field* Find(std::string_view name) const;
  const NamedMethod* FindMethod(std::string_view name) const;

  void Read(void* owner, const boost::json::object& json, Reading& reading) const;
  void Write(const void* owner, Json& json) const;
  void Copy(void* to, const void* from, const Copies& copies) const;
  void Relink(void* owner, const Copies& copies) const;

  // Made at its first use: by then every base has told where its own is.
  static void Register(std::type_index type, const FieldTable& (*table)());

 private:
  const std::type_info* type;
  std::vector<Field> fields;
  std::vector<NamedMethod> methods;
  std::unordered_map<std::string_view, size_t> byName;
};

// Looks for ReadValue alone, but Codec then calls WriteValue too, so a type needs both. They must
// be declared before the type's codec is first used, since the answer is settled there.
template <class T>
concept HasOwnConversion =
    requires(T& value, const Json& json, Reading& reading) { ReadValue(value, json, reading); };

// These four return true when they have set the value. Callers pass uninitialized numbers and use
// them after true alone.
bool ReadNumber(double& value, const Json& json, Reading& reading);
bool ReadInteger(std::int64_t& value, const Json& json, Reading& reading);
bool ReadBool(bool& value, const Json& json, Reading& reading);
bool ReadText(std::string& value, const Json& json, Reading& reading);
std::string NamesOf(std::span<const EnumEntry> entries);

// How a type is read, written and relinked. A type's own pair of functions beside it (ReadValue, WriteValue)
// comes first, a record's table last.
template <class T>
struct Codec {
  // A record is taken to hold references without a look at its fields. A type with its own
  // conversion may have no table, so it counts as holding none, and references inside it are not
  // led into a clone.
  static constexpr bool HOLDS_REFERENCES = !HasOwnConversion<T>;
  static void Read(T& value, const Json& json, Reading& reading) {
    if constexpr (HasOwnConversion<T>) {
      ReadValue(value, json, reading);
    } else {
      if (!json.is_object()) return reading.Expected("a record in braces", json);
      TableOf<T>().Read(&value, json.get_object(), reading);
    }
  }
  static void Write(const T& value, Json& json) {
    if constexpr (HasOwnConversion<T>)
      WriteValue(value, json);
    else
      TableOf<T>().Write(&value, json);
  }
  static void Relink(T& value, const Copies& copies) { TableOf<T>().Relink(&value, copies); }
};

// False when the value is of another kind, and counts as missing.
template <class T>
bool ReadOne(T& value, const Json& json, Reading& reading) {
  // Codec::Read returns nothing, so the outcome is asked of the Reading directly afterwards,
  // before another value is read with it.
  Codec<T>::Read(value, json, reading);
  return !reading.WasOfAnotherKind();
}

// Base of codecs that have no Relink. The false flag keeps RelinkValue from naming the function
// that isn't there.
struct PlainCodec {
  static constexpr bool HOLDS_REFERENCES = false;
};

template <>
struct Codec<bool> : PlainCodec {
  static void Read(bool& value, const Json& json, Reading& reading) { ReadBool(value, json, reading); }
  static void Write(bool value, Json& json) { json = value; }
};
template <>
struct Codec<std::string> : PlainCodec {
  static void Read(std::string& value, const Json& json, Reading& reading) { ReadText(value, json, reading); }
  static void Write(const std::string& value, Json& json) { json = value; }
};
template <>
struct Codec<Json> : PlainCodec {
  static void Read(Json& value, const Json& json, Reading&) { value = json; }
  static void Write(const Json& value, Json& json) { json = value; }
};
template <std::floating_point T>
struct Codec<T> : PlainCodec {
  static void Read(T& value, const Json& json, Reading& reading) {
    // When no number can be read, the value keeps what it had. The integral codec below does the
    // same.
    if (double number; ReadNumber(number, json, reading)) value = T(number);
  }
  static void Write(T value, Json& json) { json = double(value); }
};
// bool is integral as well, but its full specialization above is preferred to this partial one.
template <std::integral T>
struct Codec<T> : PlainCodec {
  static void Read(T& value, const Json& json, Reading& reading) {
    if (std::int64_t number; ReadInteger(number, json, reading)) value = Saturated(number);
  }
  static void Write(T value, Json& json) { json = value; }

 private:
  // Clamps to the nearest end of T instead of wrapping: for an 8-bit unsigned field 300 becomes
  // 255 and -5 becomes 0. std::in_range compares by true value, so -1 doesn't pass as a huge
  // unsigned number.
  static T Saturated(std::int64_t number) {
    if (std::in_range<T>(number)) return T(number);
    return number < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
  }
};
template <class T>
  requires std::is_enum_v<T>
struct Codec<T> : PlainCodec {
  // Names are accepted for described enumerations, and an unknown one is reported and leaves the
  // value alone. A number is cast without being looked up among the entries.
  static void Read(T& value, const Json& json, Reading& reading) {
    if constexpr (DescribedEnum<T>) {
      if (json.is_string()) {
        const auto parsed = ParseEnum<T>(std::string_view(json.get_string()));
        if (parsed) value = *parsed;
        // Both branches are void: a parsed name ends the function here, so that the text doesn't
        // go on to ReadInteger.
        return parsed ? void() : reading.Expected("one of " + NamesOf(ENUM_ENTRIES<T>), json);
      }
    }
    if (std::int64_t number; ReadInteger(number, json, reading)) value = T(number);
  }
  static void Write(T value, Json& json) { json = std::int64_t(value); }
};

template <class T>
struct Codec<std::optional<T>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(std::optional<T>& value, const Json& json, Reading& reading) {
    // A set value is read in place, so a record inside is updated rather than replaced. An unset
    // one is filled through a fresh T and stays unset if the JSON is of another kind.
    if (value) return Codec<T>::Read(*value, json, reading);
    if (T fresh{}; ReadOne(fresh, json, reading)) value = std::move(fresh);
  }
  static void Write(const std::optional<T>& value, Json& json) {
    if (value)
      Codec<T>::Write(*value, json);
    else
      json = nullptr;
  }
  static void Relink(std::optional<T>& value, const Copies& copies) {
    if (value) Codec<T>::Relink(*value, copies);
  }
};

// A model that features share, or an asset by its file's name. Clones share it as well.
template <class T>
struct Codec<std::shared_ptr<T>> : PlainCodec {
  // PlainCodec is the base because relinking through a shared pointer would also redirect the
  // references of the original, which holds the same object.
  static void Read(std::shared_ptr<T>& value, const Json& json, Reading& reading) {
    if constexpr (HasOwnConversion<std::shared_ptr<T>>) {
      ReadValue(value, json, reading);
    } else if (json.is_string()) {
      // The cast isn't checked at run time: it relies on FindAsset to answer with an asset of the
      // kind asked for. A null answer clears the value.
      value = std::static_pointer_cast<T>(reading.FindAsset(json.get_string(), ASSET_KIND_OF<T>));
    } else if (auto fresh = std::make_shared<T>(); ReadOne(*fresh, json, reading)) {
      // The pointer is replaced and the old object isn't filled, so others who share that object
      // see no change. If the record is of another kind, the old pointer stays.
      value = std::move(fresh);
    }
  }
  // Without a conversion of its own, the model is written in full and not by an asset's name. Two
  // fields that share one model are therefore read back as two separate models.
  static void Write(const std::shared_ptr<T>& value, Json& json) {
    if constexpr (HasOwnConversion<std::shared_ptr<T>>)
      WriteValue(value, json);
    else if (value)
      Codec<T>::Write(*value, json);
    else
      json = nullptr;
  }
};

template <class T>
struct Codec<std::vector<T>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(std::vector<T>& value, const Json& json, Reading& reading) {
    // For a list of texts, "a" gives {"a"}. This serves anything authored as a text, such as a
    // reference's path; a lone number or record is not wrapped. An empty text falls through and is
    // reported.
    if (json.is_string() && !json.get_string().empty()) {  // one thing counts as a list of one
      T item{};
      if (!ReadOne(item, json, reading)) return;
      value.clear();
      return value.push_back(std::move(item));
    }
    if (!json.is_array()) return reading.Expected("a list in square brackets", json);
    // Cleared after the kind is checked, so a value that is no list leaves the old items in place.
    value.clear();
    value.reserve(json.get_array().size());
    for (const Json& item : json.get_array()) {
      T fresh{};
      // A null or unsuitable item still takes up a position: [1, null, 3] read as integers gives
      // 1, 0, 3.
      if (!item.is_null()) ReadOne(fresh, item, reading);  // each keeps its place
      value.push_back(std::move(fresh));
    }
  }
  static void Write(const std::vector<T>& value, Json& json) {
    auto& items = json.emplace_array();
    items.reserve(value.size());
    // Each item is appended as null first, and its codec then writes into that slot.
    for (const T& item : value) Codec<T>::Write(item, items.emplace_back(nullptr));
  }
  static void Relink(std::vector<T>& value, const Copies& copies) {
    for (T& item : value) Codec<T>::Relink(item, copies);
  }
};

template <class T, size_t N>
struct Codec<std::array<T, N>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(std::array<T, N>& value, const Json& json, Reading& reading) {
    if (!json.is_array() || json.get_array().size() != N)
      return reading.Expected("a list of " + std::to_string(N), json);
    // Elements are read in place, so one of another kind doesn't stop those after it. Unlike in a
    // vector, a null element goes to the element's codec.
    for (size_t i = 0; i < N; ++i) ReadOne(value[i], json.get_array()[i], reading);
  }
  static void Write(const std::array<T, N>& value, Json& json) {
    auto& items = json.emplace_array();
    for (const T& item : value) Codec<T>::Write(item, items.emplace_back(nullptr));
  }
  static void Relink(std::array<T, N>& value, const Copies& copies) {
    for (T& item : value) Codec<T>::Relink(item, copies);
  }
};

template <class Key, class T>
struct Codec<OrderedMap<Key, T>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(OrderedMap<Key, T>& value, const Json& json, Reading& reading) {
    if (!json.is_object()) return reading.Expected("entries in braces", json);
    value.clear();
    for (const auto& [name, item] : json.get_object()) {
      Key key{};
      // JSON keys are texts, so the name is wrapped as a JSON text and read by the key's own
      // codec. An entry whose key can't be read is skipped, the others still count.
      if (!ReadOne(key, Json(name), reading)) continue;
      // The entry is made before its item is read, so a null or unsuitable item still leaves an
      // entry under its key.
      T& entry = value[std::move(key)];
      if (!item.is_null()) ReadOne(entry, item, reading);
    }
  }
  static void Write(const OrderedMap<Key, T>& value, Json& json) {
    auto& entries = json.emplace_object();
    for (const auto& [key, item] : value) Codec<T>::Write(item, entries[KeyText(key)]);
  }
  static void Relink(OrderedMap<Key, T>& value, const Copies& copies) {
    for (auto entry = value.begin(); entry != value.end(); ++entry) Codec<T>::Relink(entry.value(), copies);
  }

 private:
  // Enumeration keys travel by name although enumeration values are written as numbers. The text
  // must be one that the key's codec can read back.
  static std::string KeyText(const Key& key) {
    if constexpr (std::is_enum_v<Key>)
      return std::string(EnumName(key));
    else if constexpr (std::is_arithmetic_v<Key>)
      return std::to_string(key);
    else
      return std::string(key);
  }
};

template <class T>
struct Codec<Ref<T>> {
  static constexpr bool HOLDS_REFERENCES = true;
  static void Read(Ref<T>& value, const Json& json, Reading& reading) {
    std::string path;
    if (!ReadText(path, json, reading)) return;
    // Handed to FindObject so that it can tell whether an object is of the wanted type. The cast
    // below turns the Object into a T, and a null answer leaves the reference empty.
    const auto fits = [](Object& object) { return dynamic_cast<T*>(&object) != nullptr; };
    value = dynamic_cast<T*>(reading.FindObject(path, fits, TypeName(typeid(T))));
  }
  // References are not written out: a tree that is written and read again has them empty. Events
  // are written as null likewise.
  static void Write(const Ref<T>&, Json& json) { json = nullptr; }
  static void Relink(Ref<T>& value, const Copies& copies) {
    if (!value) return;
    // The copies are keyed by Object, hence the conversion before the lookup. A target inside the
    // cloned tree is exchanged for its copy. One outside isn't found, and the clone goes on
    // pointing at the same object as the original.
    const auto copy = copies.find(value.template As<Object>().operator->());
    if (copy != copies.end()) value = dynamic_cast<T*>(copy->second);
  }
};

template <class... A>
struct Codec<Event<A...>> {
  static constexpr bool HOLDS_REFERENCES = true;
  static void Read(Event<A...>& value, const Json& json, Reading& reading) {
    // Cleared before reading, so unlike a vector, an event loses its authored listeners even if
    // the JSON is of another kind.
    value.Authored().clear();
    std::vector<std::string> names;
    // Going through the list codec lets a single name stand for a list of one. Names for which no
    // target is found are dropped below.
    Codec<std::vector<std::string>>::Read(names, json, reading);
    for (const std::string& name : names)
      if (AuthoredListener listener = reading.FindListener(name); listener.target)
        value.Authored().push_back(std::move(listener));
  }
  static void Write(const Event<A...>&, Json& json) { json = nullptr; }
  static void Relink(Event<A...>& value, const Copies& copies) {
    // Just the target is exchanged; what else the listener holds stays as copied.
    for (AuthoredListener& listener : value.Authored()) Codec<Ref<Object>>::Relink(listener.target, copies);
  }
};

template <class T>
void RelinkValue(void* value, const Copies& copies) {
  // Must compile for plain types too, since KIND_OF names this function for each type and
  // properties call it directly. For those it does nothing.
  if constexpr (Codec<T>::HOLDS_REFERENCES) Codec<T>::Relink(*static_cast<T*>(value), copies);
}

// One object per type across the program, so tables can keep its address. The type must be
// default-constructible and copy-assignable.
template <class T>
inline constexpr ValueKind KIND_OF{
    &typeid(T),
    [](void* value, const Json& json, Reading& reading) {
      // Null resets to an empty T, not to the initializer in the owner's class: an int field
      // declared with 5 becomes 0.
      if (json.is_null())
        *static_cast<T*>(value) = T{};
      else
        Codec<T>::Read(*static_cast<T*>(value), json, reading);
    },
    [](const void* value, Json& json) { Codec<T>::Write(*static_cast<const T*>(value), json); },
    [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
    Codec<T>::HOLDS_REFERENCES ? &RelinkValue<T> : nullptr};

template <class T>
  requires std::is_enum_v<T>
inline constexpr ValueKind NAMED_KIND_OF{
    // Only writing differs from KIND_OF. Reading already takes names as well as numbers when the
    // enumeration is described.
    KIND_OF<T>.type, KIND_OF<T>.read,
    [](const void* value, Json& json) { json = std::string(EnumName(*static_cast<const T*>(value))); },
    KIND_OF<T>.copy, nullptr};

// ---- What the macros below are made of

// The member's own name, or the one it travels by, and its marks.
struct FieldLabel {
  // An array, because a label is a template argument and those can't hold a pointer to a string
  // literal. Members must stay public for the same reason.
  char text[62]{};
  unsigned char marks = 0;

  consteval FieldLabel(const char* member, const char* wireName, int marks = 0)
      : marks((unsigned char)marks) {
    const char* name = wireName ? wireName : member;
    for (size_t i = 0; name[i]; ++i) text[i] = name[i];  // a longer name doesn't compile
  }
  // Chosen when marks follow the member directly: FIELD(Id, OMIT_UNSET) keeps the name "Id", while
  // FIELD(Id, "id", OMIT_UNSET) takes the constructor above.
  consteval FieldLabel(const char* member, int marks = 0) : FieldLabel(member, nullptr, marks) {}
};
// A property `Opacity` is authored as `opacity`.
struct PropertyLabel : FieldLabel {
  consteval PropertyLabel(const char* property) : FieldLabel(property) {
    // Only the first letter changes, so `MaxWidth` becomes `maxWidth`. Names given to FIELD and
    // METHOD keep their case.
    if (text[0] >= 'A' && text[0] <= 'Z') text[0] += 'a' - 'A';
  }
};

template <class Self, class Part>
std::ptrdiff_t BaseOffset() {
  // Not null, because casting a null pointer to a base gives null again and would hide the offset.
  // With a base 16 bytes in, 65552 - 65536 gives 16. A virtual base can't be listed this way, as
  // finding it means reading the object.
  auto* const whole = reinterpret_cast<Self*>(std::uintptr_t(1) << 16);  // only its address counts
  return reinterpret_cast<char*>(static_cast<Part*>(whole)) - reinterpret_cast<char*>(whole);
}

template <class Self, auto MEMBER, FieldLabel LABEL>
struct FieldItem {
  template <class Value>
  static FieldTable::Item Make(Value Self::* member) {
    // The offset is taken from the bits of the member pointer, which presumes that it holds a
    // plain byte offset. The build stops where its size differs.
    static_assert(sizeof member == sizeof(std::ptrdiff_t));
    const ValueKind* kind = &KIND_OF<Value>;
    // The mark works when the field itself is an enumeration. Enumerations inside an optional or a
    // vector are written as numbers despite it.
    if constexpr (std::is_enum_v<Value>)
      if (LABEL.marks & AS_NAME) kind = &NAMED_KIND_OF<Value>;
    return {.name = LABEL.text,
            .kind = kind,
            .offset = std::bit_cast<std::ptrdiff_t>(member),
            .marks = LABEL.marks};
  }
  static FieldTable::Item Make() { return Make(Own(MEMBER)); }

 private:
  // A member that was inherited is known by the class that has it.
  template <class Value, class Owner>
  static Value Self::* Own(Value Owner::* member) {
    // The implicit conversion adds the place of the base: a member at 8 in a base that starts at
    // 16 gets the offset 24 in Self.
    return member;
  }
};

template <class Self, auto GET, auto SET, PropertyLabel LABEL>
struct PropertyItem {
  using Value = std::remove_cvref_t<std::invoke_result_t<decltype(GET), const Self&>>;

  static void Read(void* owner, const Json& json, Reading& reading) {
    // Starts from the current value, so parts that the JSON leaves alone survive. The setter runs
    // even if nothing could be read, and then gets the old value back.
    Value value = (static_cast<const Self*>(owner)->*GET)();
    KIND_OF<Value>.read(&value, json, reading);
    (static_cast<Self*>(owner)->*SET)(std::move(value));
  }
  static void Write(const void* owner, Json& json) {
    // Goes by the codec directly, so an enumeration property is written as its number.
    Codec<Value>::Write((static_cast<const Self*>(owner)->*GET)(), json);
  }
  static void Copy(void* to, const void* from) {
    (static_cast<Self*>(to)->*SET)((static_cast<const Self*>(from)->*GET)());
  }
  static void Relink(void* owner, const Copies& copies) {
    // The getter may return a copy, so references are exchanged in a local value and handed back
    // through the setter, whose side effects run again on the clone.
    Value value = (static_cast<const Self*>(owner)->*GET)();
    RelinkValue<Value>(&value, copies);
    (static_cast<Self*>(owner)->*SET)(std::move(value));
  }
  // Assigns, so the caller must supply an already constructed Value; `type` in the kind tells
  // which.
  static void Get(void* value, const void* owner) {
    *static_cast<Value*>(value) = (static_cast<const Self*>(owner)->*GET)();
  }
  static void Set(void* owner, const void* value) {
    (static_cast<Self*>(owner)->*SET)(*static_cast<const Value*>(value));
  }
  // Each property has a kind of its own, since the functions are tied to its getter and setter.
  // Compare `type`, not the kind's address, to learn the type of the value.
  static constexpr ValueKind KIND{
      &typeid(Value), &Read, &Write, &Copy, Codec<Value>::HOLDS_REFERENCES ? &Relink : nullptr, &Get, &Set};

  // The offset stays 0: the functions expect a pointer to the Self part of the owner, and a
  // listing through BASE supplies where that part begins.
  static FieldTable::Item Make() { return {.name = LABEL.text, .kind = &KIND}; }
};

void ReadArgument(const Argument& argument, bool& value);
void ReadArgument(const Argument& argument, double& value);
void ReadArgument(const Argument& argument, std::string& value);
template <class T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
void ReadArgument(const Argument& argument, T& value) {
  double number = 0;
  // Picks the plain double overload above, not this template again. Going through double cuts
  // fractions, so 2.9 becomes 2 for an int, and whole numbers beyond 2^53 may lose their last
  // digits.
  ReadArgument(argument, number);
  value = T(number);
}

template <class Self, auto METHOD_POINTER, FieldLabel LABEL>
struct MethodItem {
  // Takes methods without parameters and ignores the argument, so a listener may be called with
  // one it has no use for. Const methods match neither overload and don't compile.
  template <class Result, class Owner>
  static void Call(Self& self, Result (Owner::*method)(), const Argument&) {
    (void)(self.*method)();
  }
  template <class Result, class Owner, class A>
  static void Call(Self& self, Result (Owner::*method)(A), const Argument& argument) {
    // Reference and const are stripped, so a method that takes `const std::string&` is given a
    // local std::string.
    std::remove_cvref_t<A> value{};
    ReadArgument(argument, value);
    (void)(self.*method)(std::move(value));
  }
  static FieldTable::Item Make() {
    // The cast finds the Self part by itself, so no offset is needed. An object of another class
    // makes it throw std::bad_cast.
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
  // Built once, at the first call, and kept until the program ends.
  static const FieldTable table(typeid(Self), {Items::Make()...});
  return table;
}
}  // namespace Engine

// __VA_OPT__ adds the comma only if a name or marks follow. Self is the alias that the surrounding
// table macro sets up.
#define FIELD(member, ...) \
  ::Engine::FieldItem<Self, &Self::member, ::Engine::FieldLabel(#member __VA_OPT__(, ) __VA_ARGS__)>
// Through GetOpacity() and SetOpacity(), as the authored field `opacity`.
#define PROPERTY(name) ::Engine::PropertyItem<Self, &Self::Get##name, &Self::Set##name, #name>
// Through IsEnabled() and SetEnabled(), as the authored field `enabled`.
#define FLAG(name) ::Engine::PropertyItem<Self, &Self::Is##name, &Self::Set##name, #name>
// Content uses the C++ name, so renaming the method breaks what refers to it. An overloaded method
// can't be listed, because its address alone doesn't say which one is meant.
#define METHOD(member) ::Engine::MethodItem<Self, &Self::member, #member>
// Variadic so that a base with commas in its template arguments arrives whole.
#define BASE(...) ::Engine::BaseItem<Self, __VA_ARGS__>

// Two steps, so that __COUNTER__ is expanded before the names are joined. Pasted directly, each
// table's namespace would be called Table__COUNTER__.
#define ENGINE_JOIN2(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
// Private members may be listed: an explicit instantiation is exempt from access checks.
#define ENGINE_TABLE(TypeNamed, registration, ...)                               \
  namespace ENGINE_JOIN(Table, __COUNTER__) {                                    \
  using Self = TypeNamed;                                                        \
  template <class... Items>                                                      \
  struct List {                                                                  \
    static const ::Engine::FieldTable& Table() {                                 \
      static const ::Engine::FieldTable table(typeid(Self), {Items::Make()...}); \
      return table;                                                              \
    }                                                                            \
    static inline const bool listed = (registration, true);                      \
  };                                                                             \
  template struct List<__VA_ARGS__>;                                             \
  }
// In a class template, which has no .cpp: lists the fields of each class that is made from it.
#define TEMPLATE_FIELDS(Type, ...)                                            \
  static const ::Engine::FieldTable& ListedFields(std::type_identity<Type>) { \
    using Self = Type;                                                        \
    return ::Engine::ListFields<Self, __VA_ARGS__>();                         \
  }
// Belongs at namespace scope, since it opens a namespace. The explicit instantiation makes
// `listed` run the registration during static initialization; it passes the Table function on and
// builds no table itself.
#define RECORD(Type, ...) \
  ENGINE_TABLE(Type, ::Engine::FieldTable::Register(typeid(Self), &Table), __VA_ARGS__)
