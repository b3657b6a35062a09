// Files: the app's own folder, and the content that came with it.
#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine::Files {
using Path = std::filesystem::path;

// The data folder is where the app keeps what it stores. The content folder is only read.
const Path& GetDataFolder();
const Path& GetContentFolder();
void SetDataFolder(Path folder);
void SetContentFolder(Path folder);

// Paths are relative to the data folder. Failures are logged, and told by the answer.
std::optional<std::string> Read(const Path& file);
// Writes the whole file or nothing: the new one is written beside the old and renamed, so that a kill at any
// moment leaves one of the two.
bool Write(const Path& file, std::string_view bytes);
// Writes the whole file or nothing, but doesn't wait for the disk. Only a power cut can spoil it.
bool WriteAtOnce(const Path& file, std::string_view bytes);
bool Append(const Path& file, std::string_view bytes);
bool Delete(const Path& fileOrFolder);  // with all below; true too when there was nothing
bool MakeFolder(const Path& folder);
bool Has(const Path& fileOrFolder);

struct Entry {
  std::string Name;
  std::int64_t Size = 0;
  std::filesystem::file_time_type LastUse;
};
std::vector<Entry> List(const Path& folder);  // its files, by name
void Touch(const Path& file);                 // counts as a use
std::int64_t GetFreeSpace();
}  // namespace Engine::Files
