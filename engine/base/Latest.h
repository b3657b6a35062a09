// Latest: of many runs of the same work, only the latest counts.
//
//   auto run = search.Begin(token);
//   const Reply reply = co_await Fetch(text, run.Token());
//   if (!run.IsCurrent()) co_return;
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "engine/base/Task.h"

namespace Engine {
class Latest {
  struct State {
    State(std::stop_token parent) : stop(std::move(parent), std::stop_token()) {}
    Linked stop;
  };

 public:
  class Run {
   public:
    explicit Run(std::shared_ptr<State> state) : state(std::move(state)) {}
    std::stop_token Token() const { return state->stop.Token(); }
    bool IsCurrent() const { return !Token().stop_requested(); }

   private:
    std::shared_ptr<State> state;
  };

  Latest() = default;
  Latest(Latest&&) = default;
  Latest& operator=(Latest&& other) {
    Forget();
    current = std::move(other.current);
    return *this;
  }
  ~Latest() { Forget(); }

  // Stops the former run. The new run also stops with its parent's token.
  Run Begin(std::stop_token parent = {}) {
    Forget();
    current = std::make_shared<State>(std::move(parent));
    return Run(current);
  }
  void Forget() {
    if (const auto former = std::exchange(current, nullptr)) former->stop.Stop();
  }

 private:
  std::shared_ptr<State> current;
};

// A Latest for each key.
template <class Key>
class LatestBy {
 public:
  Latest::Run Begin(const Key& key, std::stop_token parent = {}) {
    return slots[key].Begin(std::move(parent));
  }
  void Forget(const Key& key) { slots.erase(key); }
  void Forget() { slots.clear(); }

 private:
  std::map<Key, Latest> slots;
};
}  // namespace Engine
