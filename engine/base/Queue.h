// Post, Deliver, Background: work that another moment or another thread does.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/base/Task.h"

namespace Engine {

// May be called from any thread. Actions run on the main thread after the late frame hooks, in order. An
// action that is posted by another one runs a frame later. When an action throws, that is logged, and the
// others still run.
void Post(std::function<void()> action);

// May be called from any thread, for what other threads have finished. Actions run in order at the point of a
// frame where waits go on, or between two frames.
// A frame gives them about 4 ms; the rest wait until it is over.
void Deliver(std::function<void()> action);

// Runs `work` on the pool, then `finished` on the main thread. Jobs of the same lane run in order, jobs with
// an empty lane in none.
void RunOnPool(std::string lane, std::function<void()> work, std::function<void()> finished);

// Runs a function on the worker pool and answers at the frame's resuming point. The function may touch no
// scene object: values go in, and a value comes out.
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
