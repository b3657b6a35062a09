// Switches: what can be changed while the server runs, by tests or by hand.
#include "sandbox/Switches.h"

#include <boost/json.hpp>
#include <fmt/format.h>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"

namespace Sandbox {
namespace json = boost::json;

void Switches::Refresh() {
  std::error_code missing;
  const auto written = std::filesystem::last_write_time(file, missing);
  const auto now = missing ? std::filesystem::file_time_type() : written;
  if (now == read) return;
  read = now;
  try {
    Read();
  } catch (const std::exception& error) {
    Engine::Log(Engine::LogLevel::Warning, fmt::format("{} isn't used: {}", file.string(), error.what()));
  }
}

void Switches::Read() {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  const json::value whole = text.str().empty() ? json::object() : json::parse(text.str());
  Sandbox::Faults faults;
  if (const json::value* list = whole.as_object().if_contains("faults"))
    for (const json::value& fault : list->as_array()) {
      const json::object& entry = fault.as_object();
      const std::string kind(entry.at("kind").as_string());
      const auto known = FaultKind::Parse(kind);
      if (!known) throw std::invalid_argument(fmt::format("\"{}\" is no kind of fault", kind));
      const json::value* times = entry.if_contains("times");
      faults.Add(std::string(entry.at("endpoint").as_string()), *known,
                 times ? times->to_number<int>() : Faults::ALWAYS);
    }
  const json::value* maintenance = whole.as_object().if_contains("maintenance");
  const json::value* version = whole.as_object().if_contains("least_version");
  Maintenance = maintenance && maintenance->as_bool();
  LeastVersion = version ? std::string(version->as_string()) : "";
  Faults = std::move(faults);
}

bool IsOlderVersion(std::string_view version, std::string_view than) {
  auto take = [](std::string_view& text) {
    double number = 0;  // never too small for what a request sends
    while (!text.empty() && text[0] >= '0' && text[0] <= '9')
      number = number * 10 + (text[0] - '0'), text.remove_prefix(1);
    if (!text.empty()) text.remove_prefix(1);
    return number;
  };
  while (!version.empty() || !than.empty()) {
    const double ours = take(version), theirs = take(than);
    if (ours != theirs) return ours < theirs;
  }
  return false;
}

}  // namespace Sandbox
