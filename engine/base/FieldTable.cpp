/*
 * Moves records between memory, JSON and form text by means of tables that give each field's name,
 * offset, kind and marks. A type's table is looked up in a registry of functions, so its type must
 * be registered first. The tables walk the fields, and the function pointers of each field's kind
 * do the reading, writing and copying. A Reading goes along when JSON is read and takes the
 * complaints about names and values. The functions at the end accept the several ways in which
 * senders write numbers, booleans and texts.
 */
#include "engine/base/FieldTable.h"

#include <charconv>
#include <cstdlib>
#include <fmt/format.h>

#include "engine/base/Text.h"

namespace Engine {
// Made on the first call, so that a registration during static initialization finds it ready,
// whatever the order of the source files.
static std::map<std::type_index, const FieldTable& (*)()>& Registered() {
  static std::map<std::type_index, const FieldTable& (*)()> tables;
  return tables;
}

// Stores only the function, so the table itself isn't asked for until FindTable needs it. A second
// registration of a type replaces the first.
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

// An item can bring a field, a method or a base. Own entries go in first and those of the bases
// after them, an order on which the lookups by name depend.
FieldTable::FieldTable(const std::type_info& type, std::initializer_list<Item> items) : type(&type) {
  for (const Item& item : items) {
    if (item.kind) fields.push_back({item.name, item.kind, item.offset, item.marks});
    if (item.call) methods.push_back({item.name, item.call});
  }
  for (const Item& item : items) {
    if (!item.base) continue;
    const FieldTable& base = item.base();
    for (Field field : base.fields) {
      // A base's offsets count from the start of the base: a field at 8 in a base at 16 is at 24
      // here.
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
  // The first match wins, so a type's own method hides one of its base.
  const auto found = std::ranges::find(methods, name, &NamedMethod::name);
  return found == methods.end() ? nullptr : &*found;
}

// The offset is in bytes, and nothing checks the type: `owner` must point to the very type that
// the table describes.
static void* ValueIn(void* owner, const Field& field) {
  return static_cast<char*>(owner) + field.offset;
}
static const void* ValueIn(const void* owner, const Field& field) {
  return static_cast<const char*>(owner) + field.offset;
}

// Fields that the JSON doesn't mention keep the values they had.
void FieldTable::Read(void* owner, const boost::json::object& json, Reading& reading) const {
  size_t next = 0;  // senders mostly keep the declared order
  for (const auto& [key, value] : json) {
    const std::string_view name(key);
    // Tries the field after the last one found before it searches by name. With fields A, B, C and
    // keys B, C, only B needs the search.
    const Field* field = next < fields.size() && fields[next].name == name ? &fields[next] : Find(name);
    reading.Enter(name);
    if (field) {
      next = size_t(field - fields.data()) + 1;
      field->kind->read(ValueIn(owner, *field), value, reading);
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
    field.kind->write(ValueIn(owner, field), value);
    // Null is left out only for fields marked OMIT_UNSET; the others are written as null.
    if (value.is_null() && field.marks & OMIT_UNSET) continue;
    // Emplace keeps a key that is already there, so a type's own field wins over a base's of the
    // same name, as in Find.
    object.emplace(field.name, std::move(value));
  }
}

// One offset serves both sides, so both must be of this table's type. CopyRecord is for records of
// two types.
void FieldTable::Copy(void* to, const void* from, const Copies& copies) const {
  for (const Field& field : fields) field.kind->copy(ValueIn(to, field), ValueIn(from, field));
  Relink(to, copies);
}

void FieldTable::Relink(void* owner, const Copies& copies) const {
  for (const Field& field : fields)
    if (field.kind->relink) field.kind->relink(ValueIn(owner, field), copies);
}

// ---- Records

static std::optional<Json> Parse(std::string_view text, boost::json::storage_ptr storage) {
  boost::json::error_code error;
  // Nesting deeper than 64 counts as an error, which also bounds the recursion of those who read
  // the result. Malformed text sets `error` instead of throwing.
  Json json = boost::json::parse(text, error, std::move(storage), {.max_depth = 64});
  if (error) return std::nullopt;
  return json;
}

std::optional<Json> ParseJson(std::string_view text) {
  return Parse(text, {});
}

bool ReadRecord(const FieldTable& table, void* record, std::string_view text) {
  // All of it goes at once, when the record has taken what it wants.
  const std::optional<Json> json =
      Parse(text, boost::json::make_shared_resource<boost::json::monotonic_resource>());
  return json && ReadRecord(table, record, *json);
}

// True means only that the JSON was an object. Fields that didn't fit or weren't known don't
// change the answer.
bool ReadRecord(const FieldTable& table, void* record, const Json& json) {
  if (!json.is_object()) return false;
  Reading reading;
  table.Read(record, json.get_object(), reading);
  return true;
}

std::string WriteRecord(const FieldTable& table, const void* record) {
  Json json;
  table.Write(record, json);
  return boost::json::serialize(json);
}

// As people write it: JSON's own way for 1.5 is 1.5E0.
static std::string PlainText(double number) {
  return fmt::format("{}", number);
}
// Strings go without quotes. Whatever is neither a string nor a double, lists and objects
// included, stays as JSON writes it.
static std::string PlainText(const Json& json) {
  if (json.is_string()) return std::string(json.get_string());
  return json.is_double() ? PlainText(json.get_double()) : boost::json::serialize(json);
}

// Makes texts like "id=7&size=1.5". Unlike in Write, null fields are left out whatever their
// marks.
std::string WriteRecordForm(const FieldTable& table, const void* record) {
  std::string form;
  for (const Field& field : table.Fields()) {
    Json value;
    field.kind->write(ValueIn(record, field), value);
    if (value.is_null()) continue;
    if (!form.empty()) form += '&';
    form += EscapeForm(field.name);
    form += '=';
    form += EscapeForm(PlainText(value));
  }
  return form;
}

std::vector<std::string> RecordFieldNames(const FieldTable& table) {
  std::vector<std::string> names;
  for (const Field& field : table.Fields())
    if (!(field.marks & UNSELECTABLE)) names.emplace_back(field.name);
  return names;
}

void CopyRecord(const FieldTable& fromTable, const void* from, const FieldTable& toTable, void* to) {
  for (const Field& field : fromTable.Fields()) {
    const Field* same = toTable.Find(field.name);
    // The same copy function is the sign that both fields hold the same kind of value. A field
    // that differs in it is skipped, since copying would misread its memory. Nothing is relinked
    // here.
    if (same && same->kind->copy == field.kind->copy)
      field.kind->copy(ValueIn(to, *same), ValueIn(from, field));
  }
}

// ---- Values that senders write in several ways

void Reading::Expected(std::string_view what, const Json& found) {
  // Set before the question whether anybody hears, so that the mismatch is known even when no
  // message is made.
  isOfAnotherKind = true;
  if (!IsHeard()) return;
  std::string text = boost::json::serialize(found);
  if (text.size() > 40) text = text.substr(0, 40) + "…";
  Report("expected " + std::string(what) + ", found " + text);
}

// Gives back the value itself unless it is a string, which is looked up as a name in the theme.
// Null means that the name is unknown and has been reported. The result may point to the argument,
// so it must not outlive it.
const Json* Reading::Named(std::string_view kind, const Json& value) {
  if (!value.is_string()) return &value;
  const std::string_view name(value.get_string());
  // An empty name would get all entries of the kind, as ExpectedName uses it, so it never reaches
  // the lookup.
  const Json* found = name.empty() ? nullptr : FindInTheme(kind, name);
  if (!found) ExpectedName(kind, value);
  return found;
}

void Reading::ExpectedName(std::string_view kind, const Json& found, std::string_view orElse) {
  std::string what(orElse);
  if (const Json* all = FindInTheme(kind, ""); all && all->is_object())
    for (const auto& entry : all->get_object())
      what += (what.empty() ? "one of " : ", ") + std::string(entry.key());
  Expected(what.empty() ? kind : what, found);
}

// Unless a derived Reading knows better, no listener is found. The result has no target, and a
// raise passes over it.
AuthoredListener Reading::FindListener(std::string_view) {
  return {};
}

static std::optional<double> ParseNumber(std::string_view text) {
  double number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be one finite number: "12px", " 12", "+5" and "inf" are all refused.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
  return number;
}

// Takes numbers, booleans as 0 or 1, numbers written as text, and names of numbers in the theme,
// in that order. On false, `value` is untouched and the Reading has been told.
bool ReadNumber(double& value, const Json& json, Reading& reading) {
  if (json.is_double()) {
    value = json.get_double();
  } else if (json.is_int64()) {
    value = double(json.get_int64());
  } else if (json.is_uint64()) {
    value = double(json.get_uint64());
  } else if (json.is_bool()) {
    value = json.get_bool();
  } else if (json.is_string()) {
    const std::string_view text(json.get_string());
    if (const auto number = ParseNumber(text)) {
      value = *number;
      return true;
    }
    const Json* named = text.empty() ? nullptr : reading.FindInTheme("number", text);
    if (!named || !named->is_number()) return reading.ExpectedName("number", json, "a number"), false;
    value = named->to_number<double>();
  } else {
    return reading.Expected("a number", json), false;
  }
  return true;
}

bool ReadInteger(std::int64_t& value, const Json& json, Reading& reading) {
  // Taken directly, as a detour by way of double is exact only up to 2^53. All other forms take
  // that detour.
  if (json.is_int64()) {
    value = json.get_int64();
    return true;
  }
  double number;
  if (!ReadNumber(number, json, reading)) return false;
  static constexpr double LIMIT = 9223372036854775808.0;
  // LIMIT is 2^63, and a cast from there on would be undefined, so such numbers stop at the ends
  // of the range. The rest lose their fraction: 2.9 becomes 2, and -2.9 becomes -2.
  value = number >= LIMIT    ? std::numeric_limits<std::int64_t>::max()
          : number <= -LIMIT ? std::numeric_limits<std::int64_t>::min()
                             : std::int64_t(number);
  return true;
}

bool ReadBool(bool& value, const Json& json, Reading& reading) {
  if (json.is_bool()) {
    value = json.get_bool();
    return true;
  }
  if (json.is_string()) {
    const std::string_view text(json.get_string());
    const bool isTrue = text == "true" || text == "True", isFalse = text == "false" || text == "False";
    if (isTrue || isFalse) {
      value = isTrue;
      return true;
    }
  }
  // What isn't one of the four words is read as a number, so "0" is false and 2 is true.
  double number;
  if (!ReadNumber(number, json, reading)) return false;
  value = number != 0;
  return true;
}

// Numbers and booleans are taken as their text, 1.5 as "1.5". Null, lists and objects are refused
// and leave `value` alone.
bool ReadText(std::string& value, const Json& json, Reading& reading) {
  if (!json.is_string() && !json.is_number() && !json.is_bool())
    return reading.Expected("a text", json), false;
  value = PlainText(json);
  return true;
}

std::string NamesOf(std::span<const EnumEntry> entries) {
  std::string names;
  for (const EnumEntry& entry : entries) names += (names.empty() ? "" : ", ") + std::string(entry.Name);
  return names;
}

// An argument holds one kind at most, so at most one of these lines acts. Without an argument,
// `value` stays as the caller set it; the same goes for the two overloads below.
void ReadArgument(const Argument& argument, bool& value) {
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag;
  if (const auto* number = std::get_if<double>(&argument)) value = *number != 0;
  if (const auto* text = std::get_if<std::string>(&argument))
    value = *text == "true" || ParseNumber(*text).value_or(0) != 0;
}
void ReadArgument(const Argument& argument, double& value) {
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag;
  if (const auto* number = std::get_if<double>(&argument)) value = *number;
  // Text that is no number counts as 0 here, without a message.
  if (const auto* text = std::get_if<std::string>(&argument)) value = ParseNumber(*text).value_or(0);
}
void ReadArgument(const Argument& argument, std::string& value) {
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag ? "true" : "false";
  if (const auto* number = std::get_if<double>(&argument)) value = PlainText(*number);
  if (const auto* text = std::get_if<std::string>(&argument)) value = *text;
}
}  // namespace Engine
