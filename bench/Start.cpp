#include "bench/Start.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/core/Launch.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

using namespace Engine;

int ShowFirstFrame(const std::filesystem::path& data) {
  std::optional<Corvid::Launch> launch;
  if (!data.empty()) launch.emplace(data);
  if (!Display::Open("Start", 540, 1170)) return 1;
  if (launch) {
    Forget(Corvid::Launch::Open("scenes/Boot"));
    Loop::Step();
  } else {
    Display::Show({540, 1170}, [](Renderer&) {});
  }
  glFinish();
  _exit(0);  // the end is not what is measured
}

// In processes of their own, which also tells how much memory they took.
static void Start(benchmark::State& state, const std::string& data) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  const char* const words[] = {program.c_str(), "--first-frame", data.c_str(), nullptr};
  rusage used{};
  for (auto _ : state) {
    pid_t process = 0;
    int result = 0;
    if (posix_spawn(&process, words[0], nullptr, nullptr, const_cast<char**>(words), environ) != 0 ||
        wait4(process, &result, 0, &used) != process || result != 0)
      return state.SkipWithError("no frame was shown");
  }
  state.counters["MB"] = double(used.ru_maxrss) / 1024;
}

static void StartEmpty(benchmark::State& state) {
  Start(state, "");
}
BENCHMARK(StartEmpty)->Name("start/empty_window")->Unit(benchmark::kMillisecond)->Iterations(10);

static void StartApp(benchmark::State& state) {
  const TestFolder data;
  {
    const Corvid::Launch first(data.Path);
  }  // fills the sandbox
  Start(state, data.Path);
}
BENCHMARK(StartApp)->Name("start/app")->Unit(benchmark::kMillisecond)->Iterations(10);
