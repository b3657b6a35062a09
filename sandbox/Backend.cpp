// Backend: the maker's servers in a box, with everything in them.
#include "sandbox/Backend.h"

#include <fmt/format.h>
#include <fstream>
#include <sstream>

#include "engine/base/Crypto.h"
#include "engine/base/Log.h"
#include "sandbox/World.h"

namespace Sandbox {
namespace {
namespace fs = std::filesystem;

std::optional<AssetFile> ReadKept(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  AssetFile kept;
  if (!std::getline(stream, kept.MediaType)) return {};
  kept.Bytes = (std::ostringstream() << stream.rdbuf()).str();
  return kept;
}

// A picture is written beside its file and renamed, since somebody else may read the folder meanwhile.
void Keep(const AssetFile& drawn, const fs::path& file) {
  const fs::path fresh = file.string() + Engine::NewGuid();
  std::ofstream(fresh, std::ios::binary) << drawn.MediaType << '\n' << drawn.Bytes;
  fs::rename(fresh, file);
}

// Pictures are drawn anew each time, unless the data has a folder to keep them in, as that of tests has.
std::optional<AssetFile> DrawOrRead(const fs::path& folder, std::string_view target) {
  const bool isKept = fs::is_directory(folder);
  const fs::path file = isKept ? folder / Engine::Sha256Hex(target) : fs::path();
  if (isKept)
    if (auto kept = ReadKept(file)) return kept;
  auto drawn = DrawAsset(World::Art(), target);
  if (isKept && drawn) Keep(*drawn, file);
  return drawn;
}

std::shared_ptr<Server> Open(const Settings& settings, const fs::path& directory) {
  const auto drawn = [folder = directory / "sandbox.pictures"](std::string_view target) {
    return DrawOrRead(folder, target);
  };
  try {
    auto server = std::make_shared<Server>(settings, directory, drawn);
    server->Do(World::Seed);
    return server;
  } catch (const std::exception& error) {
    Engine::Log(Engine::LogLevel::Error,
                fmt::format("The sandbox can't use its data in {}: {}", directory.string(), error.what()));
    throw;
  }
}
}  // namespace

Backend::Backend(Settings settings, fs::path directory)
    : opening(std::async(std::launch::async, Open, std::move(settings), std::move(directory))),
      port([this](const Request& request) { return Ready().Handle(request); }) {}

}  // namespace Sandbox
