// CSVStringList: a list of texts that travels as one text, with commas between them. Ready for records of the
// older servers.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Engine {
class Reading;
}

namespace Corvid {
struct CSVStringList : std::vector<std::string> {
  using vector::vector;

  // Empty items stay, and nothing is trimmed.
  static CSVStringList Parse(std::string_view text);
  std::string ToString() const;
};

void ReadValue(CSVStringList& value, const Json& json, Reading& reading);
void WriteValue(const CSVStringList& value, Json& json);
}  // namespace Corvid
