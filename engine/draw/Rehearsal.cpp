/*
 * Warms up the graphics driver by drawing small pictures that nobody sees. The content's JSON
 * files are searched in the background for looks and their keywords. ListSteps turns these, and
 * the kinds of run without a look, into a list of drawing calls. RehearseLooks then works through
 * the list a few milliseconds per frame, and waits while changeCount moves.
 */
#include "engine/draw/Rehearsal.h"

#include <chrono>

#include "engine/base/Changes.h"
#include "engine/base/Queue.h"
#include "engine/base/Time.h"
#include "engine/base/records/AuthoredJson.h"
#include "engine/device/Files.h"
#include "engine/draw/Display.h"
#include "engine/draw/Material.h"
#include "engine/draw/Pipeline.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
using Words = std::vector<std::string>;
using Looks = std::set<std::pair<std::string, Words>>;  // with their keywords

// Goes into nested values first, so a look is found at whatever depth. The keywords belong to the
// set's key in their written order: one look with A, B and again with B, A is rehearsed twice.
void CollectLooks(const Json& json, Looks& looks) {
  if (json.is_array()) {
    for (const Json& item : json.get_array()) CollectLooks(item, looks);
  } else if (json.is_object()) {
    const boost::json::object& fields = json.get_object();
    for (const auto& field : fields) CollectLooks(field.value(), looks);
    const Json* const look = fields.if_contains("look");
    if (!look || !look->is_string()) return;
    const Json* const keywords = fields.if_contains("keywords");
    looks.emplace(boost::json::value_to<std::string>(*look),
                  keywords ? boost::json::value_to<Words>(*keywords) : Words());
  }
}

// Reads only the files that name a look, since most don't.
Looks FindLooks(const Files::Path& folder) {
  Looks looks;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".json") continue;
    const std::string text = Files::Read(entry.path()).value_or("");
    // The plain text search spares parsing. A file that can't be read counts as empty text, and so
    // is passed over.
    if (text.find("\"look\"") != text.npos) CollectLooks(ParseAuthored(text, entry.path().string()), looks);
  }
  return looks;
}

std::shared_ptr<Surface> MakePicture(int width, int height) {
  std::vector<Bitmap> sizes{{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)}};
  sizes.push_back(sizes[0].Halved());
  return std::make_shared<Surface>(sizes, [sizes] { return sizes; });
}

// Some drivers finish a program anew for each kind of target, for pictures with smaller sizes and without,
// and for those of which a side is a power of two. The first picture has the shape of a card's.
std::vector<std::function<void()>> ListSteps(const Looks& looks) {
  const std::array pictures{MakePicture(24, 32), MakePicture(24, 40)};
  const std::shared_ptr<Surface> target = Surface::MakeTarget(24, 32);
  std::vector<std::function<void()>> steps;
  // Makes three steps of a run: one for each picture, and one that involves the target. In space
  // the target is the page that is read. Otherwise it is drawn into, and must not be the page too,
  // since OpenGL leaves reading from the current target undefined.
  const auto add = [&](Run run) {
    for (const std::shared_ptr<Surface>& picture : pictures) {
      run.Page = picture;
      steps.emplace_back([run] { Rehearse(run); });
    }
    run.Page = run.With.InSpace ? target : pictures[0];
    if (run.With.InSpace)
      steps.emplace_back([run] { Rehearse(run); });
    else
      steps.emplace_back([run, target] { target->DrawInto([&run] { Rehearse(run); }); });
  };
  using enum Run::Kind;
  for (const Run::Kind kind : {Full, Texture, Box, Plain, Opaque}) add({.Is = kind});
  for (const auto& [look, keywords] : looks) {
    const auto material = std::make_shared<Material>(look);
    for (const std::string& keyword : keywords) material->SetKeyword(keyword, true);
    for (const bool inSpace : {true, false})
      add({.Is = Run::Kind::Look, .With = {.Of = material, .InSpace = inSpace}});
  }
  return steps;
}
}  // namespace

Task<> RehearseLooks() {
  static constexpr double STILL = 0.1;
  static constexpr std::chrono::milliseconds SHARE_OF_FRAME{8};
  if (!Display::IsOpen()) co_return;
  const Looks looks = co_await Background([folder = Files::GetContentFolder()] { return FindLooks(folder); });
  const std::vector<std::function<void()>> steps = ListSteps(looks);
  std::uint64_t seen = 0;
  for (auto next = steps.begin(); next != steps.end() && Display::IsOpen();) {
    // Stores the present count and compares the one before. If seen is 4 and changeCount 5, this
    // waits 0.1 s; if the count is still 5 then, drawing goes on, otherwise it waits again.
    if (std::exchange(seen, changeCount) != changeCount) {
      co_await Delay(STILL, Clock::Real);
      continue;
    }
    const auto end = std::chrono::steady_clock::now() + SHARE_OF_FRAME;
    // Runs at least one step a frame, however long that takes, so the list does come to its end.
    // The clock is read only between steps.
    do (*next++)();
    while (next != steps.end() && std::chrono::steady_clock::now() < end);
    seen = changeCount;  // looks that move by themselves ask for frames
    co_await NextFrame();
  }
}
}  // namespace Engine
