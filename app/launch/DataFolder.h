// DataFolder: where one app at a time keeps its data. Two would overwrite what the other one stores.
#pragma once
#include <filesystem>

namespace Corvid {
class DataFolder {
 public:
  // Makes it where it is missing. Throws a sentence for the user when it can't be written to or is taken.
  explicit DataFolder(std::filesystem::path folder);
  ~DataFolder();
  DataFolder(const DataFolder&) = delete;
  DataFolder& operator=(const DataFolder&) = delete;

  const std::filesystem::path Path;

 private:
  int handle;
};
}  // namespace Corvid
