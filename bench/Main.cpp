// The benchmarks, built from one file for each theme. `./corvid bench NAME` runs those whose name contains
// NAME.
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <malloc.h>

#include "bench/Start.h"

int main(int count, char** words) {
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (count == 3 && words[1] == std::string_view("--first-frame")) return ShowFirstFrame(words[2]) ? 0 : 1;
  if (count == 3 && words[1] == std::string_view("--first-screen")) return ShowFirstScreen(words[2]) ? 0 : 1;
  benchmark::Initialize(&count, words);
  if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
  benchmark::RunSpecifiedBenchmarks();
}
