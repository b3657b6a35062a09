#include "app/core/tasks/TaskUtility.h"

#include <fmt/ranges.h>

namespace Corvid {
Task<TaskResult> TaskUtility::WhenAll(std::vector<Task<TaskResult>> tasks, std::stop_token token) {
  if (tasks.empty()) co_return TaskResult();
  co_await AllOf(Each(tasks));
  if (token.stop_requested()) co_return TaskResult{false, "Cancelled"};
  std::vector<std::string> errors;
  for (const Task<TaskResult>& task : tasks)
    if (!task.Peek()->Success) errors.push_back(task.Peek()->Error);
  co_return TaskResult{errors.empty(), fmt::to_string(fmt::join(errors, ", "))};
}

Task<bool> TaskUtility::WhenAll(std::vector<Task<bool>> tasks, std::stop_token token) {
  if (tasks.empty()) co_return true;
  co_await AllOf(Each(tasks));
  co_return !token.stop_requested() &&
      std::ranges::all_of(tasks, [](const Task<bool>& task) { return *task.Peek(); });
}
}  // namespace Corvid
