/*
 * Hands a share request to the sheet that Use brought, or logs a warning and answers with an empty
 * result when there is none.
 */
#include "engine/device/Share.h"

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"

namespace Engine::Share {
namespace {
std::shared_ptr<Device> sheet;
const bool shareJoined = Loop::AfterManagers([] { sheet = nullptr; });
}  // namespace

void Use(std::shared_ptr<Device> device) {
  sheet = std::move(device);
}

Task<Result> Open(Request request) {
  // This copy keeps the sheet alive during the wait, even if Use replaces it meanwhile.
  const std::shared_ptr<Device> device = sheet;
  if (device) co_return co_await device->Show(std::move(request)).Or(Result());
  Log(LogLevel::Warning, "This device has no share sheet.");
  co_return Result();
}
}  // namespace Engine::Share
