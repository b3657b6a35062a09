/*
 * Packs small pictures into shared pages and takes their places back when the last holder lets go.
 * Add frames the pixels, asks the pages in turn for a place, opens a new page when none has room,
 * and copies the pixels there. The patch it returns carries a deleter that leads back to
 * Page::GiveBack. Pictures that are too large skip all this and get a surface of their own.
 */
#include "engine/draw/pictures/Atlas.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <vector>

#include "engine/draw/pictures/Surface.h"

namespace Engine::Atlas {
namespace {
// A page is cut into shelves, and each shelf, from left to right, into places.
class Page {
 public:
  Page();
  // The upper left corner of a free place.
  struct Spot {
    int X, Y;
  };
  std::optional<Spot> Take(int width, int height);
  void GiveBack(Spot spot, int width);

  const std::shared_ptr<Surface> Pixels;

 private:
  // A free stretch of a shelf. Touching gaps are always joined, which is why IsFree needs to look
  // at the first one only.
  struct Gap {
    int X, Width;
  };
  struct Shelf {
    int Y, Height;
    std::vector<Gap> Gaps{{0, PAGE_SIZE}};  // from left to right
    bool IsFree() const { return !Gaps.empty() && Gaps[0].Width == PAGE_SIZE; }
  };
  using ShelfIndex = std::size_t;
  std::optional<ShelfIndex> FindShelf(int width, int height, int mostHeight, bool free) const;
  void JoinFreeShelves(ShelfIndex index);

