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
}  // namespace Engine
