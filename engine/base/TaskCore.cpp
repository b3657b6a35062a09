#include "engine/base/TaskCore.h"

#include <fmt/format.h>

#include "engine/base/Errand.h"
#include "engine/base/Log.h"

namespace Engine {
static int cores = 0;
static bool ending = false;             // the app ends: whatever waits is unwound
static TaskCore* newest = nullptr;      // of all tasks that have a frame
static std::vector<AnyTask> lateStops;  // awaited a running one when they were stopped

void Wait::Unlink() {
  if (!previous) return;
  previous->next = next;
  next->previous = previous;
  previous = next = nullptr;
}

Wait::~Wait() {
  Unlink();
  if (waiter && waiter->waiting == this) waiter->waiting = nullptr;
}

WaitList::~WaitList() {
  while (!IsEmpty()) head.next->Unlink();
  head.previous = head.next = nullptr;
}

bool WaitList::HasOthers() const {
  for (const Wait* wait = head.next; wait != &head; wait = wait->next)
    if (!wait->waiter->IsStopping()) return true;
  return false;
}

void WaitList::Add(Wait& wait) {
  wait.previous = head.previous;
  wait.next = &head;
  head.previous->next = &wait;
  head.previous = &wait;
}

Wait* WaitList::TakeFirst() {
  if (IsEmpty()) return nullptr;
  Wait* first = head.next;
  first->Unlink();
  return first;
}

void WaitList::TakeAll(WaitList& from) {
  while (Wait* first = from.TakeFirst()) Add(*first);
}

AnyTask::AnyTask(TaskCore* core) : core(core) {
  if (core) core->Hold();
}

AnyTask::~AnyTask() {
  if (core) core->Drop();
}

bool AnyTask::IsDone() const {
  return !core || core->GetState() != TaskCore::State::Running;
}

void AnyTask::Stop() const {
  if (core) core->Stop();
}

// Keeps a task's core alive while it works, without counting as somebody who may ask for the task's value.
struct TaskCore::Guard {
  explicit Guard(TaskCore* core) : core(core) {
    core->Hold();
    ++core->guards;
  }
  Guard(const Guard&) = delete;
  ~Guard() {
    --core->guards;
    core->Drop();
  }
  TaskCore* core;
};

TaskCore::TaskCore() {
  ++cores;
}

TaskCore::~TaskCore() {
  --cores;
  TellError();
}

void TaskCore::Forget() {
  forgotten = true;
  TellError();
}

void TaskCore::TellError() {
  if (state != State::Failed || std::exchange(awaited, true)) return;
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& unheard) {
    Log(LogLevel::Exception,
        fmt::format("{} failed: {}", place.line() ? GetMethod() : "A task", unheard.what()));
  }
}

int TaskCore::Count() {
  return cores;
}

void TaskCore::Enlist() {
  next = newest;
  if (next) next->previous = this;
  newest = this;
}

void TaskCore::Delist() {
  (previous ? previous->next : newest) = next;
  if (next) next->previous = previous;
  previous = next = nullptr;
}

void TaskCore::Begin(std::coroutine_handle<> itsFrame) {
  frame = itsFrame;
  errand = Errand::Current();
  Enlist();
}

void TaskCore::BelongTo(Object* object) {
  owner = object;
  self = object;
}

void TaskCore::Finish(State outcome) {
  if (state != State::Running) return;
  state = outcome;
  Guard guard(this);
  // The waiters aren't hooks of a tree that is being destroyed, even if such a hook completed this task.
  const bool hooksRun = std::exchange(Identity::HooksRun, false);
  WaitList due;
  due.TakeAll(waiters);
  while (Wait* first = due.TakeFirst()) first->GetWaiter()->Resume();
  Identity::HooksRun = hooksRun;
  if (forgotten) TellError();
}

void TaskCore::Fail(std::exception_ptr with) {
  if (state != State::Running) return;
  error = std::move(with);
  Finish(State::Failed);
}

// Not inlined, since the coroutine's frame that calls this is gone before the waiters go on.
[[gnu::noinline]] void TaskCore::Return(std::coroutine_handle<> itsFrame, State outcome) noexcept {
  Guard guard(this);
  frame = nullptr;
  Delist();
  itsFrame.destroy();
  Finish(outcome);
}

// Not inlined, since the wait that calls this goes with the coroutine's frame.
[[gnu::noinline]] bool TaskCore::Suspend(Wait& wait) {
  waiting = &wait;
  if (!stopping && !ending) return true;
  Unwind();
  return false;
}

void TaskCore::Resume() {
  if (stopping || ending) return Unwind();
  waiting = nullptr;
  Errand::Run(errand, frame);
}

void TaskCore::Unwind() {
  if (state != State::Running || !frame || !waiting) return;
  Guard guard(this);
  waiting->Unlink();
  waiting = nullptr;
  Delist();
  std::exchange(frame, nullptr).destroy();
  Finish(State::Ended);
}

// Sorts a task, and what it alone awaits, by whether it can be unwound now. True when something in it runs.
bool TaskCore::Collect(const void* of, std::vector<AnyTask>& now, std::vector<AnyTask>& later) {
  if (state != State::Running || !frame) return false;
  if (stopping) return !waiting;
  stopping = true;
  bool runs = !waiting;
  const auto passOn = [&](TaskCore* task) {
    const bool othersMethod = task->self && task->self != of;
    if (!othersMethod && !task->waiters.HasOthers()) runs |= task->Collect(of, now, later);
  };
  if (group) {
    for (const AnyTask& task : *group)
      if (task.Core()) passOn(task.Core());
  }
  if (waiting && waiting->Awaited()) passOn(waiting->Awaited());
  (runs ? later : now).emplace_back(this);
  return runs;
}

void TaskCore::Stop() {
  std::vector<AnyTask> now, later;
  Collect(self, now, later);
  for (const AnyTask& task : now) task.Core()->waiting->Unlink();  // nobody goes on in between
  for (const AnyTask& task : now) task.Core()->Unwind();
  for (AnyTask& task : later)
    if (task.Core()->waiting) lateStops.push_back(std::move(task));
}

void TaskCore::UnwindStopped() {
  const auto followsAnother = [](const TaskCore* task) {
    const TaskCore* awaited = task->waiting ? task->waiting->Awaited() : nullptr;
    return awaited && awaited->stopping && awaited->state == State::Running;
  };
  while (!lateStops.empty())
    for (const AnyTask& task : std::exchange(lateStops, {}))
      if (!followsAnother(task.Core())) task.Core()->Unwind();
}

int TaskCore::EndAll() {
  ending = true;
  int count = 0;
  UnwindStopped();
  for (TaskCore* task = newest; task;) {
    if (!task->waiting) {
      task = task->next;
      continue;
    }
    ++count;
    task->Unwind();
    UnwindStopped();
    task = newest;
  }
  return count;
}

void TaskCore::Reopen() {
  ending = false;
}

std::vector<std::string> TaskCore::WhoWaits() {
  std::vector<std::string> all;
  for (TaskCore* task = newest; task; task = task->next) {
    if (!task->waiting) continue;
    all.push_back(fmt::format("{}:{} {}{}", task->place.file_name(), task->place.line(),
                              task->place.function_name(),
                              task->IsOwnerGone() ? " (its object is gone)" : ""));
  }
  return all;
}
}  // namespace Engine
