/*
 * Keeps the app's files below the data folder and turns errors of the file system into log lines
 * and answers. Both ways of writing a whole file share one path: the bytes go to a neighbour file
 * that is then renamed over the old one. They differ only in whether the disk is awaited. The two
 * folders are plain shared variables, to be set before other threads use them.
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <fstream>
#include <unistd.h>

#include "engine/base/Log.h"

namespace Engine::Files {
namespace fs = std::filesystem;

static Path dataFolder = ".", contentFolder = "content";

const Path& GetDataFolder() {
  return dataFolder;
}
const Path& GetContentFolder() {
  return contentFolder;
}
void SetDataFolder(Path folder) {
  dataFolder = fs::absolute(folder);  // paths that begin with it are taken from it again
}
void SetContentFolder(Path folder) {
  contentFolder = std::move(folder);
}

static bool Fail(std::string_view what, const Path& path, const std::string& why) {
  Log(LogLevel::Error, std::string(what) + " " + path.string() + ": " + why);
  return false;
}
static bool Succeeded(std::string_view what, const Path& path, const std::error_code& error) {
  return !error || Fail(what, path, error.message());
}

std::optional<std::string> Read(const Path& file) {
  std::ifstream stream(dataFolder / file, std::ios::binary);
  // A file that can't be opened is answered without a log line, unlike one that fails while it is
  // read.
  if (!stream) return std::nullopt;
  std::string bytes;
  // The last part falls short and fails the stream, yet gcount still tells what came: 70000 bytes
  // arrive as 65536 and 4464.
  for (char part[1 << 16]; stream.read(part, sizeof part), stream.gcount() > 0;)
    bytes.append(part, std::size_t(stream.gcount()));
  if (stream.bad()) return Fail("Could not read", file, std::strerror(errno)), std::nullopt;
  return bytes;
}

enum class Disk { Awaited, Later };

static bool WriteBytes(const Path& path, std::string_view bytes, Disk disk) {
  const int handle = ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return false;
  bool isWritten = true;
  // One write may take only a part of the bytes, so the rest is offered again. A signal that
  // interrupts it is no failure.
  while (isWritten && !bytes.empty()) {
    const ssize_t count = ::write(handle, bytes.data(), bytes.size());
    isWritten = count > 0 || (count < 0 && errno == EINTR);
    if (count > 0) bytes.remove_prefix(size_t(count));
  }
  isWritten = isWritten && (disk == Disk::Later || ::fsync(handle) == 0);
  // Closing may change errno, which WriteWhole puts into the log.
  const int reason = errno;
  ::close(handle);
  errno = reason;
  return isWritten;
}

static bool WriteWhole(const Path& file, std::string_view bytes, Disk disk) {
  const Path path = dataFolder / file;
  // The neighbour lies in the same folder, thus on the same file system, where a rename replaces
  // the old file in one step.
  Path beside = path;
  beside += ".new";
  std::error_code error;
  // An error here isn't looked at, because opening the file below then fails and gives the reason.
  fs::create_directories(path.parent_path(), error);
  if (!WriteBytes(beside, bytes, disk)) {
    Fail("Could not write", file, std::strerror(errno));
    // A half-written neighbour is removed; the old file hasn't been touched.
    fs::remove(beside, error);
    return false;
  }
  fs::rename(beside, path, error);
  return Succeeded("Could not write", file, error);
}

bool Write(const Path& file, std::string_view bytes) {
  return WriteWhole(file, bytes, Disk::Awaited);
}
bool WriteAtOnce(const Path& file, std::string_view bytes) {
  return WriteWhole(file, bytes, Disk::Later);
}

bool Append(const Path& file, std::string_view bytes) {
  std::error_code error;
  fs::create_directories((dataFolder / file).parent_path(), error);
  std::ofstream stream(dataFolder / file, std::ios::binary | std::ios::app);
  // Flushing brings a failed write to light before the stream is asked. Unlike Write, this can
  // leave a part of the bytes in the file.
  stream.write(bytes.data(), std::streamsize(bytes.size())).flush();
  return stream ? true : Fail("Could not append to", file, std::strerror(errno));
}

bool Delete(const Path& fileOrFolder) {
  std::error_code error;
  fs::remove_all(dataFolder / fileOrFolder, error);
  return Succeeded("Could not delete", fileOrFolder, error);
}

bool MakeFolder(const Path& folder) {
  std::error_code error;
  fs::create_directories(dataFolder / folder, error);
  return Succeeded("Could not make the folder", folder, error);
}

bool Has(const Path& fileOrFolder) {
  std::error_code error;
  return fs::exists(dataFolder / fileOrFolder, error);
}

std::vector<Entry> List(const Path& folder) {
  std::vector<Entry> entries;
  std::error_code error;
  for (fs::directory_iterator at(dataFolder / folder, error), end; !error && at != end; at.increment(error)) {
    // Kept apart from `error`, which ends the walk: a vanished file is merely left out.
    std::error_code gone;  // others may delete it meanwhile
    if (!at->is_regular_file(gone)) continue;
    Entry entry{at->path().filename(), std::int64_t(at->file_size(gone)), at->last_write_time(gone)};
    if (!gone) entries.push_back(std::move(entry));
  }
  std::ranges::sort(entries, {}, &Entry::Name);
  return entries;
}

// Sets the time that List answers as LastUse. A failure is passed over.
void Touch(const Path& file) {
  std::error_code error;
  fs::last_write_time(dataFolder / file, fs::file_time_type::clock::now(), error);
}

std::int64_t GetFreeSpace() {
  std::error_code error;
  const auto space = fs::space(dataFolder, error);
  // An unknown amount counts as no space.
  return error ? 0 : std::int64_t(space.available);
}
}  // namespace Engine::Files
