// What the local form of an outside service has noted.
#pragma once
#include <boost/json.hpp>

#include "app/Corvid.h"
#include "engine/base/records/Json.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"

namespace Corvid {
// Its calls of one kind, or its events of one name, in order.
inline std::vector<Json> ReadJournal(const std::string& service, const char* callOrEvent) {
  std::vector<Json> entries;
  for (const std::string& line : Split(Files::Read("services/" + service + ".log").value_or(""), '\n')) {
    if (line.find(fmt::format(R"("{}")", callOrEvent)) == std::string::npos) continue;
    const Json entry = boost::json::parse(line);
    if (entry.at(entry.at("call") == "event" ? "name" : "call") == callOrEvent) entries.push_back(entry);
  }
  return entries;
}
}  // namespace Corvid
