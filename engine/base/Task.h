// Task and Completion: everything that waits.
//
//   Task<> StoreView::Open() {
//     Reply reply = co_await Fetch();      // goes on inside the call that completes it
//     title->SetText(reply.Title);         // ends quietly if the view was destroyed meanwhile
//   }
//
// A task starts at once, keeps the memory of the object whose method it is, and runs on the main thread.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <string_view>

#include "engine/base/TaskCore.h"
#include "engine/base/Time.h"

namespace Engine {
template <class T>
class TaskValue : public TaskCore {
 public:
  std::optional<T> value;
};
template <>
class TaskValue<void> : public TaskCore {};

template <class T>
struct AnswerOr {
  AnyTask task;
  T otherwise;
};

template <class T = void>
class [[nodiscard("co_await it, or Forget(it)")]] Task : public AnyTask {
 public:
  using AnyTask::AnyTask;

  // The task's value. Null until it is there. For code that drives the frames itself, and so can't await.
  template <class U = T>
    requires(!std::is_void_v<U>)
  const U* Peek() const {
    const auto* value = static_cast<TaskValue<U>*>(core);
    return value && value->value ? &*value->value : nullptr;
  }

  // When awaited, this gives `otherwise` where the task itself would give "cancelled".
  template <class U>
  AnswerOr<T> Or(U otherwise) const {
    return {*this, T(std::move(otherwise))};
  }
};

// Lets a task run that nobody awaits.
inline void Forget(const AnyTask& task) {
  if (task.Core()) task.Core()->Forget();
}

// The other end of a task: whoever holds the completion gives the answer, once. When it dies unanswered, or
// its owner is destroyed, the task gets the answer that the completion was made with, or else "cancelled".
template <class T = void>
class Completion {
  struct Core : TaskValue<T>, Ending {
    std::optional<std::conditional_t<std::is_void_v<T>, bool, T>> unanswered;

    using Ending::Attach;
    using Ending::Detach;
    void End() override {
      if (this->GetState() != TaskCore::State::Running) return;
      if constexpr (!std::is_void_v<T>)
        if (unanswered) this->value = std::move(unanswered);
      this->Finish(unanswered ? TaskCore::State::Done : TaskCore::State::Ended);
    }
  };

 public:
  explicit Completion(Object* owner) { Own(owner); }
  explicit Completion(std::nullptr_t) {}
  template <class U>
    requires(!std::is_void_v<T>)
  Completion(Object* owner, U unanswered) {
    core->unanswered = T(std::move(unanswered));
    Own(owner);
  }
  Completion(Completion&& other) noexcept : core(std::exchange(other.core, nullptr)) {}
  Completion& operator=(Completion other) noexcept {
    std::swap(core, other.core);
    return *this;
  }
  ~Completion() {
    if (!core) return;
    core->Detach();
    core->End();
    core->Drop();
  }

  // The first answer counts. False for any further one.
  template <class U = T>
    requires(!std::is_void_v<T>)
  bool Complete(U value) {
    if (!IsOpen()) return false;
    core->value = T(std::move(value));
    return End(TaskCore::State::Done);
  }
  bool Complete()
    requires std::is_void_v<T>
  {
    return IsOpen() && End(TaskCore::State::Done);
  }
  template <class Error>
  bool Fail(Error error) {
    if (!IsOpen()) return false;
    AnyTask keep(core);
    core->Detach();
    if constexpr (std::is_same_v<Error, std::exception_ptr>)
      keep.Core()->Fail(std::move(error));
    else
      keep.Core()->Fail(std::make_exception_ptr(std::move(error)));
    return true;
  }

  bool IsOpen() const { return core && core->GetState() == TaskCore::State::Running; }
  Task<T> Answer() const { return Task<T>(core); }

 private:
  void Own(Object* owner) {
    if (owner && !core->Attach(owner)) core->End();
  }
  bool End(TaskCore::State outcome) {
    AnyTask keep(core);  // a waiter may destroy this completion
    core->Detach();
    keep.Core()->Finish(outcome);
    return true;
  }

  Core* core = new Core;
};

// ---- Waits for the frame and the clock

struct [[nodiscard("a wait does nothing unless you co_await it")]] Pause {
  enum class Kind { Frame, FrameEnd, Time, Condition };

  operator AnyTask() const;  // for AllOf and FirstOf

