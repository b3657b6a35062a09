// Post, Deliver, Background: work that another moment or another thread does.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/base/Task.h"

namespace Engine {

// From any thread: runs on the main thread after the late frame hooks, in order. Posted by such an action it
// runs a frame later. One that throws is logged, the rest still run.
void Post(std::function<void()> action);

// From any thread: runs at the point of a frame where waits go on, or between two frames, in order. For what
// other threads finished. A frame gives these about 4 ms; the rest wait until it is over.
void Deliver(std::function<void()> action);

// Work on the pool, then `finished` on the main thread. Jobs of one lane run in order; an empty lane has
// none.
void RunOnPool(std::string lane, std::function<void()> work, std::function<void()> finished);

// Runs a function on the worker pool and answers at the frame's resuming point. Values in, value out: it may
// touch no scene object.
template <class Function, class T = std::invoke_result_t<Function>>
Task<T> Background(Function function, std::string lane = {}) {
  struct Job {
    explicit Job(Function function) : function(std::move(function)) {}
    Function function;
    std::optional<std::conditional_t<std::is_void_v<T>, bool, T>> value;
    std::exception_ptr error;
    Completion<T> completion{nullptr};

    void Work() {
      try {
        if constexpr (std::is_void_v<T>)
          function();
        else
          value.emplace(function());
      } catch (const std::exception&) {
        error = std::current_exception();
      }
    }
    void Answer() {
      if (error)
        completion.Fail(error);
      else if constexpr (std::is_void_v<T>)
        completion.Complete();
      else
        completion.Complete(std::move(*value));
    }
  };
  // The last closure to go is `finished`, on the main thread: tasks are counted there alone.
  auto job = std::make_shared<Job>(std::move(function));
  Task<T> answer = job->completion.Answer();
  RunOnPool(std::move(lane), [work = job.get()] { work->Work(); }, [job = std::move(job)] { job->Answer(); });
  return answer;
}
}  // namespace Engine
