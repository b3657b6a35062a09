/*
 * Appends the text of a fatal exception and the stack of calls to a file when std::terminate runs.
 * BeginCrashLog sets the path and installs a handler, which writes the trace and then passes on to
 * the handler that was there before.
 */
#include "app/core/log/CrashLog.h"

#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/scene/Loop.h"

namespace Corvid {
static std::filesystem::path crashFile;
static std::terminate_handler formerHandler = nullptr;

static const bool crashLogJoined = Loop::AfterManagers([] {
  if (formerHandler) std::set_terminate(std::exchange(formerHandler, nullptr));
});

static std::string DescribeCrash() {
  const std::exception_ptr thrown = std::current_exception();
  if (!thrown) return "Ended without an exception";
  try {
    std::rethrow_exception(thrown);
  } catch (const std::exception& error) {
    return error.what();
  } catch (const QuietEnd& end) {
    return "Touched an absent " + std::string(end.Missing);
  }
}

static void WriteCrash() {
  // Appending keeps the traces of earlier crashes. If the file can't be opened the trace is
  // skipped, and the former handler still runs.
  const int file = ::open(crashFile.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
  if (file < 0) return;
  dprintf(file, "%s\n", DescribeCrash().c_str());
  std::array<void*, 64> calls{};
  // Writes straight to the file without malloc, whose heap may be damaged by now.
  backtrace_symbols_fd(calls.data(), backtrace(calls.data(), int(calls.size())), file);
  ::close(file);
}

void BeginCrashLog(std::filesystem::path file) {
  crashFile = std::move(file);
  // A second call only changes the path. Installing again would make our handler its own former
  // one, and it would call itself.
  if (formerHandler) return;
  formerHandler = std::set_terminate([] {
    std::set_terminate(formerHandler);  // so that a fault in the lines below ends the app
    WriteCrash();
    formerHandler();
  });
}
}  // namespace Corvid
