// Mp4: the plainest film that players take: one JPEG after another, and sound that isn't compressed.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Sandbox {

struct Mp4 {
  int Width, Height, FrameRate;
  std::vector<std::string> Frames;
  int SampleRate;
  std::vector<std::int16_t> Samples;  // of one channel

  std::string Write() const;
};

}  // namespace Sandbox
