/*
 * Prints a line to stderr at once on the calling thread, then raises it as an event for listeners
 * on the main thread. A line from another thread gets there through Post, so listeners may hear it
 * after main-thread lines that were logged later.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <thread>

#include "engine/base/Logged.h"
#include "engine/base/Queue.h"

namespace Engine {
// Set during static initialization, which runs on the thread that goes on to main.
static const std::thread::id MAIN_THREAD = std::this_thread::get_id();
static std::atomic<bool> logsToConsole = true;
static std::atomic<LogLevel> consoleLevel = LogLevel::Info;

void SetLogToConsole(bool on) {
  logsToConsole = on;
}

void SetConsoleLevel(LogLevel least) {
  consoleLevel = least;
}

// Turns "<color=red>Hi</color>" into "Hi". A tag without a closing '>' stays, and ends the search.
static std::string WithoutColorTags(std::string text) {
  for (const std::string_view tag : {"<color=", "</color"})
    for (size_t at = text.find(tag); at != text.npos && text.find('>', at) != text.npos;
         at = text.find(tag, at))
      text.erase(at, text.find('>', at) + 1 - at);
  return text;
}

Event<LogEntry>& Logged() {
  static Event<LogEntry> event;
  return event;
}

// Anybody may log, destructors too. So a listener that logs isn't told of its own lines, and the failure of
// one that fails goes no further.
static void Tell(const LogEntry& entry) {
  // No atomic is needed, since Tell runs on the main thread alone.
  static bool isTelling = false;
  if (isTelling) return;
  isTelling = true;
  try {
    Logged().Raise(entry);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "error: a listener to the log failed: %s\n", error.what());
  }
  isTelling = false;
}

void Log(LogLevel level, std::string text, const Object* about) {
  static constexpr const char* NAMES[] = {"info", "warning", "error", "exception"};
  if (logsToConsole && level >= consoleLevel)
    std::fprintf(stderr, "%s: %s\n", NAMES[int(level)], WithoutColorTags(text).c_str());
  // Other threads leave out the object, because Ref counts its references without atomics.
  if (std::this_thread::get_id() == MAIN_THREAD)
    Tell({level, std::move(text), const_cast<Object*>(about)});
  else
    Post([level, text = std::move(text)] { Tell({level, text, {}}); });
}
}  // namespace Engine
