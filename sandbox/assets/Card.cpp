// Card: a metal edge around the art, and a dark plate with the names below it.
#include "sandbox/assets/Card.h"

#include <algorithm>
#include <fmt/format.h>
#include <unicode/unistr.h>

#include "sandbox/assets/Marks.h"
#include "sandbox/assets/Metal.h"
#include "sandbox/assets/Palette.h"

namespace Sandbox {

// Draws the front and back of a card, and the mask for its effects, in units of a card 736 wide
// and 1024 high. DrawFace takes its lots from the id and its shades from the team colour, then
// lays ground, figures and lettering over each other in that order, each when its bit is set.
// DrawMask draws the same motif and the same plate from the same id, so it lines up with the face.
// What comes later covers what came before, so the edge follows the plate and the names.
static constexpr double EDGE = 18, INNER_RADIUS = 32;

// Works on whole Unicode text, not on bytes, so "é" becomes "É" and "ß" becomes the longer "SS".
static std::string Capitals(const std::string& text) {
  std::string capitals;
  icu::UnicodeString::fromUTF8(text).toUpper().toUTF8String(capitals);
  return capitals;
}

static Pen& LayInside(Pen& pen) {
  return pen.Box(EDGE, EDGE, CARD_WIDTH - 2 * EDGE, CARD_HEIGHT - 2 * EDGE, INNER_RADIUS);
}

// Both boxes are in one path when it is painted; the art inside shows only as long as the pen
// leaves their overlap empty.
static void DrawEdge(Pen& pen, int parallel) {
  pen.Box(0, 0, CARD_WIDTH, CARD_HEIGHT);
  LayInside(pen).Paint(Metal(parallel, {0, 0}, {CARD_WIDTH, CARD_HEIGHT}));
}

void DrawLight(Pen& pen, double width, double height) {
  static const Fill::Stop LIGHT[] = {{0, WHITE, 0.1}, {0.45, WHITE, 0}, {1, BLACK, 0.22}};
  pen.Box(0, 0, width, 2 * height)  // the art may go on below, where it stays dark
      .Paint(Fill({0, 0}, {0, height}, LIGHT));
}

static MotifFills FoilFills(const Shades& team, int parallel) {
  return {team.Ink, team.Base, team.Deep, Metal(parallel, {60, 60}, {676, 796})};
}

static Fill NumberFill(const FaceData& face, const Palette& palette) {
  if (!IsFoil(face.Parallel)) return palette.Pop;
  if (face.Parallel == RAREST) return Metal(RAREST, {40, 706}, {340, 836});
  return Tint::FromHex(PARALLELS[face.Parallel].Color).At(0.5);
}

// Measuring the tab and writing the number share these, so the tab fits its digits.
static constexpr Letters NUMBER_LETTERS{132, 800, -5};

// The plate is the ground that the names stand on, with a tab for the card's number.
static void DrawPlate(Pen& pen, const FaceData& face, const Fill& fill) {
  static constexpr double TAB_HEIGHT = 132, TAB_RADIUS = 36;
  pen.Box(0, ART_HEIGHT, CARD_WIDTH, CARD_HEIGHT - ART_HEIGHT).Paint(fill);
  if (face.Number <= 0) return;
  // The digits start at 48, so 84 leaves 36 on their right: digits 150 wide end at 198 and the tab
  // at 234.
  double width = Pen::Width(fmt::to_string(face.Number), NUMBER_LETTERS) + 84;
  // Starts left of the card and reaches down into the plate, so only the upper right corner shows
  // as round.
  pen.Box(-TAB_RADIUS, ART_HEIGHT - TAB_HEIGHT, width + TAB_RADIUS, 2 * TAB_HEIGHT, TAB_RADIUS).Paint(fill);
}

static void DrawNames(Pen& pen, const FaceData& face, const Shades& team, const Fill& number, bool large) {
  DrawPlate(pen, face, team.Ink);
  if (face.Number > 0) pen.Write(fmt::to_string(face.Number), {48, 832}, NUMBER_LETTERS, number);

  // A card with only a first name gets it here in large letters, and hasFirstName keeps it from
  // being written twice.
  std::string surname = Capitals(face.Surname.empty() ? face.FirstName : face.Surname);
  bool hasFirstName = large && !face.Surname.empty() && !face.FirstName.empty();
  if (hasFirstName) pen.WriteFitting(face.FirstName, {50, 894}, {38, 600}, 508, team.Light);
  pen.WriteFitting(surname, {50, large ? 970. : 952.}, {large ? 82. : 96., 800}, 508, team.Paper);
  if (!face.Team.empty()) DrawMark(pen, {634, 922}, 100, face.Team, team.Light, team.Ink);
}

void DrawFace(Pen& pen, const FaceData& face, const FaceStyle& style) {
  Chance chance(face.Id);
  Shades team(face.TeamColor);
  // Drawn anew on each call, yet equal for equal ids and team colours, so layers drawn by separate
  // calls match.
  Palette palette = DrawPalette(team, chance);
  const MotifFills fills = IsFoil(face.Parallel) ? FoilFills(team, face.Parallel) : palette.Fills();

  if (style.Layers & GroundLayer) DrawGround(pen, fills);
  if (style.Layers & MotifLayer) DrawFigures(pen, chance, fills);
  if (!(style.Layers & LetteringLayer)) return;
  DrawLight(pen, ART_WIDTH, ART_HEIGHT);
  DrawNames(pen, face, team, NumberFill(face, palette), style.Large);
  DrawEdge(pen, face.Parallel);
  LayInside(pen).Line({BLACK, 0.4}, 4);
}

// The weave is a quiet pattern around 0,0.
static void DrawWeave(Pen& pen, int weave, const Fill& fill) {
  static constexpr double FAR = 700, RAYS = 24;
  switch (weave) {
    case 0:
      for (double radius = 230; radius < FAR; radius += 60) pen.Disc({0, 0}, radius);
      return pen.Line(fill, 30);
    case 1:
      for (double reach = 288; reach < 2 * FAR; reach += 75)
        pen.Polygon({{reach, 0}, {0, reach}, {-reach, 0}, {0, -reach}});
      return pen.Line(fill, 30);
    case 2:
      for (int i = 0; i < RAYS; i++) pen.Sector({0, 0}, FAR, i / RAYS, (i + 0.5) / RAYS);
      return pen.Paint(fill);
    default:
      // Odd rows have dots at whole steps and even rows at half steps; y % 2 is -1 for negative
      // odd rows, which still counts as true.
      for (int y = -7; y <= 7; y++)
        for (double x = y % 2 ? -4 : -4.5; x <= 4.5; x++) pen.Disc({92 * x, 80. * y}, 26);
      return pen.Paint(fill);
  }
}

static void DrawEmblem(Pen& pen, int parallel, const Shades& set) {
  static constexpr double RADIUS = 192;
  pen.Disc({0, 0}, RADIUS).Paint(set.Ink);
  pen.Disc({0, 0}, RADIUS).Line(Metal(parallel, {-RADIUS, -RADIUS}, {RADIUS, RADIUS}), 16);
  Fill beak = parallel == RAREST ? Metal(RAREST, {1, 0}, {2, 1})
                                 : Fill(Tint::FromHex(PARALLELS[parallel].Color).At(0.45));
  DrawAppMark(pen, {4, -4}, 108, set.Paper, beak);
}

static void DrawSetName(Pen& pen, const FaceData& face, const Shades& set) {
  static constexpr Letters SMALL{38, 600};
  pen.Box(0, ART_HEIGHT, CARD_WIDTH, CARD_HEIGHT - ART_HEIGHT).Paint(set.Ink);
  double left = 50;
  if (face.Year > 0) {
    pen.Write(fmt::to_string(face.Year), {left, 894}, SMALL, set.Light);
    left = 182;
  }
  if (face.Number > 0)
    pen.Write(fmt::format("{} of {}", face.Number, face.SetSize), {left, 894}, SMALL, set.Light);
  pen.WriteFitting(Capitals(face.Set), {50, 970}, {82, 800}, 632, set.Paper);
}

void DrawBack(Pen& pen, const FaceData& face, bool large) {
  Shades set(face.SetColor);
  pen.Box(0, 0, CARD_WIDTH, CARD_HEIGHT).Paint(set.Ink);
  {
    Pen::Frame frame(pen);
    pen.Move({CARD_WIDTH / 2, large ? 427 : CARD_HEIGHT / 2});
    // The set's name picks the weave, so the cards of a set share one back pattern.
    DrawWeave(pen, Chance(face.Set).Pick("weave", 4), set.Own.At(0.05));
    DrawEmblem(pen, face.Parallel, set);
  }
  if (large) DrawSetName(pen, face, set);
  DrawEdge(pen, face.Parallel);
}

void DrawMask(Pen& pen, const FaceData& face) {
  DrawMotif(pen, Chance(face.Id), {BLACK, BLACK.At(0.3), BLACK.At(0.1), WHITE});
  DrawPlate(pen, face, BLACK);
}

}  // namespace Sandbox
