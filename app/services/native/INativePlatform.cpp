/*
 * Serves as the phone's system where there is none: requests to open something are only written to
 * a journal, while screenshots are really taken and saved as files. NativeServices starts out with
 * this form.
 */
#include "app/services/native/INativePlatform.h"

#include "app/core/config/GameConfig.h"
#include "app/services/ServiceJournal.h"
#include "engine/device/Files.h"
#include "engine/ui/Capture.h"

namespace Corvid {
namespace {
constexpr ServiceJournal NATIVE_JOURNAL("native");

// Cuts the area out of a picture with four bytes to a pixel, stored row by row from the top.
Bitmap CutOut(Bitmap screen, const Box& area) {
  // Clipped to the screen first, so that the rows copied below stay within its pixels.
  const Box part = area.Intersection({0, 0, double(screen.Width), double(screen.Height)});
  // An empty area, or one that lies off the screen, gives the whole picture.
  if (part.Width < 1 || part.Height < 1) return screen;
  Bitmap cut{int(part.Width), int(part.Height)};
  // The area is measured from the bottom of the screen and the rows from the top. On a screen 1920
  // high, an area whose top is at 300 starts at row 1620.
  const int top = screen.Height - int(part.Top());
  for (int y = top; y < top + cut.Height; ++y) {
    const auto row = screen.Pixels.begin() + 4 * (y * screen.Width + int(part.X));
    cut.Pixels.insert(cut.Pixels.end(), row, row + 4 * cut.Width);
  }
  return cut;
}

class LocalNativePlatform final : public INativePlatform,
                                  public std::enable_shared_from_this<LocalNativePlatform> {
 public:
  int GetSdkLevel() const override { return 34; }  // the servers know phones alone
  std::string GetPackageName() const override {
    return "example.corvid." + GameConfig::GetBundleStringLower();
  }
  void OpenAddress(const std::string& address) override {
    NATIVE_JOURNAL.Write("open", {{"address", address}});
  }
  // No ContactPicked follows here, just as when the user cancels.
  void PickContact() override { NATIVE_JOURNAL.Write("pick_contact"); }

  void StartActivity(const NativeIntent& intent) override {
    NATIVE_JOURNAL.Write("activity", {{"action", intent.Action},
                                      {"uri", intent.Uri},
                                      {"type", intent.Type},
                                      {"category", intent.Category},
                                      {"flags", intent.Flags},
                                      {"extras", ServiceJournal::Of(intent.Extras)},
                                      {"chooser", intent.ChooserTitle.value_or("")}});
  }

  // The album is a folder in the data folder, and all its pictures are PNG.
  Task<std::string> SaveScreenshot(std::string name, std::string album, std::string, Box area) override {
    // Waits until the frame is drawn, so that the capture doesn't catch it half done.
    co_await FrameEnd();
    const std::string path = (Files::GetDataFolder() / album / name).string();
    // The folder must exist before the file is written. If either step fails, the path is empty,
    // which tells the caller that there is no picture.
    co_return Files::MakeFolder(album) && SavePng(CutOut(Capture(), area), path) ? path : "";
  }
};
}  // namespace

NativeServices::NativeServices() : Platform(std::make_shared<LocalNativePlatform>()) {}
}  // namespace Corvid
