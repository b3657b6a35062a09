// The asset host's pictures: lots that must never change, every kind of address, and what is refused.
#include <gtest/gtest.h>
#include <thread>

#include "sandbox/Assets.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Tint.h"

namespace Sandbox {

// Checks the pictures that DrawAsset makes for an address, and the chance and colours behind them.
// OneOfEach serves as the catalogue and knows one face and one cover name, so that addresses with
// other names can be tried as well. The sizes are read from the PNG or JPEG bytes themselves, not
// taken from what the drawing code says. Fixed numbers and a comparison across threads make sure
// that the same input gives the same result.
TEST(Chance, NeverChangesItsMind) {
  Chance chance("card-1");
  EXPECT_EQ(chance.Hash("motif"), 1146516527u);
  EXPECT_NEAR(chance.Part("motif"), 0.26694, 0.00001);
  EXPECT_EQ(chance.Pick("motif", 12), 3);
}

TEST(Shades, HaveTheLuminanceTheyAreNamedFor) {
  // Black and white lie outside the range allowed for Base, so both have to be moved into it,
  // while Ink and Light must reach their fixed values from every colour. The 1e-9 leaves room for
  // rounding.
  for (int color : {0x000000, 0x0A0A30, 0x1F6FEB, 0xF2B01E, 0xFFFFFF}) {
    Shades shades(color);
    EXPECT_NEAR(shades.Ink.Luminance(), 0.012, 1e-9) << std::hex << color;
    EXPECT_NEAR(shades.Light.Luminance(), 0.55, 1e-9) << std::hex << color;
    EXPECT_GE(shades.Base.Luminance(), 0.11 - 1e-9) << std::hex << color;
    EXPECT_LE(shades.Base.Luminance(), 0.42 + 1e-9) << std::hex << color;
  }
}

struct OneOfEach : ArtCatalogue {
  std::optional<FaceData> Face(const std::string& name) const override {
    // The name has a real space, so the %20 of the address must be decoded before the catalogue is
    // asked.
    if (name != "voss 20") return {};
    return FaceData{.Id = "voss-20",
                    .FirstName = "Nadia",
                    .Surname = "Voss",
                    .Number = 10,
                    .Parallel = 6,
                    .Team = "Lantern Quay",
                    .TeamColor = 0xF2B01E,
                    .Set = "Opening Night"};
  }
  std::optional<CoverData> Cover(CoverKind, const std::string& name) const override {
    if (name != "one") return {};
    // Face knows no "missing", so a cover has to be drawn even if one of its cards can't be found.
    return CoverData{.Title = "Opening Night", .Detail = "6 cards", .Cards = {"voss 20", "missing"}};
  }
};

struct Size {
  int Width, Height;
  bool operator==(const Size&) const = default;
};

// Reads a big-endian number: the bytes 02 E0 give 2 * 256 + 224 = 736. The cast keeps bytes from
// 0x80 up from turning negative and spoiling the higher bits. Reading past the end throws, because
// of at().
static int Number(const std::string& bytes, size_t at, int length) {
  int number = 0;
  for (int i = 0; i < length; i++) number = number << 8 | static_cast<unsigned char>(bytes.at(at + i));
  return number;
}

// The size that the file itself tells; 0 x 0 if it isn't what its media type says.
static Size SizeOf(const AssetFile& file) {
  const std::string& bytes = file.Bytes;
  // In a PNG the signature takes 8 bytes and the length and name of the first chunk 8 more, so the
  // width starts at 16 and the height at 20.
  if (file.MediaType == "image/png" && bytes.starts_with("\x89PNG"))
    return {Number(bytes, 16, 4), Number(bytes, 20, 4)};
  if (file.MediaType != "image/jpeg" || !bytes.starts_with("\xFF\xD8")) return {};
  // After the two opening bytes a JPEG is a chain of segments, each with a marker of 2 bytes and a
  // length that counts itself but not the marker. The loop hops along them to the baseline frame
  // header, FFC0. A file without one ends in the exception from at().
  size_t at = 2;
  while (Number(bytes, at, 2) != 0xFFC0) at += 2 + Number(bytes, at + 2, 2);
  // Marker, length and one byte of precision come first, then the height and only then the width.
  return {Number(bytes, at + 7, 2), Number(bytes, at + 5, 2)};
}

TEST(Assets, AnswerEveryKindOfAddress) {
  struct Case {
    std::string Target;
    Size Expected;
  };
  // A width in the query scales the height along: 312 x 434 at 156 gives 156 x 217, and at 90 the
  // height of 125.19 becomes 125. Other parameters, such as v, change nothing.
  const Case CASES[] = {
      {"/images/players/voss%2020_head.jpg", {312, 434}},
      {"/images/players/voss%2020_head.jpg?width=156", {156, 217}},
      {"/images/players/voss%2020_lg.jpg", {736, 1024}},
      {"/images/players/voss%2020_head_b.jpg", {312, 434}},
      {"/images/players/voss%2020_lg_b.jpg", {736, 1024}},
      {"/images/players/voss%2020_fdc.png", {736, 1024}},
      {"/images/players/voss%2020_fdc_s.png?v=2&width=90", {90, 125}},
      {"/images/players/voss%2020_bdc.png", {736, 1024}},
      {"/images/players/voss%2020_bdc_s.png", {312, 434}},
      {"/images/players/voss%2020_mbg.jpg", {736, 1024}},
      {"/images/players/voss%2020_mbg.png", {736, 1024}},
      {"/images/players/voss%2020_mfg.png", {736, 1024}},
      {"/images/players/voss%2020_mf.png", {736, 1024}},
      {"/images/team/logo-color-one.png", {256, 256}},
      {"/images/team/logo-color-small-one.png", {96, 96}},
      {"/images/team/logo-color-lightbg-one.png", {256, 256}},
      {"/images/team/logo-color-lightbg-small-one.png", {96, 96}},
      {"/images/league/logo-color-one.png", {256, 256}},
      {"/images/designations/primary/one.png", {96, 96}},
      {"/images/designations/secondary/one.png", {96, 96}},
      {"/images/packs/one-s-iphone@2x.png", {640, 960}},
      {"/images/packs/one.jpg", {640, 960}},
      {"/images/awards/one-l@2x.png", {512, 512}},
      {"/images/awards/one-s@2x.png", {208, 208}},
      {"/images/store/products/one.png", {208, 312}},
      {"/images/sets/one.png", {1080, 576}},
      {"/images/avatars/one.png", {128, 128}},
      {"/images/avatars/one_lg.png", {512, 512}},
      {"/images/news/one.jpg", {1024, 512}},
      {"/images/campaigns/one.png", {984, 568}},
      {"/images/collectibles/vfx/mask/voss%2020.jpg", {368, 512}},
      {"/images/vfx/image_sampler/Gold.jpg", {256, 256}},
  };
  for (const auto& [target, expected] : CASES) {
    std::optional<AssetFile> file = DrawAsset(OneOfEach(), target);
    // Stops the test at a missing file, since the next line dereferences it.
    ASSERT_TRUE(file) << target;
    EXPECT_EQ(SizeOf(*file), expected) << target;
  }
}

TEST(Assets, RefuseUnknownNamesAndAbsurdSizes) {
  // Besides unknown names there is a broken escape, and widths that are zero, negative, too big
  // for an int or followed by a letter. 3000 is a proper number and is refused for its size alone.
  for (const char* target :
       {"", "/", "/images/players/", "/images/players/_head.jpg", "/images/players/nobody_head.jpg",
        "/images/players/voss%2020_huge.jpg", "/images/packs/two.jpg", "/images/packs/%zz%",
        "/images/vfx/image_sampler/Tin.jpg", "/secrets/one.png", "/images/players/voss%2020_lg.jpg?width=0",
        "/images/players/voss%2020_lg.jpg?width=-9", "/images/players/voss%2020_lg.jpg?width=99999999999",
        "/images/players/voss%2020_lg.jpg?width=3000", "/images/players/voss%2020_lg.jpg?width=9x"})
    EXPECT_FALSE(DrawAsset(OneOfEach(), target)) << target;
}

TEST(Assets, AreTheSameFromEveryThread) {
  const std::string target = "/images/players/voss%2020_head.jpg?width=156";
  std::string expected = DrawAsset(OneOfEach(), target)->Bytes;
  std::array<std::string, 4> drawn;
  std::vector<std::jthread> threads;
  for (std::string& bytes : drawn)
    threads.emplace_back([&] { bytes = DrawAsset(OneOfEach(), target)->Bytes; });
  // Destroying a jthread joins it. Without this the comparison could read strings that are still
  // being written.
  threads.clear();
  for (const std::string& bytes : drawn) EXPECT_EQ(bytes, expected);
}

}  // namespace Sandbox
