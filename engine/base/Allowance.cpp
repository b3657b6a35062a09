#include "engine/base/Allowance.h"

#include <algorithm>
#include <dlfcn.h>
#include <utility>

namespace Engine {
constinit thread_local Allowance::Purse Allowance::purse;

Allowance::Allowance(std::uint64_t bytes, Time end) : before(std::exchange(purse, {0, bytes, end})) {}

Allowance::~Allowance() {
  purse = before;
}

void Allowance::TakePortion(std::uint64_t bytes) {
  static constexpr std::uint64_t USUAL = 64 << 10;
  const std::uint64_t left = purse.Rest + purse.Portion;
  Check();
  if (bytes > left) throw std::bad_alloc();
  purse.Portion = std::min(left, std::max(bytes, USUAL));
  purse.Rest = left - purse.Portion;
}
}  // namespace Engine

// Takes the place of the standard one in the whole process, and asks whoever else would have been asked: that
// may be a sanitizer.
void* operator new(std::size_t bytes) {
  static const auto next = reinterpret_cast<void* (*)(std::size_t)>(dlsym(RTLD_NEXT, "_Znwm"));
  Engine::Allowance::Take(bytes);
  return next(bytes);
}
