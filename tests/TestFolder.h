// TestFolder: a folder of a test's own, gone afterwards. Tests run side by side, in several work trees too.
#pragma once
#include <filesystem>
#include <fstream>

#include "engine/base/Crypto.h"

namespace Engine {
class TestFolder {
 public:
  TestFolder() { std::filesystem::create_directories(Path); }
  ~TestFolder() { std::filesystem::remove_all(Path); }
  TestFolder(const TestFolder&) = delete;
  TestFolder& operator=(const TestFolder&) = delete;

  void Write(const std::filesystem::path& file, std::string_view text) const {
    std::filesystem::create_directories((Path / file).parent_path());
    std::ofstream(Path / file, std::ios::binary) << text;
  }

  const std::filesystem::path Path = std::filesystem::temp_directory_path() / ("corvid-" + NewGuid());
};
}  // namespace Engine
