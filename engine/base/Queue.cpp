#include "engine/base/Queue.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <set>
#include <thread>

#include "engine/base/Errand.h"
#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/PoolWork.h"
#include "engine/base/Priority.h"

namespace Engine {
namespace {
class ActionQueue {
 public:
  void Add(std::function<void()> action) {
    {
      const std::lock_guard lock(mutex);
      actions.push_back(std::move(action));
    }
    added.notify_one();
  }
  bool IsEmpty() {
    const std::lock_guard lock(mutex);
    return actions.empty();
  }
  std::deque<std::function<void()>> Take() {
    const std::lock_guard lock(mutex);
    return std::exchange(actions, {});
  }
  void RunAll() {
    for (auto& action : Take()) RunOne(std::move(action));
  }
  // Runs the first few actions, and more while the time lasts. The rest stays at the head of the queue.
  void RunSome(int few, std::chrono::milliseconds time) {
    const auto end = std::chrono::steady_clock::now() + time;
    auto due = Take();
    for (int run = 0; !due.empty() && (run < few || std::chrono::steady_clock::now() < end); ++run) {
      RunOne(std::move(due.front()));
      due.pop_front();
    }
    const std::lock_guard lock(mutex);
    actions.insert(actions.begin(), std::move_iterator(due.begin()), std::move_iterator(due.end()));
  }
  // Awaits an action and runs it. False when the time is over.
  bool RunNext(std::chrono::steady_clock::time_point end) {
    std::unique_lock lock(mutex);
    added.wait_until(lock, end, [this] { return !actions.empty(); });
    if (actions.empty() || std::chrono::steady_clock::now() >= end) return false;
    auto next = std::move(actions.front());
    actions.pop_front();
    lock.unlock();
    RunOne(std::move(next));
    return true;
  }

 private:
  static void RunOne(std::function<void()> action) {
    try {
      action();
    } catch (const QuietEnd& end) {
      Log(LogLevel::Error, "A posted action touched an absent " + std::string(end.Missing));
    } catch (const std::exception& error) {
      Log(LogLevel::Exception, std::string("A posted action failed: ") + error.what());
    }
  }

  std::mutex mutex;
  std::condition_variable added;
  std::deque<std::function<void()>> actions;
};

class Pool {
 public:
  struct Job {
    std::string lane;
    std::function<void()> work, finished;
  };

  ~Pool() {
    {
      const std::lock_guard lock(mutex);
      closing = true;
      waiting.clear();
    }
    changed.notify_all();
  }

  void Add(Job job) {
    {
      const std::lock_guard lock(mutex);
      if (threads.empty()) Start();
      waiting.push_back(std::move(job));
    }
    changed.notify_one();
  }

  bool IsWorking() {
    const std::lock_guard lock(mutex);
    return running > 0 || !waiting.empty();
  }

  // Drops the jobs that have not begun and waits for those that have.
  void Drain() {
    std::deque<Job> dropped;  // dies without the lock: it may hold the last end of a wait
    std::unique_lock lock(mutex);
    dropped.swap(waiting);
    idle.wait(lock, [this] { return running == 0; });
  }

 private:
  void Start() {
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 3u, 5u) - 1;
    for (unsigned i = 0; i < count; ++i) threads.emplace_back([this] { Work(); });
  }

  void Work() {
    Priority::StepBack();
    std::unique_lock lock(mutex);
    while (true) {
      const auto next = std::ranges::find_if(
          waiting, [this](const Job& job) { return job.lane.empty() || !busyLanes.contains(job.lane); });
      if (next == waiting.end()) {
        if (closing) return;
        changed.wait(lock);
        continue;
      }
      Job job = std::move(*next);
      waiting.erase(next);
      if (!job.lane.empty()) busyLanes.insert(job.lane);
      ++running;
      lock.unlock();

      job.work();
      Deliver(std::move(job.finished));

      lock.lock();
      --running;
      if (busyLanes.erase(job.lane)) changed.notify_all();
      if (running == 0) idle.notify_all();
    }
  }

  std::mutex mutex;
  std::condition_variable changed, idle;
  std::deque<Job> waiting;
  std::set<std::string> busyLanes;
  int running = 0;
  bool closing = false;
  std::vector<std::jthread> threads;  // the last member: joined before the rest goes
};
}  // namespace

static ActionQueue posted, delivered;
static Pool pool;

void Post(std::function<void()> action) {
  const std::weak_ptr<void> errand = Errand::Current();
  if (errand.expired()) return posted.Add(std::move(action));
  posted.Add([errand, action = std::move(action)] { Errand::Run(errand, action); });
}

static std::atomic<void (*)()> answerListener = nullptr;

void Deliver(std::function<void()> action) {
  delivered.Add(std::move(action));
  if (void (*const tell)() = answerListener) tell();
}

void Frame::TellOfAnswers(void (*listener)()) {
  answerListener = listener;
  if (listener && !delivered.IsEmpty()) listener();
}

void RunOnPool(std::string lane, std::function<void()> work, std::function<void()> finished) {
  pool.Add({std::move(lane), std::move(work), std::move(finished)});
}

bool IsPoolWorking() {
  return pool.IsWorking() || !delivered.IsEmpty();
}

bool HasDelivered() {
  return !delivered.IsEmpty();
}

// Whether the time before this frame was enough for all answers. One that has come since can wait for the
// time after it.
static bool areAnswersTaken = false;

void Frame::ResumeWaiting() {
  // Answers come in bursts, and no burst may cost a frame: those beyond the first few share a part of it.
  static constexpr int ALWAYS_TAKEN = 4;
  static constexpr std::chrono::milliseconds SHARE_OF_FRAME{4};
  if (!std::exchange(areAnswersTaken, false)) delivered.RunSome(ALWAYS_TAKEN, SHARE_OF_FRAME);
  TaskCore::UnwindStopped();
  PauseWait::ResumeFrame();
}

void Frame::TakeAnswersUntil(std::chrono::steady_clock::time_point end) {
  while (delivered.RunNext(end)) continue;
  areAnswersTaken = delivered.IsEmpty();
}

void Frame::RunPosted() {
  posted.RunAll();
}

void Frame::ResumeFrameEnds() {
  PauseWait::ResumeFrameEnd();
}

int Frame::EndAllWaits() {
  int count = TaskCore::EndAll();  // first, or a cancelled answer would let them go on
  pool.Drain();
  // A dropped action may hold the last end of a wait, and the destructors that this calls may post again.
  for (auto dropped = delivered.Take(); !dropped.empty(); dropped = delivered.Take()) ++count;
  for (auto dropped = posted.Take(); !dropped.empty(); dropped = posted.Take()) ++count;
  return count + TaskCore::EndAll();
}

void Frame::Reopen() {
  areAnswersTaken = false;
  TaskCore::Reopen();
}
}  // namespace Engine
