// TaskCore: the untyped middle of every task. Who waits for whom, how a task ends, how it is stopped.
#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <source_location>
#include <string>
#include <vector>

#include "engine/base/Object.h"

namespace Engine {
class TaskCore;

// One wait. It stands in the frame of the task that waits, and in the list of what that waits for.
class Wait {
 public:
  Wait() = default;
  explicit Wait(TaskCore* waiter) : waiter(waiter) {}
  Wait(const Wait&) = delete;

  TaskCore* GetWaiter() const { return waiter; }
  virtual TaskCore* Awaited() const { return nullptr; }
  void Unlink();

 protected:
  virtual ~Wait();
  TaskCore* waiter = nullptr;

 private:
  friend class WaitList;
  Wait *previous = nullptr, *next = nullptr;
};

class WaitList {
 public:
  WaitList() { head.previous = head.next = &head; }
  ~WaitList();
  WaitList(const WaitList&) = delete;

  bool IsEmpty() const { return head.next == &head; }
  bool HasOthers() const;  // whether others wait than tasks that are being stopped
  void Add(Wait& wait);
  void TakeAll(WaitList& from);
  Wait* TakeFirst();

 private:
  struct Head : Wait {};
  Head head;
};

// A handle that keeps a task of any type.
class AnyTask {
 public:
  AnyTask() = default;
  explicit AnyTask(TaskCore* core);
  AnyTask(const AnyTask& other) : AnyTask(other.core) {}
  AnyTask(AnyTask&& other) noexcept : core(std::exchange(other.core, nullptr)) {}
  AnyTask& operator=(AnyTask other) noexcept {
    std::swap(core, other.core);
    return *this;
  }
  ~AnyTask();

  bool IsDone() const;  // with a value, an error or without an answer; an empty handle too
  // Ends the task. A waiting task ends at once, after whatever it awaits.
  // A running one ends at its next wait.
  void Stop() const;

  TaskCore* Core() const { return core; }

 protected:
  TaskCore* core = nullptr;
};

// The task itself. Its handles and its own running frame are counted, and the last of them deletes it.
class TaskCore {
 public:
  enum class State : uint8_t { Running, Done, Failed, Ended };

  TaskCore();
  TaskCore(const TaskCore&) = delete;
  virtual ~TaskCore();

  void Hold() { ++references; }
  void Drop() {
    if (--references == 0) delete this;
  }
  // True when only one handle is left that could ask for the value again.
  bool IsLastAsked() const { return references - guards == 1; }

  State GetState() const { return state; }
  bool IsStopping() const { return stopping; }
  const std::exception_ptr& GetError() const { return error; }
  void MarkAwaited() { awaited = true; }  // the error has reached somebody
  // To be called when nobody will ask for the task:
  // an error is then told at once, not when the last handle goes.
  void Forget();

  // Ends the task and lets everybody who waits for it go on, inside this call.
  void Finish(State outcome);
  void Fail(std::exception_ptr with);
  void KeepError(std::exception_ptr thrown) { error = std::move(thrown); }

  void Stop();

  // The coroutine uses these.
  void Begin(std::coroutine_handle<> itsFrame);
  void BelongTo(Object* object);
  void BelongTo(const void* model) { self = model; }
  void Return(std::coroutine_handle<> itsFrame, State outcome) noexcept;
  Object* GetOwner() const { return owner; }
  bool IsOwnerGone() const { return owner && owner->IsGone(); }

  // Waits use these. Suspend is false when the task is to end instead, and then nothing resumes it.
  bool Suspend(Wait& wait);
  void Resume();
  void Unwind();
  void AddWaiter(Wait& wait) { waiters.Add(wait); }
  void WaitsAt(std::source_location at) { place = at; }
  const char* GetMethod() const { return place.function_name(); }
  void WaitsForAll(const std::vector<AnyTask>* tasks) { group = tasks; }

  static int Count();  // in memory
  static std::vector<std::string> WhoWaits();
  static void UnwindStopped();  // stopped tasks that awaited a running one then
  static int EndAll();          // unwinds all that wait; tells how many there were
  static void Reopen();         // after EndAll: tasks may wait again

 private:
  friend class Wait;
  struct Guard;
  bool Collect(const void* of, std::vector<AnyTask>& now, std::vector<AnyTask>& later);
  void TellError();
  void Enlist();
  void Delist();

  State state = State::Running;
  bool stopping = false, awaited = false, forgotten = false;
  int references = 1, guards = 0;
  std::exception_ptr error;
  std::coroutine_handle<> frame;
  std::weak_ptr<void> errand;
  Object* owner = nullptr;
  const void* self = nullptr;  // the object or model whose method this is
  std::source_location place;
  Wait* waiting = nullptr;
  const std::vector<AnyTask>* group = nullptr;
  WaitList waiters;
  TaskCore *previous = nullptr, *next = nullptr;  // among all that have a frame
};
}  // namespace Engine
