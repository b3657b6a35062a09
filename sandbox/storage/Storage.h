// Storage: opens the sandbox's file in a data directory, brings it up to date and saves it from damage.
#pragma once
#include <filesystem>
#include <memory>

#include "sandbox/storage/Database.h"

namespace Sandbox {

// A sound file leaves a copy beside it.
// A damaged file is set aside, and the copy takes its place, or else a new file.
std::unique_ptr<Database> OpenStorage(const std::filesystem::path& directory);

}  // namespace Sandbox
