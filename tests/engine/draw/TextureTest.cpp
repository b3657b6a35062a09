// Pictures as they come from files.
#include "engine/draw/Texture.h"

#include <SDL2/SDL_image.h>
#include <gmock/gmock.h>

namespace Engine {
namespace {
TEST(Texture, ReadsJpegs) {
  const std::string path = testing::TempDir() + "orange.jpg";
  SDL_Surface* orange = SDL_CreateRGBSurfaceWithFormat(0, 20, 10, 24, SDL_PIXELFORMAT_RGB24);
  SDL_FillRect(orange, nullptr, SDL_MapRGB(orange->format, 255, 128, 0));
  ASSERT_EQ(IMG_SaveJPG(orange, path.c_str(), 95), 0);
  SDL_FreeSurface(orange);

  std::ifstream file(path, std::ios::binary);
  const auto texture = Texture::Read(std::string(std::istreambuf_iterator<char>(file), {}));
  ASSERT_TRUE(texture);
  EXPECT_EQ(texture->GetWidth(), 20);
  EXPECT_NEAR(texture->Pixel(10, 5).G, .5, .03);
}

TEST(Texture, TellsWhenBytesAreNoPicture) {
  for (const char* bytes : {"", "GIF89a", "\x89PNG\r\n\x1a\n, but no more"})
    EXPECT_FALSE(Texture::Read(bytes));

  const auto texture = Texture::Make(3, 2);
  EXPECT_FALSE(texture->Replace(std::string("no picture")));
  EXPECT_EQ(texture->GetWidth(), 3) << "it stays as it was";
  EXPECT_EQ(Texture::Make(0, 0)->GetWidth(), 0);
}
}  // namespace
}  // namespace Engine
