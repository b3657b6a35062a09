/*
 * Moves records between objects, JSON and forms by walking a FieldTable, so that nothing here
 * knows a record's type. Text is parsed first and then takes the same way as JSON that is already
 * parsed. Both steps run inside ReadWithinBounds, which turns a lack of memory into an ordinary
 * failure.
 */
#include "engine/base/records/Record.h"

#include "engine/base/Allowance.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/Text.h"

namespace Engine {
bool ReadWithinBounds(const std::function<void()>& read) {
  static constexpr std::uint64_t MOST = 128 << 20;
  // Must live as long as read() runs. Only bad_alloc is caught below; other exceptions pass
  // through.
  const Allowance allowance(MOST);
  try {
    read();
    return true;
  } catch (const std::bad_alloc&) {
    return false;
  }
}

std::optional<Json> ParseJson(std::string_view text, boost::json::storage_ptr storage) {
  std::optional<Json> json;
  boost::json::error_code error;
  // Moves the storage away, so it may run only once.
  const auto parse = [&] { json = boost::json::parse(text, error, std::move(storage), {.max_depth = 64}); };
  return ReadWithinBounds(parse) && !error ? std::move(json) : std::nullopt;
}

std::optional<Json> ParseJson(std::string_view text) {
  return ParseJson(text, {});
}

bool ReadRecord(const FieldTable& table, void* record, std::string_view text) {
  // A monotonic resource gives the parsed JSON back at once, when the record has taken what it wants.
  const std::optional<Json> json =
      ParseJson(text, boost::json::make_shared_resource<boost::json::monotonic_resource>());
  return json && ReadRecord(table, record, *json);
}

bool ReadRecord(const FieldTable& table, void* record, const Json& json) {
  if (!json.is_object()) return false;
  // When this breaks off midway, the fields read so far keep their new values. ReadJson therefore
  // drops the whole record on false.
  return ReadWithinBounds([&] {
    Reading reading;
    table.Read(record, json.get_object(), reading);
  });
}

std::string WriteRecord(const FieldTable& table, const void* record) {
  Json json;
  table.Write(record, json);
  return boost::json::serialize(json);
}

std::string WriteRecordForm(const FieldTable& table, const void* record) {
  std::string form;
  for (const Field& field : table.Fields()) {
    Json value;
    field.kind->write(field.In(record), value);
    if (value.is_null()) continue;
    // Asks the text and not a counter, since skipped fields must leave no stray "&".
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
    // Both records are untyped here, so the same copy function serves as proof of the same type.
    if (same && same->kind->copy == field.kind->copy) field.kind->copy(same->In(to), field.In(from));
  }
}
}  // namespace Engine
