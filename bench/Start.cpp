/*
 * Times start-ups by running this program again as a child that draws up to a given point and then
 * stops itself with SIGSTOP. Start makes an OwnProcess, waits for that stop, reads the child's
 * memory while it stands still, and kills it. The word passed along selects one of the Show
 * functions in the child's main. Data folders are filled in the parent beforehand, outside the
 * timed rounds.
 */
#include "bench/Start.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <csignal>
#include <fstream>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "bench/HomePage.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

using namespace Engine;

static const std::vector<std::string> QUIET{"quiet"};

bool ShowFirstFrame(const std::filesystem::path& data) {
  std::optional<Corvid::Launch> launch;
  if (!data.empty()) launch.emplace(data, QUIET);
  if (!Display::Open("Start", 540, 1170)) return false;
  if (launch) {
    Corvid::Launch::Boot();
    Loop::Step();
  } else {
    Display::Show({540, 1170}, [](Renderer&) {});
  }
  glFinish();
  return raise(SIGSTOP) == 0;
}

// Gives up after 30 seconds. RunUntil then asks `isReached` again and returns false without
// stopping, which the parent sees as an early end.
static Task<> QuitWhen(bool (*isReached)()) {
  static constexpr double LONGEST = 30;
  co_await Until([isReached] { return isReached() || RealTime() > LONGEST; });
  Loop::Quit();
}

static bool RunUntil(bool (*isReached)(), const std::filesystem::path& data) {
  const Corvid::Launch launch(data, QUIET);
  if (!Display::Open("Start", 540, 1170)) return false;
  Corvid::Launch::Boot();
  Forget(QuitWhen(isReached));
  Loop::Run();
  glFinish();
  return isReached() && raise(SIGSTOP) == 0;
}

bool ShowFirstScreen(const std::filesystem::path& data) {
  return RunUntil(&Corvid::StartupManager::IsFinished, data);
}

bool ShowFilledHome(const std::filesystem::path& data) {
  return RunUntil([] { return Corvid::StartupManager::IsFinished() && Corvid::IsHomeFilled(); }, data);
}

OwnProcess::OwnProcess(const char* task, const std::string& data) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  const char* const words[] = {program.c_str(), task, data.c_str(), nullptr};
  // A failed spawn leaves no usable number behind, so 0 stands for no process.
  if (posix_spawn(&process, words[0], nullptr, nullptr, const_cast<char**>(words), environ) != 0) process = 0;
}

OwnProcess::~OwnProcess() {
  // Signalling process 0 would reach the parent's own group.
  if (!process) return;
  kill(process, SIGKILL);
  // Collects the ended child, which would otherwise remain as a zombie.
  waitpid(process, nullptr, 0);
}

bool OwnProcess::AwaitStop() {
  int result = 0;
  // WUNTRACED makes the wait return for a stop too, not only for an end.
  if (!process || waitpid(process, &result, WUNTRACED) != process) return false;
  // An ended child has been collected by now and its number may be reused, so the destructor must
  // not signal it.
  if (!WIFSTOPPED(result)) process = 0;
  return process;
}

// Call it only after AwaitStop answered true.
void OwnProcess::GoOn() const {
  kill(process, SIGCONT);
}

double OwnProcess::GetMegabytes() const {
  std::ifstream pages("/proc/" + std::to_string(process) + "/statm");
  double all = 0, resident = 0;
  // Both numbers are in pages: 25,600 resident pages of 4,096 bytes make 100 MB.
  pages >> all >> resident;
  return resident * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// Each start has a process of its own, as on a phone.
static void Start(benchmark::State& state, const char* until, const std::string& data) {
  for (auto _ : state) {
    // Optional, so that the child can be ended while the timing is paused.
    std::optional<OwnProcess> process(std::in_place, until, data);
    if (!process->AwaitStop()) return state.SkipWithError("no frame was shown");
    state.PauseTiming();
    state.counters["MB"] = process->GetMegabytes();
    process.reset();
    state.ResumeTiming();
  }
}

static void StartEmpty(benchmark::State& state) {
  Start(state, "--first-frame", "");
}
BENCHMARK(StartEmpty)->Name("start/empty_window")->Unit(benchmark::kMillisecond)->Iterations(5);

static void StartApp(benchmark::State& state) {
  const TestFolder data;
  {
    const Corvid::Launch first(data.Path);
  }  // fills the sandbox
  Start(state, "--first-frame", data.Path);
}
BENCHMARK(StartApp)->Name("start/app")->Unit(benchmark::kMillisecond)->Iterations(5);

static void StartSignedIn(benchmark::State& state, const char* until) {
  const TestFolder data;
  // This Launch is gone at the end of the line, before a child opens the folder.
  Corvid::Launch(data.Path, QUIET).StoreSampleSession();
  Start(state, until, data.Path);
}
// This start is to stay below a second.
BENCHMARK_CAPTURE(StartSignedIn, signed_in, "--first-screen")
    ->Name("startup/signed_in")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3);
// This start is to stay below 1.3 seconds and 200 MB.
BENCHMARK_CAPTURE(StartSignedIn, home, "--filled-home")
    ->Name("startup/home")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3);
