#include "app/launch/DataFolder.h"

#include <cstring>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

namespace Corvid {
DataFolder::DataFolder(std::filesystem::path folder) : Path(std::move(folder)) {
  std::error_code ignored;  // opening it tells as much
  // The folder is its owner's alone: not only the secrets in it are nobody else's business.
  if (std::filesystem::create_directories(Path, ignored))
    std::filesystem::permissions(Path, std::filesystem::perms::owner_all, ignored);
  handle = ::open(Path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (handle >= 0 && ::access(Path.c_str(), W_OK) == 0 && ::flock(handle, LOCK_EX | LOCK_NB) == 0) return;
  const int reason = errno;
  if (handle >= 0) ::close(handle);
  throw std::runtime_error(
      fmt::format("the data can't be kept in '{}': {}. Name another folder with --data", Path.string(),
                  reason == EWOULDBLOCK ? "another Corvid uses it" : std::strerror(reason)));
}

DataFolder::~DataFolder() {
  ::close(handle);
}
}  // namespace Corvid
