// TestMain: begins every test program, without a screen and without sound unless the environment names some.
#include <cstdlib>
#include <gmock/gmock.h>

#include "engine/base/Time.h"

namespace {
// Each test begins at the same moment. By the true clock every day would bring it other games and missions,
// and now and then midnight would fall into it.
class SameMoment : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    Engine::SetDeviceUtc(Engine::DateTime::Of(2026, 12, 28, 15, 0, 5, Engine::TimeKind::Utc));
  }
};
}  // namespace

int main(int argc, char** argv) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  testing::InitGoogleMock(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new SameMoment);
  return RUN_ALL_TESTS();
}
