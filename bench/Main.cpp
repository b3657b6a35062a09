// The benchmarks, built from one file for each theme. `./corvid bench NAME` runs those whose name contains
// NAME.
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <malloc.h>

int main(int count, char** words) {
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "offscreen", 0);
  benchmark::Initialize(&count, words);
  if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
  benchmark::RunSpecifiedBenchmarks();
}
