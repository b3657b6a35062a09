// Codec: how the values of each type are read, written and led into a clone.
#pragma once
#include <algorithm>
#include <array>
#include <functional>
#include <memory>

#include "engine/base/OrderedMap.h"
#include "engine/base/TypeName.h"
#include "engine/base/records/Enum.h"
#include "engine/base/records/FieldTable.h"
#include "engine/base/records/ValueJson.h"

namespace Engine {
// True for a type with a matching ReadValue. That function must be declared wherever the type's
// codec is used, since the answer has to be the same throughout the program.
template <class T>
concept HasOwnConversion =
    requires(T& value, const Json& json, Reading& reading) { ReadValue(value, json, reading); };

// The readers that the codecs below share. When one returns false, the value is as it was before.
bool ReadNumber(double& value, const Json& json, Reading& reading);
bool ReadInteger(std::int64_t& value, const Json& json, Reading& reading);
bool ReadBool(bool& value, const Json& json, Reading& reading);
bool ReadText(std::string& value, const Json& json, Reading& reading);
// False when the JSON is no path. What it leads to may still be nothing.
bool ReadReference(Object*& value, const Json& json, Reading& reading, bool (*fits)(Object&),
                   const std::type_info& type);
// Null for what isn't in the copied tree.
Object* FindCopy(const Ref<Object>& original, const Copies& copies);
// Writes numbers as people do: JSON's own way for 1.5 is 1.5E0.
std::string PlainText(const Json& json);
std::string NamesOf(std::span<const EnumEntry> entries);

// How a type is read, written and relinked. If a type has functions of its own beside it (ReadValue,
// WriteValue), they come first. A record's table comes last.
template <class T>
struct Codec {
  // Types with their own ReadValue are taken to hold no references, so Relink isn't called for
  // them through RelinkValue. For a record, its table does the relinking.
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

// False when the value is of another kind. It then counts as missing.
template <class T>
bool ReadOne(T& value, const Json& json, Reading& reading) {
  // Read returns nothing, so the Reading is asked right afterwards, before another read can change
  // the answer.
  Codec<T>::Read(value, json, reading);
  return !reading.WasOfAnotherKind();
}

// The base of codecs without references. They need no Relink, as RelinkValue leaves out the call
// when the constant is false.
struct PlainCodec {
  static constexpr bool HOLDS_REFERENCES = false;
};

template <>
struct Codec<bool> : PlainCodec {
  // The result may be ignored, since a failed read keeps the old value.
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
    // The number has no value until ReadNumber succeeds, so it is used only then.
    if (double number; ReadNumber(number, json, reading)) value = T(number);
  }
  static void Write(T value, Json& json) { json = double(value); }
};
template <std::integral T>
struct Codec<T> : PlainCodec {
  static void Read(T& value, const Json& json, Reading& reading) {
    // Every integer type is read as 64 bits first and narrowed afterwards, so that large numbers
    // stop at an end rather than wrap round.
    if (std::int64_t number; ReadInteger(number, json, reading)) value = Saturated(number);
  }
  static void Write(T value, Json& json) { json = value; }

