// A picture's run succeeds only when every step did what it says.
#include "app/launch/Photo.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Runs the picture command with a few extra words per case and checks its result, its log and the
// screen it ends on. A case with a Complaint must fail and log that complaint once, and one
// without must succeed. The picture has to be written either way.
struct PhotoCase {
  const char* Name;
  std::vector<std::string> Words;
  const char* Complaint;  // none: it succeeds
  const char* Shown;
};
void PrintTo(const PhotoCase& each, std::ostream* to) {
  *to << each.Name;
}

class PhotoTest : public AppTest, public testing::WithParamInterface<PhotoCase> {};

TEST_P(PhotoTest, AMissFailsTheRunAndLeavesThePicture) {
  const PhotoCase& each = GetParam();
  const std::filesystem::path file = data.Path / "taken.png";
  // The command, the scene and the target file come first, and the words of the case are appended
  // as they would be on a command line.
  std::vector<std::string> words{"picture", "SetCollection", file};
  words.insert(words.end(), each.Words.begin(), each.Words.end());
  Restart();
  AllowErrors();
  EXPECT_EQ(TakePhoto(*launch, Options::Parse(words)), !each.Complaint);
  // With no complaint expected, it makes sure that no line with "fails:" was logged.
  EXPECT_EQ(CountLogged(each.Complaint ? each.Complaint : "fails:"), each.Complaint ? 1 : 0);
  EXPECT_TRUE(FindText(each.Shown)) << DescribeScreen();
  EXPECT_TRUE(std::filesystem::exists(file));
}

INSTANTIATE_TEST_SUITE_P(
    , PhotoTest,
    testing::Values(
        PhotoCase{"BehindTheTabBar", {"--tap", "Away Days"}, nullptr, "Waves"},
        PhotoCase{"OffTheScreen", {"--tap", "9999,9999"}, "off the screen", "Second Half"},
        PhotoCase{"UnknownLink", {"--link", "nonsense:1"}, "Errors were logged", "Home"},
        PhotoCase{"UnmetFault", {"--fault", "tpyo://*=never"}, "no request has met", "Second Half"},
        PhotoCase{"UnderAPopup", {"--user", "new", "--tap", "My sets"}, "the tap would go to", "My sets"}));
}  // namespace
}  // namespace Corvid
