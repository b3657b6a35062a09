// Records as JSON and as forms. A record lists its fields once, in its .cpp (see FieldList.h).
#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/records/Json.h"

namespace Engine {
class FieldTable;

// The table of a type. A type without one is a mistake of ours, and ends the program with a message.
const FieldTable& FindTable(const std::type_info& type);
template <class T>
const FieldTable& TableOf() {
  // A class template lists its fields itself. The argument keeps a derived class from taking its base's list.
  if constexpr (requires { T::ListedFields(std::type_identity<T>()); })
    return T::ListedFields(std::type_identity<T>());
  static const FieldTable& table = FindTable(typeid(T));
  return table;
}

bool ReadRecord(const FieldTable& table, void* record, std::string_view text);
bool ReadRecord(const FieldTable& table, void* record, const Json& json);
std::string WriteRecord(const FieldTable& table, const void* record);
std::string WriteRecordForm(const FieldTable& table, const void* record);
std::vector<std::string> RecordFieldNames(const FieldTable& table);
void CopyRecord(const FieldTable& fromTable, const void* from, const FieldTable& toTable, void* to);

// Empty when the text is no JSON object. Fields without a key keep their initial value, null clears them, and
// data of the wrong kind count as missing. May run on the worker pool.
template <class T>
std::optional<T> ReadJson(std::string_view text) {
  std::optional<T> record(std::in_place);
  if (!ReadRecord(TableOf<T>(), &*record, text)) record.reset();
  return record;
}
template <class T, std::same_as<Json> Value>  // a text is never taken for a value
std::optional<T> ReadJson(const Value& json) {
  std::optional<T> record(std::in_place);
  if (!ReadRecord(TableOf<T>(), &*record, json)) record.reset();
  return record;
}

template <class T>
std::string WriteJson(const T& record) {
  return WriteRecord(TableOf<T>(), &record);
}

// Writes a form's body in declared order. Unset fields are left out.
template <class T>
std::string WriteForm(const T& record) {
  return WriteRecordForm(TableOf<T>(), &record);
}

// The names by which the fields travel: the record's own,
// then each base's, without those marked UNSELECTABLE.
template <class T>
std::vector<std::string> FieldNames() {
  return RecordFieldNames(TableOf<T>());
}

// Copies all fields that both records have by the same name and type.
template <class From, class To>
void CopyFields(const From& from, To& to) {
  CopyRecord(TableOf<From>(), &from, TableOf<To>(), &to);
}

// What it takes to read a record from a file of its own.
struct AssetKind {
  const std::type_info* type;
  const FieldTable& (*table)();
  std::shared_ptr<void> (*make)();
  void (*loaded)(void* record);
};
template <class T>
inline constexpr AssetKind ASSET_KIND_OF{&typeid(T), &TableOf<T>,
                                         []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
                                         [](void* record) {
                                           if constexpr (requires(T& asset) { asset.OnLoaded(); })
                                             static_cast<T*>(record)->OnLoaded();
                                         }};

// Reads any JSON text. Nothing when the text is no JSON, or nested deeper than anybody writes.
std::optional<Json> ParseJson(std::string_view text);
std::optional<Json> ParseJson(std::string_view text, boost::json::storage_ptr storage);

// Does what makes values of JSON, as all of the above do. False when it was broken off, since foreign JSON
// would have become too much: each "{}" in a list may take a thousand bytes.
bool ReadWithinBounds(const std::function<void()>& read);
}  // namespace Engine
