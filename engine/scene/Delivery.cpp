#include "engine/scene/Delivery.h"

namespace Engine {
static std::shared_ptr<Delivery> current;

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
