// OnExit: runs a function on every way out of a scope, also when a waiting task is stopped there.
#pragma once
#include <functional>

namespace Engine {
class OnExit {
 public:
  explicit OnExit(std::function<void()> action) : action(std::move(action)) {}
  OnExit(const OnExit&) = delete;
  ~OnExit();

 private:
  std::function<void()> action;
};
}  // namespace Engine
