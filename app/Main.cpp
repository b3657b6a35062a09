// The app: opens its window, or draws a screen into a file.
#include <cstdio>

#include "app/launch/Launch.h"
#include "app/launch/Options.h"
#include "app/launch/Photo.h"
#include "app/ui/kit/AppMark.h"
#include "engine/base/Priority.h"
#include "engine/device/Heap.h"
#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"

using namespace Corvid;

// Pictures run in a scratch folder, so that they show the sample data as it is when new, and leave nothing
// behind.
class Scratch {
 public:
  Scratch() : folder(Make()) {}
  ~Scratch() {
    std::error_code error;
    std::filesystem::remove_all(folder, error);
  }
  const std::filesystem::path folder;

 private:
  // The folder has a name that nobody else can have taken.
  static std::filesystem::path Make() {
    std::string name = std::filesystem::temp_directory_path() / "corvid-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder can be made in " + name);
    return name;
  }
};

static int RunWindow(const Options& options) {
  Engine::Priority::PreferFrames();
  const Launch launch(options.Data, options.Qualifiers);
  if (!Engine::Display::Open("Corvid", 540, 1170)) return 1;
  Engine::Display::SetIcon(DrawAppIcon(128));
  Launch::Boot();
  if (!options.Link.empty()) Forget(Launch::OpenLink(options.Link));
  Engine::Loop::Run();
  return 0;
}

static int RunUnseen(Options options) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  const Scratch scratch;
  options.Qualifiers.insert(options.Qualifiers.end(), {"quiet", "tutorial"});
  const Launch launch(options.Data.empty() ? scratch.folder : options.Data, options.Qualifiers);
  switch (options.Do) {
    case Options::Mode::Picture:
      return TakePhoto(launch, options) ? 0 : 1;
    case Options::Mode::Sheets:
      return DrawSheets(launch, options) ? 0 : 1;
    default:
      return ShowFirstScreen() ? 0 : 1;
  }
}

int main(int count, char** words) {
  Engine::Heap::Prepare();
  try {
    const Options options = Options::Parse({words + 1, words + count});
    if (options.Do == Options::Mode::Help) return std::fputs(Options::Usage().data(), stdout) < 0;
    return options.Do == Options::Mode::Run ? RunWindow(options) : RunUnseen(options);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "corvid: %s\n", error.what());
    return 1;
  }
}
