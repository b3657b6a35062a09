/*
 * Turns a list of strings into one string with commas and back. Reading accepts that string or
 * whatever the codec for vectors takes, while writing gives the string.
 */
#include "app/shelf/servers/CSVStringList.h"

#include <fmt/format.h>

#include "engine/base/records/Codec.h"

namespace Corvid {
CSVStringList CSVStringList::Parse(std::string_view text) {
  const std::vector<std::string> items = Split(text, ',');
  return {items.begin(), items.end()};
}

std::string CSVStringList::ToString() const {
  // Items must hold no comma, as none is escaped: "a,b" and "c" would come back as three items.
  return fmt::to_string(fmt::join(*this, ","));
}

void ReadValue(CSVStringList& value, const Json& json, Reading& reading) {
  if (json.is_string())
    value = CSVStringList::Parse(json.get_string());
  else
    Codec<std::vector<std::string>>::Read(value, json, reading);
}

void WriteValue(const CSVStringList& value, Json& json) {
  json = value.ToString();
}
}  // namespace Corvid
