/*
 * Draws the article's picture once for each frame, a little turned and enlarged, and packs the
 * JPEGs with silence into a film.
 */
#include "sandbox/assets/NewsClip.h"

#include <cmath>

#include "sandbox/assets/Cover.h"
#include "sandbox/assets/Mp4.h"

namespace Sandbox {

static constexpr int NEWS_WIDTH = 640, NEWS_HEIGHT = 360, NEWS_FRAMES = 80, NEWS_FRAME_RATE = 20,
                     NEWS_SAMPLE_RATE = 11025;

// The motif sways and comes nearer. The film begins with the still picture.
static std::string DrawNewsFrame(const std::string& name, const CoverData& cover, double share) {
  static constexpr double HEIGHT = double(NEWS_HEIGHT) / NEWS_WIDTH;
  // Rises from 0 to 1 at half time and falls back, so frame 0 is neither turned nor enlarged.
  const double nearer = std::sin(TURN * share / 2);
  Pen pen(NEWS_WIDTH, NEWS_HEIGHT, 1);
  pen.Move({0.5, HEIGHT / 2});
  pen.Turn(0.16 * std::sin(TURN * share) * nearer);
  pen.Scale(1 + 0.5 * nearer);
  // Takes the middle to the origin, so that turning and scaling leave it in place.
  pen.Move({-0.5, -HEIGHT / 2});
  DrawPicture(pen, name, cover, HEIGHT);
  return pen.Jpeg();
}

std::string DrawNewsClip(const std::string& name, const CoverData& cover) {
  // 11025 * 80 / 20 = 44100 zeros last the same 4 seconds as the frames.
  const std::vector<std::int16_t> silence(NEWS_SAMPLE_RATE * NEWS_FRAMES / NEWS_FRAME_RATE);
  Mp4 film{NEWS_WIDTH, NEWS_HEIGHT, NEWS_FRAME_RATE, {}, NEWS_SAMPLE_RATE, silence};
  for (int i = 0; i < NEWS_FRAMES; ++i)
    film.Frames.push_back(DrawNewsFrame(name, cover, double(i) / NEWS_FRAMES));
  return film.Write();
}

}  // namespace Sandbox