  // The first shelf starts at row 4 and is 1020 high, so no place can cover the white spot.
  std::vector<Shelf> shelves{
      {WHITE_SPOT, PAGE_SIZE - WHITE_SPOT}};  // from the top down, without gaps between
};

Page::Page() : Pixels(std::make_shared<Surface>(PAGE_SIZE, PAGE_SIZE)) {
  const std::vector<std::uint8_t> white(WHITE_SPOT * WHITE_SPOT * 4, 255);
  Pixels->Put(0, 0, WHITE_SPOT, WHITE_SPOT, white);
}

// Picks the lowest shelf that is high enough and has a wide enough gap; among equals the uppermost
// wins. `free` chooses between wholly empty shelves and those in use.
std::optional<Page::ShelfIndex> Page::FindShelf(int width, int height, int mostHeight, bool free) const {
  std::optional<ShelfIndex> best;
  for (ShelfIndex i = 0; i < shelves.size(); ++i) {
    const Shelf& shelf = shelves[i];
    if (shelf.Height < height || shelf.Height > mostHeight || shelf.IsFree() != free) continue;
    if (best && shelves[*best].Height <= shelf.Height) continue;
    if (std::ranges::any_of(shelf.Gaps, [&](const Gap& gap) { return gap.Width >= width; })) best = i;
  }
  return best;
}

std::optional<Page::Spot> Page::Take(int width, int height) {
  // A shelf that fits well is best, then a new one, then any that is high enough.
  std::optional<ShelfIndex> index = FindShelf(width, height, height + height / 4 + 4, false);
  if (!index && (index = FindShelf(width, height, PAGE_SIZE, true))) {
    Shelf& shelf = shelves[*index];
    const int rest = shelf.Height - height;
    if (rest > 0) {
      shelf.Height = height;
      // The rest becomes an empty shelf below: 1020 rows at row 4, cut for a height of 20, leave
      // 1000 rows at row 24. The insertion invalidates `shelf`, but not the index, from which it
      // is looked up again.
      shelves.insert(shelves.begin() + *index + 1, Shelf{shelf.Y + height, rest});
    }
  }
  if (!index) index = FindShelf(width, height, PAGE_SIZE, false);
  if (!index) return {};

  Shelf& shelf = shelves[*index];
  const auto gap = std::ranges::find_if(shelf.Gaps, [&](const Gap& gap) { return gap.Width >= width; });
  const Spot spot{gap->X, shelf.Y};
  gap->X += width;
  gap->Width -= width;
  if (gap->Width == 0) shelf.Gaps.erase(gap);
  return spot;
}

// `width` must be the one given to Take. A shelf in use never moves, so its row finds it again.
// With gaps 0-10 and 30-1024, giving back 10-30 leaves a single gap over the full width, and the
// shelf is free.
void Page::GiveBack(Spot spot, int width) {
  const auto shelf = std::ranges::find(shelves, spot.Y, &Shelf::Y);
  std::vector<Gap>& gaps = shelf->Gaps;
  auto gap = gaps.insert(std::ranges::find_if(gaps, [&](const Gap& gap) { return gap.X > spot.X; }),
                         {spot.X, width});
  if (gap + 1 != gaps.end() && gap->X + gap->Width == (gap + 1)->X) {
    gap->Width += (gap + 1)->Width;
    gaps.erase(gap + 1);
  }
  if (gap != gaps.begin() && (gap - 1)->X + (gap - 1)->Width == gap->X) {
    (gap - 1)->Width += gap->Width;
    gaps.erase(gap);
  }
  if (shelf->IsFree()) JoinFreeShelves(ShelfIndex(shelf - shelves.begin()));
}

// The lower neighbour goes first, since erasing it leaves `index` valid. Without this, the page
// would stay cut into low shelves that no high picture fits.
void Page::JoinFreeShelves(ShelfIndex index) {
  if (index + 1 < shelves.size() && shelves[index + 1].IsFree()) {
    shelves[index].Height += shelves[index + 1].Height;
    shelves.erase(shelves.begin() + index + 1);
  }
  if (index > 0 && shelves[index - 1].IsFree()) {
    shelves[index - 1].Height += shelves[index].Height;
    shelves.erase(shelves.begin() + index);
  }
}

// The pages are never destroyed: whoever holds a patch may do so to the program's end.
std::vector<std::shared_ptr<Page>>& pages = *new std::vector<std::shared_ptr<Page>>;

// Puts a clear line around a picture, since smoothing looks half a pixel beyond its edge.
std::vector<std::uint8_t> Framed(int width, int height, std::span<const std::uint8_t> pixels) {
  const std::size_t row = std::size_t(width) * 4;
  // Starts all clear, and each row is copied one pixel in and one down. A 2 x 1 picture becomes 4
  // x 3, with its 8 bytes at offset 16 + 4 = 20.
  std::vector<std::uint8_t> framed((row + 8) * (height + 2));
  for (int y = 0; y < height; ++y) std::memcpy(&framed[(row + 8) * (y + 1) + 4], &pixels[row * y], row);
  return framed;
}

PatchRef AddAlone(int width, int height, std::span<const std::uint8_t> pixels) {
  Bitmap bitmap{width, height, {pixels.begin(), pixels.end()}};
  return std::make_shared<Patch>(std::make_shared<Surface>(std::move(bitmap)), 0, 0, width, height, true);
}
}  // namespace

PatchRef Add(int width, int height, std::span<const std::uint8_t> pixels) {
  if (width <= 0 || height <= 0) return {};
  const int framedWidth = width + 2, framedHeight = height + 2;
  if (framedWidth > PAGE_SIZE || framedHeight > PAGE_SIZE / 2) return AddAlone(width, height, pixels);

  std::shared_ptr<Page> page;
  std::optional<Page::Spot> spot;
  for (std::size_t i = 0; i < pages.size() && !spot; ++i) {
    page = pages[i];
    spot = page->Take(framedWidth, framedHeight);
  }
  if (!spot) {
    page = pages.emplace_back(std::make_shared<Page>());
    spot = page->Take(framedWidth, framedHeight);
  }
  // The clear frame is written too, which wipes what an earlier holder left there. The patch
  // itself points one pixel further in, at the picture.
  page->Pixels->Put(spot->X, spot->Y, framedWidth, framedHeight, Framed(width, height, pixels));
  return PatchRef(new Patch{page->Pixels, spot->X + 1, spot->Y + 1, width, height},
                  [page, spot = *spot, framedWidth](const Patch* patch) {
                    page->GiveBack(spot, framedWidth);
                    delete patch;
                  });
}

std::shared_ptr<Surface> AnyPage() {
  if (pages.empty()) pages.push_back(std::make_shared<Page>());
  return pages[0]->Pixels;
}
}  // namespace Engine::Atlas
