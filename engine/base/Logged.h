// Logged: raised on the main thread for everything that anybody logs.
#pragma once
#include "engine/base/Event.h"

namespace Engine {
struct LogEntry {
  LogLevel Level;
  std::string Text;
  Ref<Object> About;
};
Event<LogEntry>& Logged();

// Whether it is written to the console too, as it is at first.
void SetLogToConsole(bool on);
// From which level on; at first from the lowest.
void SetConsoleLevel(LogLevel least);
}  // namespace Engine
