/*
 * Maps each registered class to the function that makes its field table, and reads, writes, copies
 * and relinks objects through such tables. A table flattens its own items and those of its bases
 * into one list, so later calls need no walk up the bases. A class must be registered before
 * FindTable is asked for it, or the program aborts.
 */
#include <charconv>
#include <cstdlib>
#include <fmt/format.h>

#include "engine/base/records/Codec.h"
#include "engine/base/text/Text.h"

namespace Engine {
// Lists register while static variables are set up, in no fixed order across files, so the map is
// made at its first use.
static std::map<std::type_index, const FieldTable& (*)()>& Registered() {
  static std::map<std::type_index, const FieldTable& (*)()> tables;
  return tables;
}

void FieldTable::Register(std::type_index type, const FieldTable& (*table)()) {
  Registered()[type] = table;
}

const FieldTable& FindTable(const std::type_info& type) {
  const auto found = Registered().find(type);
  if (found != Registered().end()) return found->second();
  Log(LogLevel::Error,
      TypeName(type) + " lists no fields. Add RECORD(" + TypeName(type) + ", …) to its .cpp");
  std::abort();
}

FieldTable::FieldTable(const std::type_info& type, std::initializer_list<Item> items) : type(&type) {
  for (const Item& item : items) {
    if (item.kind) fields.push_back({item.name, item.kind, item.offset, item.marks});
    if (item.call) methods.push_back({item.name, item.call});
  }
  // A second pass puts base entries after all own ones, which lets the searches by name meet the
  // own entry first.
  for (const Item& item : items) {
    if (!item.base) continue;
    const FieldTable& base = item.base();
    for (Field field : base.fields) {
      // Offsets become relative to the whole object: a field at 8 in a base that lies at 16 is
      // reached at 24.
      field.offset += item.offset;
      fields.push_back(field);
    }
    methods.insert(methods.end(), base.methods.begin(), base.methods.end());
  }
  for (size_t i = 0; i < fields.size(); ++i) byName.emplace(fields[i].name, i);  // its own hides a base's
}

const Field* FieldTable::Find(std::string_view name) const {
  const auto found = byName.find(name);
  return found == byName.end() ? nullptr : &fields[found->second];
}

const NamedMethod* FieldTable::FindMethod(std::string_view name) const {
  const auto found = std::ranges::find(methods, name, &NamedMethod::name);
  return found == methods.end() ? nullptr : &*found;
}

void FieldTable::Read(void* owner, const boost::json::object& json, Reading& reading) const {
  size_t next = 0;  // senders mostly keep the declared order
  for (const auto& [key, value] : json) {
    const std::string_view name(key);
    const Field* field = next < fields.size() && fields[next].name == name ? &fields[next] : Find(name);
    reading.Enter(name);
    if (field) {
      // After a key out of order the guess goes on behind the field found: with fields a, b, c,
      // the key c sets it to 3. An unknown key leaves it alone.
      next = size_t(field - fields.data()) + 1;
      field->kind->read(field->In(owner), value, reading);
    } else if (reading.IsHeard()) {
      reading.Report(TypeName(*type) + " has no such field");
    }
    reading.WasOfAnotherKind();  // that is the field's alone: this record is one
    reading.Leave();
  }
}

void FieldTable::Write(const void* owner, Json& json) const {
  auto& object = json.emplace_object();
  object.reserve(fields.size());
  for (const Field& field : fields) {
    Json value;
    field.kind->write(field.In(owner), value);
    if (value.is_null() && field.marks & OMIT_UNSET) continue;
    object.emplace(field.name, std::move(value));
  }
}

void FieldTable::Copy(void* to, const void* from, const Copies& copies) const {
  for (const Field& field : fields) field.kind->copy(field.In(to), field.In(from));
  // Relinking waits until every field is copied, as it works on the values now in the copy.
  Relink(to, copies);
}

void FieldTable::Relink(void* owner, const Copies& copies) const {
  for (const Field& field : fields)
    if (field.kind->relink) field.kind->relink(field.In(owner), copies);
}
}  // namespace Engine
