#include "engine/scene/Delivery.h"

#include "engine/scene/Loop.h"

namespace Engine {
static std::shared_ptr<Delivery> current;
static const bool joined = Loop::AfterManagers([] { Delivery::Use(nullptr); });

Delivery& Delivery::Current() {
  if (!current) current = std::make_shared<Delivery>();
  return *current;
}

Task<std::int64_t> Delivery::PendingSize(std::string) {
  co_return 0;
}

Task<Delivery::Result> Delivery::Download(std::string, Progress progress) {
  if (progress) progress(1);
  co_return Result{.IsComplete = true};
}

void Delivery::Use(std::shared_ptr<Delivery> other) {
  current = std::move(other);
}
}  // namespace Engine
