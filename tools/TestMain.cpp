// TestMain: begins every test program, without a screen and without sound unless the environment names some.
#include <cstdlib>
#include <gmock/gmock.h>

int main(int argc, char** argv) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  testing::InitGoogleMock(&argc, argv);
  return RUN_ALL_TESTS();
}
