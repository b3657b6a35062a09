// TestFolder: a data folder of its own for a test, empty or with the sample data in it, gone afterwards.
#pragma once
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

#include "engine/base/Crypto.h"
#include "sandbox/Documents.h"
#include "sandbox/Storage.h"
#include "sandbox/World.h"

namespace Sandbox {

class TestFolder {
 public:
  TestFolder() : Path(std::filesystem::temp_directory_path() / ("corvid-" + Engine::NewGuid())) {
    std::filesystem::create_directories(Path);
  }
  ~TestFolder() { std::filesystem::remove_all(Path); }
  TestFolder(const TestFolder&) = delete;
  TestFolder& operator=(const TestFolder&) = delete;

  const std::filesystem::path Path;
};

// Filling a file takes seconds with the sanitizers on, so each build of the tests does it once and copies it.
class SampleFolder : public TestFolder {
 public:
  SampleFolder() {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    const std::filesystem::path samples = program.string() + ".samples.db";
    const int lock = open((program.string() + ".samples.lock").c_str(), O_CREAT | O_RDWR, 0600);
    flock(lock, LOCK_EX);
    if (!std::filesystem::exists(samples) || last_write_time(samples) < last_write_time(program))
      Fill(samples);
    close(lock);
    std::filesystem::copy_file(samples, Path / "sandbox.db");
  }

 private:
  static void Fill(const std::filesystem::path& samples) {
    const TestFolder fresh;
    {
      const auto database = OpenStorage(fresh.Path);
      Documents documents(*database);
      World::Seed(documents);
    }
    const std::filesystem::path whole = samples.string() + ".new";
    std::filesystem::copy_file(fresh.Path / "sandbox.db", whole,
                               std::filesystem::copy_options::overwrite_existing);
    std::filesystem::rename(whole, samples);
  }
};

}  // namespace Sandbox
