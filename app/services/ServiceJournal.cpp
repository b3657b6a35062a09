/*
 * Appends each call to the service's log as one line of JSON, and moves a full log aside first.
 */
#include "app/services/ServiceJournal.h"

#include "engine/device/Files.h"

namespace Corvid {
boost::json::object ServiceJournal::Of(const OrderedMap<std::string, std::string>& values) {
  boost::json::object all;
  for (const auto& [key, value] : values) all[key] = value;
  return all;
}

void ServiceJournal::Write(std::string_view call, const boost::json::object& details) const {
  // Inserting doesn't replace a key, so a "call" among the details is dropped.
  boost::json::object entry{{"call", call}};
  entry.insert(details.begin(), details.end());
  std::string line = serialize(entry) + '\n';
  // The limit is 262,144 bytes. A longer line is replaced by its size.
  if (line.size() > LARGEST_FILE)
    line = serialize(boost::json::object{{"call", call}, {"too_long", line.size()}}) + '\n';

  Files::Path file = Files::GetDataFolder() / "services" / fmt::format("{}.log", name);
  std::error_code error;
  // A missing file gives an error and needs no renaming. At 262,000 bytes, a line of 144 still
  // fits and one of 145 starts a new file.
  if (const std::uintmax_t size = std::filesystem::file_size(file, error);
      !error && size + line.size() > LARGEST_FILE)
    std::filesystem::rename(file, Files::Path(file).replace_extension("old.log"), error);
  Files::Append(file, line);
}
}  // namespace Corvid