 private:
  // Numbers that don't fit stop at the type's ends. An int stops where two of them can still be added.
  static T Saturated(std::int64_t number) {
    if constexpr (std::is_same_v<T, int>) return int(std::clamp<std::int64_t>(number, -MOST, MOST));
    // A std::uint8_t gets 255 from 300, and 0 from -5.
    if (std::in_range<T>(number)) return T(number);
    return number < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
  }
  // 3'000'000'000 is read as 1'000'000'000. Two of these make 2'000'000'000, which still fits into
  // 32 bits.
  static constexpr std::int64_t MOST = 1'000'000'000;
};
template <class T>
  requires std::is_enum_v<T>
struct Codec<T> : PlainCodec {
  static void Read(T& value, const Json& json, Reading& reading) {
    if constexpr (DescribedEnum<T>) {
      // For a described enum a text must be one of its names, otherwise the value stays and the
      // names are reported. An enum without a description sends its texts on to ReadInteger.
      if (json.is_string()) {
        const auto parsed = ParseEnum<T>(std::string_view(json.get_string()));
        if (parsed) value = *parsed;
        return parsed ? void() : reading.Expected("one of " + NamesOf(ENUM_ENTRIES<T>), json);
      }
    }
    // The number isn't compared with the entries, so a value without a name can come in this way.
    if (std::int64_t number; ReadInteger(number, json, reading)) value = T(number);
  }
  // Writes the number. NAMED_KIND_OF is the variant that writes the name.
  static void Write(T value, Json& json) { json = std::int64_t(value); }
};

template <class T>
struct Codec<std::optional<T>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(std::optional<T>& value, const Json& json, Reading& reading) {
    // A value that is there already is read into. Otherwise a fresh one is filled, and is kept
    // only if the JSON was of the right kind, so a mistake leaves the optional empty.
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

// Reads a model that features share, or an asset by its file's name. Clones share it as well.
template <class T>
struct Codec<std::shared_ptr<T>> : PlainCodec {
  static void Read(std::shared_ptr<T>& value, const Json& json, Reading& reading) {
    if constexpr (HasOwnConversion<std::shared_ptr<T>>) {
      ReadValue(value, json, reading);
    } else if (json.is_string()) {
      // The cast checks nothing at run time. It relies on FindAsset returning only assets of the
      // kind asked for.
      value = std::static_pointer_cast<T>(reading.FindAsset(json.get_string(), ASSET_KIND_OF<T>));
    } else if (auto fresh = std::make_shared<T>(); ReadOne(*fresh, json, reading)) {
      value = std::move(fresh);
    }
  }
  // Writes the content, not the sharing: two holders of one model write it twice.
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
    if (json.is_string() && !json.get_string().empty()) {  // one thing counts as a list of one
      // The text is read into a list of its own first, so the old list survives when the item
      // can't be read. An empty text gets no such treatment and is reported as no list.
      std::vector<T> one(1);
      if (ReadItem(one, 0, json, reading)) value = std::move(one);
      return;
    }
    if (!json.is_array()) return reading.Expected("a list in square brackets", json);
    const auto& items = json.get_array();
    value = std::vector<T>(items.size());  // as long as it gets: growing takes much code for each type
    // The old items are gone by now, and a null leaves the default in its place: [1, null, 3]
    // gives 1, 0, 3 for a list of int.
    for (size_t i = 0; i < items.size(); ++i)
      if (!items[i].is_null()) ReadItem(value, i, items[i], reading);  // each keeps its place
  }
  static void Write(const std::vector<T>& value, Json& json) {
    auto& items = json.emplace_array();
    items.reserve(value.size());
    // The null is only a place in the array, which the item's codec then writes over.
    for (const T& item : value) Codec<T>::Write(item, items.emplace_back(nullptr));
  }
  static void Relink(std::vector<T>& value, const Copies& copies) {
    // This wouldn't compile for a list of bool, but it isn't needed there, as HOLDS_REFERENCES is
    // false.
    for (T& item : value) Codec<T>::Relink(item, copies);
  }

