// The pages that texts and icons share.
#include <gmock/gmock.h>

#include "engine/draw/pictures/Atlas.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
// Puts patches of one repeated byte into the shared atlas and checks where they land: a dropped
// place is used again and cleared, short-lived patches stay on few pages, and wide ones get a page
// alone. Holding a PatchRef keeps a place taken.
PatchRef Add(int width, int height, std::uint8_t value) {
  return Atlas::Add(width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4, value));
}

TEST(Atlas, ReusesPlacesThatWereDropped) {
  const PatchRef kept = Add(30, 30, 100);
  std::vector<PatchRef> row;
  for (int i = 0; i < 20; ++i) row.push_back(Add(200, 100, 1));
  // Copied by value, since the reset below gives the patch up.
  const Patch dropped = *row[7];
  row[7].reset();
  const PatchRef next = Add(180, 96, 200);
  EXPECT_EQ(next->Page, dropped.Page);
  EXPECT_EQ(next->X, dropped.X);
  EXPECT_EQ(next->Y, dropped.Y);

  const Bitmap& page = kept->Page->GetPixels();
  // At() counts rows from the other end than the patch's Y, hence the flip.
  EXPECT_FLOAT_EQ(page.At(next->X, page.Height - 1 - next->Y).A, 200 / 255.f);
  // Column 180 lies just right of the new patch, yet within the 200 of the dropped one.
  EXPECT_EQ(page.At(next->X + 180, page.Height - 1 - next->Y), CLEAR) << "nothing of the former around it";
  EXPECT_FLOAT_EQ(page.At(kept->X, page.Height - 1 - kept->Y).A, 100 / 255.f);
}

TEST(Atlas, FillsPagesForEverWithoutGrowing) {
  std::set<const Surface*> pages;
  std::deque<PatchRef> held;
  std::mt19937 random(1);
  for (int i = 0; i < 5000; ++i) {
    held.push_back(Add(int(random() % 300) + 1, int(random() % 60) + 1, 1));
    pages.insert(held.back()->Page.get());
    if (held.size() > 100) held.pop_front();
  }
  EXPECT_LE(pages.size(), 2);
}

TEST(Atlas, GivesLargePicturesPagesOfTheirOwn) {
  EXPECT_TRUE(Add(1100, 20, 1)->Alone);
  EXPECT_FALSE(Add(1000, 20, 1)->Alone);
  EXPECT_FALSE(Add(0, 20, 1));
}
}  // namespace
}  // namespace Engine
