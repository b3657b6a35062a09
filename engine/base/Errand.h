// Errand: what a task runs for, so that whatever it calls, however deep down, can know.
//
//   return Errand::Run(trial, fetch);  // what starts here runs for the trial, and so does what that starts
//
// An errand ends with the object that it is given. Listeners to an event are on none: they have work of their
// own.
#pragma once
#include <memory>

namespace Engine {
class Errand {
 public:
  // Until `function` returns. The tasks that it leaves waiting remember their errand themselves.
  template <class Function>
  static decltype(auto) Run(std::weak_ptr<void> errand, const Function& function) {
    const Errand now(std::move(errand));
    return function();
  }
  static std::weak_ptr<void> Current() { return current ? current->what : std::weak_ptr<void>(); }

 private:
  explicit Errand(std::weak_ptr<void> what) : what(std::move(what)) { current = this; }
  Errand(const Errand&) = delete;
  ~Errand() { current = former; }

  static inline thread_local const Errand* current = nullptr;
  const std::weak_ptr<void> what;
  const Errand* const former = current;
};
}  // namespace Engine
