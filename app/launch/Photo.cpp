/*
 * Brings the app to a state worth a picture, captures it and decides whether the run counts as
 * sound. TakePhoto chains showing, steps and the fault check and saves one picture at the wanted
 * size, while DrawSheets signs in once and captures each screen at several sizes. ErrorCounter is
 * what they share: it must watch the log before the app is brought up, since errors logged earlier
 * are not counted.
 */
#include "app/launch/Photo.h"

#include <fmt/ranges.h>

#include "app/launch/Launch.h"
#include "app/launch/PhotoSteps.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/launch/Showing.h"
#include "app/launch/Sight.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Logged.h"
#include "engine/base/Singleton.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Screen.h"
#include "sandbox/Server.h"

namespace Corvid {
namespace {
// Counts the logged errors that nobody has allowed.
class ErrorCounter : public Singleton<ErrorCounter> {
 public:
  // The handler keeps its own copy of the list, so the caller's may go away. Words match as a
  // plain part of the entry's text, with case; an empty list allows nothing.
  void Watch(std::vector<std::string> allowed) {
    Logged().Add(Instance(), [this, allowed](const LogEntry& entry) {
      const auto allows = [&](const std::string& words) { return entry.Text.find(words) != words.npos; };
      if (entry.Level >= LogLevel::Error && std::ranges::none_of(allowed, allows)) ++Count;
    });
  }
  // It only grows, so whoever wants the errors of one stretch compares it with an earlier value.
  int Count = 0;
};
}  // namespace

// Faults that no request has met fail the picture, or a mistyped endpoint would pass for a failure that the
// app copes with.
static bool AreFaultsMet(const Launch& launch, const std::vector<Step>& steps) {
  if (std::ranges::count(steps, "--fault", &Step::Option) == 0) return true;
  std::vector<std::string> unmet;
  launch.GetSandbox().Switch([&](Sandbox::Switches& switches) { unmet = switches.Faults.GetUnmet(); });
  return unmet.empty() || Fail(fmt::format("--fault fails: no request has met {}", fmt::join(unmet, ", ")));
}

bool TakePhoto(const Launch& launch, const Options& options) {
  Screen::SetPixels(Vector2{double(options.Width), double(options.Height)} * options.Scale);
  ErrorCounter::Instance()->Watch(options.AllowedErrors);
  // The chain ends at the first failure: no steps are done on a screen that wasn't reached, and
  // unmet faults aren't reported after a step that missed.
  bool isSound =
      Show(launch, options) && DoSteps(launch, options.Steps) && AreFaultsMet(launch, options.Steps);
  // Saved whatever the outcome, so a failed run still leaves a picture of where it stopped.
  const bool isSaved = SavePng(Capture(), options.Picture);
  if (isSound && ErrorCounter::Instance()->Count > 0)
    isSound = Fail("Errors were logged: see above. For those that are expected: --allow WORDS");
  if (!isSound) fmt::print("On the screen:\n{}", DescribeScreen());
  return isSound && isSaved;
}

// The sizes that all screens are made for, in units: the window on a desk, a phone, and a tablet of 900 x
// 1200.
static constexpr Vector2 SHEET_SIZES[] = {{540, 960}, {540, 1170}, {720, 960}};

// Every picture is followed by a gap, the last one too: widths of 540, 540 and 720 make a sheet of
// 1800 + 3 * 20 = 1860. The tallest sets the height.
static Bitmap SideBySide(const std::vector<Bitmap>& pictures) {
  static constexpr int GAP = 20;
  Bitmap sheet;
  for (const Bitmap& each : pictures) {
    sheet.Width += each.Width + GAP;
    sheet.Height = std::max(sheet.Height, each.Height);
  }
  const auto rowBytes = [](const Bitmap& bitmap) { return size_t(bitmap.Width) * 4; };
  // The new bytes are zero, and stay so in the gaps and below the shorter pictures.
  sheet.Pixels.resize(rowBytes(sheet) * size_t(sheet.Height));
  // This offset counts bytes, not pixels, hence the 4 for each pixel of the gap below.
  for (size_t left = 0; const Bitmap& each : pictures) {
    for (size_t row = 0; row < size_t(each.Height); ++row)
      std::copy_n(&each.Pixels[row * rowBytes(each)], rowBytes(each),
                  &sheet.Pixels[row * rowBytes(sheet) + left]);
    left += rowBytes(each) + size_t(GAP) * 4;
  }
  return sheet;
}

static bool DrawSheet(const Launch& launch, const std::string& screen, const std::filesystem::path& folder) {
  // With the count taken here, errors of an earlier screen don't fail this one.
  const int errorsBefore = ErrorCounter::Instance()->Count;
  std::vector<Bitmap> pictures;
  for (const Vector2 size : SHEET_SIZES) {
    Screen::SetPixels(size);
    // A popup left by the previous size or screen would otherwise lie over this one.
    PopupManager::Instance()->ClearAllPopups();
    GoTo(launch, screen);
    Settle();
    pictures.push_back(Capture());
  }
  const bool isSaved = SavePng(SideBySide(pictures), folder / (screen + ".png"));
  return isSaved &&
         (ErrorCounter::Instance()->Count == errorsBefore || Fail(screen + " logs errors: see above"));
}

bool DrawSheets(const Launch& launch, const Options& options) {
  std::filesystem::create_directories(options.Picture);
  ErrorCounter::Instance()->Watch(options.AllowedErrors);
  HurryTime();
  if (!SignIn(launch, options.User)) return false;
  int failed = 0;
  for (const std::string& screen : options.Sheets.empty() ? ScreenCatalogue::GetWays() : options.Sheets)
    if (!DrawSheet(launch, screen, options.Picture)) ++failed;
  return failed == 0;
}

// Unlike the other two it allows no errors at all. The capture at the end isn't kept: it only has
// to yield a picture that isn't empty.
bool ShowFirstScreen() {
  ErrorCounter::Instance()->Watch({});
  if (!ShowStart()) return false;
  if (!Settle()) return Fail("The first screen doesn't come to rest: something still moves or loads");
  if (ErrorCounter::Instance()->Count > 0) return Fail("Errors were logged: see above");
  return Capture().Width > 0;
}
}  // namespace Corvid
