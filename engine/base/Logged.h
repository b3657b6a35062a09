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

// Whether the log also goes to the console, as it does at first.
void SetLogToConsole(bool on);
// Sets the lowest level that goes to the console. At first all levels do.
void SetConsoleLevel(LogLevel least);
}  // namespace Engine
