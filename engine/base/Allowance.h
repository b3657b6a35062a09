// Allowance: how much memory and time some work on foreign data may take. While one lives, `new` on its
// thread throws std::bad_alloc when either has run out, for libraries too. Memory counts though it was given
// back, so work that goes in circles ends as well.
//
// Any `new` may throw then, also one under a lock. What was made before it is destroyed on the way out: if
// its destructor takes the same lock, the thread waits for itself for ever.
//
//   const Allowance allowance(MOST_ANSWER_BYTES);
//   try { Read(answer); } catch (const std::bad_alloc&) { … }
#pragma once
#include <chrono>
#include <cstdint>
#include <limits>
#include <new>

namespace Engine {
class Allowance {
 public:
  using Time = std::chrono::steady_clock::time_point;

  explicit Allowance(std::uint64_t bytes, Time end = Time::max());
  ~Allowance();
  Allowance(const Allowance&) = delete;

  // Throws as `new` does when the time has run out. For work that may take no memory for long.
  static void Check() {
    if (std::chrono::steady_clock::now() > purse.End) throw std::bad_alloc();
  }
  static void Take(std::uint64_t bytes) {
    if (bytes > purse.Portion) TakePortion(bytes);
    purse.Portion -= bytes;
  }

 private:
  // The clock is looked at when a portion is used up. That of a thread without an allowance never is.
  struct Purse {
    std::uint64_t Portion = std::numeric_limits<std::uint64_t>::max(), Rest = 0;
    Time End = Time::max();
  };

  static void TakePortion(std::uint64_t bytes);

  static constinit thread_local Purse purse;
  const Purse before;
};
}  // namespace Engine
