// Backend: the maker's servers in a box, with everything in them.
#include "sandbox/Backend.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "sandbox/World.h"

namespace Sandbox {
namespace {
std::shared_ptr<Server> Open(const Settings& settings, const std::filesystem::path& directory) {
  const auto drawn = [](std::string_view target) { return DrawAsset(World::Art(), target); };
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

Backend::Backend(Settings settings, std::filesystem::path directory)
    : opening(std::async(std::launch::async, Open, std::move(settings), std::move(directory))),
      port([this](const Request& request) { return Ready().Handle(request); }) {}

}  // namespace Sandbox
