// SampleFolder: a data folder of a test's own with the sample data in it.
#pragma once
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

#include "engine/base/Time.h"
#include "sandbox/World.h"
#include "sandbox/storage/Documents.h"
#include "sandbox/storage/Storage.h"
#include "tests/TestFolder.h"

namespace Sandbox {

using Engine::TestFolder;

// Filling a file takes seconds with the sanitizers on, so it is done once and copied, until the build removes
// it because the sandbox has changed. The pictures that the sandbox draws are kept beside it, for all tests.
class SampleFolder : public TestFolder {
 public:
  SampleFolder() {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    const std::filesystem::path samples = program.string() + ".samples.db";
    const int lock = open((program.string() + ".samples.lock").c_str(), O_CREAT | O_RDWR, 0600);
    flock(lock, LOCK_EX);
    if (!std::filesystem::exists(samples)) Fill(samples);
    close(lock);
    std::filesystem::copy_file(samples, Path / "sandbox.db");
    const std::filesystem::path pictures = program.string() + ".samples.pictures";
    std::filesystem::create_directory(pictures);
    std::filesystem::create_directory_symlink(pictures, Path / "sandbox.pictures");
  }

 private:
  static void Fill(const std::filesystem::path& samples) {
    const TestFolder fresh;
    {
      const auto database = OpenStorage(fresh.Path);
      Documents documents(*database);
      // The next test begins at the same moment, and finds nothing that is yet to come.
      Engine::SetUtcNow(Engine::UtcNow() - Engine::TimeSpan::FromMinutes(1));
      World::Seed(documents);
      Engine::ResetClocks();
    }
    const std::filesystem::path whole = samples.string() + ".new";
    std::filesystem::copy_file(fresh.Path / "sandbox.db", whole,
                               std::filesystem::copy_options::overwrite_existing);
    std::filesystem::rename(whole, samples);
  }
};

}  // namespace Sandbox
