// Cover: the motifs of the cards once more, in other frames.
#include "sandbox/assets/Cover.h"

#include <algorithm>

#include "sandbox/assets/Card.h"
#include "sandbox/assets/Marks.h"
#include "sandbox/assets/Metal.h"
#include "sandbox/assets/Palette.h"

namespace Sandbox {

// A cover without a colour of its own draws one of these.
static Shades CoverShades(const CoverData& cover, const Chance& chance) {
  static constexpr int COLORS[] = {0x1F6FEB, 0xE2483D, 0xF2B01E, 0x18A572, 0x7B4DFF,
                                   0xE75698, 0x0CA2B0, 0xC54F33, 0x8FC44C};
  // A colour that is set wins, even black, as only its presence is tested; else the name picks
  // one, the same each time.
  return Shades(cover.Color ? *cover.Color : chance.Of("color", COLORS));
}

static void DrawCrimp(Pen& pen, double top, double height, const Tint& color) {
  static constexpr double STRIPE = 10;
  pen.Box(0, top, PACK_WIDTH, height).Paint(color);
  // Stripes start at 10, 30 and so on up to 630, all in one path, so that one Paint darkens them
  // together.
  for (double x = STRIPE; x < PACK_WIDTH; x += 2 * STRIPE) pen.Box(x, top, STRIPE, height);
  pen.Paint({BLACK, 0.22});
}

static void DrawFolds(Pen& pen) {
  static const Fill::Stop FOLDS[] = {{0, WHITE, 0.05}, {0.1, WHITE, 0.34}, {0.2, WHITE, 0},
                                     {0.72, BLACK, 0}, {0.9, BLACK, 0.32}, {1, BLACK, 0.1}};
  pen.Box(0, 0, PACK_WIDTH, PACK_HEIGHT).Paint(Fill({0, 0}, {PACK_WIDTH, 0}, FOLDS));
}

void DrawPack(Pen& pen, const std::string& name, const CoverData& cover, bool large) {
  static constexpr double CRIMP = 62, PLATE = 660;
  Chance chance(name);
  Shades shades = CoverShades(cover, chance);
  {
    Pen::Frame frame(pen);
    pen.Move({(PACK_WIDTH - ART_WIDTH) / 2, CRIMP});
    DrawMotif(pen, chance, DrawPalette(shades, chance).Fills());
  }
  // Has to follow the motif, whose ground runs far beyond the art and would cover the plate.
  pen.Box(0, PLATE, PACK_WIDTH, PACK_HEIGHT - PLATE).Paint(shades.Ink);
  bool detailed = large && !cover.Detail.empty();
  pen.WriteFitting(cover.Title, {42, detailed ? 768. : 808.}, {100, 800}, 556, shades.Paper);
  if (detailed) pen.WriteFitting(cover.Detail, {46, 848}, {46, 600}, 548, shades.Light);
  // The crimps come after the plate, since the lower one, from 898 to 960, lies on it.
  DrawCrimp(pen, 0, CRIMP, shades.Own.At(0.3));
  DrawCrimp(pen, PACK_HEIGHT - CRIMP, CRIMP, shades.Own.At(0.3));
  DrawFolds(pen);
}

// Coins and gems are drawn around 0,0, and reach 1 from there.
static void DrawCoin(Pen& pen, const Shades& shades) {
  pen.Disc({0, 0}, 1).Paint(shades.Own);
  pen.Disc({0, 0}, 0.74).Line(shades.Own.At(0.3), 0.1);
  pen.Polygon({{0, -0.42}, {0.34, 0}, {0, 0.42}, {-0.34, 0}}).Paint(shades.Own.At(0.3));
}

static void DrawGem(Pen& pen, const Shades& shades) {
  // The whole outline is painted dark first; the crown and a pale facet then go over it, so only
  // the lower sides stay dark.
  pen.Polygon({{-0.55, -0.8}, {0.55, -0.8}, {1, -0.22}, {0, 0.95}, {-1, -0.22}}).Paint(shades.Own.At(0.32));
  pen.Polygon({{-0.55, -0.8}, {0.55, -0.8}, {1, -0.22}, {-1, -0.22}}).Paint(shades.Own);
  pen.Polygon({{0, -0.8}, {0.42, -0.22}, {0, 0.95}, {-0.42, -0.22}}).Paint({WHITE, 0.3});
}

void DrawHeap(Pen& pen, const CoverData& cover) {
  const Shades shades(cover.Coins > 0 ? 0xFFD24D : 0x74D0FF);
  int left = cover.Coins + cover.Gems;
  // One piece takes one row, two or three take two, and more take three, which hold at most 1 + 2
  // + 3 = 6 pieces. With none, one row is counted but nothing is drawn.
  const int rows = left > 3 ? 3 : left > 1 ? 2 : 1;
  // The 1.4 keeps a single piece from filling the pack's width: its step is 601.6 / 1.4, about
  // 430, against 301 for two rows and 201 for three.
  const double step = 0.94 * PACK_WIDTH / std::max<double>(rows, 1.4);
  for (int row = 0; row < rows; ++row)
    for (int place = 0; place <= row && left > 0; ++place, --left) {
      Pen::Frame frame(pen);
      pen.Move({PACK_WIDTH / 2 + (place - row / 2.) * step,
                PACK_HEIGHT / 2 + (row - (rows - 1) / 2.) * 0.87 * step});
      pen.Scale(0.47 * step);
      (cover.Coins > 0 ? DrawCoin : DrawGem)(pen, shades);
    }
}

void DrawTrophy(Pen& pen, const std::string& name) {
  static constexpr double SIZE = 430, INNER_SIZE = 374, MOTIF_SCALE = 0.56;
  Chance chance(name);
  int shape = chance.Pick("shape", MARK_SHAPES), metal = chance.Pick("metal", PARALLELS.size());
  Shades shades(PARALLELS[metal].Color);
  // The frame ends with the lambda, so the scale is gone but the path stays for the caller, and
  // Paint and Clip then work in trophy units.
  auto lay = [&](double size) {
    Pen::Frame frame(pen);
    pen.Move({TROPHY_SIZE / 2, TROPHY_SIZE / 2});
    pen.Scale(size / 100);
    LayMark(pen, shape);
  };
  lay(SIZE);
  pen.Paint(Metal(metal, {30, 30}, {482, 482}));

  Pen::Frame frame(pen);
  // The clip is set before the motif is moved and scaled, so the inner shape keeps its place while
  // the motif shrinks to 0.56 behind it.
  lay(INNER_SIZE);
  pen.Clip();
  pen.Move({(TROPHY_SIZE - MOTIF_SCALE * ART_WIDTH) / 2, (TROPHY_SIZE - MOTIF_SCALE * ART_HEIGHT) / 2});
  pen.Scale(MOTIF_SCALE);
  DrawMotif(pen, chance, {shades.Ink, shades.Deep, shades.Base, Metal(metal, {60, 60}, {676, 796})});
  DrawLight(pen, ART_WIDTH, ART_HEIGHT);
}

void DrawBadge(Pen& pen, const CoverData& cover, bool onLight) {
  Shades shades(cover.Color);
  Point middle{BADGE_SIZE / 2, BADGE_SIZE / 2};
  // The diamond reaches 58 in 100 from its middle, here 48.7, just within the 50 that the badge
  // has.
  static constexpr double SIZE = 84;  // the widest shape reaches beyond its nominal size
  if (onLight) return DrawMark(pen, middle, SIZE, cover.Title, shades.Base, shades.Paper);
  DrawMark(pen, middle, SIZE, cover.Title, shades.Light, shades.Ink);
}

static void FillFrame(Pen& pen, const Chance& chance, const MotifFills& fills, double height) {
  Pen::Frame frame(pen);
  // The larger scale covers both sides; the smaller could leave a strip bare. What hangs over is
  // split evenly by the Move.
  double scale = std::max(1 / ART_WIDTH, height / ART_HEIGHT);
  pen.Move({(1 - scale * ART_WIDTH) / 2, (height - scale * ART_HEIGHT) / 2});
  pen.Scale(scale);
  DrawMotif(pen, chance, fills);
}

void DrawPicture(Pen& pen, const std::string& name, const CoverData& cover, double height) {
  Chance chance(name);
  FillFrame(pen, chance, DrawPalette(CoverShades(cover, chance), chance).Fills(), height);
}

// A soft shadow from a few sheets that grow fainter outwards.
static void DrawShadow(Pen& pen) {
  // Six sheets, reaching from 40 down to 0: the outermost rim has one layer of 0.1, while all six
  // together darken by 1 - 0.9^6, about 0.47.
  for (double reach = 40; reach >= 0; reach -= 8)
    pen.Box(-reach, 30 - reach, CARD_WIDTH + 2 * reach, CARD_HEIGHT + 2 * reach, 48 + reach)
        .Paint({BLACK, 0.1});
}

// Where cards lie, in widths of the picture.
struct CardPlace {
  double X, Y, Width, Turn;
};
static constexpr CardPlace BESIDE_TEXT[] = {{0.694, 0.252, 0.276, -0.172}, {0.823, 0.249, 0.3, 0.115}};
static constexpr CardPlace BELOW_PURSE[] = {{0.684, 0.364, 0.187, -0.16}, {0.832, 0.361, 0.209, 0.102}};

static void DrawLyingCard(Pen& pen, const FaceData& card, const CardPlace& place) {
  Pen::Frame frame(pen);
  pen.Move({place.X, place.Y});
  pen.Turn(place.Turn);
  pen.Scale(place.Width / CARD_WIDTH);
  // The steps lead from the picture inwards to the card: this last one puts the card's middle on
  // the place, so it turns about its middle.
  pen.Move({-CARD_WIDTH / 2, -CARD_HEIGHT / 2});
  // Comes before the clip, which would cut off all that lies outside the card.
  DrawShadow(pen);
  pen.Box(0, 0, CARD_WIDTH, CARD_HEIGHT, CARD_RADIUS).Clip();
  DrawFace(pen, card, {});
}

void DrawBanner(Pen& pen, const std::string& name, const CoverData& cover, std::span<const FaceData> cards,
                double height, BannerStyle style) {
  Chance chance(name);
  Shades shades = CoverShades(cover, chance);
  FillFrame(pen, chance, {shades.Ink, shades.Deep, shades.Own.At(0.09), shades.Base}, height);
  bool beside = style == BannerStyle::BesideText;
  if (beside) {
    const Fill::Stop fade[] = {{0, shades.Ink, 0.75}, {0.6, shades.Ink, 0}};
    pen.Box(0, 0, 1, height).Paint(Fill({0, 0}, {1, 0}, fade));
  } else {
    const Tint ground = Tint::FromHex(0x101215);  // the app's, which a header runs out into
    const Fill::Stop fade[] = {{0, ground, 0.45}, {0.45, ground, 0.58}, {1, ground, 1}};
    pen.Box(0, 0, 1, height).Paint(Fill({0, 0}, {0, height}, fade));
  }

  std::span<const CardPlace> places = beside ? BESIDE_TEXT : BELOW_PURSE;
  // Cards past the second are left out; with no cards, both spans end up empty.
  cards = cards.first(std::min(cards.size(), places.size()));
  places = places.last(cards.size());  // a single card takes the front place
  for (size_t i = 0; i < cards.size(); i++) DrawLyingCard(pen, cards[i], places[i]);
}

}  // namespace Sandbox
