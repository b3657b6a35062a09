// The benchmarks, built from one file for each theme. `./corvid bench NAME` runs those whose name contains
// NAME.
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <unistd.h>

#include "bench/Start.h"
#include "engine/base/Priority.h"
#include "engine/device/Heap.h"

// Leaves out the library's heading, which names the machine and says that Debian built the library with
// checks.
class PlainReporter : public benchmark::ConsoleReporter {
 public:
  PlainReporter() : ConsoleReporter(isatty(STDOUT_FILENO) ? OO_Color : OO_None) {}
  bool ReportContext(const Context& context) override {
    name_field_width_ = context.name_field_width;
    return true;
  }
};

int main(int count, char** words) {
  Engine::Heap::Prepare();
  Engine::Priority::PreferFrames();
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  static constexpr std::pair<std::string_view, bool (*)(const std::filesystem::path&)> TASKS[] = {
      {"--first-frame", ShowFirstFrame},
      {"--first-screen", ShowFirstScreen},
      {"--filled-home", ShowFilledHome},
      {"--hundred-cards", LookAtHundredCards}};
  for (const auto& [name, task] : TASKS)
    if (count == 3 && words[1] == name) return task(words[2]) ? 0 : 1;
  benchmark::Initialize(&count, words);
  if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
  PlainReporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
}
