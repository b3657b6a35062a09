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

// Where the app keeps what it stores; where its content lies, which is only read.
const Path& GetDataFolder();
const Path& GetContentFolder();
void SetDataFolder(Path folder);
void SetContentFolder(Path folder);

// Paths are taken from the data folder. Failures are logged and told by the answer.
std::optional<std::string> Read(const Path& file);
// Whole, or not at all: written beside and renamed, so that a kill at any moment leaves the old or the new
// one.
bool Write(const Path& file, std::string_view bytes);
// The same without waiting for the disk. Only a power cut can spoil it.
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
