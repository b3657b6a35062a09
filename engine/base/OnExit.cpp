/*
 * Runs the stored action on destruction and logs a QuietEnd or std::exception, because one that
 * left the destructor would terminate the program.
 */
#include "engine/base/OnExit.h"

#include "engine/base/Log.h"
#include "engine/base/Object.h"

namespace Engine {
OnExit::~OnExit() {
  try {
    action();
  } catch (const QuietEnd& end) {
    Log(LogLevel::Error, "A clean-up touched an absent " + std::string(end.Missing) + ": use Try there");
  } catch (const std::exception& error) {
    Log(LogLevel::Exception, std::string("A clean-up failed: ") + error.what());
  }
}
}  // namespace Engine
