// DataFolder: where one app at a time keeps its data. Two would overwrite what the other one stores.
#pragma once
#include <filesystem>

namespace Corvid {
class DataFolder {
 public:
  // Makes the folder if it is missing.
  // Throws a sentence for the user when the folder is in use or can't be written to.
  explicit DataFolder(std::filesystem::path folder);
  ~DataFolder();
  DataFolder(const DataFolder&) = delete;
  DataFolder& operator=(const DataFolder&) = delete;

  const std::filesystem::path Path;

 private:
  int handle;
};
}  // namespace Corvid
