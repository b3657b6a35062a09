// Pictures as they come from files.
#include <SDL2/SDL_image.h>
#include <gmock/gmock.h>

#include "engine/draw/pictures/PictureSize.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

namespace Engine {
namespace {
// Runs frames until the task is done.
template <class T>
T Await(Task<T> task) {
  // The answer lies on the heap, shared with the coroutine below, which fills it in; until then it
  // holds a default T, so T must have one.
  const auto value = std::make_shared<T>();
  // The lambda captures nothing: a coroutine copies its parameters into its own frame, while
  // captures would stay in the lambda object, which is gone after this statement.
  const Task<> wait = [](Task<T> task, std::shared_ptr<T> value) -> Task<> { *value = co_await task; }(task,
                                                                                                       value);
  while (!wait.IsDone()) Loop::Step();
  return *value;
}

// Writes a picture of 20 x 10 in one colour to a temporary folder and gives back the bytes of the
// file. Channels are cut to whole steps: .5 * 255 = 127.5 becomes 127.
std::string FileOf(const Color& color, bool jpeg) {
  const TestFolder folder;
  const std::string path = folder.Path / "picture";
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 20, 10, 24, SDL_PIXELFORMAT_RGB24);
  SDL_FillRect(picture, nullptr,
               SDL_MapRGB(picture->format, Uint8(color.R * 255), Uint8(color.G * 255), Uint8(color.B * 255)));
  EXPECT_EQ(jpeg ? IMG_SaveJPG(picture, path.c_str(), 95) : IMG_SavePNG(picture, path.c_str()), 0);
  SDL_FreeSurface(picture);
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(Texture, ReadsPngsAndJpegs) {
  for (const bool jpeg : {false, true}) {
    const auto texture = Await(Texture::Read(FileOf({1, .5, 0}, jpeg)));
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->GetWidth(), 20);
    EXPECT_EQ(texture->GetHeight(), 10);
    // The tolerance leaves room for the loss in JPEG and for the cut to 8 bits, which alone turns
    // .5 into 127 / 255 = .498.
    EXPECT_NEAR(texture->Pixel(10, 5).R, 1, .03);
    EXPECT_NEAR(texture->Pixel(10, 5).G, .5, .03);
  }
}

TEST(Texture, TellsWhenBytesAreNoPicture) {
  for (const char* bytes : {"", "GIF89a", "\x89PNG\r\n\x1a\n, but no more"}) {
    EXPECT_FALSE(Await(Texture::Read(bytes)));
  }
  const auto texture = Texture::Make(3, 2);
  EXPECT_FALSE(Await(texture->Replace(std::string("no picture"))));
  EXPECT_EQ(texture->GetWidth(), 3) << "it stays as it was";
  EXPECT_EQ(Texture::Make(0, 0)->GetWidth(), 0);
}

TEST(Texture, MeasuresAPictureBeforeItTakesMemoryForIt) {
  std::string filled = FileOf({1, 0, 0}, true);
  // 0xFF 0xC0 opens the JPEG block that tells the size. insert() changes filled itself, so the
  // find() behind it runs on the longer bytes and gives the place of the marker after the filling.
  const std::size_t frame = filled.insert(filled.find("\xff\xc0"), "\xff\xff\xff").find("\xff\xc0");
  EXPECT_TRUE(Await(Texture::Read(filled))) << "filling between the blocks is sound";
  std::string huge = filled;
  // From the marker on come 2 bytes of marker, 2 of length and 1 of precision, so height and width
  // begin at 5, with two bytes each: 0x2328 = 9000.
  huge.replace(frame + 5, 4, "\x23\x28\x23\x28");  // 9000 x 9000
  EXPECT_FALSE(Await(Texture::Read(huge)));
  // Six bytes from the marker on reach just the first byte of the height.
  EXPECT_FALSE(Await(Texture::Read(filled.substr(0, frame + 6)))) << "cut off within its size";
}

TEST(Texture, KeepsDecodersFromWorkWithoutEnd) {
  const std::string png = FileOf({1, 0, 0}, false), jpeg = FileOf({1, 0, 0}, true);
  const auto times = [](int count, std::string_view piece) {
    std::string text;
    while (count-- > 0) text += piece;
    return text;
  };
  // Whole PNG chunks: length, type, data and checksum, so 4 + 4 + 0 + 4 = 12 and 4 + 4 + 1 + 4 =
  // 13 bytes. The counts are spelled out because both begin with zero bytes, at which a plain
  // literal would end.
  const std::string empty("\0\0\0\0IDAT\x35\xaf\x06\x1e", 12), text("\0\0\0\1tEXta\0\0\0\0", 13);
  // A chunk starts with its length, four bytes before its type; inserting or cutting here keeps
  // the chunks before it whole.
  const std::size_t pixels = png.find("IDAT") - 4;
  EXPECT_FALSE(Await(Texture::Read(png.substr(0, pixels) + times(2, empty)))) << "more pixels never come";
  EXPECT_EQ(WithoutExtras(std::string(png).insert(pixels, times(400, text))), png);
  EXPECT_FALSE(WithoutExtras(png)) << "nothing needs to be copied";

  const std::size_t scan = jpeg.find("\xff\xda");
  // The marker and header of a scan with three colour components, 2 + 12 bytes, without the data
  // that would follow.
  const std::string refinement = jpeg.substr(scan, 14);
  EXPECT_FALSE(HasEndlessScans(std::string(jpeg).insert(scan, times(20, refinement))));
  EXPECT_TRUE(HasEndlessScans(std::string(jpeg).insert(scan, times(60, refinement))));
}

TEST(Texture, SurvivesAGifWhoseCodesNameEachOther) {
  // Once the table is cleared by 256, the code at index k adds entry 256 + k, from index 2 on. So
  // index 3 makes 259 out of 300, and the 6 at index 44 makes 300 out of 259. The 259 after it
  // sends a decoder round that circle.
  std::vector<unsigned> codes(43, 6);
  codes[0] = 256, codes[2] = 300;               // 259 goes on with 300, which comes later
  codes.insert(codes.end(), {259, 6, 259, 6});  // and 300 with 259
  std::string data;
  unsigned bits = 0, count = 0;
  // GIF packs codes from the lowest bit up, here 9 bits each. The 52 bytes that come out fit into
  // one block, whose length is a single byte.
  for (const unsigned code : codes)
    for (bits |= code << count, count += 9; count >= 8; bits >>= 8, count -= 8) data += char(bits);
  const std::string size("\xf4\1\xf4\1", 4);
  // 0xF7 announces a table of 256 colours, hence the 768 bytes. The pieces with zero bytes carry
  // their lengths, or they would end early.
  const std::string file = "GIF89a" + size + std::string("\xf7\0\0", 3) + std::string(768, 'a') + "," +
                           std::string(4, '\0') + size + std::string("\0\x08", 2) + char(data.size()) + data +
                           std::string("\0;", 2);
  const auto texture = Await(Texture::Read(file));
  ASSERT_TRUE(texture);
  EXPECT_EQ(texture->GetWidth(), 500);
}

TEST(Texture, ShowsTheReplacementBegunLast) {
  const auto texture = Texture::Make(0, 0);
  // Both replacements begin before a frame runs, so they are under way together. The first still
  // answers true, though its red must not be what remains.
  const Task<bool> first = texture->Replace(FileOf({1, 0, 0}, false));
  const Task<bool> second = texture->Replace(FileOf({0, 0, 1}, false));
  EXPECT_TRUE(Await(first));
  EXPECT_TRUE(Await(second));
  EXPECT_EQ(texture->Pixel(1, 1).Hex(), "0000FF");
}
}  // namespace
}  // namespace Engine