  Kind kind = Kind::Frame;
  double until = 0;
  Clock clock = Clock::Game;
  std::function<bool()> condition;
  std::stop_token token;
};

// When awaited, these give false if the token cut the wait short.
Pause NextFrame(std::stop_token token = {});
Pause FrameEnd(std::stop_token token = {});
Pause Delay(double seconds, Clock clock = Clock::Game, std::stop_token token = {});
Pause Until(std::function<bool()> condition, std::stop_token token = {});

class PauseWait final : public Wait {
 public:
  PauseWait(Pause pause, TaskCore* waiter) : Wait(waiter), pause(std::move(pause)) {}

  bool await_ready();
  void await_suspend(std::coroutine_handle<>);
  bool await_resume();

  void Look();  // goes on if it is due, else waits on

  static void ResumeFrame();
  static void ResumeFrameEnd();

 private:
  bool IsDue();
  WaitList& List() const;

  Pause pause;
  std::int64_t begun = 0;  // in this frame
  bool wasCut = false;
  std::exception_ptr error;
};

// Waits for all tasks, then throws the first error, if any. That is "cancelled" if one of the tasks was.
Task<> AllOf(std::vector<AnyTask> tasks);
// The index of the first task that is done. The others go on.
Task<int> FirstOf(std::vector<AnyTask> tasks);
template <class T>
std::vector<AnyTask> Each(const std::vector<Task<T>>& tasks) {
  return {tasks.begin(), tasks.end()};
}

// Names every waiting task by file, line and method, which shows a leak at once.
inline std::vector<std::string> WhoWaits() {
  return TaskCore::WhoWaits();
}

// A token source that stops with either of two tokens, or by itself.
class Linked {
 public:
  Linked(std::stop_token first, std::stop_token second)
      : first(std::move(first), Passing{&source}), second(std::move(second), Passing{&source}) {}

  std::stop_token Token() const { return source.get_token(); }
  void Stop() { source.request_stop(); }

 private:
  struct Passing {
    std::stop_source* source;
    void operator()() const { source->request_stop(); }
  };
  std::stop_source source;
  std::stop_callback<Passing> first, second;
};

// ---- What the compiler needs to make coroutines of these

template <class T>
class TaskWait : public Wait {
 public:
  TaskWait(AnyTask task, TaskCore* waiter) : Wait(waiter), task(std::move(task)) {}

  TaskCore* Awaited() const override { return task.Core(); }
  bool await_ready() const { return !waiter->IsStopping() && task.IsDone(); }
  void await_suspend(std::coroutine_handle<>) {
    if (waiter->Suspend(*this)) task.Core()->AddWaiter(*this);
  }
  T await_resume() {
    if (WasCancelled()) {
      if (waiter->IsOwnerGone()) throw QuietEnd{};
      throw Cancelled{};
    }
    task.Core()->MarkAwaited();
    if (task.Core()->GetError()) std::rethrow_exception(task.Core()->GetError());
    if constexpr (!std::is_void_v<T>) {
      auto& value = *static_cast<TaskValue<T>*>(task.Core())->value;
      if constexpr (std::is_copy_constructible_v<T>)
        if (!task.Core()->IsLastAsked()) return value;
      return std::move(value);
    }
  }

 protected:
  bool WasCancelled() const { return !task.Core() || task.Core()->GetState() == TaskCore::State::Ended; }
  AnyTask task;
};

template <class T>
class TaskWaitOr final : public TaskWait<T> {
 public:
  TaskWaitOr(AnswerOr<T> answer, TaskCore* waiter)
      : TaskWait<T>(std::move(answer.task), waiter), otherwise(std::move(answer.otherwise)) {}
  T await_resume() { return this->WasCancelled() ? std::move(otherwise) : TaskWait<T>::await_resume(); }

 private:
  T otherwise;
};

// Awaits only that the task ends, however it does. Its error stays to be asked for.
struct Outcome {
  AnyTask task;
};
class OutcomeWait final : public TaskWait<void> {
 public:
  using TaskWait::TaskWait;
  void await_resume() const {}
};

// When awaited, this gives the task's own core, which the waits in this folder need.
struct Myself {};

class PromiseBase {
 public:
  PromiseBase(const PromiseBase&) = delete;

  std::suspend_never initial_suspend() const noexcept { return {}; }
  auto final_suspend() const noexcept {
    struct Last {
      bool await_ready() const noexcept { return false; }
      void await_suspend(std::coroutine_handle<> frame) const noexcept { core->Return(frame, outcome); }
      void await_resume() const noexcept {}
      TaskCore* core;
      TaskCore::State outcome;
    };
    return Last{core, outcome};
  }
  void unhandled_exception();

