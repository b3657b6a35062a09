// Film: a video file in memory, taken apart by FFmpeg. For the worker pool, one call at a time.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/draw/pictures/Bitmap.h"

namespace Engine {
class Film {
 public:
  struct Frame {
    int Number;
    Bitmap Pixels;
  };

  // MP4 alone. Throws std::runtime_error, which says why it can't be played.
  explicit Film(std::string bytes);
  ~Film();

  double GetLength() const { return length; }  // in seconds
  // The first sound track as a WAV file; empty when there is none.
  std::string ReadSound() const;
  // What is seen at this time; nothing when that is what it answered last. Throws where the file is damaged.
  std::optional<Frame> ReadFrame(double time);

 private:
  class Track;

  const std::string bytes;
  std::unique_ptr<Track> pictures;
  double length = 0;
  std::optional<int> answered;
};
}  // namespace Engine