 private:
  static bool ReadItem(std::vector<T>& value, size_t i, const Json& json, Reading& reading) {
    if constexpr (std::is_same_v<T, bool>) {  // such a list has no references to its items
      bool item = false;
      const bool isRead = ReadOne(item, json, reading);
      // A flag that can't be read is stored as false.
      value[i] = item;
      return isRead;
    } else {
      return ReadOne(value[i], json, reading);
    }
  }
};

template <class T, size_t N>
struct Codec<std::array<T, N>> {
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(std::array<T, N>& value, const Json& json, Reading& reading) {
    // The length must match exactly, or the whole array stays as it was.
    if (!json.is_array() || json.get_array().size() != N)
      return reading.Expected("a list of " + std::to_string(N), json);
    // Items are read in place, and one of the wrong kind doesn't stop those after it. Unlike in a
    // vector, a null is passed on to the item's codec.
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
  // Only the values count. Keys are never relinked.
  static constexpr bool HOLDS_REFERENCES = Codec<T>::HOLDS_REFERENCES;
  static void Read(OrderedMap<Key, T>& value, const Json& json, Reading& reading) {
    if (!json.is_object()) return reading.Expected("entries in braces", json);
    // The JSON replaces the entries and isn't merged into them. This comes after the check, so
    // JSON of another kind leaves the map alone.
    value.clear();
    for (const auto& [name, item] : json.get_object()) {
      Key key{};
      // The key goes through its own codec as a text, so "7" serves as an int key and a name as an
      // enum key. An entry whose key can't be read is left out.
      if (!ReadOne(key, Json(name), reading)) continue;
      // Different texts can give the same key, such as "1" and "1.0" for int. The later one is
      // then read into the entry of the earlier.
      T& entry = value[std::move(key)];
      // With null, the key still gets an entry.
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
  // Gives a text that the key's codec can read again: the name of an enum entry, digits for a
  // number, and "1" or "0" for a bool.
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
    // Without captures the lambda turns into the plain function pointer that ReadReference takes,
    // so that function needs no template.
    const auto fits = [](Object& object) { return dynamic_cast<T*>(&object) != nullptr; };
    // A path that leads to nothing sets the reference to null, whereas JSON that is no path leaves
    // it as it was.
    if (Object * found; ReadReference(found, json, reading, fits, typeid(T))) value = dynamic_cast<T*>(found);
  }
  // The path isn't kept in a Ref, so null is written in its place.
  static void Write(const Ref<T>&, Json& json) { json = nullptr; }
  static void Relink(Ref<T>& value, const Copies& copies) {
    // Only references into the copied tree move to the clone. Those that lead outside it go on
    // pointing to the same object as before.
    if (Object* copy = FindCopy(value.template As<Object>(), copies)) value = dynamic_cast<T*>(copy);
  }
};

template <class... A>
struct Codec<Event<A...>> {
  static constexpr bool HOLDS_REFERENCES = true;
  static void Read(Event<A...>& value, const Json& json, Reading& reading) {
    // Goes first, so the former authored listeners are dropped even when the JSON then turns out
    // to be no list.
    value.Authored().clear();
    std::vector<std::string> names;
    // Through the list's codec, a single name works without brackets too.
    Codec<std::vector<std::string>>::Read(names, json, reading);
    // A name that yields no target is left out, and the others keep their order.
    for (const std::string& name : names)
      if (AuthoredListener listener = reading.FindListener(name); listener.target)
        value.Authored().push_back(std::move(listener));
  }
  static void Write(const Event<A...>&, Json& json) { json = nullptr; }
  static void Relink(Event<A...>& value, const Copies& copies) {
    // The listeners were copied along with the event and still point at the original's objects.
    // Each target inside the copied tree is led to its copy.
    for (AuthoredListener& listener : value.Authored()) Codec<Ref<Object>>::Relink(listener.target, copies);
  }
};

// The pointer must lead to a T, as the cast can't check it. The same holds for the functions in
// KIND_OF.
template <class T>
void RelinkValue(void* value, const Copies& copies) {
  if constexpr (Codec<T>::HOLDS_REFERENCES) Codec<T>::Relink(*static_cast<T*>(value), copies);
}

// Offers the codec of a type as plain function pointers, so that code which knows only a ValueKind
// can read, write, copy and relink the value. The entries must stand in the order of ValueKind's
// members.
template <class T>
inline constexpr ValueKind KIND_OF{
    &typeid(T),
    [](void* value, const Json& json, Reading& reading) {
      // Null resets the value to its default here, before a codec sees it. Codecs that call each
      // other directly don't pass through this test.
      if (json.is_null())
        *static_cast<T*>(value) = T{};
      else
        Codec<T>::Read(*static_cast<T*>(value), json, reading);
    },
    [](const void* value, Json& json) { Codec<T>::Write(*static_cast<const T*>(value), json); },
    [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
    Codec<T>::HOLDS_REFERENCES ? &RelinkValue<T> : nullptr};

// Like KIND_OF, but writes an enum by name. Reading is the same, since the enum's codec takes
// names and numbers alike.
template <class T>
  requires std::is_enum_v<T>
inline constexpr ValueKind NAMED_KIND_OF{
    KIND_OF<T>.type, KIND_OF<T>.read,
    [](const void* value, Json& json) { json = std::string(EnumName(*static_cast<const T*>(value))); },
    KIND_OF<T>.copy, nullptr};
}  // namespace Engine