  using Place = std::source_location;
  template <class U>
  TaskWait<U> await_transform(Task<U> task, Place place = Place::current()) {
    core->WaitsAt(place);
    return {std::move(task), core};
  }
  template <class U>
  TaskWaitOr<U> await_transform(AnswerOr<U> answer, Place place = Place::current()) {
    core->WaitsAt(place);
    return {std::move(answer), core};
  }
  OutcomeWait await_transform(Outcome outcome, Place place = Place::current()) {
    core->WaitsAt(place);
    return {std::move(outcome.task), core};
  }
  auto await_transform(Myself) {
    struct Ready : std::suspend_never {
      TaskCore* await_resume() const noexcept { return core; }
      TaskCore* core;
    };
    return Ready{{}, core};
  }
  PauseWait await_transform(Pause pause, Place place = Place::current()) {
    core->WaitsAt(place);
    return {std::move(pause), core};
  }

 protected:
  PromiseBase() = default;
  ~PromiseBase();

  void Pin(Object* object);

  TaskCore* core = nullptr;
  TaskCore::State outcome = TaskCore::State::Done;
  Object* pinned = nullptr;
  std::shared_ptr<const void> kept;
};

template <class T>
class PromiseOf : public PromiseBase {
 public:
  template <class U>
  void return_value(U&& value) {
    static_cast<TaskValue<T>*>(core)->value.emplace(std::forward<U>(value));
  }
};
template <>
class PromiseOf<void> : public PromiseBase {
 public:
  void return_void() const {}
};

// Checks when a coroutine compiles that its parameters last, since a coroutine outlives its caller.
namespace CoroutineRules {
struct Function {};
struct Method {};

template <class A>
constexpr bool IsKept = !std::is_reference_v<A> && !std::is_same_v<std::remove_cv_t<A>, std::string_view> &&
                        !(std::is_pointer_v<A> && std::is_class_v<std::remove_pointer_t<A>>);

template <class Self>
constexpr bool KeepsItself = std::is_base_of_v<Object, Self> || std::is_empty_v<Self> ||
                             requires(Self& self) { self.weak_from_this(); };

template <class... A>
struct Check {
  using Kind = Function;
};
template <class First, class... A>
struct Check<First, A...> {
  using Bare = std::remove_cvref_t<First>;
  static constexpr bool HAS_SELF = std::is_lvalue_reference_v<First>;
  static constexpr bool IS_LAMBDA = HAS_SELF && !requires { sizeof(Bare); };  // incomplete in its own body
  using Kind = std::conditional_t<IS_LAMBDA, Bare, std::conditional_t<HAS_SELF, Method, Function>>;
  static_assert((HAS_SELF || IsKept<First>) && (IsKept<A> && ...),
                "A coroutine outlives its caller: take parameters by value, scene things as Ref<T>");
};
}  // namespace CoroutineRules

template <class T, class Kind>
class Promise final : public PromiseOf<T> {
 public:
  Promise() { Start(); }
  template <class Self, class... A>
  explicit Promise(Self& self, A&...) {
    Start();
    if constexpr (std::is_same_v<Kind, CoroutineRules::Method>) Keep(self);
  }

  Task<T> get_return_object(std::source_location begins = std::source_location::current()) {
    using namespace CoroutineRules;
    if constexpr (!std::is_same_v<Kind, Method> && !std::is_same_v<Kind, Function>)
      static_assert(
          std::is_empty_v<Kind>,
          "A coroutine outlives its caller: a lambda that waits captures nothing, give it parameters");
    this->core->WaitsAt(begins);
    return Task<T>(this->core);
  }

 private:
  void Start() {
    this->core = new TaskValue<T>;
    this->core->Begin(std::coroutine_handle<Promise>::from_promise(*this));
  }
  template <class Self>
  void Keep(Self& self) {
    static_assert(CoroutineRules::KeepsItself<std::remove_cv_t<Self>>,
                  "A coroutine outlives its caller: make it a method of an Object, or of a shared model");
    if constexpr (std::is_base_of_v<Object, Self>) {
      this->Pin(const_cast<std::remove_cv_t<Self>*>(&self));
    } else if constexpr (requires { self.weak_from_this(); }) {
      this->kept = self.weak_from_this().lock();
      this->core->BelongTo(static_cast<const void*>(&self));
    }
  }
};
}  // namespace Engine

template <class T, class... A>
struct std::coroutine_traits<Engine::Task<T>, A...> {
  using promise_type = Engine::Promise<T, typename Engine::CoroutineRules::Check<A...>::Kind>;
};
