// TaskUtility: waits for many tasks, and makes one answer of theirs. An error of one is thrown on.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct TaskResult {
  bool Success = true;
  std::string Error;

  bool operator==(const TaskResult&) const = default;
};

class TaskUtility {
 public:
  // Joins the errors of the tasks that failed. The error is "Cancelled" when the token has stopped meanwhile.
  static Task<TaskResult> WhenAll(std::vector<Task<TaskResult>> tasks, std::stop_token token = {});
  static Task<bool> WhenAll(std::vector<Task<bool>> tasks, std::stop_token token = {});
};
}  // namespace Corvid
