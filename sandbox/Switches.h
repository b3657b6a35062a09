// Switches: what can be changed while the server runs, by tests or by hand in "faults.json" in the data
// directory:
//
//   { "maintenance": true, "least_version": "20.1.0",
//     "faults": [{ "endpoint": "store://*", "kind": "late 5", "times": 3 }] }
//
// Without "times" a fault lasts until it is taken out.
#pragma once
#include <filesystem>
#include <string>

#include "engine/base/text/DateTime.h"
#include "sandbox/Faults.h"

namespace Sandbox {

class Switches {
 public:
  explicit Switches(std::filesystem::path file) : file(std::move(file)) {}

  // Takes over the file when it has changed. A file that can't be read is logged, and changes nothing.
  void Refresh();

  bool Maintenance = false;
  std::string LeastVersion;
  Engine::TimeSpan ClockOffset;  // how far the server's clock is ahead
  Faults Faults;

 private:
  void Read();

  std::filesystem::path file;
  std::filesystem::file_time_type read = {};
};

// Compares versions part by part, so that "19.3.0" comes before "19.10".
bool IsOlderVersion(std::string_view version, std::string_view than);

}  // namespace Sandbox
