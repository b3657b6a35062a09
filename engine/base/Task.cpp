/*
 * Puts coroutines to sleep until a frame, a clock time or a condition, and combines several tasks
 * into one. Awaiting a Pause makes a PauseWait in the coroutine's own frame, which links itself
 * into one of two global lists. ResumeFrame and ResumeFrameEnd walk these and resume what is due,
 * while the rest links itself in again. PromiseBase sorts the exceptions that escape a coroutine
 * into its task's final state.
 */
#include "engine/base/Task.h"

#include <fmt/format.h>

#include "engine/base/Frame.h"
#include "engine/base/Log.h"

namespace Engine {
static WaitList frameWaits, frameEndWaits;

static constexpr double NEVER = std::numeric_limits<double>::infinity();
static double soonest = NEVER;  // seconds from the present frame to the first of frameWaits that is due
static void NoteWait(const Pause& pause) {
  if (pause.kind == Pause::Kind::Frame) soonest = 0;
  if (pause.kind == Pause::Kind::Time)
    soonest = std::min(soonest, std::max(0., pause.until - Now(pause.clock)));
}

Pause NextFrame(std::stop_token token) {
  return {.kind = Pause::Kind::Frame, .token = std::move(token)};
}
Pause FrameEnd(std::stop_token token) {
  return {.kind = Pause::Kind::FrameEnd, .token = std::move(token)};
}
Pause Delay(double seconds, Clock clock, std::stop_token token) {
  // Zero, negative and NaN seconds all count as 0, and such a wait still lasts until the next
  // frame.
  const double until = Now(clock) + (seconds > 0 ? seconds : 0);
  return {.kind = Pause::Kind::Time, .until = until, .clock = clock, .token = std::move(token)};
}
Pause Until(std::function<bool()> condition, std::stop_token token) {
  return {.kind = Pause::Kind::Condition, .condition = std::move(condition), .token = std::move(token)};
}

static Task<bool> AsTask(Pause pause) {
  co_return co_await std::move(pause);
}
Pause::operator AnyTask() const {
  return AsTask(*this);
}

bool PauseWait::await_ready() {
  return !waiter->IsStopping() && pause.kind == Pause::Kind::Condition && IsDue();
}

void PauseWait::await_suspend(std::coroutine_handle<>) {
  begun = FrameNumber();
  NoteWait(pause);
  // Suspend gives false after it has destroyed the coroutine's frame, and this wait with it, so
  // nothing here may be touched then.
  if (waiter->Suspend(*this)) List().Add(*this);
}

bool PauseWait::await_resume() {
  if (error) std::rethrow_exception(error);
  return !wasCut;
}

WaitList& PauseWait::List() const {
  return pause.kind == Pause::Kind::FrameEnd ? frameEndWaits : frameWaits;
}

bool PauseWait::IsDue() {
  // A delay until 10 is already due at 9.9999999995.
  static constexpr double ROUNDING = 1e-9;
  // Clicks and frame hooks come before this in a frame, and a wait that they begin still lasts until the
  // next.
  const bool isNextFrame = begun != FrameNumber();
  if (pause.kind == Pause::Kind::Frame) return isNextFrame;
  if (pause.kind == Pause::Kind::Time) return isNextFrame && Now(pause.clock) >= pause.until - ROUNDING;
  if (pause.kind == Pause::Kind::FrameEnd) return true;
  try {
    return pause.condition();
  } catch (const QuietEnd&) {
    // The error is kept for await_resume, which throws it inside the waiting task instead of
    // through the loop over the other waits.
    error = std::current_exception();
  } catch (const std::exception&) {
    error = std::current_exception();
  }
  return true;
}

void PauseWait::Look() {
  // A loop that waits for frames would spin for ever once its owner is gone. A delay still goes on, since
  // what follows it may be global work.
  if (pause.kind != Pause::Kind::Time && waiter->IsOwnerGone()) return waiter->Unwind();
  wasCut = pause.token.stop_requested();
  if (!wasCut && !IsDue()) {
    NoteWait(pause);
    return List().Add(*this);
  }
  waiter->Resume();
}

static void LookThrough(WaitList& list) {
  // Takes the whole list first, so a wait that Look adds again is left for the next pass instead
  // of being looked at for ever.
  WaitList now;
  now.TakeAll(list);
  while (Wait* first = now.TakeFirst()) static_cast<PauseWait*>(first)->Look();
}

void PauseWait::ResumeFrame() {
  // Waits that aren't due yet lower this again: with 2 and 0.5 seconds left it ends at 0.5, and a
  // frame wait makes it 0.
  soonest = NEVER;
  LookThrough(frameWaits);
}

double Frame::GetSecondsToNextWait() {
  return soonest;
}

void PauseWait::ResumeFrameEnd() {
  LookThrough(frameEndWaits);
}

Task<> AllOf(std::vector<AnyTask> tasks) {
  TaskCore* self = co_await Myself{};
  self->WaitsForAll(&tasks);
  for (const AnyTask& task : tasks) co_await Outcome{task};
  self->WaitsForAll(nullptr);

  bool cancelled = false;
  for (const AnyTask& task : tasks) {
    if (!task.Core()) continue;
    if (task.Core()->GetError()) {
      task.Core()->MarkAwaited();
      std::rethrow_exception(task.Core()->GetError());
    }
    // Thrown only after the loop, so a failure later in the list outranks an earlier cancellation.
    cancelled |= task.Core()->GetState() == TaskCore::State::Ended;
  }
  if (cancelled) throw Cancelled{};
}

static Task<> Tell(AnyTask task, int index, std::shared_ptr<Completion<int>> first) {
  co_await Outcome{task};
  first->Complete(index);
}

Task<int> FirstOf(std::vector<AnyTask> tasks) {
  TaskCore* self = co_await Myself{};
  auto first = std::make_shared<Completion<int>>(nullptr);
  const Task<int> answer = first->Answer();
  std::vector<AnyTask> ears;
  for (const AnyTask& task : tasks) ears.push_back(Tell(task, int(ears.size()), first));
  // Only the ears hold the completion now. Once the last of them goes without an answer, or if
  // there were no tasks, it dies and the await below throws Cancelled instead of waiting for ever.
  first.reset();

  self->WaitsForAll(&ears);
  const int index = co_await answer;
  self->WaitsForAll(nullptr);
  // Ends the ears that still listen, not the tasks they listen to. The one that answered no longer
  // waits, so Unwind leaves it alone.
  for (const AnyTask& ear : ears) ear.Core()->Unwind();
  co_return index;
}

PromiseBase::~PromiseBase() {
  if (pinned) pinned->Unpin();
  core->Drop();
}

void PromiseBase::Pin(Object* object) {
  object->Pin();
  pinned = object;
  core->BelongTo(object);
}

void PromiseBase::unhandled_exception() {
  // Stands for the branches below that return early or do nothing, so those tasks count as
  // cancelled.
  outcome = TaskCore::State::Ended;
  try {
    throw;
  } catch (const AbsentReference& end) {
    if (core->IsOwnerGone()) return;
    const std::string missing(end.Missing);
    if (!core->GetOwner() && end.WasThere)  // nobody's own: what it worked on is gone, so is its purpose
      return Log(LogLevel::Info, fmt::format("{} ended: its {} is gone", core->GetMethod(), missing));
    outcome = TaskCore::State::Failed;
    core->KeepError(std::make_exception_ptr(std::runtime_error("it touched an absent " + missing)));
  } catch (const QuietEnd&) {
  } catch (const Cancelled&) {
    Log(LogLevel::Info, std::string(core->GetMethod()) + " ended: what it awaited was cancelled",
        core->GetOwner());
  } catch (const std::exception&) {
    outcome = TaskCore::State::Failed;
    core->KeepError(std::current_exception());
  }
}
}  // namespace Engine
