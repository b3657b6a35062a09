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

  // Opens MP4 files only. Throws std::runtime_error, which says why the film can't be played.
  explicit Film(std::string bytes);
  ~Film();

  double GetLength() const { return length; }  // in seconds
  // The first sound track as a WAV file. Empty when the film has none.
  std::string ReadSound() const;
  // What is seen at this time. Nothing when that is the frame which was answered last.
  // Throws where the file is damaged.
  std::optional<Frame> ReadFrame(double time);

 private:
  class Track;

  const std::string bytes;
  std::unique_ptr<Track> pictures;
  double length = 0;
  std::optional<int> answered;
};
}  // namespace Engine
