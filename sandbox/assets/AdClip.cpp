/*
 * Draws a short silent film and hands out its bytes. The first call of GetAdClip draws all the
 * frames as JPEG pictures and writes them into an MP4 with a soundtrack of zeros; later calls get
 * the same string, which lives as long as the program. Each frame depends only on its share of the
 * film, from 0 to 0.99.
 */
#include "sandbox/assets/AdClip.h"

#include "sandbox/assets/Cover.h"
#include "sandbox/assets/Marks.h"
#include "sandbox/assets/Mp4.h"

namespace Sandbox {
// 100 frames at 20 a second make 5 seconds.
static constexpr int AD_WIDTH = 432, AD_HEIGHT = 540, AD_FRAMES = 100, AD_FRAME_RATE = 20,
                     AD_SAMPLE_RATE = 11025;

// A motif turns and comes nearer behind the name of an invented shop.
static std::string DrawAdFrame(double share) {
  static constexpr Point MIDDLE{AD_WIDTH / 2., AD_HEIGHT / 2.};
  Pen pen(AD_WIDTH, AD_HEIGHT, AD_WIDTH);
  {
    Pen::Frame frame(pen);
    pen.Move(MIDDLE);
    pen.Turn(share * TURN / 8);
    // The side grows from 1.3 times the height, 702 pixels, which is more than the film's diagonal
    // of about 692. So the turned square covers the corners at any angle.
    pen.Scale(AD_HEIGHT * (1.3 + share / 2));
    pen.Move({-0.5, -0.5});
    DrawPicture(pen, "spot", {}, 1);
  }
  pen.Disc(MIDDLE, 140).Paint({BLACK, 0.85});
  DrawMark(pen, {MIDDLE.X, MIDDLE.Y - 36}, 96, "Heron", WHITE, BLACK);
  pen.WriteCentred("Heron Sleeves", {MIDDLE.X, MIDDLE.Y + 60}, {30, 800}, WHITE);
  return pen.Jpeg();
}

static std::string DrawAdClip() {
  // As long as the pictures: 11025 * 100 / 20 = 55125 samples. Multiplying first keeps the
  // division exact.
  const std::vector<std::int16_t> silence(AD_SAMPLE_RATE * AD_FRAMES / AD_FRAME_RATE);
  Mp4 film{AD_WIDTH, AD_HEIGHT, AD_FRAME_RATE, {}, AD_SAMPLE_RATE, silence};
  for (int i = 0; i < AD_FRAMES; ++i) film.Frames.push_back(DrawAdFrame(double(i) / AD_FRAMES));
  return film.Write();
}

const std::string& GetAdClip() {
  static const std::string CLIP = DrawAdClip();
  return CLIP;
}
}  // namespace Sandbox
