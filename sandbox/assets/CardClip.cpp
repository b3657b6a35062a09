#include "sandbox/assets/CardClip.h"

#include <cmath>

#include "sandbox/assets/Card.h"
#include "sandbox/assets/Mp4.h"

namespace Sandbox {

static constexpr int FRAMES = 60, FRAME_RATE = 20, SAMPLE_RATE = 11025;

// The art sways and comes nearer behind the lettering. The film begins with the card's still face.
static std::string DrawFrame(const FaceData& face, int width, int height, double share) {
  static constexpr Point MIDDLE{ART_WIDTH / 2, ART_HEIGHT / 2};
  const double nearer = std::sin(TURN * share / 2);
  Pen pen(width, height, CARD_WIDTH);
  {
    Pen::Frame frame(pen);
    pen.Move(MIDDLE);
    pen.Turn(0.1 * std::sin(TURN * share) * nearer);
    pen.Scale(1 + 0.3 * nearer * nearer);
    pen.Move({-MIDDLE.X, -MIDDLE.Y});
    DrawFace(pen, face, {.Layers = GroundLayer | MotifLayer});
  }
  DrawFace(pen, face, {.Large = width >= LEAST_LARGE_WIDTH, .Layers = LetteringLayer});
  return pen.Jpeg();
}

// Each card hums a quiet fifth on a note of its own, which swells with the picture.
static std::vector<std::int16_t> Hum(const FaceData& face) {
  static constexpr double NOTES[] = {196, 220, 247, 294, 330}, LOUDNESS = 1500;
  const double note = Chance(face.Id).Of("note", NOTES);
  std::vector<std::int16_t> samples(SAMPLE_RATE * FRAMES / FRAME_RATE);
  for (size_t i = 0; i < samples.size(); ++i) {
    const double phase = TURN * note * double(i) / SAMPLE_RATE,
                 swell = std::sin(TURN / 2 * double(i) / double(samples.size()));
    samples[i] = std::int16_t(LOUDNESS * swell * swell * (std::sin(phase) + std::sin(1.5 * phase) / 2));
  }
  return samples;
}

std::string DrawCardClip(const FaceData& face, int width, int height) {
  Mp4 film{width, height, FRAME_RATE, {}, SAMPLE_RATE, Hum(face)};
  for (int i = 0; i < FRAMES; ++i) film.Frames.push_back(DrawFrame(face, width, height, double(i) / FRAMES));
  return film.Write();
}

}  // namespace Sandbox
